#pragma once
// What a finger does in a training's game besides playing: its big buttons, the pause, and what it is told to do.
#include <array>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/step.h"
#include "engine/ui/touch.h"
#include "game/render/effects/result_effects.h"

namespace engine { class Animator; class Text; }

namespace game {

class UiButton;

namespace MiniGame {

// Acts as soon as a finger comes down on it.
class ButtonController : public engine::Component, public engine::PressHandler {
 public:
  void SetCallback(engine::Callback<void()> callback) { callback_ = std::move(callback); }
  void SetEnable(bool on);                   // off: takes no press from now on, but looks so once its last one has been seen
  bool IsAnimFinished() const;               // of a press
  engine::Ref<UiButton> button;
  engine::Ref<engine::Animator> press;
  void Describe(engine::Fields& fields) override;

 private:
  void OnDown(engine::Touch& touch) override;
  void OnDisable() override;
  engine::Step<> ShowEnabled();
  engine::Callback<void()> callback_;
  bool is_enabled_ = true;
};

// One of them is shown at a time.
class ButtonManager : public engine::Component {
 public:
  enum class Type { PASS, SHOOT, LIFT, ALL };
  void SetLabels(MiniGameDefine::GAMES game);
  void SetButtonCallback(Type type, engine::Callback<void()> callback);
  void SetButtonEnable(Type type, bool on);
  void ShowButton(Type type);                // once the press of the one before has been seen. ALL: none, from then on
  void HideAll();
  std::array<engine::Ref<ButtonController>, 3> buttons;   // by type
  std::array<engine::Ref<engine::Text>, 3> labels;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> Change();
  ButtonController* Of(Type type) const { return type == Type::ALL ? nullptr : buttons[static_cast<int>(type)].Get(); }
  Type shown_ = Type::PASS, pending_ = Type::PASS;
};

// Stops time, and asks whether to go on.
class Pause : public engine::Component {
 public:
  void OnClickPause(bool with_sound = true);   // not while the screen is covered, or a dialog is open
  void OnClickResume();
  void OnClickRetire();                      // back to the training's screen; nothing is saved
  bool IsPause() const { return m_is_pause; }   // also once he has stopped, while the picture fades
  void Describe(engine::Fields& fields) override;

 private:
  void OnDisable() override;                 // whoever leaves, and however, finds time running
  bool m_is_pause = false;
};

// Asks for a flick: a hand shows how, and words say so; other words tell that the ball can still be steered.
class FlickNotice : public engine::Component {
 public:
  using Notice = std::vector<engine::Ref<engine::Animator>>;
  void ShowGuide(bool on) { Show(eGuideAnimator, is_guide_, on); }
  void ShowTelop(bool on) { Show(eTelopAnimator, is_telop_, on); }
  void Reset();                              // all is gone at once
  Notice eTelopAnimator, eGuideAnimator;
  void Describe(engine::Fields& fields) override;

 private:
  static void Show(const Notice& notice, bool& is_shown, bool on);
  bool is_guide_ = false, is_telop_ = false;
};

}  // namespace MiniGame
}  // namespace game
