/*
 * Fetches the next opponent for a tournament match and reports the halves, for normal and one-day
 * tournaments alike. OpponentOf turns the opponent's message into a club, a deck and footballers,
 * and refuses an incomplete eleven, so what reaches a requester's field can play. Reports start
 * from a HalfReport: Fill writes what both reports share, FillWhole adds what only the last one
 * has. One-day reports use the same request types as the others and differ in the remote method.
 */
#include "game/net/pvp_match_requesters.h"

#include "game/net/api_data_util.h"
#include "game/net/match_fill.h"
#include "game/net/pvp_records.h"
#include "game/net/user_team.h"
#include "proto/big_pvp.pb.h"
#include "proto/pvp.pb.h"

namespace game {

using Network::Command;

// ---- the opponent

static bool CanPlay(const PvpOpponentData& opponent) {
  // A footballer counts only with his commonData: a record without it can't take the field.
  const auto is_there = [](const OpponentData::Footballer& footballer) { return footballer && footballer->commonData; };
  for (int slot = 0; slot < TeamDefine::FIELD_PLAYER_NUM; ++slot)
    if (!is_there(opponent.GetFieldPlayerData(slot))) return false;
  // The keeper is kept apart from the field slots, so the loop above doesn't reach him.
  return is_there(opponent.GetKeeperData());
}
static std::shared_ptr<PvpOpponentData> OpponentOf(const match::PvPOpponent& message) {
  OtherUser club;
  CopyFrom(club, message.other_user());
  TeamData deck;
  CopyFrom(deck, message.user_team_dummy());
  std::vector<OpponentData::Footballer> footballers;
  for (auto* record : FootballersIn(message.user_team_dummy())) {
    // The record is made inside the list and filled in place; emplace_back returns the new
    // pointer.
    CopyFrom(*footballers.emplace_back(std::make_shared<OwnedFootballerData>()), *record);
    // CopyFrom doesn't set the owner, so it is set here to the opponent's club.
    footballers.back()->user_id = club.user_id;
  }
  auto opponent = std::make_shared<PvpOpponentData>(club, deck, footballers);
  // Thrown out of onSuccess, before the requester's opponent is assigned.
  if (!CanPlay(*opponent)) throw std::runtime_error("an opponent who lacks somebody: " + club.club_name);
  return opponent;
}

GetPvpMatchOpponentApiRequester::GetPvpMatchOpponentApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetPvpMatchOpponent, "pvp.PvPService.GetPvpMatchOpponent") {
  request.set_target_schedule_value(schedule_id);
}
void GetPvpMatchOpponentApiRequester::onSuccess(const pvp::GetPvpMatchOpponentResponse& reply) {
  // No opponent in the reply is a normal answer here and leaves mOpponent null. The result below
  // is copied in either case; if the reply lacks it, protobuf hands out a message of defaults.
  if (reply.has_pvp_opponent()) mOpponent = OpponentOf(reply.pvp_opponent());
  CopyFrom(mOtherResult, reply.other_result());
  mTransactionKey = reply.transaction_key();
}
GetBigPvpMatchOpponentApiRequester::GetBigPvpMatchOpponentApiRequester(int schedule_id)
    : ApiRequesterGateway(Command::GetBigPvpMatchOpponent, "big_pvp.BigPvPService.GetBigPvpMatchOpponent") {
  request.set_target_schedule_value(schedule_id);
}
void GetBigPvpMatchOpponentApiRequester::onSuccess(const big_pvp::GetBigPvpMatchOpponentResponse& reply) {
  // Here the reply isn't asked whether it has an opponent: an absent one goes through OpponentOf
  // as an empty message and meets the check of the eleven there.
  OpponentData = OpponentOf(reply.pvp_opponent());
  mTransactionKey = reply.transaction_key();
}

// ---- after each half

template <class Message> static void Fill(Message& message, int schedule_id, const HalfReport& report) {
  // A template because the requests for the first and the last report are different types with the
  // same setters.
  message.set_target_schedule_value(schedule_id);
  FillFigures(message, report);
  FillScorers(*message.mutable_user_scorer_footballers(), report.user_scorer_footballers);
  FillScorers(*message.mutable_opponent_scorer_footballers(), report.opponent_scorer_footballers);
  FillProofs(message, report);
  // A report may come without a deck; the request's deck then stays unset.
  if (report.request) FillDeck(message, *report.request);
  message.set_team_strength(report.team_strength);
}
static void FillWhole(pvp::SavePvpMatchRequest& message, int schedule_id, const HalfReport& report) {
  // Ratings and experiences come on top of the shared part, and SavePvpMatchRequest alone is
  // filled with them.
  Fill(message, schedule_id, report);
  FillRatings(*message.mutable_user_rating_footballers(), report.user_rating_footballers);
  FillRatings(*message.mutable_opponent_rating_footballers(), report.opponent_rating_footballers);
  FillExperiences(message, report.experiences);
}

StartPvpMatchApiRequester::StartPvpMatchApiRequester(int schedule_id, const HalfReport& report)
    : ApiRequesterGateway(Command::StartPvpMatch, "pvp.PvPService.StartPvpMatch") {
  Fill(request, schedule_id, report);
}
void StartPvpMatchApiRequester::onSuccess(const pvp::StartPvpMatchResponse& reply) {
  // Runs for refused calls too, since onRefused forwards to it: the checks can then tell what
  // broke the rules.
  mRegulationCheck = ApiDataUtil::SetResponseData<RegulationCheck>(reply.regulation_check());
}

SavePvpMatchApiRequester::SavePvpMatchApiRequester(int schedule_id, const HalfReport& report)
    : ApiRequesterGateway(Command::SavePvpMatch, "pvp.PvPService.SavePvpMatch") {
  FillWhole(request, schedule_id, report);
  // The one-day requester below doesn't add these two scores, which is why they aren't in
  // FillWhole.
  request.set_user_score_second_half(report.user_score_second_half);
  request.set_opponent_score_second_half(report.opponent_score_second_half);
}
void SavePvpMatchApiRequester::onSuccess(const pvp::SavePvpMatchResponse& reply) {
  mRegulationCheck = ApiDataUtil::SetResponseData<RegulationCheck>(reply.regulation_check());
  if (reply.has_current_pvp_result()) CopyFrom(mCurrentUserPvpResult.emplace(), reply.current_pvp_result());
  // Without a user id the footballers count as those of the club that has logged in. A footballer
  // who comes twice makes this throw.
  mUserFootballers = GetOwnedFootballerData(reply.user_footballers());
}

// Keeps nothing of its reply, not even the regulation checks that its counterpart above reads from
// the same type.
StartPvp1DayApiRequester::StartPvp1DayApiRequester(int schedule_id, const HalfReport& report)
    : ApiRequesterGateway(Command::StartPvp1DayStart, "big_pvp.BigPvPService.StartBigPvpMatch") {
  Fill(request, schedule_id, report);
}
SavePvp1DayMatchApiRequester::SavePvp1DayMatchApiRequester(int schedule_id, const HalfReport& report)
    : ApiRequesterGateway(Command::SavePvp1DayMatch, "big_pvp.BigPvPService.SaveBigPvpMatch") {
  FillWhole(request, schedule_id, report);
}

}  // namespace game
