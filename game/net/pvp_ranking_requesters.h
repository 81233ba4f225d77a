#pragma once
// Tables of tournaments: of the group that the club plays or has played in, and the leader boards of a week and of all
// time. Days are sent as numbers: 20270103.
#include <memory>
#include <utility>

#include "game/models/pvp_ranking.h"
#include "game/net/api_requester.h"

namespace pvp {
class GetBeforeWeeklyRankingRequest;
class GetBeforeWeeklyRankingResponse;
class GetPvpRankingDetailHistoriesRequest;
class GetPvpRankingDetailHistoriesResponse;
class GetPvpRankingHistoriesRequest;
class GetPvpRankingHistoriesResponse;
class GetPvpRankingRequest;
class GetPvpRankingResponse;
class GetTotalRankingRequest;
class GetTotalRankingResponse;
class GetWeeklyRankingRequest;
class GetWeeklyRankingResponse;
}

namespace game {

// ---- groups

using PvpRankingRows = std::vector<std::shared_ptr<PvpRankingData>>;   // as the session keeps them

class GetPvpRankingApiRequester : public ApiRequesterGateway<pvp::GetPvpRankingRequest, pvp::GetPvpRankingResponse> {
 public:
  explicit GetPvpRankingApiRequester(int schedule_id);
  UserPvpResult mCurrentUserPvpResult;   // the club's own; nothing played: all 0
  PvpRankingRows mCurrentPvpRanking;     // fewer than two: nobody to play against
  uint64_t mTotalToken = 0;

 private:
  void onSuccess(const pvp::GetPvpRankingResponse& reply) override;
};

// The tournaments that the club has played in, by pages from 1.
class GetPvpRankingHistoriesApiRequester
    : public ApiRequesterGateway<pvp::GetPvpRankingHistoriesRequest, pvp::GetPvpRankingHistoriesResponse> {
 public:
  explicit GetPvpRankingHistoriesApiRequester(int page);
  std::vector<int> mTargetScheduleValues;
  int mMaxPageNum = 0;

 private:
  void onSuccess(const pvp::GetPvpRankingHistoriesResponse& reply) override;
};
class GetPvpRankingDetailHistoriesApiRequester
    : public ApiRequesterGateway<pvp::GetPvpRankingDetailHistoriesRequest, pvp::GetPvpRankingDetailHistoriesResponse> {
 public:
  explicit GetPvpRankingDetailHistoriesApiRequester(int schedule_id);
  PvpRankingRows mCurrentPvpRanking;

 private:
  void onSuccess(const pvp::GetPvpRankingDetailHistoriesResponse& reply) override;
};

// ---- leader boards. A club that isn't on one has a row without an id.

class GetWeeklyRankingApiRequester
    : public ApiRequesterGateway<pvp::GetWeeklyRankingRequest, pvp::GetWeeklyRankingResponse> {
 public:
  // `ranking_date`: the present week's Sunday.
  explicit GetWeeklyRankingApiRequester(int ranking_date);
  // Monday and Sunday of the week that a time is in: midnights, in seconds since 1970.
  static std::pair<int64_t, int64_t> GetRecentTournamentPeriod(int64_t time);
  static int ToRankingDate(int64_t time);
  std::vector<UserRankingData> mWeeklyRankingLatest, mWeeklyRankingDiff;   // now, and before: who has risen?
  std::optional<UserRankingData> mWeeklyUserRankingLatest;                 // the club's own

 private:
  void onSuccess(const pvp::GetWeeklyRankingResponse& reply) override;
};
class GetBeforeWeeklyRankingApiRequester
    : public ApiRequesterGateway<pvp::GetBeforeWeeklyRankingRequest, pvp::GetBeforeWeeklyRankingResponse> {
 public:
  explicit GetBeforeWeeklyRankingApiRequester(int ranking_date);   // a past week's Sunday
  std::vector<UserRankingData> mWeeklyRankingBefore;
  int mPages = 0;   // weeks that there are, with the present one

 private:
  void onSuccess(const pvp::GetBeforeWeeklyRankingResponse& reply) override;
};
class GetTotalRankingApiRequester
    : public ApiRequesterGateway<pvp::GetTotalRankingRequest, pvp::GetTotalRankingResponse> {
 public:
  GetTotalRankingApiRequester();
  std::vector<UserRankingData> mTotalRanking;
  std::optional<UserRankingData> mUserTotalRanking;

 private:
  void onSuccess(const pvp::GetTotalRankingResponse& reply) override;
};

}  // namespace game
