#include "game/net/legacy/requests/career_matches.h"

namespace game {

using Network::Body;
using Network::OrNull;
using Network::Reply;

void MatchAwards::ReadDrops(const Reply& reply) {
  reply.Get("result_drop_items", mResultDropItems);
  reply.Plain("result_campaign_drop_items", mResultCampaignDropItems);
}
void MatchAwards::ReadSquad(const Reply& reply) {
  mUserTeams = ReadDecks(reply);
  mUserFootballers = ReadFootballers(reply).value_or(OwnedFootballers());
}

static Body FirstHalf(std::string_view where, int id, std::optional<int> main_deck_num, const MatchReport& report,
                      DeckPart part) {
  return Body{{"transaction_key", OrNull(report.transaction_key)}, {where, id}, {"main_deck_num", main_deck_num}}
      .Add(FiguresOf(report)).Add(ProofsOf(report)).Add(DeckOf(report.request, part));
}
static Body WholeMatch(Body match, const MatchReport& report, DeckPart part) {
  return match.Add(FiguresOf(report)).Add({"experiences", report.experiences}).Add(ProofsOf(report))
      .Add(DeckOf(report.request, part));
}
static Body End(const std::string& transaction_key, std::string_view where, int id, std::optional<Surrender> surrender) {
  Body body{{"transaction_key", transaction_key}, {where, id}};
  if (!surrender) return body;
  return body.Add({{"surrender_flag", 1},
                   {"surrender_user_score", surrender->user_score},
                   {"surrender_opponent_score", surrender->opponent_score}});
}

// ---- leagues

MessageStartCareerMatch::MessageStartCareerMatch(Command command, int league_id, std::optional<int> main_deck_num,
                                                 const MatchReport& report, DeckPart part)
    : Message(command, FirstHalf("league_id", league_id, main_deck_num, report, part)) {}

MessageSaveDummyCareerMatch::MessageSaveDummyCareerMatch(Command command, const LeagueMatch& match,
                                                         const MatchReport& report, DeckPart part)
    : AfterMatchReply(command, WholeMatch({{"transaction_key", OrNull(report.transaction_key)},
                                           {"opponent_type", match.opponent_type},
                                           {"opponent_id", match.opponent_id},
                                           {"league_id", match.league_id}}, report, part)) {}

MessageSaveCareerMatch::MessageSaveCareerMatch(const std::string& transaction_key, int league_id,
                                               std::optional<Surrender> surrender)
    : Message(Command::SaveCareerMatch, End(transaction_key, "league_id", league_id, surrender)) {}
void MessageSaveCareerMatch::Read(const Reply& reply) {
  LeagueState::Read(reply);
  ReadDrops(reply);
  reply.Plain("result_league_awards", mResultLeagueAwards);
  reply.Plain("result_area_awards", mResultAreaAwards);
  reply.Get("appear_raid", mAppearRaid);
  ReadSquad(reply);
  reply.Get("formation_ids", mFormationIds);
}

// ---- raids

MessageStartCareerRaidMatch::MessageStartCareerRaidMatch(Command command, int raid_id, std::optional<int> main_deck_num,
                                                         const MatchReport& report, DeckPart part)
    : Message(command, FirstHalf("career_raid_id", raid_id, main_deck_num, report, part)) {}
void MessageStartCareerRaidMatch::Read(const Reply& reply) {
  reply.Get("award_win_footballer_exp", mAwardWinFootballerExp);
  reply.Get("award_lose_footballer_exp", mAwardLoseFootballerExp);
  reply.Get("award_draw_footballer_exp", mAwardDrawFootballerExp);
}

MessageSaveDummyRaidMatch::MessageSaveDummyRaidMatch(Command command, int raid_id, const MatchReport& report,
                                                     DeckPart part)
    : AfterMatchReply(command, WholeMatch({{"transaction_key", OrNull(report.transaction_key)},
                                           {"career_raid_id", raid_id}}, report, part)) {}

MessageSaveCareerRaidMatch::MessageSaveCareerRaidMatch(const std::string& transaction_key, int raid_id,
                                                       std::optional<Surrender> surrender)
    : Message(Command::SaveCareerRaidMatch, End(transaction_key, "career_raid_id", raid_id, surrender)) {}
void MessageSaveCareerRaidMatch::Read(const Reply& reply) {
  CareerOverview::Read(reply);
  ReadDrops(reply);
  reply.Plain("result_raid_awards", mResultRaidAwards);
  ReadSquad(reply);
}

}  // namespace game
