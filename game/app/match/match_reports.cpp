#include "game/app/match/match_reports.h"

#include "game/net/api_requester.h"
#include "game/net/legacy/message.h"
#include "game/net/server_error.h"

namespace game {

static bool IsGone(Network::StatusCode code) {
  using enum Network::StatusCode;
  return code == TRANSACTION_NOT_FOUND || code == TRANSACTION_ALREADY_COMMITTED || code == INVALID_TRANSACTION_STATE ||
         code == INVALID_TRANSACTION_PARAM || code == CAREER_LEAGUE_NOT_ENTRY || code == CAREER_EVENT_AREA_EXPIRED;
}
ReportAnswer ReportAnswer::Of(const ApiRequesterBase& call) {
  if (call.mIsSuccess) return {.is_accepted = true};
  return {.message = (call.mStatusCode ? ErrorOf(call.mStatusCode) : ErrorOf(call.mResultCode, call.mErrorMessage)).message,
          .code = call.mResultCode,
          .is_gone = !call.mStatusCode && IsGone(Network::StatusCode(call.mResultCode))};
}
ReportAnswer ReportAnswer::Of(const Network::Message& message) {
  if (message.mIsSuccess) return {.is_accepted = true};
  return {.message = Network::ErrorOf(message.mCommand, message.mStatusCode).text, .is_gone = IsGone(message.mStatusCode)};
}

}  // namespace game
