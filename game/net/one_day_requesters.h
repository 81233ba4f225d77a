/*
 * Declares one requester for each question about a one-day tournament, all of them bound to a
 * schedule id when they are built. The gateway base carries the request and passes a successful
 * reply to the private onSuccess, which fills the public fields. Until then those fields hold
 * their defaults, so read them only after success.
 */
#pragma once
// Tournaments of a single day, but for their matches: entering a deck, and how it goes.
#include <optional>
#include <vector>

#include "game/models/one_day_results.h"
#include "game/models/team_data.h"
#include "game/net/api_requester.h"

namespace big_pvp {
// Only named here; the definitions come from proto/big_pvp.pb.h, which the .cpp includes.
class GetBigPvpEntryRequest;
class GetBigPvpEntryResponse;
class GetBigPvpRankingRequest;
class GetBigPvpRankingResponse;
class GetUserBigPvpLogsRequest;
class GetUserBigPvpLogsResponse;
class GetUserBigPvpResultRequest;
class GetUserBigPvpResultResponse;
class SaveBigPvpEntryRequest;
class SaveBigPvpEntryResponse;
}

namespace game {

// Has no onSuccess of its own and no field for a result: that the call succeeded is all a caller
// learns from it.
class SavePvp1DayEntryApiRequester
    : public ApiRequesterGateway<big_pvp::SaveBigPvpEntryRequest, big_pvp::SaveBigPvpEntryResponse> {
 public:
  SavePvp1DayEntryApiRequester(int schedule_id, int team_strength, const TeamData& deck);
};

class GetPvp1DayEntryApiRequester
    : public ApiRequesterGateway<big_pvp::GetBigPvpEntryRequest, big_pvp::GetBigPvpEntryResponse> {
 public:
  explicit GetPvp1DayEntryApiRequester(int schedule_id);
  // Also false before the reply has come, so it means "not entered" only after success.
  bool mEntryFlag = false;   // the club has entered

 private:
  void onSuccess(const big_pvp::GetBigPvpEntryResponse& reply) override;
};

class GetUserPvp1DayResultApiRequester
    : public ApiRequesterGateway<big_pvp::GetUserBigPvpResultRequest, big_pvp::GetUserBigPvpResultResponse> {
 public:
  explicit GetUserPvp1DayResultApiRequester(int schedule_id);
  // While this is false, the rank in the result below can still change.
  bool mRankingConfirmed = false;                        // the table is final
  std::optional<Pvp1DayRankingData> mUserBigPvpResult;   // without the club's name and country; none: it hasn't played

 private:
  void onSuccess(const big_pvp::GetUserBigPvpResultResponse& reply) override;
};

class GetUserBigPvpLogsApiRequester
    : public ApiRequesterGateway<big_pvp::GetUserBigPvpLogsRequest, big_pvp::GetUserBigPvpLogsResponse> {
 public:
  explicit GetUserBigPvpLogsApiRequester(int schedule_id);
  // In the server's order; empty before the reply as well as for a club without matches.
  std::vector<UserBigPvpLog> mUserBigPvpLogs;

 private:
  void onSuccess(const big_pvp::GetUserBigPvpLogsResponse& reply) override;
};

class GetPvp1DayRankingApiRequester
    : public ApiRequesterGateway<big_pvp::GetBigPvpRankingRequest, big_pvp::GetBigPvpRankingResponse> {
 public:
  explicit GetPvp1DayRankingApiRequester(int schedule_id);
  std::vector<Pvp1DayRankingData> mBigPvpRankings;   // the best first

 private:
  void onSuccess(const big_pvp::GetBigPvpRankingResponse& reply) override;
};

}  // namespace game
