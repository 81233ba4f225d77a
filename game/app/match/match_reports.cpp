#include "game/app/match/match_reports.h"

#include <algorithm>

#include "game/app/match/the_game.h"
#include "game/data/say.h"
#include "game/net/api_requester.h"
#include "game/net/legacy/requests/match_body.h"
#include "game/net/server_error.h"
#include "game/save/local_login_data.h"

namespace game {

static bool HasGoneOn(Network::StatusCode code) {
  using enum Network::StatusCode;
  static constexpr Network::StatusCode kReasons[] = {TRANSACTION_NOT_FOUND, TRANSACTION_ALREADY_COMMITTED, INVALID_TRANSACTION_STATE,
                                                     INVALID_TRANSACTION_PARAM, CAREER_LEAGUE_NOT_ENTRY};
  return std::ranges::count(kReasons, code) > 0;
}
static bool IsLate(Network::StatusCode code) {
  using enum Network::StatusCode;
  static constexpr Network::StatusCode kReasons[] = {
      CAREER_EVENT_AREA_EXPIRED, CUP_SCHEDULE_NOT_FOUND, CUP_NOT_OPEN, CUP_GAMES_OVER, NOT_PHASE_OPEN, GUILD_CUP_NOT_OPEN,
      GUILD_CUP_DAY_NOT_MATCH, GUILD_CUP_SCHEDULE_NOT_FOUND, GUILD_CUP_UPPER_LIMIT_TODAY_MATCH, ARENA_RANKING_MATCH_EXPIRED};
  return std::ranges::count(kReasons, code) > 0;
}
static bool IsLate(ResultCode code) {
  using enum ResultCode;
  return code == PvpEntryOutOfPeriod || code == PvpMatchOutOfPeriod || code == BigPvpMatchOutOfPeriod;
}

static ReportAnswer Refused(std::string why, Network::StatusCode code, bool is_late) {
  const bool has_gone_on = HasGoneOn(code);
  if (has_gone_on || is_late) why = Say(is_late ? "MSG_MATCH_TIME_UP" : "MSG_MATCH_GONE_ON");
  return {.message = std::move(why), .is_gone = has_gone_on || is_late, .is_late = is_late,
          .is_servers = code == Network::StatusCode::MATCH_LOGIC_NOT_MATCH};
}
// A league's reasons have the same numbers in newer requests; all beyond 299 are their own.
ReportAnswer ReportAnswer::Of(const ApiRequesterBase& call) {
  if (call.mIsSuccess) return {.is_accepted = true};
  if (call.mStatusCode) return {.message = ErrorOf(call.mStatusCode).message};
  const auto code = Network::StatusCode(call.mResultCode);
  const bool is_late = IsLate(call.mResultCode) || (int(code) < 300 && IsLate(code));
  return Refused(ErrorOf(call.mResultCode, call.mErrorMessage).message, code, is_late);
}
ReportAnswer ReportAnswer::Of(const Network::Message& message) {
  const auto* half = dynamic_cast<const HalfInReply*>(&message);
  if (message.mIsSuccess) return {.is_accepted = true, .played = half ? half->m_GameResultData : std::nullopt};
  return Refused(Network::ErrorOf(message.mCommand, message.mStatusCode).text, message.mStatusCode, IsLate(message.mStatusCode));
}

static engine::Task<> UntilLedAway() {
  const auto game = TheGame::Current();
  co_await engine::Until([game] { return !game || TheGame::Current() != game; });
}
engine::Task<ReportAnswer> Tell(std::shared_ptr<Network::Message> report) {
  co_await Network::Send(nullptr, report, [](Network::Message&) { return true; });
  if (report->mIsDone && !Network::EndsAtOnce(report->mStatusCode)) co_return ReportAnswer::Of(*report);
  co_await UntilLedAway();
  co_return ReportAnswer{};   // he knows
}

// Here, each press would be answered in the same way: the club has another phone now, say, or the game a newer client. A server
// that has closed is no end for halves that were watched: they wait on their screen until it opens again.
static bool EndsVisit(const ApiRequesterBase& call) {
  const auto& game = TheGame::Current();
  switch (call.mResultCode) {
    case ResultCode::UserAlreadyExists:
    case ResultCode::OwnerNotFound:
    case ResultCode::ZqProfileApiErrFailed:
    case ResultCode::ClientVersionError: return true;
    case ResultCode::Maintenance: return game && !game->match.mIsSecondHalf;
    default: return false;
  }
}
engine::Task<bool> LeadsToTitle(std::shared_ptr<ApiRequesterBase> failed) {
  if (!EndsVisit(*failed)) co_return false;
  // The title would try the old sign-in, and say it again.
  if (failed->mResultCode == ResultCode::ZqProfileApiErrFailed) LocalLoginDataManager::SetWayfarerLoginData("", "");
  ShowInTurn(ErrorOf(failed->mResultCode, failed->mErrorMessage));
  co_await UntilLedAway();
  co_return true;
}
engine::Task<ReportAnswer> TellUntilHeard(std::shared_ptr<ApiRequesterBase> report, int tries) {
  constexpr int kUnavailable = 14;   // as gRPC numbers them
  constexpr double kPause = 0.5;
  while (!co_await AskQuietly(report) && report->mStatusCode == kUnavailable && --tries > 0) co_await engine::UnscaledSeconds(kPause);
  co_return co_await LeadsToTitle(report) ? ReportAnswer{} : ReportAnswer::Of(*report);
}

}  // namespace game
