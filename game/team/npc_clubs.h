#pragma once
// Clubs that the computer leads: their eleven, what they wear, and who takes which role.
#include "game/models/other_user.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/user_data.h"

namespace game {

std::optional<UniformAvatarInfomation> ReadKit(const std::string& json, PlayerAvatarType player);   // none: it is no kit

// Columns that all of their tables have.
struct NpcClubBase : DataBasis {
  std::string club_name, short_club_name;
  int nationality_id = 0, club_phrase_id = 0, nickname_id = 0;
  std::string field_uniform_items, keeper_uniform_items;   // JSON
  int formation_id = 0;
  // 1 to 10: a field slot; 11: the keeper.
  int role_kicker_fk_short_num = 0, role_kicker_fk_long_num = 0, role_kicker_ck_left_num = 0;
  int role_kicker_ck_right_num = 0, role_kicker_pk_num = 0, role_captain_num = 0;
  FIELDS(club_name, short_club_name, nationality_id, club_phrase_id, nickname_id, field_uniform_items,
         keeper_uniform_items, formation_id, role_kicker_fk_short_num, role_kicker_fk_long_num, role_kicker_ck_left_num,
         role_kicker_ck_right_num, role_kicker_pk_num, role_captain_num)

  std::optional<UniformAvatarInfomation> field_uniform, keeper_uniform;   // none: the table's text is no kit
  void AfterSetup();

 protected:
  OtherUser GetConvertOtherUser(int emblem, int level, int hometown) const;
};

struct NpcClubData : NpcClubBase {
  int id = 0, emblem_item_id = 0;
  int pc_footballer_id1 = 0, pc_footballer_id2 = 0, pc_footballer_id3 = 0, pc_footballer_id4 = 0, pc_footballer_id5 = 0;
  int pc_footballer_id6 = 0, pc_footballer_id7 = 0, pc_footballer_id8 = 0, pc_footballer_id9 = 0;
  int pc_footballer_id10 = 0, pc_footballer_id_keeper = 0;
  FIELDS_AFTER(NpcClubBase, id, emblem_item_id, pc_footballer_id1, pc_footballer_id2, pc_footballer_id3,
               pc_footballer_id4, pc_footballer_id5, pc_footballer_id6, pc_footballer_id7, pc_footballer_id8,
               pc_footballer_id9, pc_footballer_id10, pc_footballer_id_keeper)

  int GetPlayerId(int slot) const;   // 0 beyond the field
  int GetTotalPower() const;         // all abilities of the eleven, as the tables have them
  OtherUser GetConvertOtherUser() const { return NpcClubBase::GetConvertOtherUser(emblem_item_id, 1, 1); }
};
class NpcClubDataManager : public ManagerBase<NpcClubDataManager, NpcClubData> {
 public:
  NpcClubDataManager();
};

// ---- the first matches of a new club

struct TutorialClubData : NpcClubBase {
  int id = 0, hometown_id = 0, level = 0, emblem_id = 0;
  int tutorial_footballer_id1 = 0, tutorial_footballer_id2 = 0, tutorial_footballer_id3 = 0;
  int tutorial_footballer_id4 = 0, tutorial_footballer_id5 = 0, tutorial_footballer_id6 = 0;
  int tutorial_footballer_id7 = 0, tutorial_footballer_id8 = 0, tutorial_footballer_id9 = 0;
  int tutorial_footballer_id10 = 0, tutorial_footballer_id_keeper = 0;
  FIELDS_AFTER(NpcClubBase, id, hometown_id, level, emblem_id, tutorial_footballer_id1, tutorial_footballer_id2,
               tutorial_footballer_id3, tutorial_footballer_id4, tutorial_footballer_id5, tutorial_footballer_id6,
               tutorial_footballer_id7, tutorial_footballer_id8, tutorial_footballer_id9, tutorial_footballer_id10,
               tutorial_footballer_id_keeper)

  int GetPlayerId(int slot) const;
  int GetTotalPower() const;
  OtherUser GetConvertOtherUser() const;   // whose short name is the whole one
  UserData GetConvertUserData() const { return GetConvertOtherUser().GetConvertUserData(); }
};
class TutorialClubDataManager : public ManagerBase<TutorialClubDataManager, TutorialClubData> {
 public:
  TutorialClubDataManager();
};

// ---- how a league wants one of these clubs to be

struct OpponentGameNpcClubId {
  int npc_club_id = 0;
  int required_flag = 0;   // 1: it always plays
  int club_power = 0;      // what its eleven are made worth; below 1: as they are
  int club_level = 0;
  int skill1_level = 0, skill2_level = 0, skill3_level = 0, setplay_skill_level = 0;
  FIELDS(npc_club_id, required_flag, club_power, club_level, skill1_level, skill2_level, skill3_level,
         setplay_skill_level)
};
struct OfficialGameNpcClubId : OpponentGameNpcClubId {};

}  // namespace game
