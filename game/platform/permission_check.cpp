#include "game/platform/permission_check.h"

#include "engine/device/device.h"
#include "engine/loop.h"
#include "game/app/game_common_manager.h"
#include "game/data/tables/text_data_manager.h"
#include "game/platform/debug.h"
#include "game/save/save_data.h"

namespace game {

COMPONENT(PermissionCheck, engine::Component)

using engine::Device;
using engine::Task;

const std::vector<PermissionCheck::PermissionRequirement>& PermissionCheck::PermissionsRequiredOnLaunch() {
  static constexpr int kLastWithoutOwnFolder = 18;
  static const std::vector<PermissionRequirement> none, on_old_phones{
      {"android.permission.WRITE_EXTERNAL_STORAGE", "MSG_PERMISSION_01", ASK_AGAIN::UNTIL_GRANTED}};
  return Device::Info().api_level > kLastWithoutOwnFolder ? none : on_old_phones;
}

void PermissionCheck::RequirePermissions(std::vector<PermissionRequirement> required, OnFinished then) {
  if (m_state != STATE::IDLE)
    Debug::BreakOrThrow("PermissionCheck: Invalid state: " + std::string(engine::EnumName(m_state)));
  m_state = STATE::REQUEST_PERMISSIONS;
  Run(std::move(required), std::move(then));
}

// In the phone's own language until the player has chosen one. The title sets the texts up anew.
static std::string TextAtLaunch(const std::string& key) {
  if (!SaveDataManager::HasData()) SaveDataManager::Load();
  int& language = SaveDataManager::Data().m_languageID;
  const int chosen = language;
  if (chosen == SaveData::kNoLanguage) language = GameCommonManager::GetOsLanguageParam().m_saveLanguage;
  std::string text = TextDataManager::Change(key);
  TextDataManager::Instance().Reset();
  language = chosen;
  return text;
}

static Task<> Ask(std::vector<std::string> permissions) {
  auto answered = std::make_shared<bool>(false);
  Device::RequestPermissions(std::move(permissions), [answered](auto&) { *answered = true; });
  co_await engine::Until([answered] { return *answered; });
}
static Task<> Tell(std::string text_key) {
  auto pressed = std::make_shared<bool>(false);
  Device::ShowAlert(TextAtLaunch(text_key), TextAtLaunch("MSG_COMMON_B_OK"), [pressed] { *pressed = true; });
  co_await engine::Until([pressed] { return *pressed; });
}

Task<> PermissionCheck::Run(std::vector<PermissionRequirement> required, OnFinished then) {
  co_await engine::NextFrame();
  std::vector<std::string> missing;
  for (auto& requirement : required)
    if (!Device::IsGranted(requirement.Permission)) missing.push_back(requirement.Permission);
  if (!missing.empty()) {
    co_await Ask(missing);
    m_state = STATE::CONFIRM_PERMISSIONS;
    for (auto& requirement : required)
      if (!co_await Confirm(requirement)) co_return OpenApplicationSettings();
  }
  m_state = STATE::FINISHED;
  co_await engine::NextFrame();
  then(m_allGranted, m_dontAskAgain);
  object().Destroy();
}

Task<bool> PermissionCheck::Confirm(PermissionRequirement required) {
  while (!Device::IsGranted(required.Permission)) {
    if (!Device::ShouldExplain(required.Permission)) {   // the phone asks no more
      m_allGranted = false;
      m_dontAskAgain = true;
      co_return required.AskAgain != ASK_AGAIN::UNTIL_GRANTED_AND_RESORT_TO_SETTINGS_SCREEN;
    }
    co_await Tell(required.RationaleMessageID);
    if (required.AskAgain == ASK_AGAIN::NEXT_TIME) {
      m_allGranted = false;
      co_return true;
    }
    co_await Ask({required.Permission});
  }
  co_return true;
}

void PermissionCheck::OpenApplicationSettings() {
  m_state = STATE::DETAIL_SETTING;
  Device::ShowAlert(TextAtLaunch("MSG_PERMISSION_02"), TextAtLaunch("MSG_COMMON_B_OK"), [] {
    Device::OpenAppSettings();
    engine::Loop::Quit();
  });
}

}  // namespace game
