#include "game/session/tilk_utility.h"

#include "game/data/constants.h"
#include "game/data/tables/footballer_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/received_footballers.h"

namespace game {

std::string TilkUtility::ControlDigits(const std::string& text, int maxDigits) {
  return text.substr(0, std::max(maxDigits, 0));
}

// None for what the tables don't know.
static std::optional<std::string> NameOf(const AwardItem& award) {
  auto name = [](auto row) { return row ? std::optional(row->name) : std::nullopt; };
  if (award.target_type == GameConstantDataManager::Get("TARGET_TYPE_ITEM")->intValue)
    return name(ItemDataManager::Get(SubstituteItemDataManager::Substitute(award.target_value, true)));
  return name(PcFootballerDataManager::Get(FootballerIn(award)));
}
bool TilkUtility::IsValidAwardItem(const AwardItem& award) { return NameOf(award).has_value(); }
std::string TilkUtility::GetAwardItemName(const AwardItem& award) { return NameOf(award).value_or(""); }

}  // namespace game
