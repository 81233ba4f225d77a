#pragma once
// A text of the table in the present language, with its values: Say("MSG_CARD_T_LEVEL", 60).
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"

namespace game {

template <class... T> std::string Say(std::string_view key, const T&... values) {
  if constexpr (sizeof...(values) == 0) return TextDataManager::Change(key);
  else return Utility::StringFormat(TextDataManager::Change(key), values...);
}

}  // namespace game
