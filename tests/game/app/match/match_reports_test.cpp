// What becomes of a match that its server refuses: whoever may try again stays, all others are led away.
#include "game/app/match/match_reports.h"

#include <gtest/gtest.h>

#include "game/net/legacy/requests/career.h"
#include "game/net/league_requesters.h"

namespace game {

enum class Fate { Waits, GoneOn, Late };
static Fate FateOf(const ReportAnswer& answer) {
  EXPECT_FALSE(answer.is_accepted);
  EXPECT_EQ(answer.is_gone, answer.is_late || answer.is_gone);
  return answer.is_late ? Fate::Late : answer.is_gone ? Fate::GoneOn : Fate::Waits;
}

TEST(RefusedMatches, EndOnceTheirContestHasClosed) {
  using enum Network::StatusCode;
  for (auto [code, fate] : {std::pair{CUP_GAMES_OVER, Fate::Late}, {CUP_NOT_OPEN, Fate::Late}, {GUILD_CUP_NOT_OPEN, Fate::Late},
                            {GUILD_CUP_DAY_NOT_MATCH, Fate::Late}, {CAREER_EVENT_AREA_EXPIRED, Fate::Late},
                            {INVALID_TRANSACTION_PARAM, Fate::GoneOn}, {TRANSACTION_NOT_FOUND, Fate::GoneOn},
                            {NOT_ENOUGH_MATCH_POINT, Fate::Waits}, {CLIENT_NETWORK_TIMEOUT, Fate::Waits}}) {
    MessageRetireLeague message(1);
    message.mIsSuccess = false;
    message.mStatusCode = code;
    EXPECT_EQ(FateOf(ReportAnswer::Of(message)), fate) << int(code);
  }
  for (auto [code, fate] : {std::pair{ResultCode::PvpMatchOutOfPeriod, Fate::Late}, {ResultCode::BigPvpMatchOutOfPeriod, Fate::Late},
                            {ResultCode(CAREER_EVENT_AREA_EXPIRED), Fate::Late}, {ResultCode(INVALID_TRANSACTION_STATE), Fate::GoneOn},
                            {ResultCode::PvpRegulationViolation, Fate::Waits}}) {
    GetLeagueStatsApiRequester call;
    call.mIsSuccess = false;
    call.mResultCode = code;
    EXPECT_EQ(FateOf(ReportAnswer::Of(call)), fate) << int(code);
  }
}

}  // namespace game
