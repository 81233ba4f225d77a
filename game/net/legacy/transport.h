#pragma once
// Carries one request of the older kind to its server and back. Message uses it; nobody else needs to.
#include <string>

#include "engine/core/step.h"
#include "game/net/legacy/status_code.h"

namespace game::Network {

struct ReqWork {
  std::string idnt;              // the command: "get_badge"
  std::string param;             // the body, as JSON
  bool ignoreTimeout = false;
  bool is_marked = true;         // raises the loading mark meanwhile

  // Afterwards:
  std::string sessionId;         // the session that it was sent in; empty without one
  bool isTimeout = false;
  StatusCode error_code = StatusCode::NON;   // or what went wrong
  std::string html;              // the reply, as JSON
};
// The loading mark, for as long as this lives.
struct Access {
  Access();
  ~Access();
  Access(const Access&) = delete;
};

// Ends exactly once, and throws nothing.
engine::Task<ReqWork> Process(ReqWork work);

// For developers: lets requests fail before they are sent, all of them or those of one command.
struct ForcedErrors {
  static inline bool eDebugForceErrorNetwork = false;
  static inline std::string eDebugForceErrorLimitIdnt;
};

}  // namespace game::Network
