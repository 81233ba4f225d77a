#include "game/ui/menu/menu_common.h"

#include "engine/motion/animator.h"
#include "engine/scene/templates.h"
#include "game/app/alpha_animation.h"
#include "game/data/say.h"
#include "game/data/tables/campaign_tables.h"
#include "game/features.h"
#include "game/net/tutorial_event_data.h"
#include "game/platform/singleton.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/ui/guidance/tutorial_manager.h"
#include "game/ui/kit/scarf_title.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/footer_sub_menu.h"
#include "game/ui/menu/menu_footer.h"
#include "game/ui/widgets/button_panel.h"
#include "game/ui/widgets/small_widgets.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(MenuCommon, MenuNavigation, e_Header, e_headerAnimCtrl, e_headerAnim, e_graphicRaycaster, e_HeaderTutorial,
          e_frontSafeArea, OnButtonClickChat)

MenuCommon& MenuCommon::Instance() {
  if (!m_instance) CommonObject::Attach(engine::Create<MenuCommon>("Common/MenuCommon/MenuCommon")->object());
  return *m_instance;
}
void MenuCommon::InstanceClear() {
  if (m_instance) m_instance->object().Destroy();
  m_instance = nullptr;
}

void MenuCommon::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  InitNavigation();
  ShowHeaderParts(m_menuType);
  title->neighbour = e_headerParts.at(static_cast<int>(HEADER_PARTS::STATUS));
  SetOnButtonClickReturnCallback({this, [this] { DefaultOnButtonClickReturn(); }});
  for (auto& part : e_HeaderTutorial) if (part) part->SetActive(false);
  GameStateManager::mUserData.mOnSetup().Subscribe(this, [this](auto&) { UpdateUserParam(); });
}
void MenuCommon::OnFrame() {
  if (m_state == MENU_STATE::ENABLE) return UpdateHeader();
  if (m_state == MENU_STATE::DISABLE || !e_headerAnimCtrl->m_IsFinish) return;
  m_state = m_state == MENU_STATE::MENU_OUT ? MENU_STATE::DISABLE : MENU_STATE::ENABLE;
}

// ---- with the scenes

void MenuCommon::StartMenu() {
  object().SetActive(true);
  e_Header->SetActive(true);
  e_buttonLocker->SetActive(false);
  SetOnButtonClickReturnCallback({this, [this] { DefaultOnButtonClickReturn(); }});
  SetOnButtonClickHomeCallback({});
  SetOnButtonClickInfoCallback({});
  SetOnLeaveCallback({});
  ChangeMenuType(MENU_TYPE::OTHER);
}
void MenuCommon::StartMenuAfterInit() {
  SetNoticesTelopMessage(GameStateManager::mCompulsoryNotice);
  UpdateBadgeInfo();
}
void MenuCommon::ExitMenu() { LeaveScreen(); }

// ---- layouts

void MenuCommon::ChangeMenuType(MENU_TYPE type) {
  if (m_menuType == MENU_TYPE::HIDE) UpdateUserParam();
  m_menuType = type;
  ShowHeaderParts(type);
  m_menuFooter->SetFooterDisplayItem(type);
  m_menuFooter->UpdateEnableLockFooter(true);
  if (HasFooter(type)) m_menuFooter->OpenMenu(CurrentFooterMenu());
  else m_menuFooter->CloseMenu();
  ApplyLocks();
}
void MenuCommon::SetActive(bool active) {
  object().SetActive(active);
  if (active) ApplyLocks();
}
void MenuCommon::SetActiveMenu(bool active) {
  if (m_state != (active ? MENU_STATE::DISABLE : MENU_STATE::ENABLE)) return;
  if (active) ApplyLocks();
  m_state = active ? MENU_STATE::MENU_IN : MENU_STATE::MENU_OUT;
  e_headerAnimCtrl->m_IsFinish = false;
  e_headerAnim->SetTrigger(active ? "in" : "out");
}
void MenuCommon::SetRayCasterEnable(bool on) { e_graphicRaycaster->SetLocked(!on); }

// ---- the first steps

bool MenuCommon::IsTutorial() { return TutorialManager::IsButtonDisable(); }
void MenuCommon::ApplyLocks() {
  SetBackButtonEnable(true, false);
  SetHeaderButtonDisable(false);
  UpdateBadgeInfo();
  SetFooterBtnDisable(false, FOOTER_MENUS::NUM);
}
void MenuCommon::SetHeaderButtonDisable(bool dark) {
  const auto disabled = TutorialManager::GetButtonDisableValue();
  auto is_usable = [&](TopButtons button) { return disabled[static_cast<int>(button)] != 1; };
  SetHeaderCoinButtonEnable(is_usable(TopButtons::COIN), dark);
  SetHeaderChatButtonEnable(is_usable(TopButtons::CHAT), dark);
  SetEmblemButtonEnable(is_usable(TopButtons::EMBLEM), dark);
  SetHeaderGaugeEnable(is_usable(TopButtons::LEVEL));
  SetMatchCostButtonEnable(is_usable(TopButtons::MATCH_COST));
}
void MenuCommon::SetFooterBtnDisable(bool force, FOOTER_MENUS menu) {
  m_menuFooter->UpdateButtonEnableByDisableButtonData(menu);
  for (auto& button : {coin_button, chat_button, emblem_button, e_LvTouchArea}) button->why = WhatComesFirst();
  m_footerTapCursor = force || menu != CurrentFooterMenu() ? menu : FOOTER_MENUS::NUM;
  DispFooterTapCursor(true);
}
void MenuCommon::DispFooterTapCursor(bool shown) { m_menuFooter->DispTapCursor(m_footerTapCursor, shown && !IsFooterMenuOpen()); }
void MenuCommon::ResetFooterTapCursor() {
  m_footerTapCursor = FOOTER_MENUS::NUM;
  DispFooterTapCursor(false);
}
std::string MenuCommon::WhatComesFirst() {
  using enum TutorialData::Define::EventFlag;
  if (HasReached(V260_TUTORIAL_STATUS_MATCH_END)) return "";
  return Say("MSG_MENU_T_FIRST", Say(HasReached(V260_TUTORIAL_STATUS_PLAY_GACHA) ? "MSG_MENU_B_GAME" : "MSG_MENU_B_SCOUT"));
}
void MenuCommon::SayWhatComesFirst() {
  if (const std::string first = WhatComesFirst(); !first.empty()) Toasts::Say(first);
}
void MenuCommon::DisableFooterMenu() { m_menuFooter->DisableButtons(); }

// ---- badges

bool MenuCommon::IsCareerEvent() {
  return !TilkUtility::IsLockedEventArea() && (ask::career.is_event_open() || CampaignSchedulesDataManager::IsCareerCampaign());
}
void MenuCommon::UpdateBadgeInfo() {
  for (auto& sheet : sub_menus) {
    sheet->UpdateBadgeInfo();
    sheet->UpdateLockInfo();
  }
  m_menuFooter->UpdateBadge();
}

void MenuCommon::OnButtonClickChat() {
  Sound::PlayDecideSE();
  ask::chat.open();
}

}  // namespace game
