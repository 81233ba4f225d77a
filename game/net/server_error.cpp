#include "game/net/server_error.h"

#include "engine/core/step.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/features.h"
#include "game/session/game_state_manager.h"

namespace game {

static const char* TextOf(ResultCode code) {
  switch (code) {
    case ResultCode::Maintenance: return "MSG_ERROR_03";
    case ResultCode::ClientVersionError: return "MSG_ERROR_04";
    case ResultCode::OwnerNotFound: return "MSG_ERROR_OWNER_NOT_FOUND";
    case ResultCode::UserAlreadyExists: return "MSG_ERROR_USER_DELETED";
    case ResultCode::ZqbridgeJwtErr:
    case ResultCode::ZqbridgeAccessErr:
    case ResultCode::ZqbridgeHttpStatusErr:
    case ResultCode::ZqbridgeClientRequestNonceErr:
    case ResultCode::ZqbridgeResponseStatusErr:
    case ResultCode::ZqbridgeParseGoalErr:
    case ResultCode::ZqProfileApiErrInvalidUser:
    case ResultCode::ZqbridgeMintnftStatusNotstored:
    case ResultCode::ZqbridgeMintnftErr:
    case ResultCode::ZqbridgeGetiteminfoErr:
    case ResultCode::ZqbridgeGetlistusernftErr:
    case ResultCode::ZqbridgeGetgoalbalanceErr:
    case ResultCode::ZqbridgeCreditgoalErr:
    case ResultCode::ZqbridgeSpendgoalNotEnoughErr:
    case ResultCode::ZqbridgeSpendgoalErr: return "MSG_ERROR_WAYFARER_01";
    case ResultCode::ZqbridgeMfaRequierdErr: return "MSG_ERROR_WAYFARER_02";
    case ResultCode::ZqProfileApiErrFailed: return "MSG_ERROR_WAYFARER_03";
    case ResultCode::ZqbridgeMintnftFailedStatusPaid: return "MSG_ERROR_WAYFARER_04";
    default: return "MSG_ERROR_01";
  }
}
void errorToTitle(bool is_maintenance) {
  ask::dialogs.close_all();
  GameStateManager::GotoTitle(false, is_maintenance);
}
static void ErrorDialogCallbackReturnTitle() { errorToTitle(); }

ServerError ErrorOf(ResultCode code, const std::string& servers_words) {
  ServerError error{.code = static_cast<int>(code), .pressed = ErrorDialogCallbackReturnTitle};
  const std::string text = Say(TextOf(code));
  error.message = Utility::StringFormat(text, error.code);
  switch (code) {
    case ResultCode::Maintenance: error.pressed = [] { errorToTitle(true); }; break;
    case ResultCode::ClientVersionError: error.pressed = [] { ask::scenes.go_to_store(); }, error.closes = false; break;
    case ResultCode::OwnerNotFound:
    case ResultCode::UserAlreadyExists:
    case ResultCode::ZqbridgeMintnftFailedStatusPaid: error.message = Utility::StringFormat(text, servers_words); break;
    default: break;
  }
  return error;
}
ServerError ErrorOf(int code) {
  return {.message = Say("MSG_ERROR_01", code),
          .code = code,
          .pressed = ErrorDialogCallbackReturnTitle};
}

static engine::Task<bool> waiting;
static int times_led_away = 0;

engine::Task<bool> ShowLater(ServerError error) {
  const int before = times_led_away;
  co_await engine::Until([before] { return !ask::dialogs.is_error_open() || times_led_away != before; });
  if (times_led_away != before) co_return false;
  ask::dialogs.tell_server_error(error);
  co_return true;
}
void ShowInTurn(const ServerError& error) {
  if (!ask::dialogs.is_error_open()) ask::dialogs.tell_server_error(error);
  else if (!waiting.running()) waiting = ShowLater(error);
}
void DropWaitingError() { ++times_led_away; }

void TellMissingLogin() { ShowInTurn(ErrorOf(ResultCode::ZqProfileApiErrFailed, "")); }

}  // namespace game
