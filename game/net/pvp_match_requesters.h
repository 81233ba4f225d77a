#pragma once
// Matches of tournaments, also of those of a single day: the next opponent, and a report after each half under the key that
// came with him.
#include <memory>

#include "game/match/half_report.h"
#include "game/models/match_rules.h"
#include "game/models/opponent_data.h"
#include "game/models/pvp_results.h"
#include "game/net/api_requester.h"

namespace big_pvp {
class GetBigPvpMatchOpponentRequest;
class GetBigPvpMatchOpponentResponse;
class SaveBigPvpMatchResponse;
}
namespace pvp {
class GetPvpMatchOpponentRequest;
class GetPvpMatchOpponentResponse;
class SavePvpMatchRequest;
class SavePvpMatchResponse;
class StartPvpMatchRequest;
class StartPvpMatchResponse;
}

namespace game {

// An opponent who can't play, because somebody of the eleven is missing or there twice, makes the call a failure.
class GetPvpMatchOpponentApiRequester
    : public ApiRequesterGateway<pvp::GetPvpMatchOpponentRequest, pvp::GetPvpMatchOpponentResponse> {
 public:
  explicit GetPvpMatchOpponentApiRequester(int schedule_id);
  std::shared_ptr<PvpOpponentData> mOpponent;   // none: all matches are over
  UserPvpResult mOtherResult;                   // how he stands
  std::string mTransactionKey;

 private:
  void onSuccess(const pvp::GetPvpMatchOpponentResponse& reply) override;
};

class StartPvpMatchApiRequester : public ApiRequesterGateway<pvp::StartPvpMatchRequest, pvp::StartPvpMatchResponse> {
 public:
  StartPvpMatchApiRequester(int schedule_id, const HalfReport& report);
  std::vector<RegulationCheck> mRegulationCheck;

 private:
  void onSuccess(const pvp::StartPvpMatchResponse& reply) override;
  void onRefused(const pvp::StartPvpMatchResponse& reply) override { onSuccess(reply); }
};

class SavePvpMatchApiRequester : public ApiRequesterGateway<pvp::SavePvpMatchRequest, pvp::SavePvpMatchResponse> {
 public:
  SavePvpMatchApiRequester(int schedule_id, const HalfReport& report);
  std::vector<RegulationCheck> mRegulationCheck;
  std::optional<UserPvpResult> mCurrentUserPvpResult;   // with this match
  OwnedFootballers mUserFootballers;                    // those whom it has changed

 private:
  void onSuccess(const pvp::SavePvpMatchResponse& reply) override;
};

// ---- of a single day

class GetBigPvpMatchOpponentApiRequester
    : public ApiRequesterGateway<big_pvp::GetBigPvpMatchOpponentRequest, big_pvp::GetBigPvpMatchOpponentResponse> {
 public:
  explicit GetBigPvpMatchOpponentApiRequester(int schedule_id);
  std::shared_ptr<PvpOpponentData> OpponentData;
  std::string mTransactionKey;

 private:
  void onSuccess(const big_pvp::GetBigPvpMatchOpponentResponse& reply) override;
};
class StartPvp1DayApiRequester : public ApiRequesterGateway<pvp::StartPvpMatchRequest, pvp::StartPvpMatchResponse> {
 public:
  StartPvp1DayApiRequester(int schedule_id, const HalfReport& report);
};
class SavePvp1DayMatchApiRequester
    : public ApiRequesterGateway<pvp::SavePvpMatchRequest, big_pvp::SaveBigPvpMatchResponse> {
 public:
  SavePvp1DayMatchApiRequester(int schedule_id, const HalfReport& report);
};

}  // namespace game
