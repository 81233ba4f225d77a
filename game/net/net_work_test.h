#pragma once
// For developers: a scene with this component shows in the log whether a secure channel to a server can be made.
#include <memory>
#include <string>

#include "engine/core/component.h"

namespace grpc { class Channel; }

namespace game {

class NetWorkTest : public engine::Component {
 public:
  void Describe(engine::Fields&) override;

  std::string host = "localhost";   // the development server
  std::shared_ptr<grpc::Channel> channel;
  std::shared_ptr<void> client;     // of the test service, on that channel

 private:
  void OnStart() override;
  void OnDestroy() override;
};

}  // namespace game
