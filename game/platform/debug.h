#pragma once
// The game's log, and the way to report what must never happen.
//
//   Debug::LogFormat("{0} of {1} pictures", read, all);
#include <exception>
#include <string>
#include <string_view>

#include "game/data/string_format.h"

namespace game {

#ifdef DEVELOPMENT
inline constexpr bool kDevelopment = true;
#else
inline constexpr bool kDevelopment = false;
#endif

// Never log a password, token or session id. May be called from any thread, but for the last four.
class Debug {
 public:
  static void Log(std::string_view text);
  static void LogWarning(std::string_view text);
  static void LogError(std::string_view text);
  template <class... T> static void LogFormat(std::string_view format, const T&... values) {
    Log(Utility::StringFormat(format, values...));
  }
  template <class... T> static void LogWarningFormat(std::string_view format, const T&... values) {
    LogWarning(Utility::StringFormat(format, values...));
  }
  template <class... T> static void LogErrorFormat(std::string_view format, const T&... values) {
    LogError(Utility::StringFormat(format, values...));
  }
  static void LogException(const std::exception& error, std::string_view context = {});

  // Lines go to the console in development builds. With {"ints": {"log_file": 1}} in preferences.json, they also go to
  // the log file.
  static bool isDebugBuild() { return m_IsDebugBuild; }
  static bool IsEnable() { return m_IsDebugBuild; }
  static bool LogFileIsWritable() { return m_LogFileIsWritable; }

  static void SetUp();   // first of all
  // A line in the log file when the condition does not hold.
  static void Assert(bool condition, std::string_view message = {}, std::string_view context = {});
  static void Break();   // the game stands still, so that a developer can look
  [[noreturn]] static void BreakOrThrow(const std::string& message);   // in every build

 private:
  static inline bool m_IsDebugBuild = false, m_LogFileIsWritable = false;
};

}  // namespace game
