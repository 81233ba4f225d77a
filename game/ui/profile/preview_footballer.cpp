#include "game/ui/profile/preview_footballer.h"

#include "engine/core/component.h"
#include "game/data/constants.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/render/avatar/kits.h"
#include "game/session/session_lookups.h"
#include "game/session/team_manager.h"
#include "game/team/current_rules.h"

namespace game {

COMPONENT_NAMED("PreviewFootballer", ClubInfoClient::Footballer, engine::Component)

namespace ClubInfoClient {

using PlayerAvatar::AvatarController;

int Footballer::UniformNumber(FootballerPositionType position) {
  static constexpr int UNIFORM_NUMBER[] = {0, 11, 7, 2, 1};
  const int at = static_cast<int>(position);
  return at >= 0 && at < int(std::size(UNIFORM_NUMBER)) ? UNIFORM_NUMBER[at] : 0;
}

void Footballer::Init(const FieldUniformItems& field, const KeeperUniformItems& keeper, int footballer_id,
                      bool is_field_player) {
  if (footballer_id != -1) m_footballerId = footballer_id;
  if (m_avatar) m_avatar->object().DestroyNow();
  m_player = nullptr;
  const Kit kit = is_field_player ? Kit::TriedOn(field, false) : Kit::TriedOn(keeper, true);
  auto row = PcFootballerDataManager::Get(m_footballerId);
  if (!row) {
    m_avatar = &AvatarController::CreateDummy(kit.uniform, kit.image, &object());
    return;
  }
  PlayerAvatar::AvatarInfomation looks;
  looks.SetInfomation({row->GetPersonAvatarInfomation(), kit.uniform, UniformNumber(row->position_id), row->id}, kit.image);
  looks.playerType = is_field_player ? PlayerAvatarType::FieldPlayer : PlayerAvatarType::GoalKeeper;
  m_avatar = &AvatarController::Create(looks, &object());
  m_avatar->object().name = row->name;
  m_avatar->PlayAnimation(PlayerAvatar::AnimationId::F_StandB);
  OwnedFootballerData footballer(0, 0, OwnedFootballerType::Pc, row->id);
  footballer.level = OwnedFootballerData::LEVEL_1;
  footballer.AfterSetup();
  m_player = Player::Make(CurrentRules(), footballer);
}

}  // namespace ClubInfoClient

int FootballerUtility::GetPreviewFootballerId(bool is_field_player) {
  auto deck = SessionLookups::GetTeamData(SessionLookups::GetCurrentMainDeckNum());
  const char* somebody = is_field_player ? "INIT_PC_FOOTBALLER_ID_10" : "INIT_PC_FOOTBALLER_ID_11";
  if (!deck) return GameConstantDataManager::Get(somebody)->intValue;
  std::vector<OwnedFootballerInfo> candidates{deck->goalKeeper};
  if (is_field_player) candidates.assign(deck->fieldPlayers.begin(), deck->fieldPlayers.end());
  const OwnedFootballerInfo last = candidates.back();
  candidates.insert(candidates.end(), deck->subPlayers.begin(), deck->subPlayers.end());
  candidates.insert(candidates.end(), deck->reserves.begin(), deck->reserves.end());
  for (auto& key : candidates) {
    auto footballer = TeamManager::GetOwnedFootballer(key);
    if (!footballer || !footballer->pcData || footballer->pcData->model_body_no != 0) continue;
    if (footballer->pcData->IsGoalKeeper() != is_field_player) return footballer->footballer_id;
  }
  auto otherwise = TeamManager::GetOwnedFootballer(last);
  return otherwise && otherwise->pcData ? otherwise->footballer_id : GameConstantDataManager::Get(somebody)->intValue;
}

}  // namespace game
