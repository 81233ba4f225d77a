#include "game/ui/menu/footer_sub_menu.h"

#include "engine/motion/tween.h"
#include "engine/scene/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/net/tutorial_event_data.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/ui/help/help_window_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/menu/menu_footer.h"
#include "game/ui/pvp/pvp_way.h"
#include "game/ui/widgets/lock_widgets.h"

namespace game {

using engine::Clock;
using engine::Step;

COMPONENT(FooterSubMenuBadge, engine::Component, e_Text, e_LightObj, e_TextAreaObj, e_Icon)
COMPONENT(FooterSubMenu, engine::Component, e_StartY, e_EndY, e_AnimationTime, e_delay, e_Buttons, e_CanvasGroup,
          e_CloseButton, OnClickClose)
COMPONENT(GameSubMenu, FooterSubMenu, e_CareerBadgeKey, e_UnionBadgeOpenKey, e_CupBadgeKey, e_TutorialTapHeres,
          OnClickSubMenu)
COMPONENT(OthersSubMemu, FooterSubMenu, e_guild, e_newMessages, OnClickSubMenu, OnClickBag, OnClickUnion, OnClickHelp, OnClickNews)

// ---- a badge

void FooterSubMenuBadge::SetText(const std::string& message) { e_Text->SetText(message); }
void FooterSubMenuBadge::SetView(const std::string& message, const std::string& icon) {
  SetText(message);
  e_Text->object().SetActive(!message.empty());
  e_TextAreaObj->SetActive(!message.empty());
  e_Icon->SetSprite(icon);
  e_Icon->object().SetActive(!icon.empty());
}
void FooterSubMenuBadge::Show(const std::string& text) {
  if (!text.empty()) SetText(text);
  object().SetActive(true);
  Sweep();
}
void FooterSubMenuBadge::Sweep() {   // the words have given it its width by then
  constexpr float kBeside = 40;
  const auto pass = [this](float share) { e_LightObj->SetPosition({share * (object().RectSize().x + 2 * kBeside) - kBeside, 0, 0}); };
  pass(0);
  engine::StopTweens(*e_LightObj);
  engine::TweenValue(*e_LightObj, 0.f, 1.f, pass, {.seconds = 0.6, .ease = engine::Ease::InOutQuad, .delay = 0.3});
}

// ---- a sheet

void FooterSubMenu::initBadge() {
  for (auto& button : e_Buttons) {
    auto* badge = engine::Create<FooterSubMenuBadge>("Common/MenuCommon/SubMenuBadge", &button->object());
    badge->object().SetActive(false);
    m_badges.push_back(badge);
  }
}
void FooterSubMenu::PutAt(float y) {
  object().SetPosition({object().placement().position.x, y, 0});
}

// A little beyond the end, and back to it.
static float EasingSubMenuIn(float start, float end, float share) {
  const float v = share - 1, x = v * v * (2.3f * v + 1.3f) + 1;
  return start + (end - start) * (x > 1 ? 2 - x : x);
}
void FooterSubMenu::Show() {
  m_is_animation_running = true;
  object().SetActive(true);   // before its step: none runs on a hidden object
  PutAt(e_StartY);
  showBadgeNoAnimation();
  Rise();
}
Step<> FooterSubMenu::Rise() {
  if (e_delay > 0) co_await engine::Seconds(e_delay);
  for (double begun = Clock::scaled, share = 0; share < 1;) {
    co_await engine::NextFrame();
    share = e_AnimationTime > 0 ? std::min((Clock::scaled - begun) / e_AnimationTime, 1.0) : 1;
    PutAt(EasingSubMenuIn(e_StartY, e_EndY, share));
    e_CanvasGroup->SetAlpha(share);
  }
  showBadge();
  m_is_animation_running = false;
}
void FooterSubMenu::Hide() {
  m_is_animation_running = true;
  Fade();
}
Step<> FooterSubMenu::Fade() {
  co_await engine::FieldTo(*e_CanvasGroup, "alpha", 0, {.seconds = e_AnimationTime / 2});
  HideForce();
}
void FooterSubMenu::ForceShow() {
  PutAt(e_EndY);
  e_CanvasGroup->SetAlpha(1);
  object().SetActive(true);
  showBadgeNoAnimation();
  showBadge();
}
void FooterSubMenu::HideForce() {
  hideBadge();
  e_CanvasGroup->SetAlpha(1);
  m_is_animation_running = false;
  object().SetActive(false);
}
void FooterSubMenu::OnClickClose() {
  if (m_is_animation_running) return;
  Sound::PlayCancelSE();
  Hide();
  m_onCloseAction();
}
void FooterSubMenu::UpdateLockInfo() {
  if (e_CloseButton) e_CloseButton->SetInteractable(!MenuCommon::IsTutorial());
}

// ---- games

using Panels = MenuDefine::SUBMENU_GAME_PANELS;

void GameSubMenu::initBadge() {
  FooterSubMenu::initBadge();
  const std::string* keys[] = {&e_CareerBadgeKey, &e_UnionBadgeOpenKey, &e_CupBadgeKey};
  for (size_t i = 0; i < m_badges.size() && i < std::size(keys); ++i) m_badges[i]->SetText(Say(*keys[i]));
}
void GameSubMenu::OnClickSubMenu(int index) { MenuCommon::Instance().OnButtonClickGame(static_cast<Panels>(index)); }
bool GameSubMenu::IsLockShown(size_t button) const { return e_Buttons[button]->Get<LockButton>()->mLocked(); }
void GameSubMenu::showBadge() {
  for (size_t i = 0; i < m_badges.size(); ++i) if (m_badgeDisplayFlags[i] && !IsLockShown(i)) m_badges[i]->Show();
}
void GameSubMenu::showBadgeNoAnimation() {
  for (size_t i = 0; i < m_badges.size(); ++i) if (m_badgeDisplayFlags[i] && IsLockShown(i)) m_badges[i]->object().SetActive(true);
}
void GameSubMenu::hideBadge() {
  for (auto& badge : m_badges) badge->object().SetActive(false);
}
void GameSubMenu::UpdateBadgeInfo() {
  m_badgeDisplayFlags[static_cast<int>(Panels::CAREER)] = MenuCommon::IsCareerEvent();
  m_badgeDisplayFlags[static_cast<int>(Panels::CUP)] = MenuFooterBadges::IsGame();
}
static std::string WhyNot(Panels way) {
  using Stages = UnlockContentStageManager;
  if (way == Panels::PVP) return PvpWay::WhyNot();
  return way == Panels::CUP && TilkUtility::IsLockedCup() ? Stages::GetUnlockConditionText(Stages::UnlockStage::FINAL).value_or("") : "";
}
void GameSubMenu::UpdateLockInfo() {
  FooterSubMenu::UpdateLockInfo();
  bool is_first_match = GameStateManager::TutorialStatus() ==
                        EventFlagExtensions::ToID(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_PLAY_GACHA);
  for (size_t i = 0; i < e_Buttons.size(); ++i) {
    bool leads_on = is_first_match && i == 0;
    if (i < e_TutorialTapHeres.size()) e_TutorialTapHeres[i]->SetActive(leads_on);
    e_Buttons[i]->Refuse(is_first_match && !leads_on ? Say("MSG_MENU_T_FIRST", Say("MSG_HEADER_SCENE_CAREER")) : WhyNot(static_cast<Panels>(i)));
  }
}

// ---- the rest

void OthersSubMemu::OnClickSubMenu(int index) {
  MenuCommon::Instance().OnButtonClickOthers(static_cast<MenuDefine::SUBMENU_OTHERS_PANELS>(index));
}
void OthersSubMemu::UpdateLockInfo() {
  e_CloseButton->SetInteractable(true);   // no step leads here
  e_guild->SetActive(UnlockContentStageManager::HasDoor(UnlockContentStageManager::Feature::GUILD));
  for (auto& button : e_Buttons) button->Refuse(MenuCommon::WhatComesFirst());
}
void OthersSubMemu::UpdateBadgeInfo() { e_newMessages->SetActive(MenuFooterBadges::IsCommunity()); }
void OthersSubMemu::OnClickBag() {
  Sound::PlayDecideSE();
  MenuCommon::Instance().OnButtonClickTeam(MenuDefine::SUBMENU_TEAM_PANELS::ITEM);
}
void OthersSubMemu::OnClickUnion() { MenuCommon::Instance().OnButtonClickUnion(); }
void OthersSubMemu::OnClickHelp() {
  Sound::PlayDecideSE();
  HelpWindowManager::Instance().Open(HelpDefine::HelpID::NONE);
}
void OthersSubMemu::OnClickNews() { ask::news.open(); }

}  // namespace game
