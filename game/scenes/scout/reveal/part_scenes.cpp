#include "game/scenes/scout/reveal/part_scenes.h"

#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/platform/sound.h"
#include "game/scenes/scout/reveal/scout_director_2d.h"
#include "game/scenes/scout/reveal/timeline_event.h"

namespace game {

COMPONENT(ScoutDirectorPartAScene, FigureScene, eFootballer, eMobPlayer, eAnimator, eMusic, eTotalTime, eColorFullTiming,
          eColorHalfTiming, eAvatarFallColorRatio)
COMPONENT(ScoutDirectorPartBScene, FigureScene, ePartB, eFootballer, eMobPlayer, eCoach, eTrainer, eImageItem,
          e_cameraAnimatorTimelineEditorEvent, eTotalTime, eChangeTime)
COMPONENT(ScoutDirectorPartCScene, RevealScene, eStage, eEffect, eThing, eImageItem, e2dSetTime, eLoopTime, eTotalTime)

static ScoutDirector2DScene* Cards() { return RevealScene::Find<ScoutDirector2DScene>(SceneName::SCOUT_DIRECTOR_2D); }

// ---- A

engine::Task<> ScoutDirectorPartAScene::Init(GachaResult first, Effect effect) {
  m_effectNo = effect;
  const auto shoes = Scout::SelectScoutEffectShoesTex(effect);
  const auto footballer = FootballerOf(first);
  if (IsItem(first)) co_await Stand(eMobPlayer, std::optional(shoes));
  else co_await Stand(eFootballer, footballer ? footballer->id : 0, std::optional(shoes));
}
void ScoutDirectorPartAScene::OnEnable() {
  FigureScene::OnEnable();
  m_colorFullFlag = m_colorHalfFlag = false;
  for (int i = 0; i < std::ssize(eAnimator); ++i) eAnimator[i]->SetActive(i == static_cast<int>(m_effectNo));
  Light(1 / eAvatarFallColorRatio);
}
void ScoutDirectorPartAScene::OnFrame() {
  FigureScene::OnFrame();
  if (m_time >= eColorFullTiming && !std::exchange(m_colorFullFlag, true)) {
    Light(eAvatarFallColorRatio);
    if (m_effectNo != Effect::NON) Sound::Play(Sound::SE::ID_004);
  }
  if (m_time >= eColorHalfTiming && !std::exchange(m_colorHalfFlag, true)) {
    Light(1 / eAvatarFallColorRatio);
    PlayMusic();
  }
  m_term |= m_time >= eTotalTime;
}
void ScoutDirectorPartAScene::Skip() {
  PlayMusic();
  m_term = true;
}
// An ordinary find is told over tea, a promising one in the street, a great one from the roofs.
void ScoutDirectorPartAScene::PlayMusic() {
  Sound::StopJingle();
  eMusic->e_BgmType = static_cast<int>(m_effectNo) + 1;
  eMusic->OnBgm();
}
void ScoutDirectorPartAScene::Light(float ratio) {
  for (auto& figure : m_figures) figure->MultiplyColor(ratio);
}

// ---- B

engine::Task<> ScoutDirectorPartBScene::Init(GachaResult first) {
  m_target = first;
  mIsLastCameraTiming = false;
  if (eImageItem) eImageItem->SetActive(IsItem(first) && GameCommonManager::SetItemImage(eImageItem.Get(), first.TargetValue));
  const auto footballer = FootballerOf(first);
  if (!IsItem(first)) co_await Stand(eFootballer, footballer ? footballer->id : 0);
  else if (!eCoach.empty()) co_await Stand(eCoach, first.TargetValue);
  else if (!eTrainer.empty()) co_await Stand(eTrainer, first.TargetValue);
  else co_await Stand(eMobPlayer);
}
void ScoutDirectorPartBScene::OnEnable() {
  FigureScene::OnEnable();
  ScoutDirector2DScene* cards = Cards();
  if (!cards) return;
  cards->Init(m_target, ePartB);
  SceneChanger::Instance().SceneSetActive(SceneName::SCOUT_DIRECTOR_2D, true);
  if (mIsLastCameraTiming) cards->SetTime(cards->mStartInTime());
}
void ScoutDirectorPartBScene::OnFrame() {
  FigureScene::OnFrame();
  if (mIsLastCameraTiming && !std::exchange(m_smiles, true))
    for (auto& figure : m_figures) figure->Smile();
  m_term |= m_time >= eTotalTime;
}
void ScoutDirectorPartBScene::SetSwitchCameraEvent(int cameraIndex, engine::Callback<void()> action) {
  if (!e_cameraAnimatorTimelineEditorEvent) return;
  e_cameraAnimatorTimelineEditorEvent->SetSwitchCameraEvent(cameraIndex, {this, [this, action = std::move(action)] {
    mIsLastCameraTiming = true;
    action();
  }});
}
void ScoutDirectorPartBScene::Skip() {
  mIsLastCameraTiming = true;
  if (auto& timeline = e_cameraAnimatorTimelineEditorEvent) {
    timeline->StopAnim();
    timeline->SwitchCamera(LAST_DIRECTOR_CAMERA_INDEX);
  }
  if (auto* cards = Cards()) cards->SetTime(cards->mStartInTime());
}

// ---- C

void ScoutDirectorPartCScene::OnEnable() {
  RevealScene::OnEnable();
  m_loopCount = 0;
  ShowNext();
}
void ScoutDirectorPartCScene::ShowNext() {
  m_time = 0;
  eStage->SetActive(false);
  if (m_loopCount < m_resultDatas.size()) {
    const GachaResult& found = m_resultDatas[m_loopCount];
    const ScoutBackground background = SelectScoutEffectBg(found);
    eEffect->SetActive(background == ScoutBackground::RARE);
    eThing->SetActive(IsItem(found) && GameCommonManager::SetItemImage(eImageItem.Get(), found.TargetValue));
    if (auto* cards = Cards()) {
      cards->Clear();
      cards->Init(found, background);
      cards->SetTime(e2dSetTime);
    }
  }
  eStage->SetActive(true);
  Sound::Play(Sound::JINGLE::ID_005);
}
void ScoutDirectorPartCScene::OnFrame() {
  RevealScene::OnFrame();
  if (m_loopCount + 1 >= m_resultDatas.size()) {
    m_term |= m_time >= eTotalTime;
  } else if (m_time >= eLoopTime + mLoopExtendedTime) {
    ++m_loopCount;
    ShowNext();
  }
}

}  // namespace game
