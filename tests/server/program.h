#pragma once
// The program long-scarf-server, which can be killed at any moment.
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <utility>

namespace game::server {

class Program {
 public:
  explicit Program(const std::string& data, const std::string& content = "content", int calls_port = 0) {
    auto tests = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    std::string program = tests.parent_path() / "long-scarf-server";
    const std::string port = std::to_string(calls_port);
    const char* arguments[] = {program.c_str(), "--data", data.c_str(), "--content", content.c_str(), "--port", port.c_str(), "--files-port", "0",
                               "--commands-port", "0", "--chat-port", "0", nullptr};
    int out[2];
    if (pipe(out) != 0) throw std::runtime_error("no pipe");
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, out[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, out[0]);
    posix_spawn(&pid_, program.c_str(), &actions, nullptr, const_cast<char**>(arguments), environ);
    posix_spawn_file_actions_destroy(&actions);
    close(out[1]);
    for (char c; read(out[0], &c, 1) == 1 && c != '\n';) said_ += c;
    close(out[0]);
  }
  ~Program() { if (pid_) End(SIGKILL); }
  int End(int signal) {
    int status = -1;
    kill(pid_, signal);
    waitpid(std::exchange(pid_, 0), &status, 0);
    return status;
  }
  const std::string& said() const { return said_; }
  std::string address() const {   // "ready: calls at localhost:41234, files at ..."
    size_t at = said_.find("localhost:");
    return at == said_.npos ? "" : said_.substr(at, said_.find(',') - at);
  }

 private:
  pid_t pid_ = 0;
  std::string said_;
};

}  // namespace game::server
