#pragma once
// Hears every line of the log while it exists, from any thread, beside all others.
#include <functional>
#include <memory>
#include <string_view>

#include "engine/core/log.h"

namespace engine {

class LogListener {
 public:
  using Function = std::function<void(LogLevel, std::string_view)>;
  explicit LogListener(Function hear);
  ~LogListener();   // waits for a line that another thread is telling
  LogListener(const LogListener&) = delete;

 private:
  std::shared_ptr<Function> hear_;
};

}  // namespace engine
