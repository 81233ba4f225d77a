#include "engine/core/log.h"

#include <cstdio>
#include <mutex>
#include <vector>

#include "engine/core/log_listener.h"

namespace engine {

static std::mutex mutex;
static std::function<void(LogLevel, std::string_view)> listener;
static auto& more_listeners = *new std::vector<std::shared_ptr<LogListener::Function>>;   // threads may outlive main
static LogLevel lowest_printed = LogLevel::Info;

void Log(LogLevel level, std::string_view text) {
  std::function<void(LogLevel, std::string_view)> listening;
  std::vector<std::shared_ptr<LogListener::Function>> more;
  {
    std::lock_guard lock(mutex);
    static const char* const kNames[] = {"", "warning: ", "error: "};
    if (level >= lowest_printed) std::fprintf(stderr, "%s%.*s\n", kNames[int(level)], int(text.size()), text.data());
    listening = listener;
    more = more_listeners;
  }
  if (listening) listening(level, text);   // outside the lock: the listener may log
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
