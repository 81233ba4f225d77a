#pragma once
// What the scouts' screens ask of the server. A failure has been told when a call ends without a result; the player is
// then on his way to the title.
//
//   if (auto trip = co_await Messanger::PlayGacha(scout->id)) Welcome(trip->newcomers);
#include "engine/core/step.h"
#include "game/net/gacha_requesters.h"

namespace game {

struct Newcomer {
  std::shared_ptr<const OwnedFootballerData> footballer;   // as he is in the club now
  int risen_from = 0;                                      // his level before, if he was there and has risen
  int place = 0;                                           // ADD_FOOTBALLER_TO_...; 0: he stays where he was in the squad
};
struct GachaTrip {
  std::vector<GachaResult> results;      // in the order in which they came
  std::vector<Newcomer> newcomers;       // the rarest first
  std::vector<int> gifts;                // items, one from each who was at his top already
  int step = 0;                          // which of the scout's it was
};
struct GachaHistoryPage {
  int now = 0, last = 0;                 // 0 of 0: there was no trip yet
  std::vector<GachaHistory> lines;
};

struct Messanger {
  static engine::Task<bool> GetPlayGachas(bool is_awaited = false);   // brings the bag's tickets up to date, and the scouts
  // Whoever joins the squad is in the session's by the time that it ends.
  // Those whom a second try sends home have left it.
  static engine::Task<std::optional<GachaTrip>> PlayGacha(int schedule_id, bool is_retry);
  static engine::Task<std::optional<GachaHistoryPage>> GachaFootballerHistories(int page, GachaHistoryType type);

  static inline std::map<int, ScoutRecord> scouts;   // by their ids, as the server has last told
};

}  // namespace game
