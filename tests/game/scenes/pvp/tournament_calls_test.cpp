#include "game/scenes/pvp/tournament_calls.h"

#include "game/data/say.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct TournamentCalls : GrownClub {};

// Otherwise a press would do nothing at all.
TEST_F(TournamentCalls, TellWhatConcernsTheWholeGame) {
  GoHome();
  for (auto [code, text] : {std::pair{ResultCode::OwnerNotFound, "MSG_ERROR_OWNER_NOT_FOUND"}, {ResultCode::ZqProfileApiErrFailed, "MSG_ERROR_WAYFARER_03"}}) {
    server->Behave({.only = "GetPvpRanking", .refuse = code});
    const auto table = TakeTable(27009);
    WaitForText(Say(text, static_cast<int>(code)));
    DialogManager::Instance().AllClose();
    Await(table);
  }
}

}  // namespace game
