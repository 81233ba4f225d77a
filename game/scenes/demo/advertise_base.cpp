#include "game/scenes/demo/advertise_base.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "game/models/pc_footballer_data.h"
#include "game/session/team_manager.h"
#include "game/stage/avatar_slot.h"
#include "game/stage/cut_scene.h"
#include "game/stage/player_body.h"
#include "game/stage/stadium_manager.h"

namespace game {

using Role = FinishPattern::PlayerRole;

COMPONENT(AdvertiseAnimationControler, engine::Component)
COMPONENT(AdvertiseBase, engine::Component, e_FieldPlayers, e_GKs, ground)

void AdvertiseAnimationControler::OnCreate() {
  auto* scene = Get<CutScene>();
  if (!scene) return;
  scene->on_close.Add(this, [this] { ChangeNextSceneTiming(); });
  scene->on_closed.Add(this, [this] { SceneAnimationEndTiming(); });
}

AdvertiseBase* AdvertiseBase::Make(engine::GameObject& match_scene) {
  auto* made = match_scene.Get<CutScene>() ? engine::Create<AdvertiseBase>("Demo/Cast", match_scene.parent()) : nullptr;
  if (!made) return nullptr;
  match_scene.Add<AdvertiseAnimationControler>();
  made->e_RootAnimation = &match_scene;
  return made;
}
const AdvertiseAnimationControler* AdvertiseBase::Events() const {
  return e_RootAnimation ? e_RootAnimation->Get<AdvertiseAnimationControler>() : nullptr;
}

// ---- its footballers

void AdvertiseBase::Init(const Cast& footballers) {
  m_player = footballers;
  InitProc();
}
int AdvertiseBase::indexTransTo(int position, bool is_field_player) {
  constexpr int kKeeper = PLAYER_NUM - 1;
  return !is_field_player ? kKeeper : position < kKeeper ? kKeeper - 1 - position : 0;
}
void AdvertiseBase::SetPlayer(AdvertisePlayerSetting& slot, bool is_field_player) {
  const Footballers& footballer = m_player[indexTransTo(slot.e_PositionIndex, is_field_player)];
  UniformAvatarInfomation worn;
  if (footballer.pc_footballer_id)
    AdvertiseDemoDataManager::SettingUniformAvatarInfomation(worn, footballer, is_field_player ? PlayerAvatarType::FieldPlayer : PlayerAvatarType::GoalKeeper);
  slot.SetPlayer(footballer.pc_footballer_id, worn, is_field_player, is_field_player ? slot.e_PositionIndex + 2 : 1);
  auto& body = *slot.Get<PlayerBody>();
  body.ReadyForCutScene();
  if (const auto row = PcFootballerDataManager::GetPcFootBaller(footballer.pc_footballer_id)) body.mFoot = row->preferred_foot;
  slot.object().SetActive(false);
}
engine::Step<> AdvertiseBase::InitProc() {
  StadiumManager::DestroyStadium();   // this scene has a ground of its own
  co_await engine::Until([] {
    return !TeamManager::IsExistInstance() || TeamManager::GetInstance().IsTeamManagerSettingFinishWithModel();
  });
  for (auto* slots : {&e_FieldPlayers, &e_GKs})
    for (auto& slot : *slots) {
      SetPlayer(*slot, slots == &e_FieldPlayers);
      co_await engine::NextFrame();   // they take their time
    }
  m_state = STATE::WAIT;
}

// As many as the scene has places for.
void AdvertiseBase::GiveParts() {
  constexpr int kAttackers = 5;
  static constexpr Role kAttack[] = {Role::Shooter, Role::LastPasser, Role::Initiator, Role::OtherAttackerA, Role::OtherAttackerB,
                                     Role::OtherAttackerC, Role::OtherAttackerD};
  static constexpr Role kDefence[] = {Role::ShooterOpponent, Role::LastPasserOpponent, Role::InitiatorOpponent, Role::OtherOpponentA,
                                      Role::OtherOpponentB, Role::OtherOpponentC, Role::OtherOpponentD};
  auto& scene = *e_RootAnimation->Get<CutScene>();
  const auto give = [&](auto& roles, size_t slot, size_t end) {
    for (Role role : roles) if (slot < end && scene.HasPlaceFor(role)) scene.SetRoleObject(role, &e_FieldPlayers[slot++]->object());
  };
  give(kAttack, 0, kAttackers);
  give(kDefence, kAttackers, e_FieldPlayers.size());
  scene.SetRoleObject(Role::Keeper, &e_GKs.at(0)->object());
}

// ---- its life

void AdvertiseBase::ObjectSetActive(bool active) {
  if (ground) ground->SetActive(active);
  for (auto* slots : {&e_FieldPlayers, &e_GKs}) for (auto& slot : *slots) slot->object().SetActive(active);
  if (e_RootAnimation) e_RootAnimation->SetActive(active);
}
bool AdvertiseBase::StartSceneAnimation() {
  if (m_state != STATE::WAIT || !e_RootAnimation) return false;
  m_state = STATE::PLAY;
  GiveParts();
  for (const char* written : {"Safe", "Boards"})   // nobody plays for anything here, and nobody talks about it
    if (auto* over_picture = e_RootAnimation->FindBelow(written)) over_picture->SetActive(false);
  e_RootAnimation->Get<CutScene>()->mCommentaryText = nullptr;
  ObjectSetActive(true);
  return true;
}
void AdvertiseBase::StopSceneAnimation() {
  m_state = STATE::END;
  ObjectSetActive(false);
}

}  // namespace game
