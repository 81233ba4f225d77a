#pragma once
// How a test lets the server behave badly.
#include <optional>
#include <string>

#include "game/net/result_code.h"

namespace game::server {

struct Manner {
  std::string only;          // calls and commands whose path ends so ("Login", "login"), or files below it ("/tables/")
  bool silent = false;       // takes everything and says nothing
  int delay_ms = 0;
  int late_ms = 0;           // the answer is made at once, but comes after that, or once the server behaves otherwise; for calls only
  std::optional<ResultCode> refuse;   // answers every call with this code and nothing else; Success is one, too
  int fail = 0;              // or ends it with this status of the call itself: 14, nobody there. Files: the HTTP status
  std::string detail;        // and these words
  bool loses_replies = false;   // does what it is asked, but nobody hears of it
  bool rubbish = false;      // answers with what nobody can read
  int bytes_per_second = 0;  // of each file; 0 sets no limit
};

}  // namespace game::server
