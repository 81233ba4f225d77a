#pragma once
// What went wrong or is worth knowing, one line each. Never a password, token or session id.
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

void Log(LogLevel level, std::string_view text);
inline void LogInfo(std::string_view text) { Log(LogLevel::Info, text); }
inline void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
void LogError(std::string_view where, std::string_view what);

// Gets every line, from any thread, after it has been printed. An empty function takes the listener away: it isn't called any
// more once this returns.
void ListenToLog(std::function<void(LogLevel, std::string_view)> listener);
void PrintFrom(LogLevel lowest);   // lines below it reach only the listener

}  // namespace engine
