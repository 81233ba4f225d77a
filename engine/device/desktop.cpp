#include "engine/device/desktop.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <thread>
#include <vector>

namespace engine {

// In a session of its own, so that the browser belongs to the desktop and not to the game.
[[noreturn]] static void Become(char* const* command) {
  setsid();
  const int nowhere = open("/dev/null", O_WRONLY);   // complaints would repeat the address, which may hold a secret
  for (int output : {STDOUT_FILENO, STDERR_FILENO}) dup2(nowhere, output);
  close_range(3, ~0u, CLOSE_RANGE_CLOEXEC);          // the game's files and connections stay the game's
  execvp(command[0], command);
  _exit(127);
}

// Some openers stay for as long as the browser: only those that give up do so at once.
static bool AwaitFailure(pid_t opener) {
  constexpr int kTries = 50;
  for (int i = 0, status = 0; i < kTries; ++i) {
    if (waitpid(opener, &status, WNOHANG) != 0) return status != 0;
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  static std::vector<pid_t> others;
  others.push_back(opener);
  std::erase_if(others, [](pid_t other) { return waitpid(other, nullptr, WNOHANG) != 0; });
  return false;
}

bool OpenOnDesktop(const std::string& address) {
  char* const command[] = {const_cast<char*>("xdg-open"), const_cast<char*>(address.c_str()), nullptr};
  const pid_t opener = fork();
  if (opener == 0) Become(command);
  return opener > 0 && !AwaitFailure(opener);
}

}  // namespace engine
