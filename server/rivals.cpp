#include "server/rivals.h"

#include "game/models/npc_clubs.h"
#include "game/team/effects.h"
#include "game/team/npc_param_correction.h"

namespace game::server {
namespace {

const PcFootballerData& Find(const Rules& rules, int id) {
  if (auto* footballer = rules.pc_footballers.Find(id)) return *footballer;
  throw std::runtime_error("there is no footballer " + std::to_string(id));
}

}  // namespace

std::shared_ptr<Team> MakeRival(const Tables& tables, const RulesPtr& rules, int npc_club_id,
                                const RivalStrength& strength, int field_effects) {
  const auto club = tables.GetOrFirst<NpcClubData>("npc_clubs", npc_club_id);
  NpcParamCorrectionData correction{.m_footballerIDKeeper = club->pc_footballer_id_keeper,
                                    .m_clubPower = strength.club_power,
                                    .m_skill1Level = strength.skill1_level,
                                    .m_skill2Level = strength.skill2_level,
                                    .m_skill3Level = strength.skill3_level,
                                    .m_setplaySkillLevel = strength.setplay_skill_level};
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot) correction.m_footballerID[slot] = club->GetPlayerId(slot);
  SetNpcParamCorrection(*rules, correction, club->formation_id, strength.seed ? strength.seed : npc_club_id);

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
  ApplyFieldEffectToPlayers(*team, field_effects);
  team->SetupAll();
  return team;
}

}  // namespace game::server
