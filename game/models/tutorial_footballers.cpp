#include "game/models/tutorial_footballers.h"

#include "game/models/growth_tables.h"

namespace game {

MASTER_TABLE(TutorialFootballerDataManager, .name = "tutorial_footballers", .by_language = true)

std::shared_ptr<OwnedFootballerData> TutorialFootballerData::SetupOwnedFootballerData() const {
  auto player = std::make_shared<OwnedFootballerData>(id, 0, OwnedFootballerType::Pc, 0);
  player->level = OwnedFootballerData::LEVEL_1;
  player->skill_id1 = skill_id1;
  player->skill_id2 = skill_id2;
  player->skill_id3 = skill_id3;
  player->setplay_skill_id = setplay_skill_id;
  player->passive_skill_id = passive_skill_id;
  return player;
}
std::shared_ptr<OwnedFootballerData> TutorialFootballerData::GetOwnedFootballerData() const {
  auto player = SetupOwnedFootballerData();
  auto record = std::make_shared<PcFootballerData>();
  static_cast<CommonFootballerData&>(*record) = *this;
  player->pcData = record;
  player->commonData = record;
  const GrowthTables tables = GrowthTables::Current();
  if (auto* level = tables.Level(rarity_id, player->level)) player->levelData = tables.footballer_levels.Share(*level);
  player->levelMax = tables.UnlimitedLevelMax(rarity_id);
  player->dynamicData.emplace(player.get());
  return player;
}

int TutorialFootballerDataManager::GetNameLength(std::string_view name) {
  return PcFootballerDataManager::GetNameLength(name);
}

}  // namespace game
