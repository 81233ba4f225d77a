#pragma once
// A sheet of large buttons that slides up behind the footer. MenuCommon makes one for each section that has several ways
// to go; what lies behind a button is told by the class that derives from this.
#include <string>

#include "engine/core/component.h"
#include "engine/core/step.h"

namespace engine { class Group; class Image; class Text; }

namespace game {

class UiButton;

// A short label on a button's corner, with a sign or without. Light runs over it once.
class FooterSubMenuBadge : public engine::Component {
 public:
  void Show(const std::string& text = {});   // none: the words that it has
  void SetText(const std::string& message);
  void SetView(const std::string& message, const std::string& icon);   // without words the sign stands alone
  engine::Ref<engine::Text> e_Text;
  engine::Ref<engine::GameObject> e_LightObj, e_TextAreaObj;
  engine::Ref<engine::Image> e_Icon;
  void Describe(engine::Fields& fields) override;

 private:
  void Sweep();
};

class FooterSubMenu : public engine::Component {
 public:
  void Show();
  void Hide();
  void ForceShow();      // both without a movement
  void HideForce();
  void OnClickClose();
  bool IsAnimationRunning() const { return m_is_animation_running; }
  void SetOnCloseSubMenu(engine::Callback<void()> on_close) { m_onCloseAction = std::move(on_close); }
  virtual void UpdateLockInfo();
  virtual void UpdateBadgeInfo() {}

  float e_StartY = -290, e_EndY = 0, e_AnimationTime = 0.24f, e_delay = 0;
  std::vector<engine::Ref<UiButton>> e_Buttons;
  engine::Ref<engine::Group> e_CanvasGroup;
  engine::Ref<UiButton> e_CloseButton;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnCreate() override { initBadge(); }
  virtual void initBadge();                 // one for each button, hidden
  virtual void showBadge() {}
  virtual void showBadgeNoAnimation() {}
  virtual void hideBadge() {}
  std::vector<engine::Ref<FooterSubMenuBadge>> m_badges;

 private:
  void PutAt(float y);
  engine::Step<> Rise();
  engine::Step<> Fade();
  engine::Callback<void()> m_onCloseAction;
  bool m_is_animation_running = false;
};

// Away days, rivals, and cups.
class GameSubMenu : public FooterSubMenu {
 public:
  void OnClickSubMenu(int index);           // a SUBMENU_GAME_PANELS
  void UpdateLockInfo() override;
  void UpdateBadgeInfo() override;
  std::string e_CareerBadgeKey, e_UnionBadgeOpenKey, e_CupBadgeKey;
  std::vector<engine::Ref<engine::GameObject>> e_TutorialTapHeres;   // each beside its button
  void Describe(engine::Fields& fields) override;

 protected:
  void initBadge() override;
  void showBadge() override;
  void showBadgeNoAnimation() override;
  void hideBadge() override;

 private:
  bool IsLockShown(size_t button) const;
  std::array<bool, 3> m_badgeDisplayFlags{};
};

// What has no section of its own: the bag, the guild, help and settings. e_Buttons wait until a new club has taken its first
// steps.
class OthersSubMemu : public FooterSubMenu {
 public:
  void OnClickSubMenu(int index);           // a SUBMENU_OTHERS_PANELS
  void OnClickBag();
  void OnClickUnion();
  void OnClickHelp();
  void OnClickNews();
  void UpdateLockInfo() override;
  void UpdateBadgeInfo() override;
  engine::Ref<engine::GameObject> e_guild;   // only members have a way there
  engine::Ref<engine::GameObject> e_newMessages;
  void Describe(engine::Fields& fields) override;

 protected:
  void initBadge() override {}
};

}  // namespace game
