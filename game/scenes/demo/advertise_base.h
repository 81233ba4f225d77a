#pragma once
// One scene of the demo: a match scene, eleven footballers of a row of AdvertiseDemoData for its parts, and a ground. Those
// in slots 0 to 4 attack, the others and the keeper defend.
//
//   auto* scene = AdvertiseBase::Make(*SceneChanger::Instance().GetScene(SceneName::CTOC_THROUGH));
//   scene->Init(cast);
//   ... if (scene->m_IsLoadFinish()) scene->StartSceneAnimation();
#include <array>
#include <vector>

#include "engine/core/step.h"
#include "game/data/tables/advertise_tables.h"

namespace game {

class AdvertisePlayerSetting;

// Hears from the match scene how far it is.
class AdvertiseAnimationControler : public engine::Component {
 public:
  void ChangeNextSceneTiming() { m_isChangeSceneTiming = true; }   // its picture goes
  void SceneAnimationEndTiming() { m_isEndAnimation = true; }      // and has gone
  bool m_isChangeSceneTiming = false, m_isEndAnimation = false;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
};

class AdvertiseBase : public engine::Component {
 public:
  enum class STATE { INVALID, INIT, WAIT, PLAY, END };
  static constexpr int PLAYER_NUM = 11;
  using Cast = std::array<Footballers, PLAYER_NUM>;                // by AdvertiseDemoData's columns; 0: of the club's own side

  // Beside the match scene, which stays hidden until it starts. None: it isn't one.
  static AdvertiseBase* Make(engine::GameObject& match_scene);
  void Init(const Cast& footballers);                              // some frames later they stand ready
  bool m_IsLoadFinish() const { return m_state >= STATE::WAIT; }
  bool StartSceneAnimation();                                      // false: it isn't ready, or has begun
  void StopSceneAnimation();
  bool IsChangeSceneTiming() const { return !Events() || Events()->m_isChangeSceneTiming; }
  bool IsEndAnimation() const { return !Events() || Events()->m_isEndAnimation; }

  std::vector<engine::Ref<AdvertisePlayerSetting>> e_FieldPlayers, e_GKs;
  engine::Ref<engine::GameObject> ground;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> InitProc();
  void SetPlayer(AdvertisePlayerSetting& slot, bool is_field_player);
  void GiveParts();
  void ObjectSetActive(bool active);
  const AdvertiseAnimationControler* Events() const;
  static int indexTransTo(int position, bool is_field_player);     // from a slot to a column

  STATE m_state = STATE::INIT;
  Cast m_player;
  engine::Ref<engine::GameObject> e_RootAnimation;                 // the match scene
};

}  // namespace game
