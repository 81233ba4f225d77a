#pragma once
// Tournaments, but for their matches: how the club stands, and entering a deck. The server judges by the regulation; a
// call that it refuses for that (PvpRegulationViolation) says in mRegulationChecks what is wrong. Those of a single day
// are in one_day_requesters.h.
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
  std::vector<TeamData> mUserTeams;   // all decks, as the server has them now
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
  std::vector<TeamData> mUserTeams;   // all of them, as the server has them now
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

}  // namespace game
