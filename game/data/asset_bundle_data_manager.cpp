#include "game/data/asset_bundle_data_manager.h"

#include <algorithm>
#include <charconv>
#include <optional>

#include "engine/core/log.h"
#include "game/data/bundles/asset_bundle_loader.h"
#include "game/data/string_format.h"
#include "game/data/tables/language_data_manager.h"
#include "game/save/save_data.h"

namespace game {

MASTER_TABLE(AssetBundleDataManager, .name = "assetbundles")

std::string AssetBundleData::GetAssetFileName(ASSET_TYPE type) {
  static constexpr std::string_view ASSET_TYPE_STR[] = {"sound", "campaign", "loading_bg"};
  return std::string(ASSET_TYPE_STR[static_cast<int>(type)]);
}
std::string AssetBundleData::GetScoutAssetFileName(SCOUT type) {
  static constexpr std::string_view SCOUT_ASSET_STR[] = {
      "language_scout", "gacha_background_image{0}", "scout_prefab{0}", "animator_scout", "panel_gacha{0}",
      "panel_scout"};
  return std::string(SCOUT_ASSET_STR[static_cast<int>(type)]);
}
std::string AssetBundleData::GetLoginBonusAssetFileName(LOGIN_BONUS type) {
  return type == LOGIN_BONUS::LANGUAGE ? "language_login" : "campaign";
}
std::string AssetBundleData::GetMiniGameAssetFileName(MINI_GAME) { return "animator_freekick"; }

std::string AssetBundleData::GetLanguageFolderName(int language_id) const {
  auto language = IsCommonLanguage() ? nullptr : LanguageDataManager::Get(language_id);
  return language ? language->asset_language_group : "common";
}

const std::string& AssetBundleData::GetDownloadFileName(int language_id, bool common) const {
  static constexpr std::string AssetBundleData::*kFiles[] = {   // as FOLDER_NAME_STR
      &AssetBundleData::download_file_common, &AssetBundleData::download_file_ja, &AssetBundleData::download_file_en,
      &AssetBundleData::download_file_zh_hk,  &AssetBundleData::download_file_fr, &AssetBundleData::download_file_de,
      &AssetBundleData::download_file_it,     &AssetBundleData::download_file_es, &AssetBundleData::download_file_pt,
      &AssetBundleData::download_file_zh_cn};
  if (common) return download_file_common;
  auto folder = std::ranges::find(FOLDER_NAME_STR, GetLanguageFolderName(language_id));
  return folder == FOLDER_NAME_STR.end() ? download_file_common : this->*kFiles[folder - FOLDER_NAME_STR.begin()];
}

// "tex_hair_1_100_3" holds the numbers 1 to 100. The prefix is dropped wherever it stands.
struct Range {
  int first = 0, last = -1;
};
static std::optional<Range> ReadRange(std::string name, const std::string& prefix) {
  for (size_t at; (at = name.find(prefix)) != name.npos;) name.erase(at, prefix.size());
  std::vector<std::string_view> parts;
  for (std::string_view rest = name; ; rest.remove_prefix(parts.back().size() + 1)) {
    parts.push_back(rest.substr(0, rest.find('_')));
    if (parts.back().size() == rest.size()) break;
  }
  if (parts.size() < 3) return Range();   // another family, whose name only begins alike
  auto number = [](std::string_view text, int& into) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), into);
    return error == std::errc() && end == text.data() + text.size();
  };
  Range range;
  if (!number(parts[1], range.first) || !number(parts[2], range.last)) return std::nullopt;
  return range;
}

static std::string FindInRange(const std::string& prefix, int id) {
  auto bundles = AssetBundleDataManager::AllData();
  for (const AssetBundleData& bundle : bundles) {
    const std::string& name = bundle.GetDownloadFileName(SaveDataManager::Data().m_languageID);
    if (name.find(prefix) == name.npos) continue;
    auto range = ReadRange(name, prefix);
    if (!range) engine::LogWarning("bundle " + std::to_string(bundle.id) + ": no range of numbers in " + name);
    else if (range->first <= id && id <= range->last) return bundle.file_name;
  }
  return {};
}

std::string AssetBundleDataManager::GetAssetModelName(AssetBundleData::MODEL_TYPE type, int id) {
  return FindInRange(std::string(AssetBundleData::MODEL_TYPE_STR[static_cast<int>(type)]), id);
}
std::string AssetBundleDataManager::GetAssetCardImageName(int footballer_id, CARD_TYPE type) {
  return FindInRange(type == CARD_TYPE::STATUS ? "pc_footballers_cardimage" : "pc_footballers_formation_cardimage",
                     footballer_id);
}
std::shared_ptr<engine::Texture> AssetBundleDataManager::GetFaceIcon(int footballer_id) {
  const std::string name = GetAssetCardImageName(footballer_id, CARD_TYPE::FORMATION);
  auto bundle = AssetBundleLoader::Instance().LoadAssetBundleFromLocal(name);
  if (!bundle) return nullptr;
  return bundle->LoadTexture(Utility::StringFormat(AssetBundleDefine::BUNDLE_FORMATION_CARD_NAME, footballer_id));
}

MasterRow<AssetBundleData> AssetBundleDataManager::GetData(int index) {
  auto rows = AllData();
  return index >= 0 && index < rows.size() ? rows.Share(index) : nullptr;
}
MasterRow<AssetBundleData> AssetBundleDataManager::GetDataById(int id) {
  return First([&](const AssetBundleData& bundle) { return bundle.id == id; });
}

}  // namespace game
