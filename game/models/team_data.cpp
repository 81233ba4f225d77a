#include "game/models/team_data.h"

#include "game/data/constants.h"

namespace game {

namespace {
struct DeckUse {
  const char* constant;
  int TeamData::*flag;
};
}  // namespace
static constexpr DeckUse kUses[] = {
    {"DECK_TYPE_MAIN", &TeamData::main_deck_flag},
    {"DECK_TYPE_CUP", &TeamData::cup_deck_flag},
    {"DECK_TYPE_REGULATION_CUP", &TeamData::regulation_cup_deck_flag},
    {"DECK_TYPE_GUILD_CUP", &TeamData::guild_cup_deck_flag},
    {"DECK_TYPE_SPARE_1", &TeamData::spare_deck_flag1},
    {"DECK_TYPE_SPARE_2", &TeamData::spare_deck_flag2},
    {"DECK_TYPE_SPARE_3", &TeamData::spare_deck_flag3},
    {"DECK_TYPE_SPARE_4", &TeamData::spare_deck_flag4},
    {"DECK_TYPE_SPARE_5", &TeamData::spare_deck_flag5},
    {"DECK_TYPE_SPARE_6", &TeamData::spare_deck_flag6},
};
bool TeamData::CheckDeckType(int deck_type) const {
  for (auto [constant, flag] : kUses)
    if (GameConstantDataManager::GetOrDefault(constant, -1) == deck_type) return this->*flag == 1;
  return false;
}
void TeamData::SetDeckFlag(const TeamData& other) {
  for (auto [constant, flag] : kUses) this->*flag = other.*flag;
}

}  // namespace game
