#include "game/platform/debug.h"

#include <fstream>
#include <mutex>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/files.h"

namespace game {

using engine::LogLevel;

#ifdef DEVELOPMENT
struct LogFile {
  std::mutex mutex;
  std::ofstream file;
};
static void WriteLogFile() {
  const std::string folder = engine::DataFolder() + "/Documents";
  engine::MakeFolder(folder);
  auto log = std::make_shared<LogFile>();
  log->file.open(folder + "/log.txt", std::ios::app);
  log->file << "---------- LogFile begin ----------" << std::endl;
  engine::ListenToLog([log](LogLevel level, std::string_view text) {
    static const char* const kTags[] = {"info: ", "warning: ", "error: "};
    std::lock_guard lock(log->mutex);
    log->file << kTags[static_cast<int>(level)] << text << std::endl;
  });
}

void Debug::SetUp() {
  engine::PrintFrom(LogLevel::Info);
  if (engine::Preferences::GetInt("log_file")) WriteLogFile();
}
#else
void Debug::SetUp() { engine::PrintFrom(LogLevel::Error); }
#endif

void Debug::BreakOrThrow(const std::string& message) { throw std::logic_error(message); }

}  // namespace game
