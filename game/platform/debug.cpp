#include "game/platform/debug.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/device.h"
#include "game/platform/log_file.h"

namespace game {

using engine::LogLevel;

void Debug::SetUp() {
  m_IsDebugBuild = kDevelopment;
  m_LogFileIsWritable = kDevelopment && engine::Preferences::GetInt("log_file");
  engine::PrintFrom(m_IsDebugBuild ? LogLevel::Info : LogLevel::Error);
  if (m_LogFileIsWritable) LogFile::GetInstance();   // hears every line from here on
}

void Debug::Log(std::string_view text) {
  if (m_IsDebugBuild) engine::LogInfo(text);
}
void Debug::LogWarning(std::string_view text) {
  if (m_IsDebugBuild) engine::LogWarning("<color=yellow>" + std::string(text) + "</color>");
}
void Debug::LogError(std::string_view text) {
  if (m_IsDebugBuild) engine::Log(LogLevel::Error, "<color=red>" + std::string(text) + "</color>");
}
void Debug::LogException(const std::exception& error, std::string_view context) {
  if (!m_IsDebugBuild) return;
  engine::Log(LogLevel::Error, error.what() + (context.empty() ? "" : " context = " + std::string(context)));
}

void Debug::Assert(bool condition, std::string_view message, std::string_view context) {
  if (condition || !m_LogFileIsWritable) return;
  std::string line = "Assert!!";
  if (!message.empty()) line.append(" message = ").append(message);
  if (!context.empty()) line.append(message.empty() ? "  context = " : " context = ").append(context);
  LogFile::GetInstance().Write(line);
}
void Debug::Break() {
  if (m_IsDebugBuild) engine::Clock::time_scale = 0;
}
void Debug::BreakOrThrow(const std::string& message) { throw std::logic_error(message); }

}  // namespace game
