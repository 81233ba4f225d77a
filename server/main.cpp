// long-scarf-server: the server that the game plays against on one machine.
#include <sys/resource.h>

#include <csignal>
#include <cstdio>
#include <cstring>

#include "server/local_server.h"

static int Usage() {
  fputs("long-scarf-server --data FOLDER [--content FOLDER] [--port CALLS] [--files-port FILES]\n"
        "                  [--commands-port COMMANDS] [--chat-port CHAT] [--keys FOLDER]\n"
        "Listens on this machine only, and says on its standard output when it is ready.\n"
        "While there is a notice.txt in the data folder, its first line runs through the header of every club, and that of\n"
        "notice.ja.txt through those in Japanese.\n", stderr);
  return 2;
}

int main(int count, char** arguments) {
  game::server::Options options{.calls_port = 5022, .files_port = 8460, .commands_port = 8461, .chat_port = 8462};
  for (int i = 1; i < count; i += 2) {
    const char* value = i + 1 < count ? arguments[i + 1] : "";
    if (!strcmp(arguments[i], "--data")) options.data = value;
    else if (!strcmp(arguments[i], "--content")) options.content = value;
    else if (!strcmp(arguments[i], "--port")) options.calls_port = atoi(value);
    else if (!strcmp(arguments[i], "--files-port")) options.files_port = atoi(value);
    else if (!strcmp(arguments[i], "--commands-port")) options.commands_port = atoi(value);
    else if (!strcmp(arguments[i], "--chat-port")) options.chat_port = atoi(value);
    else if (!strcmp(arguments[i], "--keys")) options.keys = value;
    else return Usage();
  }
  if (options.data.empty()) return Usage();

  rlimit places{};   // a connection takes one, and many may come at once
  getrlimit(RLIMIT_NOFILE, &places);
  places.rlim_cur = places.rlim_max;
  setrlimit(RLIMIT_NOFILE, &places);
  sigset_t stop;
  sigemptyset(&stop);
  for (int signal : {SIGINT, SIGTERM}) sigaddset(&stop, signal);
  pthread_sigmask(SIG_BLOCK, &stop, nullptr);   // for every thread: the one below waits for them
  try {
    game::server::LocalServer server(options);
    printf("ready: calls at %s, files at %s\n", server.calls_address().c_str(), server.files_address().c_str());
    fflush(stdout);
    int signal = 0;
    sigwait(&stop, &signal);
  } catch (const std::exception& e) {
    fprintf(stderr, "The server can't start: %s\n", e.what());
    return 1;
  }
  return 0;
}
