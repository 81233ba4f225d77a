#pragma once
// What the makers of the game may learn, if the build names services that count it: see event_service.h.
#include <string>
#include <string_view>

namespace game {

// How far a new player gets, from the first picture to the partner's sign-in. Nobody else is counted.
struct KwtcCheckPoints {
  static void ReportByFirstUser(std::string_view check_point);   // "Awake" begins the series, "PostLoginWayfarer" ends it

 private:
  static inline bool IsFirstUser = false;
};

struct KwtAttributionPoints {
  static void OnCreateUser();
  static void OnPurchase(const std::string& currency, const std::string& price);
};

struct TrackingManager {
  static void TrackEventCreateClub();
  static void TrackEventBilling(int price, int tier, const std::string& type);
  static void TrackEventClubLevelUp(int level);   // every ten levels, up to 200
};

}  // namespace game
