#pragma once
// Calls about tournaments, and what the player is told when one comes to nothing. What concerns the whole game, as
// maintenance or a club that has moved to another phone, is left to whoever tells of it everywhere.
//
//   auto info = std::make_shared<GetPvPInfoApiRequester>();
//   if (co_await AskAbout(info, schedule_id)) Show(*info);
#include "game/net/api_requester.h"

namespace game {

std::string NameOfTournament(int schedule_id);   // with its days

// Whether the failure is told here, or needs no words.
bool IsTroubleOfTournament(ResultCode code);
engine::Task<> TellTrouble(ResultCode code, int schedule_id);

template <class R> engine::Task<bool> AskAbout(std::shared_ptr<R> call, int schedule_id) {
  const auto take_club = [](R&) {};   // without a listener the session isn't told of the club's money
  if (co_await Send<R>(nullptr, call, {.onSuccessListener = take_club, .onFailureListener = IsTroubleOfTournament, .showConnection = true}))
    co_return true;
  co_await TellTrouble(call->mResultCode, schedule_id);
  co_return false;
}

// Makes a tournament that is under way the chosen one, with its table. False: the player has been told why not.
engine::Task<bool> TakeTable(int schedule_id);

}  // namespace game
