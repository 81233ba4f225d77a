// What services that count events get to know.
#include "game/platform/tracking.h"

#include <gtest/gtest.h>

#include "engine/testing/player.h"
#include "game/platform/event_service.h"
#include "game/save/local_login_data.h"
#include "tests/support/http_server.h"

namespace game {

struct Tracking : testing::Test {
  std::mutex mutex;
  std::vector<testing_device::Ask> heard;
  testing_device::HttpServer counter{[this](const testing_device::Ask& ask) {
    std::lock_guard lock(mutex);
    heard.push_back(ask);
    return testing_device::Answer{.status = 500};   // which nobody minds
  }};
  engine::Player player;

  void TearDown() override { EventService::Analytics() = EventService::Attribution() = EventService(); }
  std::string Events(size_t count) {
    EXPECT_TRUE(player.Until([&] { std::lock_guard lock(mutex); return heard.size() >= count; }, 3000));
    player.Run(20);
    std::lock_guard lock(mutex);
    std::vector<std::string> events;
    for (auto& ask : heard) events.push_back(ask.body.substr(ask.body.find(":") + 2, ask.body.find(",") - ask.body.find(":") - 3));
    std::ranges::sort(events);   // each has a connection of its own
    std::string all;
    for (auto& event : events) all += event + " ";
    return all;
  }
};

TEST_F(Tracking, TellsWhatABuildsSettingsAskForAndNothingElse) {
  for (const char* step : {"Awake", "PreShowLogo"}) KwtcCheckPoints::ReportByFirstUser(step);   // nobody is named yet
  EventService::Analytics() = EventService(counter.url("/events"), "a key");
  EventService::Attribution() = EventService(counter.url("/events"), "another");
  for (const char* step : {"Awake", "PostLoginWayfarer", "PreShowLogo"}) KwtcCheckPoints::ReportByFirstUser(step);
  for (int level : {0, 9, 10, 15, 200, 210}) TrackingManager::TrackEventClubLevelUp(level);
  for (int tier : {2, 54}) TrackingManager::TrackEventBilling(980, tier, "notes");
  KwtAttributionPoints::OnCreateUser();
  KwtAttributionPoints::OnPurchase("JPY", "980");
  EXPECT_EQ(Events(8), "Awake BILLING BILLING_54 LEVEL_C10 LEVEL_C200 PostLoginWayfarer af_create_user af_purchase ");
  EXPECT_EQ(heard[0].method + heard[0].headers["authorization"].substr(0, 7), "POSTBearer ");
}

TEST_F(Tracking, CountsNobodyWhoHasLoggedInBefore) {
  EventService::Analytics() = EventService(counter.url("/events"), "a key");
  LocalLoginDataManager::Save();
  for (const char* step : {"Awake", "PreShowLogo"}) KwtcCheckPoints::ReportByFirstUser(step);
  KwtAttributionPoints::OnCreateUser();
  player.Run(60);
  EXPECT_TRUE(heard.empty());
}

}  // namespace game
