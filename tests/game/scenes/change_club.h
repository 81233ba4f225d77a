#pragma once
// What a test needs a club to have been through already. It happens while the server is closed.
//
//   ChangeClub(*this, [](server::Call& call) { server::Sign(call, card, 1); });
#include "server/call.h"
#include "server/state.h"
#include "tests/game/scenes/title/stage.h"

namespace game {

template <class Change> void ChangeClub(TitleTest& test, const Change& change) {
  const int user = GameStateManager::mUserId();
  test.server.reset();
  {
    server::State state(test.folder.path(), test.content);
    server::Transaction all(state.db);
    server::Call call{state};
    call.user = user;
    change(call);
    all.Commit();
  }
  test.Serve();
}

}  // namespace game
