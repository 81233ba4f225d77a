#include "engine/core/main_thread.h"

#ifdef DEVELOPMENT
#include <cstdlib>
#include <thread>

#include "engine/core/log.h"

namespace engine {

void ExpectMainThread(const char* what) {
  static const std::thread::id main_thread = std::this_thread::get_id();
  if (std::this_thread::get_id() == main_thread) return;
  LogError(what, "done outside the main thread, to which all objects and steps belong: OnMainThread leads back");
  std::abort();
}

}  // namespace engine
#endif
