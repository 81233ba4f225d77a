#include "game/platform/log_file.h"

#include <fstream>
#include <mutex>

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "game/save/storage.h"

namespace game {

COMPONENT(LogFile, engine::Component)

struct LogFile::File {
  std::mutex mutex;
  std::ofstream stream;
  void Write(std::string_view tag, std::string_view text) {
    std::lock_guard lock(mutex);
    stream << tag << text << std::endl;
  }
};

void LogFile::OnCreate() {
  TilkSingletonComponent::OnCreate();
  if (IsInstance()) return;   // another one writes already
  engine::MakeFolder(Utility::GetDocumentPath());
  m_file = std::make_shared<File>();
  m_file->stream.open(Utility::GetDocumentPath() + std::string(LOG_FILENAME), std::ios::app);
  Write("---------- LogFile begin ----------");
  engine::ListenToLog([file = m_file](engine::LogLevel level, std::string_view text) {
    static constexpr std::string_view kTags[] = {"info: ", "warning: ", "error: "};
    file->Write(kTags[static_cast<int>(level)], text);
  });
}
void LogFile::OnDestroy() {
  if (m_file) engine::ListenToLog({});
}
void LogFile::Write(std::string_view text) {
  if (m_file) m_file->Write("", text);
}

}  // namespace game
