#include "game/ui/menu/menu_footer.h"

#include <algorithm>

#include "engine/motion/tween.h"
#include "engine/ui/graphic.h"
#include "game/platform/sound.h"
#include "game/ui/menu/menu_common.h"

namespace game {

using engine::Ref;

COMPONENT(MenuFooterButton, engine::Component, menu, selected, badge, tap_cursor)
COMPONENT(MenuFooter, engine::Component, e_AnimationObjTransform, e_DisableObject, e_OnTapImage)

static void SetShown(const Ref<engine::GameObject>& part, bool on) {
  if (part) part->SetActive(on);
}

// ---- a button

MenuFooter* MenuFooterButton::Bar() const { return is_usable ? object().GetAbove<MenuFooter>() : nullptr; }
void MenuFooterButton::OnDown(engine::Touch&) {
  if (auto* bar = Bar()) bar->OnPointerDownFooterMenu(menu);
  else MenuCommon::Instance().SayWhatComesFirst();
}
void MenuFooterButton::OnUp(engine::Touch&) {
  if (auto* bar = Bar()) bar->OnPointerUpFooterMenu();
}
void MenuFooterButton::OnEnter(engine::Touch&) {
  if (auto* bar = Bar()) bar->OnPointerEnterFooterMenu(menu);
}
void MenuFooterButton::OnExit(engine::Touch&) {
  if (auto* bar = Bar()) bar->OnPointerExitFooterMenu();
}

// ---- the bar

void MenuFooter::OnCreate() {
  for (auto* button : object().AllBelow<MenuFooterButton>()) buttons_.push_back(button);
  SetShown(e_OnTapImage, false);
}
MenuFooterButton* MenuFooter::Button(FOOTER_MENUS menu) const {
  for (auto& button : buttons_) if (button && button->menu == menu) return button.Get();
  return nullptr;
}

void MenuFooter::SetFooterDisplayItem(MENU_TYPE type) {
  for (auto menu : {FOOTER_MENUS::TOP, FOOTER_MENUS::OTHERS})
    if (auto* button = Button(menu)) button->object().SetActive(type != MENU_TYPE::TOP);
}
void MenuFooter::UpdateEnable(bool enabled) {
  UpdateEnableLockFooter(enabled);
  CloseMenu();
}
void MenuFooter::UpdateEnableLockFooter(bool enabled) { SetShown(e_DisableObject, !enabled); }

void MenuFooter::OpenMenu(FOOTER_MENUS selected) {
  SetSelectedBackgroundImage(selected);
  m_isOpen = true;
  SetShown(e_AnimationObjTransform, true);
}
void MenuFooter::CloseMenu() {
  m_isOpen = false;
  SetShown(e_AnimationObjTransform, false);
}
void MenuFooter::ToggleMenu() {
  if (!m_isOpen) return m_isOpen = true, SetShown(e_AnimationObjTransform, true);
  if (!MenuCommon::IsTutorial()) CloseMenu();
}

// ---- fingers

void MenuFooter::OnPointerDownFooterMenu(FOOTER_MENUS menu) {
  if (MenuCommon::Instance().IsFooterSubMenuAnimation()) return;
  SetSelectedBackgroundImage(menu);
  is_tap = true;
  mLastFooterMenu = menu;
}
void MenuFooter::OnPointerEnterFooterMenu(FOOTER_MENUS menu) {
  if (is_tap && !MenuCommon::Instance().IsFooterSubMenuAnimation()) mLastFooterMenu = menu;
}
void MenuFooter::OnPointerExitFooterMenu() {
  if (is_tap) mLastFooterMenu = FOOTER_MENUS::NUM;
}
void MenuFooter::OnPointerUpFooterMenu() {
  if (!std::exchange(is_tap, false)) return;
  auto& menu = MenuCommon::Instance();
  auto pressed = mLastFooterMenu;
  if (!menu.IsClickEnable(pressed)) return SetSelectedBackgroundImage(menu.CurrentFooterMenu());
  Sound::PlayDecideSE();
  if (auto* button = Button(pressed)) Flash(*button);
  SetSelectedBackgroundImage(pressed);
  menu.OnButtonClickFooterMenu(pressed);
}
void MenuFooter::Flash(const MenuFooterButton& button) {
  if (!e_OnTapImage) return;
  auto* light = e_OnTapImage->Get<engine::Graphic>();
  e_OnTapImage->SetWorldPosition(button.object().WorldPosition());
  e_OnTapImage->SetActive(true);
  engine::TweenValue(*e_OnTapImage, 1.f, 0.f, [light = Ref(light)](float alpha) { light->SetAlpha(alpha * 0.3f); },
                     {.seconds = 0.2, .ease = engine::Ease::OutQuad, .on_end = [this] { SetShown(e_OnTapImage, false); }});
}

void MenuFooter::SetSelectedBackgroundImage(FOOTER_MENUS menu) {
  if (menu == FOOTER_MENUS::TOP && !Button(menu)) menu = FOOTER_MENUS::GAME;
  for (auto& button : buttons_) if (button) SetShown(button->selected, button->menu == menu);
}
void MenuFooter::DispTapCursor(FOOTER_MENUS target, bool shown) {
  for (auto& button : buttons_) if (button) SetShown(button->tap_cursor, shown && button->menu == target);
}
// The settings lie behind this one, and somebody may have begun in a language that isn't his.
static constexpr auto kAlwaysOpen = MenuDefine::FOOTER_MENUS::COMMUNITY;

void MenuFooter::UpdateButtonEnableByDisableButtonData(FOOTER_MENUS menu) {
  for (auto& button : buttons_)
    if (button) button->is_usable = menu == FOOTER_MENUS::NUM || button->menu == menu || button->menu == kAlwaysOpen;
}
void MenuFooter::UpdateBadge() {
  if (auto* button = Button(FOOTER_MENUS::TRAINING)) SetShown(button->badge, MenuFooterBadges::IsTraining());
  if (auto* button = Button(FOOTER_MENUS::GAME)) SetShown(button->badge, MenuFooterBadges::IsGame());
  if (auto* button = Button(FOOTER_MENUS::COMMUNITY)) SetShown(button->badge, MenuFooterBadges::IsCommunity());
}

}  // namespace game
