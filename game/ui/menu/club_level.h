#pragma once
// How far the club is: the small window that the header opens over its level, and the emblem's moment when it rises.
#include "engine/core/callback.h"
#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class AnimationControler;
class ExGauge;

class SmallWindowClubLv : public engine::Component {
 public:
  static constexpr float CLOSE_TIME_NUM = 5;   // seconds that it stays
  void OpenView();    // once more: it stays as long again
  void CloseView();   // a touch beside it does that as well

  engine::Ref<engine::Text> eTextLvUp, eTextLvUpPoint;
  engine::Ref<ExGauge> eLvGageFront;
  engine::Ref<engine::GameObject> eTouchArea;   // touches on it don't close the window; none: itself
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  float m_timer = 0;
};

// It comes by itself, and goes with a tap once it is there.
class ClubLevelUp : public engine::Component {
 public:
  using Callback = engine::Callback<void(ClubLevelUp&)>;
  void SetCallback(Callback callback) { m_callback = std::move(callback); }   // called at the end
  void OnClickButton();

  std::vector<engine::Ref<engine::GameObject>> e_Emblems;   // the emblem, and what shines out of it
  engine::Ref<AnimationControler> e_AnimCtrl;               // beside its animator
  void Describe(engine::Fields& fields) override;

 private:
  enum class STATE { IN, CLICK_WAIT, OUT, FINISH };
  void OnStart() override;
  void OnFrame() override;
  STATE m_state = STATE::IN;
  Callback m_callback;
};

}  // namespace game
