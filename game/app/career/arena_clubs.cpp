#include "game/app/career/arena_clubs.h"

#include "game/app/career/career_data_manager.h"
#include "game/data/constants.h"
#include "game/team/current_rules.h"
#include "game/team/npc_param_correction.h"
#include "game/team/opponent_data.h"

namespace game {

MASTER_TABLE(ArenaNpcClubDataManager, .name = "arena_npc_clubs")

TeamData ArenaNpcClubData::GetConvertTeamData() const {
  const int kind = GameConstantDataManager::Get("NON_NFT_FOOTBALLER")->intValue;
  TeamData deck{.formation_id = formation_id};
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot)
    deck.*kDeckSlots[slot] = OwnedFootballerInfo{GetPlayerId(slot), kind, ""};
  deck.user_footballer_id_keeper = OwnedFootballerInfo{pc_footballer_id_keeper, kind, ""};
  deck.AfterSetup();
  return deck;
}

// What each of the eleven has to have on top of the tables.
static NpcParamCorrectionData CorrectionOf(const ArenaNpcClubData& club, const ArenaNpcConfiguration& wanted) {
  static constexpr int kSeed = 1;   // a club is the same each time that one meets it
  NpcParamCorrectionData correction{.m_footballerIDKeeper = club.pc_footballer_id_keeper, .m_clubPower = wanted.club_power,
                                    .m_teamPower = club.GetTotalPower(), .m_skill1Level = wanted.skill1_level,
                                    .m_skill2Level = wanted.skill2_level, .m_skill3Level = wanted.skill3_level,
                                    .m_setplaySkillLevel = wanted.setplay_skill_level};
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot) correction.m_footballerID[slot] = club.GetPlayerId(slot);
  SetNpcParamCorrection(*CurrentRules(), correction, club.formation_id, kSeed);
  return correction;
}

using Column = int AbilityColumns::*;
static constexpr Column kField[] = {
    &AbilityColumns::ability_finish, &AbilityColumns::ability_heading, &AbilityColumns::ability_control,
    &AbilityColumns::ability_assist, &AbilityColumns::ability_vision, &AbilityColumns::ability_deffense,
    &AbilityColumns::ability_tackle, &AbilityColumns::ability_kick_power, &AbilityColumns::ability_kick_accuracy,
    &AbilityColumns::ability_speed, &AbilityColumns::ability_toughness, &AbilityColumns::ability_stamina};
static constexpr Column kKeeper[] = {
    &AbilityColumns::ability_toughness, &AbilityColumns::ability_saving, &AbilityColumns::ability_jump,
    &AbilityColumns::ability_positioning, &AbilityColumns::ability_reaction, &AbilityColumns::ability_coaching};
static void Correct(OwnedFootballerData& footballer, std::span<const Column> columns, const std::vector<int>& more) {
  for (size_t i = 0; i < columns.size() && i < more.size(); ++i) footballer.*columns[i] += more[i];
  footballer.AfterSetup();
}

std::shared_ptr<OpponentData> ArenaClubs::GetOpponent(const ArenaClassData& arena_class, ArenaNpcType type, int club_id) {
  auto club = ArenaNpcClubDataManager::Get(club_id);
  auto& wanted = type == ArenaNpcType::Promotion ? arena_class.promotion_opponent_configuration_result
                                                 : arena_class.npc_opponent_configuration_result;
  if (!club || !wanted) return nullptr;
  OtherUser user = club->GetConvertOtherUser();
  user.level = wanted->club_level;
  user.friend_count.reset();
  const TeamData deck = club->GetConvertTeamData();
  auto opponent = std::make_shared<OpponentData>(user.GetConvertUserData(), deck,
                                                 CareerDataManager::SetNpcFootballerData(deck, 0));
  const NpcParamCorrectionData correction = CorrectionOf(*club, *wanted);
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot)
    if (auto player = opponent->GetFieldPlayerData(slot)) Correct(*player, kField, correction.m_fieldPlayerParam[slot]);
  if (auto keeper = opponent->GetKeeperData()) Correct(*keeper, kKeeper, correction.m_goalkeeperParam);
  return opponent;
}

}  // namespace game
