/*
 * Hands file bytes from loading to decoding through one map, which the mutex guards while the slow
 * work, reading and deciphering, runs outside the lock.
 */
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
  // Taking the entry out under the lock makes this call its sole owner, so deciphering needs no
  // lock; a second call finds nothing until the file is loaded again.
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

}  // namespace game
