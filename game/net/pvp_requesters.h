#pragma once
// Tournaments, but for their matches: how the club stands, and entering a deck. The server judges by the regulation; a
// call that it refuses for that (PvpRegulationViolation) says in mRegulationChecks what is wrong.
#include <vector>

#include "game/models/match_rules.h"
#include "game/models/pvp_results.h"
#include "game/models/team_data.h"
#include "game/net/api_requester.h"

namespace pvp {
class CheckPvpRegulationRequest;
class CheckPvpRegulationResponse;
class CheckUserPvpTeamRequest;
class CheckUserPvpTeamResponse;
class GetPvpInfoRequest;
class GetPvpInfoResponse;
class SavePvpEntryRequest;
class SavePvpEntryResponse;
class SaveUserPvpTeamRequest;
class SaveUserPvpTeamResponse;
}
namespace big_pvp {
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

class GetPvPInfoApiRequester : public ApiRequesterGateway<pvp::GetPvpInfoRequest, pvp::GetPvpInfoResponse> {
 public:
  GetPvPInfoApiRequester();
  std::vector<FinishedUserPvpResult> mFinishedUserPvpResults;
  std::vector<UserPvpResult> mCurrentUserPvpResult;   // of those under way
  std::vector<int> mNextPvpScheduleId;                // entered, and not begun

 private:
  void onSuccess(const pvp::GetPvpInfoResponse& reply) override;
};

// Pays the fee, and the club has the tokens that are left.
class SavePvpEntryApiRequester : public ApiRequesterGateway<pvp::SavePvpEntryRequest, pvp::SavePvpEntryResponse> {
 public:
  SavePvpEntryApiRequester(int schedule_id, const TeamData& deck, int team_strength);
  std::vector<RegulationCheck> mRegulationChecks;

 private:
  void onSuccess(const pvp::SavePvpEntryResponse& reply) override;
  void onRefused(const pvp::SavePvpEntryResponse& reply) override;
};

// Another deck for an entry or, before a match, the one that plays.
class SaveUserPvpTeamApiRequester
    : public ApiRequesterGateway<pvp::SaveUserPvpTeamRequest, pvp::SaveUserPvpTeamResponse> {
 public:
  // `is_save_deck`: it is stored among the club's decks, too.
  SaveUserPvpTeamApiRequester(int schedule_id, const TeamData& deck, bool is_save_deck, bool is_entry,
                              int team_strength);
  std::vector<RegulationCheck> mRegulationChecks;

 private:
  void onSuccess(const pvp::SaveUserPvpTeamResponse& reply) override;
  void onRefused(const pvp::SaveUserPvpTeamResponse& reply) override { onSuccess(reply); }
};

// Whether the side may go on after half time, as it stands now.
class CheckPvpRegulationApiRequester
    : public ApiRequesterGateway<pvp::CheckPvpRegulationRequest, pvp::CheckPvpRegulationResponse> {
 public:
  CheckPvpRegulationApiRequester(int schedule_id, const TeamData& deck, int team_strength);
  std::vector<RegulationCheck> mRegulationChecks;

 private:
  void onSuccess(const pvp::CheckPvpRegulationResponse& reply) override;
  void onRefused(const pvp::CheckPvpRegulationResponse& reply) override { onSuccess(reply); }
};

// Which of these decks may play, as the server has them then.
class CheckUserPvpTeamApiRequester
    : public ApiRequesterGateway<pvp::CheckUserPvpTeamRequest, pvp::CheckUserPvpTeamResponse> {
 public:
  explicit CheckUserPvpTeamApiRequester(const std::vector<TeamData>& decks);
  std::vector<TeamData> mUserTeams;   // also when somebody in them has left the club

 private:
  void onSuccess(const pvp::CheckUserPvpTeamResponse& reply) override;
  void onRefused(const pvp::CheckUserPvpTeamResponse& reply) override;
};

// ---- of a single day: callers read the Response() where there is nothing else

class SavePvp1DayEntryApiRequester
    : public ApiRequesterGateway<big_pvp::SaveBigPvpEntryRequest, big_pvp::SaveBigPvpEntryResponse> {
 public:
  SavePvp1DayEntryApiRequester(int schedule_id, int team_strength, const TeamData& deck);
};
class GetPvp1DayEntryApiRequester
    : public ApiRequesterGateway<big_pvp::GetBigPvpEntryRequest, big_pvp::GetBigPvpEntryResponse> {
 public:
  explicit GetPvp1DayEntryApiRequester(int schedule_id);
};
class GetUserPvp1DayResultApiRequester
    : public ApiRequesterGateway<big_pvp::GetUserBigPvpResultRequest, big_pvp::GetUserBigPvpResultResponse> {
 public:
  explicit GetUserPvp1DayResultApiRequester(int schedule_id);
  bool mRankingConfirmed = false;   // the table is final
  int mRanking = 0;                 // 0: none

 private:
  void onSuccess(const big_pvp::GetUserBigPvpResultResponse& reply) override;
};
class GetUserBigPvpLogsApiRequester
    : public ApiRequesterGateway<big_pvp::GetUserBigPvpLogsRequest, big_pvp::GetUserBigPvpLogsResponse> {
 public:
  explicit GetUserBigPvpLogsApiRequester(int schedule_id);
};
class GetPvp1DayRankingApiRequester
    : public ApiRequesterGateway<big_pvp::GetBigPvpRankingRequest, big_pvp::GetBigPvpRankingResponse> {
 public:
  explicit GetPvp1DayRankingApiRequester(int schedule_id);
};

}  // namespace game
