#include "game/app/session/tilk_utility.h"

#include "game/data/constants.h"
#include "game/data/tables/footballer_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/models/pc_footballer_data.h"

namespace game {

std::string TilkUtility::ControlDigits(const std::string& text, int maxDigits) {
  return text.substr(0, std::max(maxDigits, 0));
}

// None for what the tables don't know.
static std::optional<std::string> NameOf(const AwardItem& award) {
  auto is = [&](const char* type) { return award.target_type == GameConstantDataManager::Get(type)->intValue; };
  auto name = [](auto row) { return row ? std::optional(row->name) : std::nullopt; };
  if (is("TARGET_TYPE_ITEM")) return name(ItemDataManager::Get(award.target_value));
  if (is("TARGET_TYPE_PC_FOOTBALLER")) return name(PcFootballerDataManager::Get(award.target_value));
  if (!is("TARGET_TYPE_MAX_FOOTBALLER")) return std::nullopt;
  auto grown = MaxFootballerDataManager::Get(award.target_value);
  return grown ? name(PcFootballerDataManager::Get(grown->pc_footballer_id)) : std::nullopt;
}
bool TilkUtility::IsValidAwardItem(const AwardItem& award) { return NameOf(award).has_value(); }
std::string TilkUtility::GetAwardItemName(const AwardItem& award) { return NameOf(award).value_or(""); }

}  // namespace game
