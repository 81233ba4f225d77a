#pragma once
// A text of the table with its values: Say("MSG_CARD_T_LEVEL", 60).
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"

namespace game {

template <class... T> std::string Say(std::string_view key, const T&... values) {
  return Utility::StringFormat(TextDataManager::Change(key), values...);
}

}  // namespace game
