#include "engine/core/log.h"

#include <cstdio>
#include <mutex>
#include <vector>

#include "engine/core/log_listener.h"

namespace engine {

static std::recursive_mutex mutex;   // held while listeners hear a line: they may log, but none is called that is gone
static std::function<void(LogLevel, std::string_view)> listener;
static auto& more_listeners = *new std::vector<std::shared_ptr<LogListener::Function>>;   // threads may outlive main
static LogLevel lowest_printed = LogLevel::Info;

void Log(LogLevel level, std::string_view text) {
  std::lock_guard lock(mutex);
  static const char* const kNames[] = {"", "warning: ", "error: "};
  if (level >= lowest_printed) std::fprintf(stderr, "%s%.*s\n", kNames[int(level)], int(text.size()), text.data());
  const auto listening = listener;   // it may take itself away
  const auto more = more_listeners;
  if (listening) listening(level, text);
  for (auto& hear : more) (*hear)(level, text);
}
void LogError(std::string_view where, std::string_view what) {
  Log(LogLevel::Error, std::string(where) + ": " + std::string(what));
}
void ListenToLog(std::function<void(LogLevel, std::string_view)> next) {
  std::lock_guard lock(mutex);
  listener = std::move(next);
}
LogListener::LogListener(Function hear) : hear_(std::make_shared<Function>(std::move(hear))) {
  std::lock_guard lock(mutex);
  more_listeners.push_back(hear_);
}
LogListener::~LogListener() {
  std::lock_guard lock(mutex);
  std::erase(more_listeners, hear_);
}
void PrintFrom(LogLevel lowest) {
  std::lock_guard lock(mutex);
  lowest_printed = lowest;
}

}  // namespace engine
