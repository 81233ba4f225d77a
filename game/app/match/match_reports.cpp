#include "game/app/match/match_reports.h"

#include "game/net/api_requester.h"
#include "game/net/server_error.h"

namespace game {

ReportAnswer ReportAnswer::Of(const ApiRequesterBase& call) {
  if (call.mIsSuccess) return {.is_accepted = true};
  return {.message = (call.mStatusCode ? ErrorOf(call.mStatusCode) : ErrorOf(call.mResultCode, call.mErrorMessage)).message,
          .code = call.mResultCode};
}

}  // namespace game
