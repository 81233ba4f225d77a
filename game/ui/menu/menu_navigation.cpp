#include "game/ui/menu/menu_navigation.h"

#include "engine/core/fields.h"
#include "engine/core/step.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "game/app/cups_ahead.h"
#include "game/app/fade_while.h"
#include "game/app/fresh_tables.h"
#include "game/app/scene_changer.h"
#include "game/data/constants.h"
#include "game/data/tables/scene_tables.h"
#include "game/data/tables/shop_tables.h"
#include "game/data/tables/web_tables.h"
#include "game/features.h"
#include "game/models/stockyard_data_manager.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/session/tilk_utility.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/guidance/tutorial_manager.h"
#include "game/ui/menu/footer_sub_menu.h"
#include "game/ui/menu/menu_footer.h"
#include "game/ui/pvp/pvp_way.h"
#include "game/ui/web/browser.h"
#include "game/ui/web/web_contact_manager.h"
#include "game/ui/widgets/button_panel.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using engine::Step;
using engine::Task;
using Menu = MenuDefine::FOOTER_MENUS;

COMPONENT(MenuNavigation, MenuHeader, sub_menus, sub_menu_sections, e_FooterSubMenuBackGround, e_buttonLocker,
          m_menuFooter, OnButtonClickReturn, OnButtonClickEmblem, info_button, OnButtonClickGachaTicket, OnButtonClickHome,
          OnButtonClickInfo,
          CloseCurrentFooterSubMenu)

// The screen that stands for a section; INVALID where there is a sheet.
static SceneName SceneOf(Menu menu) {
  switch (menu) {
    case Menu::TOP: return SceneName::TOP;
    case Menu::TRAINING: return SceneName::DAILY_TRAINING;
    case Menu::INVENTRY: return SceneName::PLAYER_LIST;
    case Menu::TEAM: return SceneName::FORMATION;
    case Menu::OTHERS: return SceneName::OTHERS;
    case Menu::SCOUT: return SceneName::SCOUT;
    case Menu::MARKET:
    case Menu::SHOP: return SceneName::ITEM_SHOP;
    default: return SceneName::INVALID;
  }
}
static bool IsShown(SceneName scene) { return scene != SceneName::INVALID && SceneChanger::Instance().IsActive(scene); }

// ---- sheets

FooterSubMenu* MenuNavigation::SubMenu(Menu menu) const {
  for (size_t i = 0; i < sub_menus.size(); ++i)
    if (sub_menu_sections.at(i) == engine::EnumName(menu)) return sub_menus[i].Get();
  return nullptr;
}
void MenuNavigation::InitNavigation() {
  for (auto& sheet : sub_menus) {
    sheet->SetOnCloseSubMenu({this, [this] { OnCloseSubMenu(); }});
    sheet->HideForce();
  }
  e_FooterSubMenuBackGround->object().SetActive(false);
  e_buttonLocker->SetActive(false);
}
bool MenuNavigation::IsFooterSubMenuAnimation() const {
  return std::ranges::any_of(sub_menus, [](auto& sheet) { return sheet->IsAnimationRunning(); });
}

void MenuNavigation::OpenSheet(Menu menu) {
  m_currentFooterMenu = m_oldFooterMenu = menu;
  m_isFooterMenuOpen = true;
  SubMenu(menu)->UpdateBadgeInfo();
  SubMenu(menu)->UpdateLockInfo();
  SubMenu(menu)->Show();
  DispFooterTapCursor(false);
  e_FooterSubMenuBackGround->SetAlpha(0);
  e_FooterSubMenuBackGround->object().SetActive(true);
  engine::FieldTo(*e_FooterSubMenuBackGround, "alpha", 1, {.seconds = 0.18});
}
Step<> MenuNavigation::Swap(Menu next) {
  SubMenu(m_currentFooterMenu)->Hide();
  co_await engine::Until([this] { return !IsFooterSubMenuAnimation(); });
  SubMenu(next)->UpdateBadgeInfo();
  SubMenu(next)->UpdateLockInfo();
  m_currentFooterMenu = m_oldFooterMenu = next;
  SubMenu(next)->Show();
}
void MenuNavigation::CloseCurrentFooterSubMenu() {
  auto* sheet = m_isFooterMenuOpen ? SubMenu(m_currentFooterMenu) : nullptr;
  if (sheet) sheet->OnClickClose();
}
void MenuNavigation::OnCloseSubMenu() {
  m_currentFooterMenu = m_oldFooterMenu = m_currentScene;
  m_menuFooter->SetSelectedBackgroundImage(m_currentScene);
  FadeBackground();
}
Step<> MenuNavigation::FadeBackground() {
  co_await engine::FieldTo(*e_FooterSubMenuBackGround, "alpha", 0, {.seconds = 0.12});
  co_await engine::Until([this] { return !IsFooterSubMenuAnimation(); });
  e_FooterSubMenuBackGround->object().SetActive(false);
  m_isFooterMenuOpen = false;
  DispFooterTapCursor(true);
}

// ---- the footer

bool MenuNavigation::IsClickEnable(Menu menu) const {
  if (menu == Menu::NUM || IsFooterSubMenuAnimation()) return false;
  return m_isFooterMenuOpen || !IsShown(SceneOf(menu));
}
void MenuNavigation::OnButtonClickFooterMenu(Menu menu) {
  if (IsFooterSubMenuAnimation()) return;
  if (SubMenu(menu)) {
    if (!m_isFooterMenuOpen) OpenSheet(menu);
    else if (menu != m_currentFooterMenu) Swap(menu);
    return;
  }
  if (IsShown(SceneOf(menu))) return CloseCurrentFooterSubMenu();
  if (menu != Menu::TOP) m_currentFooterMenu = m_oldFooterMenu = menu;
  switch (menu) {
    case Menu::TOP: m_isBackToTopScene = SceneChange(SceneName::TOP); return;
    case Menu::GAME: SceneChange(SceneName::PVP_PVE_SELECTION); return;
    case Menu::INVENTRY: return OnButtonClickTeam(SUBMENU_TEAM_PANELS::STOCKYARD);
    case Menu::TEAM: return OnButtonClickTeam(SUBMENU_TEAM_PANELS::USER_TEAM);
    case Menu::OTHERS: return OnButtonClickOthers(SUBMENU_OTHERS_PANELS::OPTION);
    case Menu::SCOUT: return OnButtonClickScout(SUBMENU_SCOUT_PANELS::GACHA);
    case Menu::MARKET:
    case Menu::SHOP: return goShop();
    default: return;
  }
}
void MenuNavigation::SetFooterLastScene(Menu menu) {
  m_currentScene = menu;
  if (m_isFooterMenuOpen) return;   // it is open again: he has come back
  m_currentFooterMenu = m_oldFooterMenu = menu;
  m_menuFooter->mLastFooterMenu = menu;
  m_menuFooter->SetSelectedBackgroundImage(menu);
}

// ---- ways

bool MenuNavigation::SceneChange(SceneName scene) {
  if (auto ask = m_leaveCallback) {
    ask(scene);
    return false;
  }
  bool has_begun = SceneChanger::Instance().SceneChange(scene, true);
  if (has_begun) e_buttonLocker->SetActive(true);
  return has_begun;
}
Task<bool> MenuNavigation::FetchAndChange(SceneName scene, std::vector<std::string> tables) {
  const bool asks_first = static_cast<bool>(m_leaveCallback);   // then the present screen has to be seen
  const bool is_fresh = co_await (asks_first ? FetchNewest(tables) : FadeWhile(FetchNewest(tables)));
  const bool has_begun = is_fresh && SceneChange(scene);
  if (!has_begun && !asks_first) StayHere();
  co_return has_begun;
}
Task<> MenuNavigation::EnterWithTables(SceneName scene) {
  if (std::exchange(is_entering_, true)) co_return;
  const bool has_begun = co_await FetchAndChange(scene, SceneDefine::m_MasterCheckList[static_cast<int>(scene)]);
  is_entering_ = false;
  if (!has_begun) m_currentFooterMenu = m_oldFooterMenu = m_currentScene;
}
Task<> MenuNavigation::OpenClubInformation() {
  if (std::exchange(is_entering_, true)) co_return;
  bool is_fresh = co_await FetchNewest(OtherMasterDefine::m_MasterCheckList[OtherMasterDefine::CLUB_INFORMATION]);
  is_entering_ = false;
  if (is_fresh) ask::club.open_own();
}

void MenuNavigation::TellLock(int stage) {
  using Stages = UnlockContentStageManager;
  auto text = Stages::GetUnlockConditionText(static_cast<Stages::UnlockStage>(stage));
  if (text) DialogManager::Instance().CallAppliDialogBase(*text, BaseDialog::ButtonType::Ok);
}
static int Number(UnlockContentStageManager::UnlockStage stage) { return static_cast<int>(stage); }

void MenuNavigation::EnterCups() {
  if (TilkUtility::IsLockedCup()) return TellLock(Number(TilkUtility::Stage::FINAL));
  if (!is_entering_) CupsAhead::Ask();
  EnterWithTables(SceneName::CUP);
}
void MenuNavigation::OnButtonClickGame(SUBMENU_GAME_PANELS panel) {
  if (panel == SUBMENU_GAME_PANELS::PVP) return (void)PvpWay::Enter();
  Sound::PlayDecideSE();
  if (panel == SUBMENU_GAME_PANELS::CUP) return EnterCups();
  if (ask::career.enter) ask::career.enter();
  else SceneChange(SceneName::CAREER);
}
void MenuNavigation::OnButtonClickTraining(SUBMENU_TRAINING_PANELS panel) {
  using enum SUBMENU_TRAINING_PANELS;
  if (panel == ABROAD && TilkUtility::IsLockedAbroad()) return TellLock(Number(TilkUtility::Stage::STAGE_3));
  Sound::PlayDecideSE();
  if (panel == DAILY) EnterWithTables(SceneName::DAILY_TRAINING);
}
void MenuNavigation::OnButtonClickTeam(SUBMENU_TEAM_PANELS panel) {
  using enum SUBMENU_TEAM_PANELS;
  if (panel == USER) return (void)OpenClubInformation();
  if (panel == ITEM) return (void)EnterWithTables(SceneName::ITEM);
  TeamManager::ComeHome();
  using Stockyard = StockyardDataManager::StockyardType;
  StockyardDataManager::mType = panel == SELL ? Stockyard::PLAYER_SELL : Stockyard::DEFAULT;
  EnterWithTables(panel == USER_TEAM ? SceneName::FORMATION : SceneName::PLAYER_LIST);
}
void MenuNavigation::OnButtonClickScout(SUBMENU_SCOUT_PANELS panel) {
  if (panel == SUBMENU_SCOUT_PANELS::GACHA) SceneChange(SceneName::SCOUT);
  if (panel == SUBMENU_SCOUT_PANELS::SHOP) goShop();
}
void MenuNavigation::OnButtonClickCommunity(SUBMENU_COMMUNITY_PANELS panel) {
  if (panel == SUBMENU_COMMUNITY_PANELS::UNION) OnButtonClickUnion();
}
void MenuNavigation::OnButtonClickUnion() {
  Sound::PlayDecideSE();
  const auto& club = GameStateManager::mUserData.mValue();
  if (TilkUtility::IsLockedUnion()) TellLock(Number(TilkUtility::Stage::STAGE_5));
  else if (club && club->guild_id) ask::guilds.open(club->guild_id);
}
void MenuNavigation::OnButtonClickOthers(SUBMENU_OTHERS_PANELS panel) {
  using enum SUBMENU_OTHERS_PANELS;
  if (panel == OPTION) {
    GameStateManager::mOthersButtonIndex = 0;
    EnterWithTables(SceneName::OTHERS);
  }
  if (panel == SUPPORT) {
    Sound::PlayDecideSE();
    WebContactManager::Instance().ShowChoiceDialog(false);
  }
  if (panel == ENQUETE) openUrl("URL_WEBVIEW_TYPE_SURVEY");
}

void MenuNavigation::openUrl(std::string_view type_constant) {
  Sound::PlayDecideSE();
  WebViewUrlDataManager::LoadIfEmpty();
  auto& club = GameStateManager::mUserData.mValue();
  auto page = WebViewUrlDataManager::GetUrlFromUrlType(club ? club->division_id : 0, GameStateManager::mUserRegionGroup,
                                                       GameConstantDataManager::Get(type_constant)->intValue, true);
  if (page) OpenInBrowser(page->GetURL());
}

// ---- the header

void MenuNavigation::OnButtonClickReturn() {
  if (return_button && !return_button->Usable()) return;
  Sound::PlayDecideSE();
  if (m_isFooterMenuOpen) m_oldFooterMenu = m_currentScene;
  m_callback();
}
void MenuNavigation::OnButtonClickHome() {
  if (m_homeCallback) m_homeCallback();
  else OnButtonClickFooterMenu(FOOTER_MENUS::TOP);
}
void MenuNavigation::SetOnButtonClickInfoCallback(CallbackFunc callback) {
  info_button->SetActive(static_cast<bool>(callback));
  m_infoCallback = std::move(callback);
}
void MenuNavigation::DefaultOnButtonClickReturn() {
  m_isBackToScene = true;
  OnButtonClickFooterMenu(Menu::TOP);
}
void MenuNavigation::OnButtonClickEmblem() {
  Sound::PlayDecideSE();
  OpenClubInformation();
  GameStateManager::m_advertiseModeTimerEnable = false;
}
void MenuNavigation::OnButtonClickGachaTicket() {
  if (TutorialManager::IsButtonDisable() || IsShown(SceneName::ITEM_SHOP)) return;
  Sound::PlayDecideSE();
  GameStateManager::mShopDrawType = static_cast<int>(ShopItemData::Category::Tools);
  goShop();
}
void MenuNavigation::goShop() { EnterWithTables(SceneName::ITEM_SHOP); }
void MenuNavigation::SetButtonLock(bool enabled) {
  iapButtonLock = enabled;
  SetBackButtonEnable(enabled, false);
  m_menuFooter->UpdateEnableLockFooter(enabled);
}

// ---- leaving a screen

void MenuNavigation::LeaveScreen() {
  for (auto& sheet : sub_menus) sheet->HideForce();
  StopSteps();
  m_isFooterMenuOpen = false;
  e_FooterSubMenuBackGround->object().SetActive(false);
  e_buttonLocker->SetActive(false);
  m_menuFooter->CloseMenu();
  bool goes_home = std::exchange(m_isBackToTopScene, false), came_through_sheet = SubMenu(m_currentScene) != nullptr;
  bool reopens = std::exchange(m_isBackToScene, false) && goes_home && came_through_sheet;
  m_currentScene = goes_home ? Menu::TOP : m_currentFooterMenu;
  m_currentFooterMenu = m_currentScene;
  if (reopens) ReopenSheet();
}
void MenuNavigation::ReopenSheet() {
  auto* sheet = SubMenu(m_oldFooterMenu);
  if (!sheet) return;
  sheet->UpdateBadgeInfo();
  sheet->UpdateLockInfo();
  sheet->ForceShow();
  e_FooterSubMenuBackGround->SetAlpha(1);
  e_FooterSubMenuBackGround->object().SetActive(true);
  m_menuFooter->OpenMenu(m_oldFooterMenu);
  m_isFooterMenuOpen = true;
  m_currentFooterMenu = m_oldFooterMenu;
  DispFooterTapCursor(false);
}

}  // namespace game
