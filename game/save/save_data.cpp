#include "game/save/save_data.h"

#include <algorithm>
#include <map>
#include <mutex>

#include "engine/core/fields.h"
#include "engine/core/json.h"
#include "engine/core/pack.h"
#include "engine/device/files.h"
#include "game/save/downloads_note.h"
#include "game/save/storage.h"
#include "game/save/utility.h"

namespace game {
namespace {

constexpr std::string_view kShippedIds = "PreinstallAssetBundle/preinstall_assetbundle_ids";
constexpr std::string_view kShippedVersions = "PreinstallAssetBundle/preinstall_assetbundle_versions";
constexpr std::string_view kAlwaysFetched = "web_view_urls";   // a table that no start takes from the device

SaveData data;
bool has_data = false;
std::mutex versions_mutex;
std::function<void(const SaveData&)> apply_settings;

void AddShippedBundles(SaveData& to) {
  to.m_strAssetbundleVer.list = SaveDataManager::GetDefaultAsset(kShippedVersions);
  to.m_strAssetbundleId.list = SaveDataManager::GetDefaultAsset(kShippedIds);
}
SaveData Fresh() {
  SaveData fresh;
  AddShippedBundles(fresh);
  return fresh;
}

// What the data say of the downloads. It lies among them, and goes when they go.
const std::string kDownloads = "downloads.sav";
struct Downloads {
  int m_languageID = SaveData::kNoLanguage, m_oldLanguageID = 0, region_id = 0, m_Resolution = CommonParam::NORMAL_SPEC;
  SavedNumbers m_strAssetbundleVer, m_strAssetbundleId;
  std::vector<SaveData::MasterVersion> m_saveMasterVersions;
  FIELDS(m_languageID, m_oldLanguageID, region_id, m_Resolution, m_strAssetbundleVer, m_strAssetbundleId,
         m_saveMasterVersions)
};
template <class To, class From> void Copy(To& to, const From& from) {
  engine::CopyByName(&to, engine::FieldsOf<To>(), &from, engine::FieldsOf<From>());
}
std::string noted, noted_in;   // the last ones, and the folder
void NoteDownloads() {
  const std::string folder = Utility::GetCachePath();
  Downloads downloads;
  {
    std::lock_guard lock(versions_mutex);
    Copy(downloads, data);
  }
  std::string json = engine::ToJson(downloads);
  if (json == noted && folder == noted_in && engine::FileExists(folder + kDownloads)) return;
  Utility::EasySave(folder, kDownloads, true, [&](engine::Pack& to) { return to.Write(json), true; });
  noted = std::move(json);
  noted_in = folder;
}

// Stamps that were once written as SavedTime, which their readers don't know.
void ReadOldStamp(std::string& stamp) {
  SavedTime old;
  if (!stamp.empty() && stamp.find_first_not_of("0123456789") == stamp.npos && SavedTime::FromText(stamp, old))
    stamp = old.seconds ? Utility::DateText(old.seconds) : "";
}
void ReadOldStamps(SaveData& loaded) {
  for (auto stamp : {&SaveData::m_UnionLastPlayed, &SaveData::m_ArenaLastPlayed, &SaveData::m_CareerLastPlayed,
                     &SaveData::m_DailyTrainingLastPlayed, &SaveData::m_DailTrainingLastVisited})
    ReadOldStamp(loaded.*stamp);
  for (auto& area : loaded.m_CareerClearData) ReadOldStamp(area.date_str);
}

void CheckBundles() {   // lists of different lengths say nothing
  auto& ids = data.m_strAssetbundleId.list;
  auto& versions = data.m_strAssetbundleVer.list;
  if (ids.size() != versions.size()) ids.clear(), versions.clear();
}
int At(const std::vector<int>& list, int index) { return index >= 0 && index < int(list.size()) ? list[index] : -1; }

}  // namespace

// The file's form: 100 ns since the year 1 in the lower 62 bits, above them 1 for UTC.
constexpr int64_t kTicksPerSecond = 10'000'000, kSecondsTo1970 = 62'135'596'800, kUtc = int64_t(1) << 62;
std::string SavedTime::ToText() const {
  return std::to_string(seconds ? ((seconds + kSecondsTo1970) * kTicksPerSecond) | kUtc : 0);
}
bool SavedTime::FromText(std::string_view text, SavedTime& into) {
  int64_t form;
  if (!engine::ReadText(form, text)) return false;
  const int64_t ticks = form & (kUtc - 1);
  into.seconds = ticks ? ticks / kTicksPerSecond - kSecondsTo1970 : 0;
  return true;
}

std::string SavedNumbers::ToText() const { return engine::ToJson(list); }
bool SavedNumbers::FromText(std::string_view text, SavedNumbers& into) { return engine::FromJson(text, into.list); }

void SaveData::YoungProtect::SetBirth(int year, int month, int age, const std::string& today) {
  mHasAgeConfirm = true;
  mAgeYear = year;
  mAgeMonth = month;
  mIsAdault = age >= YOUNG_AGE;
  mQuillCommonLib = {mIsAdault ? "1A" : "1B", today, "0", today};
}
void SaveData::YoungProtect::SetParentAgree(bool agree, const std::string& today) {
  mHasParentConfirm = agree;
  mQuillCommonLib.pagree = agree ? "1" : "0";
  mQuillCommonLib.pdate = today;
}

void SaveData::SetLanguage(int id) {
  m_oldLanguageID = m_languageID;
  m_languageID = id;
}
void SaveData::Clear() {
  SaveData fresh = Fresh();
  fresh.m_WebViewUrls = m_WebViewUrls;
  fresh.m_oldLanguageID = m_oldLanguageID;
  fresh.career_select_type = career_select_type;
  fresh.career_select_normal_area = career_select_normal_area;
  fresh.career_select_event_area = career_select_event_area;
  fresh.first_packboot_saved = first_packboot_saved;
  fresh.m_LonelinessGroupRoomId = m_LonelinessGroupRoomId;
  fresh.m_IsExternalAchievementLogin = m_IsExternalAchievementLogin;
  fresh.mLastDailyResetTime = mLastDailyResetTime;
  fresh.mReadNewsIdList = mReadNewsIdList;
  *this = std::move(fresh);
}
void SaveData::CreateUserInit() {
  const int language = m_languageID, region = region_id, nationality = nationality_id, resolution = m_Resolution;
  Clear();
  m_languageID = language;
  m_oldLanguageID = kNoLanguage;
  region_id = region;
  nationality_id = nationality;
  m_Resolution = resolution;
}
std::string SaveData::ToString() const { return Utility::ToDefaultString(*this); }

SaveData& SaveDataManager::Data() { return data; }
bool SaveDataManager::HasData() { return has_data; }
void SaveDataManager::SetData(SaveData next) {
  std::lock_guard lock(versions_mutex);
  data = std::move(next);
  has_data = true;
}

bool SaveDataManager::Save() {
  if (!has_data) return false;   // would replace a file that nobody has read
  std::string json;
  {
    std::lock_guard lock(versions_mutex);
    data.m_Version = SaveData::VERSION;
    json = engine::ToJson(data);
  }
  NoteDownloads();
  return Utility::EasySave(Utility::GetDocumentPath(), std::string(SAVE_FILENAME), true,
                           [&](engine::Pack& to) { return to.Write(json), true; });
}
bool SaveDataManager::Load() {
  const std::string file(SAVE_FILENAME);
  Utility::MigrateDocument(file, true);
  if (!engine::FileExists(Utility::GetDocumentPath() + file)) return SetData(Fresh()), true;
  SaveData loaded = Fresh();
  if (!Utility::EasyLoad(Utility::GetDocumentPath(), file, true,
                         [&](engine::Pack& from) { return engine::FromJson(from.ReadText(), loaded); })) return false;
  std::erase_if(loaded.m_saveMasterVersions,
                [](auto& table) { return table.key.empty() || table.key == kAlwaysFetched; });
  ReadOldStamps(loaded);
  SetData(std::move(loaded));
  if (apply_settings) apply_settings(data);
  return true;
}
void SaveDataManager::DeleteFile() {
  Utility::EasyDeleteFile(std::string(SAVE_FILENAME));
  std::lock_guard lock(versions_mutex);
  data = {};
  has_data = false;
}
void RecallDownloads() {
  Downloads downloads;
  const bool is_known = Utility::EasyLoad(Utility::GetCachePath(), kDownloads, true, [&](engine::Pack& from) {
    return engine::FromJson(from.ReadText(), downloads);
  });
  std::lock_guard lock(versions_mutex);
  if (is_known) Copy(data, downloads);
}
void SaveDataManager::ApplyWith(std::function<void(const SaveData&)> apply) { apply_settings = std::move(apply); }

static auto FindVersion(std::string_view table) {
  auto& versions = data.m_saveMasterVersions;
  return std::find_if(versions.begin(), versions.end(), [&](auto& known) { return known.key == table; });
}
void SaveDataManager::SetMasterVersion(std::string_view table, int version) {
  std::lock_guard lock(versions_mutex);
  auto& versions = data.m_saveMasterVersions;
  if (auto known = FindVersion(table); known != versions.end()) known->version = version;
  else versions.push_back({std::string(table), version});
}
int SaveDataManager::GetMasterVersion(std::string_view table) {
  std::lock_guard lock(versions_mutex);
  auto known = FindVersion(table);
  return known == data.m_saveMasterVersions.end() ? 0 : known->version;
}
void SaveDataManager::DropMasterVersionsUnless(const std::function<bool(std::string_view)>& exists) {
  std::lock_guard lock(versions_mutex);
  std::erase_if(data.m_saveMasterVersions, [&](auto& known) { return !exists(known.key); });
}

bool SaveDataManager::IsCampaignDisplayed(int id) {
  auto& ids = data.m_displayedCampaignScheduleIds;
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}
void SaveDataManager::SetCampaignDisplayed(int id) {
  if (!IsCampaignDisplayed(id)) data.m_displayedCampaignScheduleIds.push_back(id);
}
void SaveDataManager::RemoveCampaignOutOfPeriod(const std::function<bool(int)>& is_over) {
  if (std::erase_if(data.m_displayedCampaignScheduleIds, is_over)) Save();
}

void SaveDataManager::SetCareerClearInfo(int area_id, bool cleared, const std::optional<std::string>& played_at,
                                         const std::function<bool(int)>& is_open) {
  auto& places = data.m_CareerClearData;
  auto place = std::find_if(places.begin(), places.end(), [&](auto& known) { return known.id == area_id; });
  if (place == places.end()) {
    auto is_free = [&](auto& known) { return !known.id || !is_open(known.id); };
    auto free = std::find_if(places.rbegin(), places.rend(), is_free);
    if (free == places.rend()) return;
    *free = {area_id};
    place = free.base() - 1;
  }
  if (played_at) place->date_str = *played_at;
  place->is_clear_1 |= cleared;
}

void SaveDataManager::SetupAssetbundle(std::string_view versions, std::string_view ids) {
  data.m_strAssetbundleVer = {};
  data.m_strAssetbundleId = {};
  SavedNumbers::FromText(versions, data.m_strAssetbundleVer);
  SavedNumbers::FromText(ids, data.m_strAssetbundleId);
}
int SaveDataManager::GetBundleVersion(int id) {
  CheckBundles();
  auto& ids = data.m_strAssetbundleId.list;
  auto found = std::find(ids.begin(), ids.end(), id);
  return found == ids.end() ? 0 : data.m_strAssetbundleVer.list[found - ids.begin()];
}
bool SaveDataManager::UpdateBundleVersion(int id, int version) {
  CheckBundles();
  auto& ids = data.m_strAssetbundleId.list;
  auto& versions = data.m_strAssetbundleVer.list;
  auto found = std::find(ids.begin(), ids.end(), id);
  if (found != ids.end()) versions[found - ids.begin()] = version;
  else ids.push_back(id), versions.push_back(version);
  return true;
}
void SaveDataManager::ClearBundleVersion() { AddShippedBundles(Data()); }
int SaveDataManager::GetAssetBundleVersion(int index) { return At(data.m_strAssetbundleVer.list, index); }
int SaveDataManager::GetAssetBundleId(int index) { return At(data.m_strAssetbundleId.list, index); }
std::vector<int> SaveDataManager::GetDefaultAsset(std::string_view resource) {
  std::map<std::string, int> by_key;
  if (auto json = engine::ReadContent(std::string(resource) + ".json")) engine::FromJson(*json, by_key);
  std::vector<int> values;
  for (auto& [key, value] : by_key) values.push_back(value);
  return values;
}
bool SaveDataManager::CheckDefaultAssetIds(const std::vector<std::string>& held) {
  auto ids = GetDefaultAsset(kShippedIds);
  return std::all_of(ids.begin(), ids.end(),
                     [&](int id) { return std::find(held.begin(), held.end(), std::to_string(id)) != held.end(); });
}

}  // namespace game
