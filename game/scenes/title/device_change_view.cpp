#include "game/scenes/title/device_change_view.h"

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/ui/input_field.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/tables/region_tables.h"
#include "game/net/legacy/requests/account.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/platform/push_client.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"
#include "game/session/forget_club.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/dialogs/pass_setting.h"
#include "game/ui/web/browser.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

using Network::StatusCode;

COMPONENT(DeviceChangeView, engine::Component, eInputFieldId, eInputFieldPass, eButtonOk, OnInputEndCheck,
          OnButtonClickOK, OnButtonClickCancel, OnButtonClickPasswordReset)

void DeviceChangeView::OpendWindow(Callback callback) {
  for (auto& field : {eInputFieldId, eInputFieldPass}) field->SetText("");
  m_callback = std::move(callback);
  m_isPushButton = m_isDeviceChanged = false;
  object().SetActive(true);
  OnInputEndCheck();
  BackButtonManager::Instance().AddList(&object(), false);
}
void DeviceChangeView::CloseWindow() {
  BackButtonManager::Instance().DeleteList(&object());
  object().SetActive(false);
  if (auto callback = std::exchange(m_callback, nullptr)) callback(m_isDeviceChanged);
}
void DeviceChangeView::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickCancel(); });
}

void DeviceChangeView::OnInputEndCheck() {
  eButtonOk->Refuse(eInputFieldId->text.empty() || eInputFieldPass->text.empty() ? "MSG_CHANGEUSERTERMINAL_T_BOTH" : "");
}
void DeviceChangeView::Press() { Sound::PlayDecideSE(); }
void DeviceChangeView::OnButtonClickCancel() {
  if (std::exchange(m_isPushButton, true)) return;
  Sound::PlayCancelSE();
  CloseWindow();
}
void DeviceChangeView::OnButtonClickPasswordReset() {
  if (m_isPushButton) return;
  Press();
  using Network::NetworkDefine;
  const std::string language = std::to_string(SaveDataManager::Data().m_languageID);
  NetworkDefine::GenerateOtherURL(NetworkDefine::OtherUrlDir::MIGRATE_PASSWARD_RESET, [&](const std::string& page) {
    OpenInBrowser(page + "?lang=" + language);
  });
}

void DeviceChangeView::sendChangeUserTerminal(bool rewrite) {
  const engine::DeviceInfo& device = engine::Device::Info();
  auto message = std::make_shared<MessageChangeUserTerminal>(
      NetworkManager::Instance().mUUID, eInputFieldId->text, eInputFieldPass->text, device.model,
      PushClient::sPushToken(), device.system, rewrite ? std::optional(1) : std::nullopt);
  Send(this, message, [this](MessageChangeUserTerminal& sent) { return callbackMessage(sent); });
}

// ---- the answer

static std::string TellWhenOpen(const std::string& banned_at) {
  const auto time = ParseDateTime(banned_at);
  if (!time) return "";
  const int minutes = MinutesUntil(*time);
  if (minutes > 60) return Say("MSG_CHANGEUSERTERMINALERROR_D_007", (minutes - 1) / 60 + 1);
  return Say("MSG_CHANGEUSERTERMINALERROR_D_007_MINUTESLEFT", minutes);
}
static std::string TellDay(const char* key, const std::string& changed_at) {
  const auto time = ParseDateTime(changed_at);
  if (!time) return Say(key);
  const int64_t here = LocalTimeZone::ConvertToLocalTime(*time);
  return Say(key, FormatDate(here, GameCommonManager::GetYMD(GameCommonManager::YMDType::NORMAL)),
             FormatDate(here, GameCommonManager::GetHMS(true)));
}

// Empty for a status that has no words of this window.
static std::string TellRefusal(const MessageChangeUserTerminal& sent) {
  const int code = static_cast<int>(sent.mStatusCode);
  switch (sent.mStatusCode) {
    case StatusCode::OWNER_NOT_FOUND:
    case StatusCode::TERMINAL_CHANGE_USER_PASSWORD_IS_NOT_CORRECT:
      return Say("MSG_CHANGEUSERTERMINALERROR_D_013", code);
    case StatusCode::PUBLISHER_NOT_MATCH: return Say("MSG_CHANGEUSERTERMINALERROR_D_012", code);
    case StatusCode::TERMINAL_CHANGE_USER_BANNED: return WhenItCanMove(sent.mTerminalChangedAt);
    case StatusCode::TERMINAL_CHANGE_USER_PASSWORD_BANNED: return TellWhenOpen(sent.mPasswordBannedAt);
    case StatusCode::TERMINAL_CHANGE_BLACKLIST: return Say("MSG_ERROR_94", code);
    case StatusCode::TERMINAL_CHANGE_LIMIT_UUID:
      return TellDay("MSG_CHANGEUSERTERMINALERROR_D_010", sent.mTerminalChangedAt);
    case StatusCode::TERMINAL_CHANGE_LIMIT_INVITATION: return Say("MSG_CHANGEUSERTERMINALERROR_D_011");
    case StatusCode::TERMINAL_CHANGE_PASSWORD_ERROR_COUNT:
      if (!ParseDateTime(sent.mTerminalChangedAt)) return Say("MSG_CHANGEUSERTERMINALERROR_D_013");
      return TellDay("MSG_CHANGEUSERTERMINALERROR_D_005", sent.mTerminalChangedAt);
    default: return "";
  }
}

bool DeviceChangeView::callbackMessage(MessageChangeUserTerminal& sent) {
  if (sent.mIsSuccess) return MoveIn(sent), true;
  if (sent.mStatusCode == StatusCode::TERMINAL_CHANGE_UUID_ALREADY_EXIST) return AskToReplace(sent), true;
  const std::string text = TellRefusal(sent);
  if (text.empty() && sent.mStatusCode != StatusCode::TERMINAL_CHANGE_USER_PASSWORD_BANNED) return false;
  const bool is_closed_to_it = sent.mStatusCode == StatusCode::TERMINAL_CHANGE_BLACKLIST;
  DialogManager::Instance().CallAppliDialogError(
      text, BaseDialog::ButtonType::Ok,
      {this, [this, is_closed_to_it] { if (is_closed_to_it) CloseWindow(); }},
      static_cast<int>(sent.mStatusCode));
  return true;
}

void DeviceChangeView::AskToReplace(const MessageChangeUserTerminal& sent) {
  std::string text = Say("MSG_CHANGEUSERTERMINALERROR_D_003"), line_break;
  for (auto& club : sent.mUserList) {
    if (!club) continue;
    text += line_break + Say("MSG_CHANGEUSERTERMINALERROR_D_003_SUB", club->club_name, club->level);
    line_break = "\n";
  }
  DialogManager::Instance().CallAppliDialogError(
      text, BaseDialog::ButtonType::YesNoClose,
      {this, [this](Dialog&, int button) {
        if (button == static_cast<int>(BaseDialog::Result::Yes)) sendChangeUserTerminal(true);
      }},
      static_cast<int>(sent.mStatusCode), {.is_for_good = true});
}

// Pictures of the other quality go: they have the same versions.
static void SetQuality(int quality) {
  SaveData& save = SaveDataManager::Data();
  if (std::exchange(save.m_Resolution, quality) == quality) return;
  for (auto& file : engine::ListFolder(Utility::GetCachePath()))
    if (file.name.ends_with(".ast")) engine::DeleteFile(Utility::GetCachePath() + file.name);
}
// The club's own language and region hold from now on. For another language, the title reads everything anew.
static void KeepPlace(const DivisionUser& club) {
  SaveData& save = SaveDataManager::Data();
  save.region_id = club.region_id;
  save.m_oldLanguageID = save.m_languageID == club.language_id ? club.language_id : SaveData::kNoLanguage;
  save.m_languageID = club.language_id;
  save.m_MakeUserData = true;
  ForgetClub();
  SetQuality(RegionDataManager::IsHighSpecResolution(club.region_id) ? CommonParam::HIGH_SPEC : CommonParam::NORMAL_SPEC);
  SaveDataManager::Save();
}
void DeviceChangeView::MoveIn(const MessageChangeUserTerminal& sent) {
  if (!sent.mUserList.empty() && sent.mUserList[0]) KeepPlace(*sent.mUserList[0]);
  m_isDeviceChanged = true;
  DialogManager::Instance().CallAppliDialogBase(
      Say("MSG_CHANGEUSERTERMINALERROR_D_001"), BaseDialog::ButtonType::Ok, {this, [this] {
        if (!TextDataManager::Instance().Load(-1)) TextDataManager::Instance().LocalSetup();
        CloseWindow();
      }});
}

}  // namespace game
