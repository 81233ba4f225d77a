#pragma once
// Scouts: the tickets that pay for them, their trips, and what earlier ones have brought.
#include <map>
#include <set>

#include "game/models/gacha_history.h"
#include "game/models/item_stack.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/received_footballers.h"
#include "game/net/api_requester.h"

namespace gacha {
class GetGachaHistoriesRequest;
class GetGachaHistoriesResponse;
class GetPlayGachasRequest;
class GetPlayGachasResponse;
class PlayGachaRequest;
class PlayGachaResponse;
}  // namespace gacha

namespace game {

struct ScoutRecord {            // how the club stands with a scout
  int trips = 0;                // how often he has gone
  int tries = 0;                // second ones that are left
  std::vector<int> newcomers;   // the cards of those who go home for the next of them
};

class GetPlayGachasApiRequester
    : public ApiRequesterGateway<gacha::GetPlayGachasRequest, gacha::GetPlayGachasResponse> {
 public:
  GetPlayGachasApiRequester();
  std::vector<UserTicket> mUserTickets;
  std::map<int, ScoutRecord> mScouts;    // by their ids: the limited ones, and those who may look again

 private:
  void onSuccess(const gacha::GetPlayGachasResponse& reply) override;
};

class PlayGachaApiRequester : public ApiRequesterGateway<gacha::PlayGachaRequest, gacha::PlayGachaResponse> {
 public:
  PlayGachaApiRequester(int schedule_id, const std::vector<int>& campaign_schedule_ids, bool is_retry = false);
  std::vector<UserTicket> mUserTickets;          // those that are left
  std::vector<GachaResult> mGachaResults;
  OwnedFootballers mUserFootballers;             // who is new, and who has risen
  std::set<int64_t> mInClubHouse;                // the ids of those for whom the squad has no place
  std::set<int64_t> mRisen;                      // of those who were there, wherever they stayed, and have risen a level
  std::vector<int> mGifts;                       // items, one from each who can't rise any further
  std::set<int64_t> mGoneHome;                   // the ids of those whom this second try has sent away
  int mStep = 0;                                 // the scout's, that this trip was
  ScoutRecord mScout;

 private:
  void onSuccess(const gacha::PlayGachaResponse& reply) override;
};

enum class GachaHistoryType { FOOTBALLERS = 1, ITEMS };
class GetGachaHistoriesApiRequester
    : public ApiRequesterGateway<gacha::GetGachaHistoriesRequest, gacha::GetGachaHistoriesResponse> {
 public:
  GetGachaHistoriesApiRequester(int page, GachaHistoryType type);   // pages begin with 1
  int mNowPage = 0, mMaxPage = 0, mCountPerPage = 0;
  std::vector<GachaHistory> mGachaHistories;

 private:
  void onSuccess(const gacha::GetGachaHistoriesResponse& reply) override;
};

}  // namespace game
