#include "game/stage/avatar_slot.h"

#include "engine/motion/animator.h"
#include "engine/render/look.h"
#include "game/models/pc_footballer_data.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/render/avatar/kits.h"
#include "game/session/team_manager.h"
#include "game/session/training_choice.h"
#include "game/stage/player_body.h"

namespace game {

using engine::GameObject;
using PlayerAvatar::AvatarController;

COMPONENT(AdvertisePlayerSetting, engine::Component, e_PositionIndex, e_AnimationName)
COMPONENT(AnimatorSetting, engine::Component, eID, SetPlayer, SetFieldPlayer, SetKeeper, ReleasePlayer)

static std::shared_ptr<Team> OwnSide() {
  return TeamManager::IsExistInstance() ? TeamManager::GetInstance().mPlayerTeam : nullptr;
}
// The rig's animator moves his bones from here on, and his own rests.
static void PutOnRig(GameObject& rig, GameObject& footballer) {
  footballer.SetParent(&rig, engine::Keep::Local);
  footballer.Place({});
  auto* moves = rig.Get<engine::Animator>();
  for (auto* own : footballer.AllBelow<engine::Animator>()) own->Enable(!moves);
  if (moves) moves->Rebind();
}

// ---- a place for one

void AdvertisePlayerSetting::SetPlayer(int footballer_id, const UniformAvatarInfomation& uniform, bool is_field_player, int number) {
  if (m_Player) return InitPlayerSetting();
  if (!footballer_id) m_Player = CopyOfTeam(is_field_player);
  if (m_Player) return InitPlayerSetting();
  const auto row = footballer_id ? PcFootballerDataManager::GetPcFootBaller(footballer_id) : MasterRow<PcFootballerData>();
  const UniformItemSet items = uniform.ToItemSet();
  UniformAvatarInfomation worn = uniform;
  items.SetupUniform(worn);
  worn.player_type = is_field_player ? PlayerAvatarType::FieldPlayer : PlayerAvatarType::GoalKeeper;
  PlayerAvatar::AvatarInfomation looks;
  if (row) looks.SetInfomation(row->GetPersonAvatarInfomation());
  else looks.SetInfomationDummy();
  looks.SetInfomation(worn, Kit::FastCreateUserUniformTexture(items, is_field_player));
  looks.footballer_id = footballer_id;
  looks.uniformNumber = number != -1 ? number : row ? ChooseNumber(is_field_player) : 1;
  m_Player = &AvatarController::Create(looks, &object()).object();
  m_Player->name = row ? row->name : "DummyPlayer";
  InitPlayerSetting();
}
GameObject* AdvertisePlayerSetting::CopyOfTeam(bool is_field_player) {
  const auto side = OwnSide();
  if (!side) return nullptr;
  if (e_PositionIndex >= int(side->mFieldPlayers.size())) e_PositionIndex = 0;
  const Player* source = is_field_player ? side->GetFieldPlayerData(e_PositionIndex) : static_cast<Player*>(side->GetGoalKeeperData());
  PlayerBody* body = PlayerBody::Of(source);
  return body ? AvatarController::CopyAvatar(&body->object(), &object()) : nullptr;
}
int AdvertisePlayerSetting::ChooseNumber(bool is_field_player) const {
  if (!is_field_player) return 1;
  if (e_PositionIndex >= 10) return -1;
  using Memory = TrainingChoice;
  if (Memory::sPreviousPlayerInfo != Memory::sSelectPlayerInfo) Memory::sPreviousNumber = e_PositionIndex + 2;
  return Memory::sPreviousNumber;
}
void AdvertisePlayerSetting::InitPlayerSetting() {
  for (auto* seen : m_Player->AllBelow<engine::WorldGraphic>()) seen->Enable(true);
  PutOnRig(object(), *m_Player);
  m_Player->SetActive(true);
}
void AdvertisePlayerSetting::ReleasePlayer() {
  if (m_Player) m_Player->DestroyNow();
}

// ---- a rig

void AnimatorSetting::SetPlayer(int slot) {
  if (!m_player && slot != -1) eID = slot;
  const auto side = OwnSide();
  Borrow(PlayerBody::Of(side ? side->GetFieldPlayerData(eID) : nullptr));
}
void AnimatorSetting::SetKeeper() {
  const auto side = OwnSide();
  Borrow(PlayerBody::Of(side ? side->GetGoalKeeperData() : nullptr));
}
void AnimatorSetting::Borrow(PlayerBody* body) {
  if (!m_player && body) {
    m_player = &body->object();
    m_pre_parent = m_player->parent();
    stood_ = m_player->placement();
  } else if (!m_player) {
    m_createAvatar = &AvatarController::CreateDummy({}, nullptr, &object());
    m_player = &m_createAvatar->object();
  }
  PutOnRig(object(), *m_player);
}
void AnimatorSetting::ReleasePlayer() {
  if (m_createAvatar) m_createAvatar->object().DestroyNow();
  if (m_player && m_pre_parent) {
    m_player->SetParent(m_pre_parent.Get(), engine::Keep::Local);
    m_player->Place(stood_);
    for (auto* own : m_player->AllBelow<engine::Animator>()) own->Enable(true), own->Rebind();
  }
  m_player = nullptr;
  m_pre_parent = nullptr;
}

}  // namespace game
