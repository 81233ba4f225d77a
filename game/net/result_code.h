#pragma once
// What can become of a call to the server. Numbers that are not listed may come too.
#include <string>
#include <string_view>

namespace game {

enum class ResultCode : int {
  Success = 0,
  UnknownError = 1,
  SessionError = 3,
  Maintenance = 7,
  ClientVersionError = 8,
  OwnerNotFound = 10,
  UserNotFound = 11,
  UserAlreadyExists = 12,
  SomebodyHasLeft = 130,   // a deck names somebody whom the club no longer has
  PvpEntryOutOfPeriod = 300,
  PvpEntryAlreadyEntried = 301,
  NotEnoughPvpEntryCost = 302,
  NotEnoughPvpUserCount = 303,
  PvpMatchOutOfPeriod = 304,
  NoticeOffsetOutOfRange = 305,
  NotEnoughGachaPlayCost = 306,
  GachaHistoryPageOutOfRange = 307,
  PvpEntryAlreadyEntriedMultiple = 308,
  PvpTeamDeckNumNotCorrect = 309,
  PvpRegulationViolation = 310,
  UserNotOwnedFootballer = 401,
  RequestPageMaxOver = 501,
  InvalidTrainingResults = 601,
  InvalidBonusPointOver = 701,
  InvalidBonusPointZero = 702,
  InvalidItemStackCntMinus = 801,
  InvalidItemNotFound = 802,
  InvalidNftFootballer = 901,
  NgWord = 1001,
  BigPvpEntryAlreadyEntried = 3001,
  BigPvpMatchOutOfPeriod = 3004,
  BigPvpRegulationViolation = 3010,
  ZqbridgeJwtErr = 8001,
  ZqbridgeAccessErr = 8002,
  ZqbridgeHttpStatusErr = 8003,
  ZqbridgeClientRequestNonceErr = 8004,
  ZqbridgeResponseStatusErr = 8005,
  ZqbridgeParseGoalErr = 8006,
  ZqbridgeMfaRequierdErr = 8007,
  ZqbridgeTimeoutErr = 8008,
  ZqbridgeReadErr = 8009,
  ZqProfileApiErrFailed = 8100,
  ZqProfileApiErrInvalidUser = 8101,
  ZqbridgeMintnftStatusNotstored = 8201,
  ZqbridgeMintnftFailedStatusPaid = 8202,
  ZqbridgeMintnftErr = 8209,
  ZqbridgeGetiteminfoErr = 8219,
  ZqbridgeGetlistusernftErr = 8309,
  ZqbridgeGetgoalbalanceErr = 8409,
  ZqbridgeCreditgoalErr = 8419,
  ZqbridgeSpendgoalNotEnoughErr = 8421,
  ZqbridgeSpendgoalErr = 8429,
  WrongStatusCode = 9999,   // no usable result came back
};

// The code that a failed call's text names, as in "KWT_SESSION_ERROR: signed in elsewhere".
// WrongStatusCode when it names none: a failed call is never a success.
ResultCode NamedResult(std::string_view detail);

// The server hasn't looked at what was asked: it is closed, say, the player's sign-in has run out, or the club has another
// phone now.
bool IsAboutWholeGame(ResultCode code);

// As the server writes it, "SESSION_ERROR"; for log lines. An unlisted code comes as its number.
std::string ResultName(ResultCode code);

}  // namespace game
