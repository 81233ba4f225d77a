#include "game/stage/triggers.h"

#include "game/platform/sound.h"
#include "game/stage/camera_triggers.h"
#include "game/stage/ground.h"
#include "game/stage/player_body.h"
#include "game/stage/scene_skip_button.h"

namespace game {

COMPONENT(Triggers, engine::Component, parameterWait, eAttackStep, eIsOffensiveTeam)
COMPONENT(CutSceneTriggerBase, Triggers, levelOfSuccess, ignoreLevelOfSuccess, reverseTheFlag, useFlag, whenStart, waitTime)
COMPONENT(PlayerTriggerBase, CutSceneTriggerBase, ignoreShotType, excludeSelectedShotType, shotType, eUsePreferredFoot,
          ePreferredFootBranch, eBallKicker, changeFlag, changeTo, commentary, selectCommentary, commentaryWait,
          showParameter, playSE, se, seWait)
COMPONENT(CutSceneTriggerSwitcher, engine::Component, FlagKind, IsSwitch)

engine::Step<> Triggers::ShowParameter(CutScene::Actor footballer) {
  if (parameterWait > 0) co_await engine::Seconds(parameterWait);
  auto* body = footballer ? footballer->Get<PlayerBody>() : nullptr;
  if (!body || SceneSkipButton::pushed) co_return;
  if (cutScene->boards.ShowAbilities(*cutScene, *body, eAttackStep, eIsOffensiveTeam)) cutScene->ArrangeBoards(false);
}
engine::Step<> Triggers::Say(CutScene::Commentary line, double wait) {
  if (wait > 0) co_await engine::Seconds(wait);
  if (!SceneSkipButton::pushed) cutScene->Say(line);   // else nobody sees any more what he speaks of
}

// ---- entering, and waiting

void CutSceneTriggerBase::OnStart() { StartUp(); }
void CutSceneTriggerBase::StartUp() { cutScene = object().GetAbove<CutScene>(); }

bool CutSceneTriggerBase::CheckLevelOfSuccess() const {
  return ignoreLevelOfSuccess || (cutScene->mResult == levelOfSuccess) != reverseTheFlag;
}
void CutSceneTriggerBase::OnContact(const engine::Contact& contact) {
  if (!contact.begins || !cutScene || (ActsOnce() && std::exchange(m_isEnter, true))) return;
  m_targetObj = &contact.other->object();
  Enter();
}
void CutSceneTriggerBase::Enter() {
  if (!CheckLevelOfSuccess()) mIsReturnBreak = true;
  else if (useFlag || waitTime != 0) m_waitStart = true;
  else afterWaiting();
}
void CutSceneTriggerBase::OnFixedFrame() {
  if (!m_waitStart) return;
  if (useFlag && !canStart && !(canStart = cutScene->mProgress == whenStart)) return;
  m_nowWaitTime += engine::World::kFixedSeconds;
  if (m_nowWaitTime + kNearly < waitTime) return;
  m_waitStart = false;
  afterWaiting();
}

// ---- footballers

void PlayerTriggerBase::Enter() {
  bool is_shot = ignoreShotType || (cutScene->mShotType == shotType) != excludeSelectedShotType;
  if (is_shot && (!eUsePreferredFoot || IsRightFoot())) CutSceneTriggerBase::Enter();
  else mIsReturnBreak = true;
}
bool PlayerTriggerBase::IsRightFoot() {
  using enum PreferredFootBranch;
  if (cutScene->mIsReversed) ePreferredFootBranch = ePreferredFootBranch == Left ? Right : Left;
  const PlayerBody* kicker = FindKicker();
  if (!kicker) return true;
  return kicker->mFoot == static_cast<int>(ePreferredFootBranch) ||
         (ePreferredFootBranch == Right && kicker->mFoot == PlayerBody::FOOT_BOTH);
}
PlayerBody* PlayerTriggerBase::FindKicker() const {
  CutScene::Actor kicker;
  switch (eBallKicker) {
    case BallKicker::None: kicker = m_targetObj; break;
    case BallKicker::initiator: kicker = cutScene->mInitiator; break;
    case BallKicker::lastPasser: kicker = cutScene->mLastPasser; break;
    case BallKicker::shooter: kicker = cutScene->mShooter; break;
    case BallKicker::freeKicker:
      kicker = cutScene->mIsSecondKickersShot ? cutScene->mSecondFreeKicker : cutScene->mShooter;
  }
  return kicker ? kicker->Get<PlayerBody>() : nullptr;
}

void PlayerTriggerBase::afterWaiting() {
  if (changeFlag) cutScene->mProgress = changeTo;
  if (playSE) PlaySE(se, seWait);
}
void PlayerTriggerBase::ShowWhatIsKnown() {
  ShowCommentary();
  ShowParameter(m_targetObj);
}
engine::Step<> PlayerTriggerBase::ShowParameter(CutScene::Actor footballer) {
  auto* player = footballer ? footballer->Get<PlayerBody>() : nullptr;
  if (showParameter && player && player->IsVisible()) co_await Triggers::ShowParameter(footballer);
}

engine::Step<> PlayerTriggerBase::PlaySE(CutScene::SE cue, double wait) {
  using enum CutScene::SE;
  using Cue = Sound::SE;
  if (wait > 0) co_await engine::Seconds(wait);
  if (SceneSkipButton::pushed) co_return;   // it would be heard in the dark
  const bool ours = !cutScene->IsOpponentAttacking();
  switch (cue) {
    case BALL_KICK_MIDDLE: Sound::Play(Cue::ID_015); break;
    case BALL_KICK_LOW: Sound::Play(Cue::ID_016); break;
    case PUNCHING: Sound::Play(Cue::ID_032); break;
    case SAVE: Sound::Play(Cue::ID_019); break;
    case WHISTLE: Sound::Play(Cue::ID_012); break;
    case BOOING_OR_CHEERING_FOR_GOAL:
      Sound::Play(ours ? Cue::ID_028 : Cue::ID_027);
      if (auto* ground = engine::FindComponent<Ground>()) ground->Cheer(ours ? Ground::Side::Home : Ground::Side::Guests);
      break;
    case BOOING_OR_CHEERING_FOR_SAVING:
      if (ours) Sound::Play(Cue::ID_027);
      else Sound::Play(Cue::ID_024), Sound::Play(Cue::ID_028);
      break;
    case CHEERING_FOR_PROMOTION: Sound::Play(Cue::ID_024), Sound::Play(Cue::ID_006); break;
    default: Sound::Play(Cue::ID_014);
  }
}

// ---- sides

void CutSceneTriggerSwitcher::OnStart() {
  const auto* scene = object().GetAbove<CutScene>();
  if (FlagKind == Kind::None || !scene) return;
  bool mirrored = scene->mChance && scene->mChance->mReverseFlag;
  if (Get<CameraTrigger>()) mirrored ^= scene->IsSeenFromTheOtherSide();
  if (mirrored != IsSwitch) object().SetActive(false);
}

}  // namespace game
