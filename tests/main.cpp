#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/device/files.h"
#include "tests/support/errors.h"
#include "tests/support/pictures.h"

// The software driver for drawing keeps its last picture when the program ends.
extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so\n"; }
// The sanitizer guesses where such libraries keep their threads' data, and now and then crashes over a wrong guess.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0:print_suppressions=0:handle_abort=1"; }
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }

int main(int count, char** arguments) {
  const std::string pictures = std::getenv("PICTURES") ? std::getenv("PICTURES") : "";   // where tests save what they see
  if (pictures.empty()) unsetenv("PICTURES");   // as where it isn't set at all
  else engine::MakeFolder(pictures);
  testing::InitGoogleTest(&count, arguments);
  engine::usual_screen = testing_support::WantedScreen();
  testing_support::WatchErrors();
  return RUN_ALL_TESTS();
}
