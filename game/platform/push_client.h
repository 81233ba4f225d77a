#pragma once
// The token by which the server's messages reach this phone.
#include <string>

namespace game {

class PushClient {
 public:
  static void Setup();   // asks the owner whether messages may be shown; the token comes when the service has one
  static const std::string& sPushToken();   // empty until then
};

}  // namespace game
