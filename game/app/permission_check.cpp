#include "game/app/permission_check.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/text_data_manager.h"
#include "game/platform/android/native_utility.h"
#include "game/platform/android/permission_checker.h"
#include "game/platform/debug.h"
#include "game/save/save_data.h"

namespace game {

COMPONENT(PermissionCheck, engine::Component, OpenApplicationSettings)

using engine::Step;
using Requirements = std::vector<PermissionCheck::PermissionRequirement>;
using ASK_AGAIN = PermissionCheck::PermissionRequirement::ASK_AGAIN;
using Texts = std::vector<std::string>;

PermissionCheck& PermissionCheck::Instance() {
  if (!s_instance) s_instance = &engine::GameObject::Make(GAME_OBJECT_NAME).Add<PermissionCheck>();
  return *s_instance;
}
void PermissionCheck::OnCreate() {
  if (s_instance) Debug::BreakOrThrow("Invalid instantiation");
}

const Requirements& PermissionCheck::PermissionsRequiredOnLaunch() {
  static constexpr int kLastWithoutOwnFolder = 18;
  static const Requirements permissionsRequiredOnLaunch, permissionsRequiredOnAndroid43OrPriorLaunch{
      {PermissionChecker::WRITE_EXTERNAL_STORAGE, "MSG_PERMISSION_01", ASK_AGAIN::UNTIL_GRANTED}};
  return PermissionChecker::GetApiLevel() > kLastWithoutOwnFolder ? permissionsRequiredOnLaunch
                                                                  : permissionsRequiredOnAndroid43OrPriorLaunch;
}

void PermissionCheck::RequirePermissions(Requirements required, OnFinished then) {
  if (m_state != STATE::IDLE)
    Debug::BreakOrThrow("PermissionCheck: Invalid state: " + std::string(engine::EnumName(m_state)));
  m_requiredPermissions = std::move(required);
  m_onFinished = std::move(then);
  m_state = STATE::REQUEST_PERMISSIONS;
}

void PermissionCheck::OnFrame() {
  switch (m_state) {
    case STATE::REQUEST_PERMISSIONS: return RequestMissing();
    case STATE::CONFIRM_PERMISSIONS: return void(ConfirmAll());
    case STATE::DETAIL_SETTING: return ShowDetailSetting();
    case STATE::FINISHED: return Finish();
    default: return;
  }
}

void PermissionCheck::RequestMissing() {
  m_allGranted = true;
  m_dontAskAgain = false;
  m_state = STATE::REQUEST_PERMISSIONS_WAITING;
  Texts missing;
  for (auto& required : m_requiredPermissions)
    if (!PermissionChecker::CheckSelfPermission(required.Permission)) missing.push_back(required.Permission);
  if (missing.empty()) m_state = STATE::FINISHED;
  else requestPermissions(missing, [this](auto&, bool, bool) { m_state = STATE::CONFIRM_PERMISSIONS; });
}

Step<> PermissionCheck::ConfirmAll() {
  m_state = STATE::CONFIRM_PERMISSIONS_WAITING;
  for (auto& required : m_requiredPermissions) {
    co_await Confirm(required);
    if (m_state == STATE::DETAIL_SETTING) co_return;
  }
  m_state = STATE::FINISHED;
}

Step<> PermissionCheck::Confirm(PermissionRequirement required) {
  bool granted = PermissionChecker::CheckSelfPermission(required.Permission);
  while (!granted && PermissionChecker::ShouldShowRequestPermissionRationale(required.Permission)) {
    co_await Explain(required.RationaleMessageID);
    if (required.AskAgain == ASK_AGAIN::NEXT_TIME) {
      m_allGranted = false;
      co_return;
    }
    granted = co_await AskFor(required.Permission);
  }
  if (granted) co_return;
  m_allGranted = false;   // and the phone asks no more
  m_dontAskAgain = true;
  if (required.AskAgain == ASK_AGAIN::UNTIL_GRANTED_AND_RESORT_TO_SETTINGS_SCREEN) m_state = STATE::DETAIL_SETTING;
}

Step<> PermissionCheck::Explain(std::string text_key) {
  auto pressed = std::make_shared<bool>(false);
  showAlertDialog(text_key, [pressed] { *pressed = true; });
  co_await engine::Until([pressed] { return *pressed; });
}
Step<bool> PermissionCheck::AskFor(std::string permission) {
  auto answer = std::make_shared<std::optional<bool>>();
  requestPermissions({permission}, [answer](auto&, bool all_granted, bool) { *answer = all_granted; });
  co_await engine::Until([answer] { return answer->has_value(); });
  co_return **answer;
}

void PermissionCheck::ShowDetailSetting() {
  m_state = STATE::DETAIL_SETTING_WAITING;
  showAlertDialog("MSG_PERMISSION_02",
                  [] { NativeUtility::SendMessageToMainThread(GAME_OBJECT_NAME, "OpenApplicationSettings", ""); });
}
void PermissionCheck::OpenApplicationSettings() { PermissionChecker::ActionApplicationDetailSettings(); }

void PermissionCheck::Finish() {
  destroyDataManagers();
  m_state = STATE::IDLE;
  s_instance = nullptr;
  object().Destroy();
  m_onFinished(m_allGranted, m_dontAskAgain);
}

// What it asks of the phone

void PermissionCheck::requestPermissions(const Texts& permissions, RequestPermissionsHandler handler) {
  auto& answers = NativeUtility::OnActivityCallbackListener::Instance().OnRequestPermissionsResult;
  answer_ = answers.Subscribe(this, [this, handler](int, const Texts& asked, const std::vector<int>& results) {
    answer_.Stop();
    const bool all_granted = results == std::vector(asked.size(), PermissionChecker::PERMISSION_GRANTED());
    bool dont_ask_again = false;
    for (size_t i = 0; i < std::min(asked.size(), results.size()); ++i)
      dont_ask_again |= results[i] == PermissionChecker::PERMISSION_DENIED() &&
                        !PermissionChecker::ShouldShowRequestPermissionRationale(asked[i]);
    handler(asked, all_granted, dont_ask_again);
  });
  PermissionChecker::RequestPermissions(permissions);
}

void PermissionCheck::showAlertDialog(const std::string& text_key, std::function<void()> pressed) {
  setupTextDataManager();
  std::string text = Say(text_key), ok = Say("MSG_COMMON_B_OK");
  NativeUtility::ShowAlertDialog([=](auto& alert) { alert.setMessage(text).setPositiveButton(ok, {pressed}); });
}

// In the phone's own language until the player has chosen one. The title sets the texts up anew.
void PermissionCheck::setupTextDataManager() {
  auto& texts = TextDataManager::Instance();
  if (texts.IsSetup()) return;
  m_hasTemporaryDataManagers = true;
  if (!SaveDataManager::HasData()) SaveDataManager::Load();
  int& language = SaveDataManager::Data().m_languageID;
  chosen_language_ = language;
  if (language == DataBase::Kind) language = GameCommonManager::GetOsLanguageParam().m_saveLanguage;
  texts.LocalSetup();
  if (texts.IsSetup()) return;
  language = DataBase::EN;
  texts.LocalSetup();
}
void PermissionCheck::destroyDataManagers() {
  if (!std::exchange(m_hasTemporaryDataManagers, false)) return;
  TextDataManager::Instance().Clear();
  SaveDataManager::Data().m_languageID = chosen_language_;
}

}  // namespace game
