#include "game/platform/event_service.h"

#include "engine/core/json.h"
#include "engine/core/step.h"
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/device/web_address.h"
#include "services.h"   // made from the build's settings

namespace game {

namespace {

struct Report {
  std::string event, environment = "production", app, version;
  std::map<std::string, std::string> values;
  FIELDS(event, environment, app, version, values)
};
engine::Task<> Send(engine::HttpRequest request) { co_await engine::HttpCall(std::move(request)); }

}  // namespace

EventService& EventService::Analytics() {
  static EventService service(ANALYTICS_SERVICE, ANALYTICS_KEY);
  return service;
}
EventService& EventService::Attribution() {
  static EventService service(ATTRIBUTION_SERVICE, ATTRIBUTION_KEY);
  return service;
}

void EventService::Record(const std::string& event, const std::map<std::string, std::string>& values) const {
  if (!engine::IsWebAddress(address_)) return;
  const auto& phone = engine::Device::Info();
  Send({.url = address_, .method = "POST",
        .headers = {{"Authorization", "Bearer " + key_}, {"Content-Type", "application/json"}},
        .body = engine::ToJson(Report{.event = event, .app = phone.app_id, .version = phone.app_version, .values = values})});
}

}  // namespace game
