#include "game/team/npc_clubs.h"

#include "engine/core/json.h"
#include "game/models/tutorial_footballers.h"

namespace game {

MASTER_TABLE(NpcClubDataManager, .name = "npc_clubs", .by_language = true)
MASTER_TABLE(TutorialClubDataManager, .name = "tutorial_clubs", .by_language = true)

// Boots and gloves have the sixth of their colours.
std::optional<UniformAvatarInfomation> ReadKit(const std::string& json, PlayerAvatarType player) {
  UniformItemSet items;
  if (!engine::FromJson(json, items)) return std::nullopt;
  UniformAvatarInfomation kit{.player_type = player, .shoes_color_id = 5};
  if (player == PlayerAvatarType::GoalKeeper) kit.gloves_color_id = 5;
  kit.SetItem(items);
  return kit;
}
void NpcClubBase::AfterSetup() {
  field_uniform = ReadKit(field_uniform_items, PlayerAvatarType::FieldPlayer);
  keeper_uniform = ReadKit(keeper_uniform_items, PlayerAvatarType::GoalKeeper);
}
OtherUser NpcClubBase::GetConvertOtherUser(int emblem, int level, int hometown) const {
  OtherUser club{.emblem_item_id = emblem, .club_name = club_name, .short_club_name = short_club_name, .level = level,
                 .nationality_id = nationality_id, .hometown_id = hometown, .club_phrase_id = club_phrase_id,
                 .nickname_id = nickname_id};
  if (field_uniform) club.field_uniform_items = FieldUniformItems{field_uniform->ToItemSet()};
  if (keeper_uniform) club.keeper_uniform_items = KeeperUniformItems{keeper_uniform->ToItemSet()};
  return club;
}

// What the manager's footballers have in all; those who aren't in its table have nothing.
template <class Footballers, class Club> static int PowerOf(const Club& club, int keeper_id) {
  int power = 0;
  for (int slot = 0; slot < 10; ++slot)
    if (auto player = Footballers::Get(club.GetPlayerId(slot))) power += player->GetNpcFieldPlayerTotalParam();
  if (auto keeper = Footballers::Get(keeper_id)) power += keeper->GetNpcGoalKeeperTotalParam();
  return power;
}

int NpcClubData::GetPlayerId(int slot) const {
  const int ids[] = {pc_footballer_id1, pc_footballer_id2, pc_footballer_id3, pc_footballer_id4, pc_footballer_id5,
                     pc_footballer_id6, pc_footballer_id7, pc_footballer_id8, pc_footballer_id9, pc_footballer_id10};
  return slot >= 0 && slot < 10 ? ids[slot] : 0;
}
int NpcClubData::GetTotalPower() const { return PowerOf<PcFootballerDataManager>(*this, pc_footballer_id_keeper); }

int TutorialClubData::GetPlayerId(int slot) const {
  const int ids[] = {tutorial_footballer_id1, tutorial_footballer_id2, tutorial_footballer_id3, tutorial_footballer_id4,
                     tutorial_footballer_id5, tutorial_footballer_id6, tutorial_footballer_id7, tutorial_footballer_id8,
                     tutorial_footballer_id9, tutorial_footballer_id10};
  return slot >= 0 && slot < 10 ? ids[slot] : 0;
}
int TutorialClubData::GetTotalPower() const {
  return PowerOf<TutorialFootballerDataManager>(*this, tutorial_footballer_id_keeper);
}
OtherUser TutorialClubData::GetConvertOtherUser() const {
  OtherUser club = NpcClubBase::GetConvertOtherUser(emblem_id, level, hometown_id);
  club.short_club_name = club_name;
  return club;
}

}  // namespace game
