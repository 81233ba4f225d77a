#include "game/data/master_save_load.h"

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/save/cipher.h"

namespace game {

MasterSaveLoadAsync& MasterSaveLoadAsync::GetInstance() {
  static MasterSaveLoadAsync store;
  return store;
}

bool MasterSaveLoadAsync::EasyLoadBinary(const std::string& folder, const std::string& file) {
  auto bytes = engine::ReadFile(folder + file);
  if (!bytes) return false;
  std::lock_guard lock(mutex_);
  m_sourceDatas.try_emplace(file, std::move(*bytes));
  return true;
}

bool MasterSaveLoadAsync::EasyDecode(const std::string& file, const std::function<bool(std::string)>& callback) {
  std::unique_lock lock(mutex_);
  auto held = m_sourceDatas.extract(file);
  lock.unlock();
  if (!held) return true;
  std::string payload;
  try {
    payload = Utility::decodeData(held.mapped(), Utility::getEncryptPassphrase(Utility::PhraseType::LOCALSAVE));
  } catch (const std::exception& e) {
    engine::LogWarning(file + ": " + e.what());
    return false;
  }
  return callback(std::move(payload));
}

void MasterSaveLoadAsync::ResetSourceDatas() {
  std::lock_guard lock(mutex_);
  m_sourceDatas.clear();
}

engine::Task<bool> MasterSaveLoadAsync::EasySaveAsync(std::string folder, std::string file, std::string payload) {
  auto write = [](std::string path, std::string payload) {
    std::error_code error = engine::WriteFile(path, Utility::EncryptData(payload));
    if (error) engine::LogError(path, error.message());
    return !error;
  };
  co_return co_await engine::Background(write, folder + file, std::move(payload));
}

}  // namespace game
