#pragma once
// The buttons in the middle of the home screen, and what the tutorial does with them.
#include <vector>

#include "engine/core/object.h"

namespace engine { class Animator; class Button; class Graphic; }

namespace game {

class TopBodyButton : public engine::Component {
 public:
  void Show();
  bool IsAnimationRunning() const;
  void UpdateLockStatus();           // greys what the club's level does not open yet
  void SetActiveCommunityBadge(bool on);
  void TutorialButtonEnable();       // only the career can be pressed
  void TutorialButtonDisable();

  void OnButtonClickNews();
  void OnButtonClickNotices();
  void OnButtonClickInfo();
  void OnButtonClickCarrer();
  void OnButtonClickEvent();
  void OnButtonClickArena() {}

  std::vector<engine::Ref<engine::Animator>> e_ShowTween;   // their state "Show" is played
  engine::Ref<engine::GameObject> e_CommunityBadge;
  std::vector<engine::Ref<engine::Graphic>> e_EventImages, arena_images;
  engine::Ref<engine::GameObject> e_EventLock, arena_lock;
  engine::Ref<engine::Button> career_button;
  engine::Ref<engine::GameObject> career_taphere;
  engine::Color e_DefaultColor, e_DisableColor{125 / 255.f, 125 / 255.f, 125 / 255.f, 1};
  std::vector<engine::Ref<engine::Button>> e_RightButtons;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { SetActiveCommunityBadge(false); }
};

}  // namespace game
