/*
 * Checks a name against the forbidden words: the name is prepared once, then held against each row
 * until one matches.
 */
#include "game/data/tables/ng_word_data_manager.h"

#include <algorithm>

#include "game/data/names.h"

namespace game {

MASTER_TABLE(NgWordDataManager, .name = "ng_words", .id_field = "")

bool NgWordDataManager::IsValid(std::string_view name) {
  const NameAsRead read(name);
  return std::ranges::none_of(AllData(), [&](const NgWordData& row) { return read.Holds(row.word, row.IsWhole()); });
}

}  // namespace game
