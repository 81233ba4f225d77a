#include "game/stage/boards/skill_triggers.h"

#include "engine/core/world.h"
#include "engine/scene/templates.h"
#include "game/data/say.h"
#include "game/data/tables/match_tables.h"
#include "game/platform/sound.h"
#include "game/stage/boards/skill_board.h"
#include "game/stage/effects/ball_effect.h"
#include "game/stage/effects/effect_emitter.h"
#include "game/stage/player_body.h"
#include "game/stage/player_triggers.h"
#include "game/stage/scene_skip_button.h"
#include "game/team/team.h"

namespace game {

using engine::GameObject;
using EmitStep = FinishPattern::SkillEmitStep;

COMPONENT(SkillTriggerBase, engine::Component, e_UseBranchFootTypeWait, e_RefFootTypeTarget, e_BranchFootType, e_BranchWaitTime)
COMPONENT(ShowSkillTrigger, SkillTriggerBase, parameterWait, duration, eDebugSkillCount)
COMPONENT(SkillEffect, SkillTriggerBase, isChildOfTarget, waitTime, duration)

static std::shared_ptr<Player> PlayerOf(const CutScene::Actor& footballer) {
  auto* body = footballer ? footballer->Get<PlayerBody>() : nullptr;
  return body ? body->GetPlayer() : nullptr;
}

// ---- which skills, and when

void SkillTriggerBase::OnStart() {
  m_cutScene = object().GetAbove<CutScene>();
  const FinishPattern* chance = m_cutScene ? m_cutScene->mChance.get() : nullptr;
  if (!chance) return;
  for (size_t step = 0; step < chance->mEmitPositions.size(); ++step) {
    const auto* place = chance->mEmitPositions[step];
    if (place && chance->mEmittedSkills[step] && place->emit_position_trigger == name())
      m_skillEmitData.push_back(chance->mEmittedSkills[step]);
  }
  CheckFootType();
}
void SkillTriggerBase::CheckFootType() {
  if (!e_UseBranchFootTypeWait || e_RefFootTypeTarget == FinishPattern::PlayerRole::Dummy) return;
  const CutScene::Actor who = m_cutScene->GetRoleObject(e_RefFootTypeTarget);
  auto* body = who ? who->Get<PlayerBody>() : nullptr;
  const bool right = e_BranchFootType == PlayerTriggerBase::PreferredFootBranch::Right;
  m_useBranchWait = body && (body->mFoot == static_cast<int>(e_BranchFootType) || (right && body->mFoot == PlayerBody::FOOT_BOTH));
}
void SkillTriggerBase::OnContact(const engine::Contact& contact) {
  if (!contact.begins || !m_cutScene) return;
  m_targetObj = &contact.other->object();
  m_waitStart = true;
}
void SkillTriggerBase::OnFixedFrame() {
  constexpr double kNearly = 1e-9;
  if (!m_waitStart) return;
  m_nowWaitTime += engine::World::kFixedSeconds;
  if (m_nowWaitTime + kNearly < (m_useBranchWait ? e_BranchWaitTime : WaitTime())) return;
  m_waitStart = false;
  Act();
}

// ---- their names

void ShowSkillTrigger::OnContact(const engine::Contact& contact) {
  if (contact.begins && !std::exchange(m_isDone, true)) SkillTriggerBase::OnContact(contact);
}
void ShowSkillTrigger::Act() {
  if (SceneSkipButton::pushed || !m_targetObj) return;
  const auto player = PlayerOf(m_targetObj);
  for (size_t i = 0; player && i < m_skillEmitData.size(); ++i)
    Draw(player->GetSkillNameByLogicID(m_skillEmitData[i]->skill_logic_id), i, m_skillEmitData.size());
  if (m_cutScene->mIsStandalone)
    for (int i = 0; i < eDebugSkillCount; ++i) Draw(name().substr(name().find('_') + 1) + " Lv.1", i, eDebugSkillCount);
}
void ShowSkillTrigger::Draw(const std::string& skill, size_t number, size_t count) {
  const auto player = PlayerOf(m_targetObj);
  const auto& chance = m_cutScene->mChance;
  const bool is_ours = !player || !chance || player->mHisTeam == chance->mPlayerTeam.get();
  const std::string file = std::string(is_ours ? "Match/SkillBoard" : "Match/TheirSkillBoard") + (number > 0 ? "Second" : "");
  GameObject* place = m_cutScene->boards.place.Get();
  auto* board = place ? engine::Create<ShowingParameterKai>(file, place) : nullptr;
  if (!board) return;
  if (!is_ours) m_cutScene->boards.Dress(board->object());
  board->DrawBoard({.footballer = m_targetObj, .trigger = &object(),
                    .name = Say("MSG_MATCH_NOW_T_SKILL", skill),
                    .emblem = player && player->mHisTeam ? player->mHisTeam->mEmblermID : 0, .is_ours = is_ours,
                    .is_second = number > 0, .has_second = number == 0 && count > 1, .duration = duration});
  if (is_ours) m_cutScene->MakeRoom(duration);
}

// ---- their effects

void SkillEffect::OnStart() {
  SkillTriggerBase::OnStart();
  for (auto* emitter : m_skillEmitData) {
    GameObject* run = emitter->prop_move_trigger.empty() ? nullptr : engine::FindObject(emitter->prop_move_trigger, true);
    if (auto* runs = run ? run->Get<MoveTriggerSwitcher>() : nullptr) runs->SwitchMoveTrigger();
  }
  if (!m_cutScene || !m_cutScene->mChance) return;
  auto place = SkillEmitPositionsDataManager::GetSkillEmitPositionsData(m_cutScene->GetCutSceneID(), name());
  if (place) m_skillEmitStep = place->skill_emit_step;
}

void SkillEffect::Act() {
  if (!m_targetObj) return;
  const auto player = PlayerOf(m_targetObj);
  const auto& chance = m_cutScene->mChance;
  if (!player || !chance) return;
  if (player->IsKeeper() && m_cutScene->mResult == FinishPattern::Result::ShotSaved) destroyShooterSkill();
  const bool is_attacker = player->mHisTeam == chance->OffenceTeam(), is_ours = player->mHisTeam == chance->mPlayerTeam.get();
  if (!m_skillEmitData.empty() && SceneSkipButton::pushed) return;
  CountForSuccess(is_attacker);
  static constexpr SeType kSounds[][2] = {{SeType::Aura, SeType::Particle}, {SeType::Aura, SeType::Aura},
                                          {SeType::Afterimage, SeType::Afterimage}, {SeType::Aura, SeType::Particle}};
  std::vector<SeType> sounds;
  for (auto* emitter : m_skillEmitData) {
    for (int effect = 0; effect < 4; ++effect) {
      if (!(emitter->effect_player >> effect & 1)) continue;
      InstantiatePlayerSkillEffect(effect, is_ours);
      for (SeType sound : kSounds[effect]) if (std::ranges::find(sounds, sound) == sounds.end()) sounds.push_back(sound);
    }
    if (emitter->effect_ball >= 1) LightBall(is_ours, is_attacker);
  }
  static constexpr Sound::SE kCues[] = {Sound::SE::ID_029, Sound::SE::ID_030, Sound::SE::ID_031};
  for (SeType sound : sounds) Sound::Play(kCues[static_cast<int>(sound)]);
}
void SkillEffect::CountForSuccess(bool is_attacker) {
  using enum FinishPattern::SuccessRateType;
  const EmitStep emit = EmitStep(m_skillEmitStep);
  const int step = is_attacker ? FinishPattern::GetOffenseAttackStep(emit) : FinishPattern::GetDefenseAttackStep(emit);
  const bool is_skill_here = !m_skillEmitData.empty() || m_cutScene->IsFoul();   // which ends all skills, but not what they were worth
  const bool has_skill = is_attacker || m_cutScene->mChance->mSuccessRateLogs[step].m_IsEmitDefenseSkill;
  if (is_skill_here || !has_skill) m_cutScene->boards.AddToSuccessRate(*m_cutScene, is_attacker ? ATTACK_SKILL : DEFENSE_PARAM, step);
}

void SkillEffect::InstantiatePlayerSkillEffect(int effect, bool is_ours) {
  const std::string file = std::string("Effects/Skill") + "ABCD"[effect] + (is_ours ? "" : "Theirs");
  GameObject* made = engine::Create(file, isChildOfTarget ? m_targetObj.Get() : nullptr);
  if (!made) return;
  if (!isChildOfTarget) return made->SetWorldPosition(m_targetObj->WorldPosition());
  if (auto* emitter = made->Get<EffectEmitter>()) emitter->duration = duration;
  const GameObject* chest = m_targetObj->Find("PlayerAvatar/HighModel/root/Upperbody/chest");
  if (GameObject* hit = made->Find("Hit"); hit && chest) hit->SetWorldPosition(chest->WorldPosition());
}
void SkillEffect::LightBall(bool is_ours, bool is_attacker) {
  auto& lit = m_cutScene->mSkillEffectObject;
  auto* now = lit ? lit->Get<BallEffectController>() : nullptr;
  if (now && now->is_ours == is_ours) return now->Get<EffectEmitter>()->Extend(duration);
  m_cutScene->DestroySkillEffectObject();
  lit = m_cutScene->mBall ? engine::Create(is_ours ? "Effects/SkillBall" : "Effects/SkillBallTheirs", &m_cutScene->object()) : nullptr;
  if (!lit) return;
  lit->Get<EffectEmitter>()->duration = duration;
  auto* effect = lit->Get<BallEffectController>();
  effect->m_Ball = m_cutScene->mBall;
  effect->m_IsOffenceSkill = is_attacker;
  effect->is_ours = is_ours;
}
void SkillEffect::destroyShooterSkill() {
  if (m_cutScene->mShooter)
    for (auto* effect : m_cutScene->mShooter->AllBelow<EffectEmitter>()) effect->object().Destroy();
  auto* ball = m_cutScene->mSkillEffectObject ? m_cutScene->mSkillEffectObject->Get<BallEffectController>() : nullptr;
  if (ball && ball->m_IsOffenceSkill) m_cutScene->DestroySkillEffectObject();
}

}  // namespace game
