#include "server/rivals.h"

#include "game/team/npc_param_correction.h"

namespace game::server {
namespace {

struct Club {
  int id = 0;
  std::string club_name, short_club_name;
  int nationality_id = 0, emblem_item_id = 0, formation_id = 0;
  int pc_footballer_id1 = 0, pc_footballer_id2 = 0, pc_footballer_id3 = 0, pc_footballer_id4 = 0, pc_footballer_id5 = 0;
  int pc_footballer_id6 = 0, pc_footballer_id7 = 0, pc_footballer_id8 = 0, pc_footballer_id9 = 0, pc_footballer_id10 = 0;
  int pc_footballer_id_keeper = 0;
  int role_kicker_fk_short_num = 0, role_kicker_fk_long_num = 0, role_kicker_ck_left_num = 0, role_kicker_ck_right_num = 0;
  int role_kicker_pk_num = 0, role_captain_num = 0;
  FIELDS(id, club_name, short_club_name, nationality_id, emblem_item_id, formation_id, pc_footballer_id1, pc_footballer_id2,
         pc_footballer_id3, pc_footballer_id4, pc_footballer_id5, pc_footballer_id6, pc_footballer_id7, pc_footballer_id8,
         pc_footballer_id9, pc_footballer_id10, pc_footballer_id_keeper, role_kicker_fk_short_num, role_kicker_fk_long_num,
         role_kicker_ck_left_num, role_kicker_ck_right_num, role_kicker_pk_num, role_captain_num)
};

const PcFootballerData& Find(const Rules& rules, int id) {
  if (auto* footballer = rules.pc_footballers.Find(id)) return *footballer;
  throw std::runtime_error("there is no footballer " + std::to_string(id));
}

}  // namespace

std::shared_ptr<Team> MakeRival(const Tables& tables, const RulesPtr& rules, int npc_club_id,
                                const RivalStrength& strength) {
  auto club = tables.Get<Club>("npc_clubs", npc_club_id);
  if (!club) throw std::runtime_error("there is no club " + std::to_string(npc_club_id));
  NpcParamCorrectionData correction{
      .m_footballerID = {club->pc_footballer_id1, club->pc_footballer_id2, club->pc_footballer_id3, club->pc_footballer_id4,
                         club->pc_footballer_id5, club->pc_footballer_id6, club->pc_footballer_id7, club->pc_footballer_id8,
                         club->pc_footballer_id9, club->pc_footballer_id10},
      .m_footballerIDKeeper = club->pc_footballer_id_keeper,
      .m_clubPower = strength.club_power,
      .m_skill1Level = strength.skill1_level,
      .m_skill2Level = strength.skill2_level,
      .m_skill3Level = strength.skill3_level,
      .m_setplaySkillLevel = strength.setplay_skill_level};
  SetNpcParamCorrection(*rules, correction, club->formation_id, npc_club_id);

  auto team = std::make_shared<Team>(rules);
  team->mTeamName = club->club_name;
  team->m_ShortTeamName = club->short_club_name;
  team->mEmblermID = club->emblem_item_id;
  team->mNationalityID = club->nationality_id;
  team->mUserOrNPC = OpponentType::NpcTeam;
  team->mFormationID = club->formation_id;
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot) {
    auto player = team->mFieldPlayers[slot] = std::make_shared<FieldPlayer>(rules);
    player->SetNPCParameter(Find(*rules, correction.m_footballerID[slot]), correction, slot);
  }
  team->mGoalKeeper = std::make_shared<GoalKeeper>(rules);
  team->mGoalKeeper->SetNPCParameter(Find(*rules, club->pc_footballer_id_keeper), correction);
  team->Place();
  team->SetupRole(club->role_captain_num, club->role_kicker_fk_short_num, club->role_kicker_fk_long_num,
                  club->role_kicker_ck_left_num, club->role_kicker_ck_right_num, club->role_kicker_pk_num);
  team->SetupAll();
  return team;
}

}  // namespace game::server
