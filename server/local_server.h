#pragma once
// The game's server, inside this process: for tests and for the program long-scarf-server.
//
//   server::LocalServer server({.data = folder.path()});
//   NetworkManager::Instance().SetURLRedirect(server.calls_address(), ...);
//   server.Behave({.only = "Login", .refuse = ResultCode::Maintenance});
#include <memory>
#include <string>

#include "server/manner.h"

namespace game::server {

struct Options {
  std::string data;                  // the folder that it keeps everything in
  std::string content = "content";   // tables and pages
  std::string keys = "keys.local";   // see tools/make_keys
  std::string tables;                // where packed ones are kept: tests may share them; empty: below the data folder
  int calls_port = 0, files_port = 0, commands_port = 0, chat_port = 0;   // 0: a free one
};

class LocalServer {
 public:
  // Returns once it answers. Throws std::runtime_error when a port is taken or the data folder can't be used.
  explicit LocalServer(const Options& options);
  ~LocalServer();   // ends what is under way at once; another server may then go on with the same folder

  std::string calls_address() const;   // "localhost:5022"
  std::string files_address() const;   // "http://127.0.0.1:8460"
  std::string commands_address() const;   // "https://127.0.0.1:8461/", for the older requests
  std::string chat_address() const;       // "wss://127.0.0.1:8462/"

  void Behave(Manner manner);          // from the next call or file on; Behave({}) ends it
  void EndSessions();                  // whoever calls next has to log in again
  void MoveClock(int64_t seconds);     // the server's own
  void RaiseClubs(int level);          // all that are there and below it: tournaments are no place for new ones
  void MakeVeterans();                 // of all that are there: nothing in them can grow any more, and they are rich
  void SendPresents(int item, int count);   // to all that are there: they lie in the mailbox

 private:
  struct Parts;
  std::unique_ptr<Parts> parts_;
};

}  // namespace game::server
