#include "engine/device/desktop.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace engine {

// Twice forked, so that the browser belongs to the desktop and not to the game. `fault` closes when the program starts.
[[noreturn]] static void Become(char* const* command, int fault) {
  setsid();
  if (pid_t child = fork(); child != 0) _exit(child < 0);
  const int nowhere = open("/dev/null", O_WRONLY);   // complaints would repeat the address, which may hold a secret
  for (int output : {STDOUT_FILENO, STDERR_FILENO}) dup2(nowhere, output);
  close_range(3, ~0u, CLOSE_RANGE_CLOEXEC);          // the game's files and connections stay the game's
  execvp(command[0], command);
  const char failed = 1;
  [[maybe_unused]] ssize_t told = write(fault, &failed, 1);
  _exit(127);
}

bool OpenOnDesktop(const std::string& address) {
  char* const command[] = {const_cast<char*>("xdg-open"), const_cast<char*>(address.c_str()), nullptr};
  int fault[2];
  if (pipe2(fault, O_CLOEXEC)) return false;
  const pid_t child = fork();
  if (child == 0) Become(command, fault[1]);
  close(fault[1]);
  int status = 0;
  while (child > 0 && waitpid(child, &status, 0) < 0 && errno == EINTR) {}
  char failed = 0;
  const bool started = child > 0 && status == 0 && read(fault[0], &failed, 1) == 0;
  close(fault[0]);
  return started;
}

}  // namespace engine
