#pragma once
// Documents/log.txt in the data folder: it keeps every line of the log, from any thread, while this exists.
#include <memory>
#include <string>
#include <string_view>

#include "game/platform/singleton.h"

namespace game {

class LogFile : public TilkSingletonComponent<LogFile> {
 public:
  static constexpr std::string_view LOG_FILENAME = "log.txt";
  static LogFile& GetInstance() { return Instance(); }
  void Write(std::string_view text);   // a line
  void Write(double value) { Write(std::to_string(value)); }
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnDestroy() override;
  struct File;
  std::shared_ptr<File> m_file;
};

}  // namespace game
