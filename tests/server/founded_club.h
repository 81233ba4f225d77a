#pragma once
// A club that has just been founded, at a server without phones: tests speak to its rooms themselves.
//
//   Do([](Call& call) { call.db.Run("UPDATE users SET level = 9 WHERE id = ?", call.user); });
#include <optional>

#include <gtest/gtest.h>

#include "server/call.h"
#include "tests/server/phone.h"

namespace game::server {

struct FoundedClub : testing::Test {
  engine::TemporaryFolder folder;
  std::optional<State> state;
  int user = 0;

  void SetUp() override {
    {
      LocalServer server({.data = folder.path()});
      Phone phone(server);
      phone.Found();
      user = phone.user;
    }
    state.emplace(folder.path(), "content");
  }
  template <class F> auto Do(F work) {
    Transaction transaction(state->db);
    Call call{*state};
    call.user = user;
    if constexpr (std::is_void_v<decltype(work(call))>) {
      work(call);
      transaction.Commit();
    } else {
      auto result = work(call);
      transaction.Commit();
      return result;
    }
  }
};

}  // namespace game::server
