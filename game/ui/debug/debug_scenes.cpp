#include "game/ui/debug/debug_scenes.h"

#include "engine/device/device.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/data/asset_bundle_data_manager.h"
#include "game/data/tables/region_tables.h"
#include "game/platform/debug.h"
#include "game/platform/singleton.h"
#include "game/save/save_data.h"
#include "game/save/uiid_utility.h"
#include "game/session/game_state_manager.h"

namespace game {

COMPONENT(DebugAccountScene, engine::Component, text, phone, user)
COMPONENT(DebugApiUrlScene, engine::Component, text, heading)
COMPONENT(DebugAssetVersionScene, engine::Component, left, right, pageNo)

using Utility::StringFormat;

void ShowDebugScenes() {
  if (!kDevelopment) return;
  for (auto [mark, path] : {std::pair("debug_account", "Debug/Account"), {"debug_api_url", "Debug/ApiUrl"},
                            {"debug_asset_version", "Debug/AssetVersion"}, {"debug_save_data", "Debug/SaveData"},
                            {"debug_demo", "Debug/Demo"}, {"debug_trainings", "Debug/Trainings"}})
    if (engine::Preferences::GetInt(mark)) engine::Create(path, &CommonObject::Instance().object());
}

static std::string RegionGroups(int region_id) {
  std::string groups;
  for (auto& row : RegionGroupDataManager::GetFromRegionId(region_id))
    groups += (groups.empty() ? "" : ",") + std::to_string(row->region_group);
  return groups;
}
void DebugAccountScene::OnFrame() {
  static constexpr size_t kShown = 6;
  std::string shown = StringFormat(phone, UiidUtility::Get().substr(0, kShown));
  if (auto& club = GameStateManager::mUserData.mValue())
    shown += StringFormat(user, club->user_id, club->v260_tutorial_status, club->region_id,
                          RegionGroups(club->region_id));
  text->SetText(shown);
}

void DebugApiUrlScene::AddApiUrl(std::string name, std::string text) {
  if (!kDevelopment) return;
  debugApiList.push_back({std::move(name), std::move(text)});
  if (debugApiList.size() > apiListMax) debugApiList.pop_front();
}
void DebugApiUrlScene::OnFrame() {
  std::string shown = heading;
  for (auto& [name, url] : debugApiList) shown += "\n<color=#F6C42C>" + name + "</color>\n" + url;
  text->SetText(shown);
}

// From one bundle on; ends at one that the catalogue lacks.
static std::string BundleLines(int first, int count) {
  std::string lines;
  for (int i = first; i < std::min(first + count, SaveDataManager::GetAssetBundleNum()); ++i) {
    const int id = SaveDataManager::GetAssetBundleId(i);
    auto bundle = AssetBundleDataManager::GetDataById(id);
    if (!bundle) break;
    lines += StringFormat("{0}: {1}: {2}\n", id, SaveDataManager::GetAssetBundleVersion(i), bundle->file_name);
  }
  return lines;
}
void DebugAssetVersionScene::OnFrame() {
  const int first = pageNo * ONE_LINE_NUM * 2;
  left->SetText(BundleLines(first, ONE_LINE_NUM));
  right->SetText(BundleLines(first + ONE_LINE_NUM, ONE_LINE_NUM));
}

}  // namespace game
