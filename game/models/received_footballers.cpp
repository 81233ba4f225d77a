/*
 * Turns an award into the card it brings and then into a footballer with no owner's id yet, so
 * that he can be shown before the club has him.
 */
#include "game/models/received_footballers.h"

#include "game/data/constants.h"
#include "game/models/owned_footballer_data.h"

namespace game {

int FootballerIn(const AwardItem& award) {
  const auto is = [&](const char* type) { return award.target_type == GameConstantDataManager::Get(type)->intValue; };
  if (is("TARGET_TYPE_PC_FOOTBALLER")) return award.target_value;
  // Here target_value is a row of the fully grown, which in turn names the card; an unknown row
  // gives 0, like a thing.
  const auto grown = is("TARGET_TYPE_MAX_FOOTBALLER") ? MaxFootballerDataManager::Get(award.target_value) : nullptr;
  return grown ? grown->pc_footballer_id : 0;
}

std::shared_ptr<OwnedFootballerData> MakeFootballerIn(const AwardItem& award) {
  const int card = FootballerIn(award);
  if (!card) return nullptr;
  auto footballer = std::make_shared<OwnedFootballerData>(0, 0, OwnedFootballerType::Pc,
                                                          SubstituteFootballerDataManager::Substitute(card, true));
  // Looked up by the footballer's own id, not `card`, since Substitute may have put another card
  // in its place.
  if (const auto row = PcFootballerDataManager::Get(footballer->footballer_id)) {
    footballer->skill_id1 = row->skill_id1;
    footballer->skill_id2 = row->skill_id2;
    footballer->skill_id3 = row->skill_id3;
    footballer->setplay_skill_id = row->setplay_skill_id;
    footballer->passive_skill_id = row->passive_skill_id;
  }
  return footballer;
}

}  // namespace game
