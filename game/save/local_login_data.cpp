#include "game/save/local_login_data.h"

#include "engine/core/json.h"
#include "engine/device/files.h"
#include "game/features.h"
#include "game/save/json_helper.h"
#include "game/save/storage.h"
#include "game/save/utility.h"

namespace game {

static LocalLoginData data;

std::string LocalLoginData::ToString() const {
  LocalLoginData shown = *this;
  if (!shown.m_AccessToken.empty()) shown.m_AccessToken = "***";
  return Utility::ToDefaultString(shown);
}

LocalLoginData& LocalLoginDataManager::Data() { return data; }
bool LocalLoginDataManager::Save() {
  data.m_Version = LocalLoginData::VERSION;
  return Utility::EasySave(Utility::GetDocumentPath(), std::string(SAVE_FILENAME), true,
                           [](engine::Pack& to) { return to.Write(engine::ToJson(data)), true; });
}
bool LocalLoginDataManager::Load() {
  Utility::MigrateDocument(std::string(SAVE_FILENAME), true);
  if (!Exists()) return data = {}, false;
  LocalLoginData loaded;
  const bool good = Utility::EasyLoad(Utility::GetDocumentPath(), std::string(SAVE_FILENAME), true,
                                      [&](engine::Pack& from) { return engine::FromJson(from.ReadText(), loaded); });
  if (good) data = std::move(loaded);
  return good;
}
void LocalLoginDataManager::DeleteFile() {
  Utility::EasyDeleteFile(std::string(SAVE_FILENAME));
  data = {};
}
bool LocalLoginDataManager::Exists() {
  return engine::FileExists(Utility::GetDocumentPath() + std::string(SAVE_FILENAME));
}

bool LocalLoginDataManager::SetWayfarerLoginData(const std::string& access_token, const std::string& user_id) {
  data.m_AccessToken = access_token;
  data.m_WayfarerUiid = user_id;
  return Save();
}

void LocalLoginDataManager::LoadWayfarerInfo(const std::function<void()>& on_success,
                                             const std::function<bool()>& on_failure) {
  if (data.IsComplete() || (Load() && data.IsComplete())) on_success();
  else if (!on_failure || !on_failure()) ask::server.tell_missing_login();
}

}  // namespace game
