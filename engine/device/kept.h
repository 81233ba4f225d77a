#pragma once
// A record that lives in a JSON file of the data folder: read at its first use, written as a whole by Save.
#include <string>

#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/device/files.h"

namespace engine {

template <class T> class Kept {
 public:
  explicit Kept(std::string name) : name_(std::move(name)) {}
  T* operator->() {
    Load();
    return &record_;
  }
  std::error_code Save() {
    Load();
    auto error = WriteFile(folder_ + "/" + name_, ToJson(record_, 2));
    if (error) LogWarning(name_ + ": " + error.message());
    is_saved_ = !error;
    return error;
  }
  bool is_saved() const { return is_saved_; }   // false: the last Save has failed

 private:
  void Load() {
    std::string folder = DataFolder();
    if (folder == folder_) return;
    folder_ = std::move(folder);
    record_ = {};
    is_saved_ = true;
    auto json = ReadFile(folder_ + "/" + name_);
    if (json && !FromJson(*json, record_)) LogWarning(name_ + " is no JSON object: starting anew");
  }
  std::string name_, folder_;
  T record_;
  bool is_saved_ = true;
};

}  // namespace engine
