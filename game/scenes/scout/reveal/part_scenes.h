#pragma once
// The three parts of the presentation, each a scene of its own. The director prepares them, shows them and asks whether
// they have ended.
#include "engine/core/callback.h"
#include "game/models/received_footballers.h"
#include "game/scenes/scout/reveal/reveal_scene.h"
#include "game/scenes/scout/reveal/scout_effects.h"

namespace game {

class AnimatorTimelineEditorEvent;
class BgmPlayer;
class ScoutDirector2DScene;

// Somebody waits in the dark. For a moment one sees his boots, and then what the town makes of it.
class ScoutDirectorPartAScene : public FigureScene {
 public:
  using Effect = ScoutEffect;
  engine::Task<> Init(GachaResult first, Effect effect);
  void Skip();

  std::vector<engine::Ref<Scout::Footballer>> eFootballer;
  std::vector<engine::Ref<Scout::MobPlayer>> eMobPlayer;      // those who bring a thing
  std::vector<engine::Ref<engine::GameObject>> eAnimator;     // what follows, by Effect
  engine::Ref<BgmPlayer> eMusic;                              // and how it sounds
  float eTotalTime = 5.5f, eColorFullTiming = 2.08f, eColorHalfTiming = 3.32f;
  float eAvatarFallColorRatio = 15;                           // how much darker the figures are without light
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnFrame() override;
  void Light(float ratio);
  void PlayMusic();
  Effect m_effectNo = Effect::NON;
  bool m_colorFullFlag = false, m_colorHalfFlag = false;
};

// The first one comes out, turns round, and stands before the camera of the press.
class ScoutDirectorPartBScene : public FigureScene {
 public:
  static constexpr int LAST_DIRECTOR_CAMERA_INDEX = 3;
  engine::Task<> Init(GachaResult first);
  void Skip();                                    // to that camera, also before the scene is shown
  void SetSwitchCameraEvent(int cameraIndex, engine::Callback<void()> action);
  bool mIsLastCameraTiming = false;
  bool IsChangeTiming() const { return m_time >= eChangeTime + mLoopExtendedTime; }   // for others to follow
  void SetLoopExtendedTime(float seconds) { mLoopExtendedTime = seconds; }

  ScoutBackground ePartB = ScoutBackground::NORMAL;
  std::vector<engine::Ref<Scout::Footballer>> eFootballer;    // a scene has people of one kind
  std::vector<engine::Ref<Scout::MobPlayer>> eMobPlayer;
  std::vector<engine::Ref<Scout::Coach>> eCoach;
  std::vector<engine::Ref<Scout::Trainer>> eTrainer;
  engine::Ref<engine::GameObject> eImageItem;
  engine::Ref<AnimatorTimelineEditorEvent> e_cameraAnimatorTimelineEditorEvent;
  float eTotalTime = 4.5f, eChangeTime = 3.5f;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnFrame() override;
  GachaResult m_target;
  bool m_smiles = false;
  float mLoopExtendedTime = 0;
};

// The others, one card after the other; the best of them comes last.
class ScoutDirectorPartCScene : public RevealScene {
 public:
  void Init(std::vector<GachaResult> others) { m_resultDatas = std::move(others); }
  void SetLoopExtendedTime(float seconds) { mLoopExtendedTime = seconds; }
  size_t m_loopCount = 0;                         // whose turn it is

  engine::Ref<engine::GameObject> eStage, eEffect;      // eStage begins anew for each; eEffect: for a rare one
  engine::Ref<engine::GameObject> eThing, eImageItem;   // shown when it is a thing
  float e2dSetTime = 1.25f;                       // where his card begins
  float eLoopTime = 2.25f, eTotalTime = 4.5f;     // for each, and for the last
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  void OnFrame() override;
  void ShowNext();
  std::vector<GachaResult> m_resultDatas;
  float mLoopExtendedTime = 0;
};

}  // namespace game
