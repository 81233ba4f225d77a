#pragma once
// Saves and entries of the deck under edit. Whatever a tournament has against them is told here, in its own words:
//
//   auto entry = std::make_shared<SavePvpEntryApiRequester>(id, deck, strength);
//   if (co_await SendTeam(entry) == Outcome::Done) ...
//
// What it has nothing to do with leads to the title, as usual.
#include "game/models/match_rules.h"
#include "game/models/team_data.h"
#include "game/net/api_requester.h"

namespace game {

enum class Outcome { Done, Stay, Leave };   // Leave: it is too late, and there is nothing to do on this screen

bool IsTeamError(ResultCode code);                                       // one that there are words for
engine::Task<Outcome> TellTeamError(ResultCode code, std::vector<RegulationCheck> broken);   // ends once they are read

template <class Requester> std::vector<RegulationCheck> BrokenRules(const Requester& sent) {
  if constexpr (requires { sent.mRegulationChecks; }) return sent.mRegulationChecks;
  else return {};
}
template <class Requester> engine::Task<Outcome> SendTeam(std::shared_ptr<Requester> call) {
  const auto take_club = [](Requester&) {};   // without a listener the club keeps its old money
  if (co_await Send<Requester>(nullptr, call, {.onSuccessListener = take_club, .onFailureListener = IsTeamError, .showConnection = true}))
    co_return Outcome::Done;
  if (!IsTeamError(call->mResultCode)) co_return Outcome::Stay;
  co_return co_await TellTeamError(call->mResultCode, BrokenRules(*call));
}

void TakeSaved(const std::vector<TeamData>& decks);   // what a save has brought: the deck under edit begins anew from it

// The same with a match waiting: its player stays, unless the club can't be played here any more.
engine::Task<Outcome> TellAnyError(std::shared_ptr<ApiRequesterBase> failed, std::vector<RegulationCheck> broken);
template <class Requester> engine::Task<Outcome> SendTeamBeforeMatch(std::shared_ptr<Requester> call) {
  if (co_await AskQuietly(call)) co_return Outcome::Done;
  co_return co_await TellAnyError(call, BrokenRules(*call));
}

}  // namespace game
