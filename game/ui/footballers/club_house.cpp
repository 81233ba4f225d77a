/*
 * Moves footballers between squad and club house by asking the server, then brings the session in
 * line with the answer. Send, CallBack and Swap leave local data alone until the server has
 * agreed; the latter two share Receive. TakeOver puts the new squad into the session first, and
 * the lists of reserves are adjusted after it. The two questions about who is there share AskFor
 * and differ in how many rows they want.
 */
#include "game/ui/footballers/club_house.h"

#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/session/session_lookups.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/footballers/deck_name.h"

namespace game {

using engine::Task;
using Network::StatusCode;

static void Tell(const std::string& text) {
  DialogManager::Instance().CallAppliDialogBase(text, BaseDialog::ButtonType::Ok);
}

int ClubHouse::Capacity() { return GameConstantDataManager::GetOrDefault("MAX_FOOTBALLER_STOCK", 0); }

void ClubHouse::TellItIsFull() { Tell(Say("MSG_ERROR_SEND_DESTINATION_IS_FULL")); }
// Helpers are turned away first. Otherwise the names of all line-ups that
// CheckStartingMemberPlayer reports are joined into one message; without any, he may go. In the
// returns, the comma shows the message and then yields true.
bool ClubHouse::TellWhyNotSend(const Player& player) {
  if (player.IsHelper()) return Tell(Say("MSG_FORMATION_D_DECKCHECK_10")), true;
  std::string names;
  for (int number : TeamManager::CheckStartingMemberPlayer(player.mOwnedFootballerInfo))
    names += Say("MSG_FORMATION_D_DECKCHECK_09", DeckName(*SessionLookups::GetTeamData(number)));
  if (names.empty()) return false;
  Tell(Say("MSG_FORMATION_D_DECKCHECK_08", names));
  return true;
}

// ---- who is there

static Task<std::shared_ptr<MessageGetUserFootballerStocks>> AskFor(int most, bool quietly, bool in_passing = false) {
  auto asked = std::make_shared<MessageGetUserFootballerStocks>(StockFilter{.limit = most, .offset = 0});
  asked->is_in_passing = in_passing;
  // The server reports an empty club house as a status of its own. The predicate accepts that as
  // well as success, and with `quietly` it accepts every other failure too.
  auto is_empty = [](const Network::Message& reply) { return reply.mStatusCode == StatusCode::FILTER_RESULT_NOT_FOUND; };
  const bool is_told = co_await Network::Send(nullptr, asked, [=](auto& reply) {
    return reply.mIsSuccess || is_empty(reply) || quietly;
  });
  // An empty club house counts as an answer, so null is left for real failures.
  co_return is_told || is_empty(*asked) ? asked : nullptr;
}
Task<std::optional<int>> ClubHouse::AskForCount(bool in_passing) {
  auto told = co_await AskFor(1, true, in_passing);
  // The number comes from mTotalCount and not from the rows received, which is why a limit of 1 is
  // enough.
  co_return told ? std::optional(told->mTotalCount) : std::nullopt;
}
Task<std::optional<ClubHouse::Footballers>> ClubHouse::AskForAll() {
  constexpr int kEverybody = 1'000'000;   // a scout's newcomers find a bed beyond the capacity, too
  auto told = co_await AskFor(kEverybody, false);
  if (!told) co_return std::nullopt;
  // Null entries go, because Receive later reads the id of each footballer without a check.
  std::erase(told->mUserFootballerStocks, nullptr);
  co_return told->mUserFootballerStocks;
}

// ---- coming and going

static void TakeOver(OwnedFootballers squad) {
  SessionLookups::OwnedFootballerDataReSetup(std::move(squad));
  TeamManager::GetInstance().mEditTeam.SetReserve(false, true);
}
Task<bool> ClubHouse::Send(std::vector<OwnedFootballerInfo> footballers) {
  auto sent = std::make_shared<MessageSendUserFootballerStocks>(footballers);
  if (!co_await Network::Ask(sent, {StatusCode::CANNOT_SEND_STOCK_ON_DECK})) {
    if (sent->mStatusCode == StatusCode::CANNOT_SEND_STOCK_ON_DECK) Tell(Say("MSG_FORMATION_D_DECKCHECK_03"));
    co_return false;
  }
  auto& teams = TeamManager::GetInstance();
  // Squad and teams are replaced just where the reply carries them; a missing part leaves what the
  // session has.
  if (sent->mUserFootballers) TakeOver(*sent->mUserFootballers);
  teams.RemovePlayerReserves(teams.mEditTeam.mReserves);
  if (sent->mUserTeams) SessionLookups::UpdateTeamData(*sent->mUserTeams);
  co_return true;
}
struct Recall : MessageReceiveUserFootballerStocks {
  Recall(const std::vector<int64_t>& come, const std::vector<int64_t>& go)   // who go there for them, in the same move
      : MessageReceiveUserFootballerStocks(come, StockFilter{.limit = 1, .offset = 0}) {
    // The field is added for a swap alone; a plain call back sends none.
    if (!go.empty()) body_.Add({"sent_user_footballer_ids", go});
  }
};
static Task<bool> Receive(ClubHouse::Footballers footballers, std::optional<OwnedFootballerInfo> goes) {
  std::vector<int64_t> come, go;
  for (auto& one : footballers) come.push_back(one->id);
  if (goes) go.push_back(goes->userFootballerId);
  auto called = std::make_shared<Recall>(come, go);
  const bool has_come = co_await Network::Ask(called, {StatusCode::FILTER_RESULT_NOT_FOUND});   // nobody is left there
  // Calling back the last one ends in this status although he has come, so the session must still
  // be updated. After any other failure it stays untouched.
  if (!has_come && called->mStatusCode != StatusCode::FILTER_RESULT_NOT_FOUND) co_return false;
  // Works on a copy that is handed over whole. With 30 in the squad, a swap erases one and adds
  // one, and TakeOver gets 30.
  OwnedFootballers squad = SessionState::mOwnedFootballerData.mValue();
  if (goes) squad.erase(*goes);
  for (auto& one : footballers) squad[one->OwnedFootballerInfo()] = one;
  TakeOver(std::move(squad));
  auto& teams = TeamManager::GetInstance();
  teams.AddPlayerReserves(footballers);
  if (goes) teams.RemovePlayerReserves(teams.mEditTeam.mReserves);
  co_return true;
}
Task<bool> ClubHouse::CallBack(Footballers footballers) { return Receive(std::move(footballers), {}); }
Task<bool> ClubHouse::Swap(OwnedFootballerInfo goes, std::shared_ptr<OwnedFootballerData> comes) { return Receive({std::move(comes)}, goes); }

}  // namespace game
