#include "game/net/legacy/errors.h"

#include <gtest/gtest.h>

#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"

namespace game::Network {

TEST(OlderErrors, HaveTheirOwnWordsAndWays) {
  struct Case {
    Command command;
    StatusCode status;
    const char* text;   // none: whoever asks has words of his own
    StatusCallback way;
  };
  using enum StatusCallback;
  const Case cases[] = {
      {Command::SellItem, StatusCode::ITEM_CANNOT_SELL_ON_DECK, "MSG_ERROR_65", NORMAL},
      {Command::GetCupInfo, StatusCode::CUP_NOT_OPEN, "MSG_CUPMENU_D_06", RETURN_TOP_MENU},
      {Command::GetCupInfo, StatusCode::CLIENT_VERSION_ERROR, "MSG_ERROR_04", GO_TO_STORE},
      {Command::GetUser, StatusCode::USER_NOT_FOUND, "MSG_ERROR_05", RETURN_TITLE},
      {Command::GetFriendships, StatusCode::USER_NOT_FOUND, "MSG_COMMON_D_FRIENDREQUEST11", NORMAL},
      {Command::SaveUser, StatusCode::USER_ITEM_NOT_FOUND, "MSG_ERROR_10", RETURN_TITLE},
      {Command::UseItem, StatusCode::USER_ITEM_NOT_FOUND, "MSG_ERROR_11", NORMAL},
      {Command::SaveArenaLeagueMatch, StatusCode::ARENA_RANKING_MATCH_EXPIRED, nullptr, NON},
      {Command::ChangeUserTerminal, StatusCode::TERMINAL_CHANGE_USER_BANNED, nullptr, NON},
      {Command::GetUser, StatusCode{5555}, "MSG_ERROR_01", RETURN_TITLE},
  };
  for (auto& [command, status, text, way] : cases) {
    const ErrorEnd end = ErrorOf(command, status);
    const std::string words = text ? TextDataManager::Change(text) : "";
    EXPECT_EQ(end.text, Utility::StringFormat(words, static_cast<int>(status))) << static_cast<int>(status);
    EXPECT_EQ(end.way, way) << static_cast<int>(status);
  }
}

}  // namespace game::Network
