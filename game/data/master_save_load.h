#pragma once
// The bytes of the tables' caches between their reading, on the main thread, and their decoding on workers.
#include <functional>
#include <map>
#include <mutex>
#include <string>

namespace game {

class MasterSaveLoadAsync {
 public:
  static MasterSaveLoadAsync& GetInstance();

  // Reads a file and holds its bytes under its name. False: there is no such file. Bytes already held stay.
  bool EasyLoadBinary(const std::string& folder, const std::string& file);
  // From any thread. Deciphers what is held, which is then given up, and hands it on; gives what `callback` returns,
  // false for damaged bytes, and true without a call when none are held: that is how a fresh device starts.
  bool EasyDecode(const std::string& file, const std::function<bool(std::string payload)>& callback);
  void ResetSourceDatas();   // gives up all of them

 private:
  std::mutex mutex_;
  std::map<std::string, std::string, std::less<>> m_sourceDatas;
};

}  // namespace game
