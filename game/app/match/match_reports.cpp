#include "game/app/match/match_reports.h"

#include "game/data/tables/text_data_manager.h"
#include "game/net/api_requester.h"
#include "game/net/legacy/message.h"
#include "game/net/server_error.h"

namespace game {

using enum Network::StatusCode;
static bool HasGoneOn(Network::StatusCode code) {
  return code == TRANSACTION_NOT_FOUND || code == TRANSACTION_ALREADY_COMMITTED || code == INVALID_TRANSACTION_STATE;
}
static ReportAnswer Refused(std::string why, Network::StatusCode code) {
  const bool has_ended = code == INVALID_TRANSACTION_PARAM || code == CAREER_LEAGUE_NOT_ENTRY || code == CAREER_EVENT_AREA_EXPIRED;
  return {.message = HasGoneOn(code) ? TextDataManager::Change("MSG_MATCH_GONE_ON") : std::move(why),
          .is_gone = HasGoneOn(code) || has_ended};
}
ReportAnswer ReportAnswer::Of(const ApiRequesterBase& call) {
  if (call.mIsSuccess) return {.is_accepted = true};
  if (call.mStatusCode) return {.message = ErrorOf(call.mStatusCode).message, .code = call.mResultCode};
  ReportAnswer answer = Refused(ErrorOf(call.mResultCode, call.mErrorMessage).message, Network::StatusCode(call.mResultCode));
  answer.code = call.mResultCode;
  return answer;
}
ReportAnswer ReportAnswer::Of(const Network::Message& message) {
  if (message.mIsSuccess) return {.is_accepted = true};
  return Refused(Network::ErrorOf(message.mCommand, message.mStatusCode).text, message.mStatusCode);
}

}  // namespace game
