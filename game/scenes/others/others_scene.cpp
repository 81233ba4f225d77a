#include "game/scenes/others/others_scene.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/data/tables/language_data_manager.h"
#include "game/net/account_requesters.h"
#include "game/net/start_requesters.h"
#include "game/net/user_requesters.h"
#include "game/platform/local_notifications.h"
#include "game/save/local_login_data.h"
#include "game/save/save_data.h"
#include "game/scenes/others/notification_time_dialog.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/dialogs/division_select_dialog.h"
#include "game/ui/dialogs/pass_setting.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/web/external_site.h"
#include "game/ui/widgets/slide_toggle.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using engine::Task;
using ButtonType = BaseDialog::ButtonType;
using Result = BaseDialog::Result;
using Side = NotificationTimeDialog::Side;

COMPONENT(OthersScene, SceneBaseInMenuCommon, music, effects, smooth, saving, notifications, language, start_time,
          end_time, email, partner_id, user_id, invitation_id, club_name, short_name, copy, division, time_dialog, OnMusic,
          OnEffects, OnSmooth,
          OnNotifications, OnClickTimeSettingStart, OnClickTimeSettingEnd, OnButtonClickNotification,
          OnButtonClickLanguage, OnButtonClickDivision, OnClickDiscord, OnButtonClickTermsOfUse, OnButtonClickPrivacyPolicy,
          OnButtonClickContact, OnClickCopy, OnClickTransferPassword, OnClickAccountDataDelete)

static SaveData& Saved() { return SaveDataManager::Data(); }

void OthersScene::OnCreate() {
  SceneBase::OnCreate();
  copy->SetInteractable(false);
  division->object().SetActive(!GameStateManager::disableDivisionFlag);
  time_dialog->on_saved = {this, [this] { ShowTimes(); }};
  GameStateManager::mUserData.mOnSetup().Subscribe(this, [this](auto&) { ShowClub(); });
  AskForProfile();
}
void OthersScene::init() {
  SceneBaseInMenuCommon::init();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetFooterLastScene(MenuCommon::FOOTER_MENUS::COMMUNITY);
  time_dialog->object().SetActive(false);
  ShowSettings();
}

// ---- what is set

void OthersScene::ShowSettings() {
  listens_ = false;
  music->Setup(Saved().m_EnableBgm);
  effects->Setup(Saved().m_SeEnable);
  (Saved().m_FrameRate == CommonParam::DEFAULT_FRAME_RATE ? smooth : saving)->Set(true);
  notifications->Setup(false);
  listens_ = true;
  ShowTimes();
  LanguageDataManager::LoadIfEmpty();
  for (auto& row : LanguageDataManager::AllDataToArray())
    if (row->id == Saved().m_languageID) language->SetText(row->name);
  ShowClub();
}
void OthersScene::ShowClub() {   // also after a change on its page, which opens out of the chat
  auto& club = GameStateManager::mUserData.mValue();
  club_name->SetText(club ? club->club_name : "");
  short_name->SetText(club ? club->short_club_name : "");
  invitation_id->SetText(club ? std::to_string(club->invitation_id) : "");
}
void OthersScene::ShowTimes() {
  auto times = NotificationTimeDialog::Saved();
  start_time->SetText(times[0].ToText());
  end_time->SetText(times[1].ToText());
}

void OthersScene::OnMusic(bool on) {
  if (!listens_ || on == Saved().m_EnableBgm) return;
  Sound::PlayDecideSE();
  Sound::SetEnableBgm(on);
  Saved().m_EnableBgm = on;
  SaveDataManager::Save();
  if (on) Sound::Play(GameStateManager::DEFAULT_BGM_PLAY, true);
}
void OthersScene::OnEffects(bool on) {
  if (!listens_ || on == Saved().m_SeEnable) return;
  Sound::SetEnableSe(on);
  Saved().m_SeEnable = on;
  SaveDataManager::Save();
  Sound::PlayDecideSE();
}
void OthersScene::OnSmooth(bool on) {
  const int rate = on ? CommonParam::DEFAULT_FRAME_RATE : 30;
  if (!listens_ || rate == Saved().m_FrameRate) return;
  Sound::PlayDecideSE();
  Saved().m_FrameRate = rate;
  SaveDataManager::Save();
  GameCommonManager::SetFrameRateScene(SceneChanger::Instance().GetNowScene());
}
void OthersScene::OnNotifications(bool on) {
  if (!listens_ || !on) return;
  notifications->ChangeToggle(false);
  Toasts::Say(Say("MSG_SETTINGS_T_ASK_PHONE"));
}

void OthersScene::OnClickTimeSettingStart() { time_dialog->Open(Side::Start); }
void OthersScene::OnClickTimeSettingEnd() { time_dialog->Open(Side::End); }
void OthersScene::OnButtonClickNotification() {
  Sound::PlayDecideSE();
  if (!engine::Device::OpenAppSettings()) Toasts::Say(Say("MSG_SETTINGS_T_NO_PHONE"));
}

// ---- the language

void OthersScene::OnButtonClickLanguage() {
  auto languages = LanguageDataManager::MakeList();
  std::ranges::stable_sort(languages, {}, [](auto& row) { return row->seq; });
  std::vector<SelectWindowDialog::DataParam> entries;
  int present = 0;
  for (auto& row : languages) {
    std::string code = row->language_code;
    for (char& c : code) c = std::toupper(static_cast<unsigned char>(c));
    if (row->id == Saved().m_languageID) present = entries.size();
    entries.push_back({row->id, row->name, Say("MSG_LANGUAGE_T_SELECT_AFTER_" + code), row->language_code});
  }
  DialogManager::Instance().CallSelectDialog(
      entries, present, SelectWindowDialog::TitleType::Language, SelectWindowDialog::ButtonType::OkClose,
      {this, [this](Dialog& list, int button) {
        if (button == static_cast<int>(SelectWindowDialog::Result::Ok))
          ChangeLanguage(static_cast<SelectWindowDialog&>(list).GetToggleId());
      }});
}
static Task<bool> IsSure(std::string question, ButtonType buttons) {
  co_return co_await Answer({.text = Say(question), .buttons = buttons}) == Result::Yes;
}
Task<> OthersScene::ChangeLanguage(int id) {
  if (id == Saved().m_languageID || DialogManager::Instance().IsExistBaseDialog()) co_return;
  if (!co_await IsSure("MSG_ERC_D_CHECK01", ButtonType::YesNoClose)) co_return;
  if (!co_await Ask(std::make_shared<SaveUserApiRequester>(ClubChanges{.languageId = id}), true)) co_return;
  Saved().m_ChangeLanguage = true;
  Saved().m_languageID = Saved().m_oldLanguageID = id;
  SaveDataManager::Save();
  GameStateManager::ChangeRegion();
}

void OthersScene::OnButtonClickDivision() {
  DivisionSelectDialog::Open([](Dialog&, int result) {
    const bool has_moved = result == static_cast<int>(DivisionSelectDialog::Result::OK);
    if (has_moved && !DialogManager::Instance().IsExistBaseDialog()) GameStateManager::GotoTitle(false);
  });
}

// ---- pages

void OthersScene::OnButtonClickTermsOfUse() { OpenExternalSite(TERMS_OF_USE); }
void OthersScene::OnButtonClickPrivacyPolicy() { OpenExternalSite(PRIVACY_POLICY); }
void OthersScene::OnClickDiscord() { OpenExternalSite(CHAT_GROUP); }
void OthersScene::OnButtonClickContact() { OpenExternalSite(CONTACT); }

// ---- the account

Task<> OthersScene::AskForProfile() {
  const std::string& partner = LocalLoginDataManager::Data().m_WayfarerUiid;
  if (partner.empty()) co_return;
  auto asked = std::make_shared<GetZQUserProfileApiRequester>(partner);
  engine::Ref self = this;
  bool is_there = co_await Ask(asked) && self;
  if (!is_there) co_return;
  const auto& profile = asked->mProfile;
  const bool is_confirmed = profile && !profile->email.empty();
  email->SetText(is_confirmed ? profile->email : Say("MSG_OTHERS_T_ZQ_NOT_VERIFY_TITLE"));
  if (!profile) co_return;
  partner_id->SetText(profile->display_name);
  user_id->SetText(GameCommonManager::GetCommaString(GameStateManager::mUserId()));
  copy->SetInteractable(true);
}
void OthersScene::OnClickCopy() {
  Sound::PlayDecideSE();
  engine::Device::CopyText(partner_id->text);
  Toasts::Praise(Say("MSG_OTHERS_T_COPIED"));
}

void OthersScene::OnClickTransferPassword() {
  Sound::PlayDecideSE();
  PassSetting::Instance().object().SetActive(true);
}

void OthersScene::OnClickAccountDataDelete() {
  Sound::PlayDecideSE();
  DeleteAccount();
}
Task<> OthersScene::DeleteAccount() {
  if (!co_await IsSure("MSG_OTHERS_D_CHECK_ACCOUNT_DELETE_ONCE", ButtonType::OkCancelRevers)) co_return;
  if (!co_await IsSure("MSG_OTHERS_D_CHECK_ACCOUNT_DELETE_TWICE", ButtonType::OkCancelRevers)) co_return;
  if (!co_await Ask(std::make_shared<AccountDeleteApiRequester>(), true)) co_return;
  LocalPushNotificationManager::Instance().AllNotificationClear();   // its tournaments go on without it
  DialogManager::Instance().CallAppliDialogBase(Say("MSG_OTHERS_D_ACCOUNT_DELETED"), ButtonType::Ok,
                                                [](Dialog&, int) { GameStateManager::GotoTitle(false); });
}

}  // namespace game
