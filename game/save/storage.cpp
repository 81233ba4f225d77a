#include "game/save/storage.h"

#include <exception>
#include <filesystem>

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/save/cipher.h"

namespace game::Utility {
namespace {

std::string legacy_folder;

// Runs a step of a save or load; an error counts as false.
template <class Step> bool Try(const std::string& path, Step step) {
  try {
    return step();
  } catch (const std::exception& e) {
    engine::LogWarning(path + ": " + e.what());
    return false;
  }
}
bool Load(const std::string& path, bool decode, PhraseType kind, const CallbackSaveLoad& read) {
  auto bytes = engine::ReadFile(path);
  if (!bytes) return false;
  return Try(path, [&] {
    engine::Pack payload(decode ? decodeData(*bytes, getEncryptPassphrase(kind)) : std::move(*bytes));
    return read(payload);
  });
}
bool IsOutdated(const std::string& path, const std::string& by) {
  std::error_code error;
  auto time = std::filesystem::last_write_time(path, error), other = std::filesystem::last_write_time(by, error);
  return !error && time <= other;
}

}  // namespace

std::string GetSaveBasePath() { return engine::DataFolder() + "/"; }
std::string GetDocumentPath() { return GetSaveBasePath() + "Documents/"; }
std::string GetCachePath() { return GetSaveBasePath() + "Library/Caches/"; }
std::string GetTemporaryPath() { return GetSaveBasePath() + "tmp/"; }

static const std::string kShippedAssets = "PreinstallAssetBundle/android/";
std::string GetLocalCommonAssetPath() { return kShippedAssets + "common/"; }
std::string GetLocalLanguageAssetPath(std::optional<int> language_id) {
  switch (language_id.value_or(2)) {
    case 1: return kShippedAssets + "ja/";
    case 2: return kShippedAssets + "en/";
    default: return kShippedAssets;
  }
}

bool EasySave(const std::string& folder, const std::string& file, bool encrypt, const CallbackSaveLoad& write) {
  const std::string path = folder + file;
  return Try(path, [&] {
    engine::Pack payload;
    if (!write(payload)) return false;
    auto error = engine::WriteFile(path, encrypt ? EncryptData(payload.bytes()) : payload.bytes());
    if (error) throw std::system_error(error);
    return true;
  });
}
bool EasySave(const std::string& file, const CallbackSaveLoad& write) {
  return EasySave(GetDocumentPath(), file, false, write);
}

bool EasyLoad(const std::string& folder, const std::string& file, bool decode, const CallbackSaveLoad& read) {
  return Load(folder + file, decode, PhraseType::LOCALSAVE, read);
}
bool EasyLoad(const std::string& file, const CallbackSaveLoad& read) {
  return EasyLoad(GetDocumentPath(), file, false, read);
}
bool LoadMasterData(const std::string& folder, const std::string& file, bool decode, const CallbackSaveLoad& read) {
  return Load(folder + file, decode, PhraseType::MASTER, read);
}

bool EasyDeleteFile(const std::string& folder, const std::string& file) {
  std::error_code error;
  return std::filesystem::is_directory(folder, error) && !engine::DeleteFile(folder + file);
}
bool EasyDeleteFile(const std::string& file) { return EasyDeleteFile(GetDocumentPath(), file); }
void PutAside(const std::string& file) {
  const std::string path = GetDocumentPath() + file;
  if (!engine::FileExists(path)) return;
  if (const auto error = engine::MoveFile(path, path + ".unread")) engine::LogWarning(path + ": " + error.message());
}

std::optional<std::string> LoadTextFile(const std::string& path) {
  auto text = engine::ReadFile(path);
  if (text) text->erase(0, text->size() - EraseUtfBom(*text).size());
  return text;
}
std::string_view EraseUtfBom(std::string_view text) {
  constexpr std::string_view kMark = "\xEF\xBB\xBF";
  return text.starts_with(kMark) ? text.substr(kMark.size()) : text;
}

void SetLegacyDocumentPath(std::string folder) { legacy_folder = std::move(folder); }
void MigrateDocument(const std::string& file, bool encrypted) {
  const std::string from = legacy_folder + file, to = GetDocumentPath() + file;
  if (legacy_folder.empty() || legacy_folder == GetDocumentPath() || IsOutdated(from, to)) return;
  Load(from, false, PhraseType::LOCALSAVE, [&](engine::Pack& whole) {
    if (encrypted) decodeData(whole.bytes(), getEncryptPassphrase(PhraseType::LOCALSAVE));   // throws if it is damaged
    return !engine::WriteFile(to, whole.bytes()) && !engine::DeleteFile(from);
  });
}

}  // namespace game::Utility
