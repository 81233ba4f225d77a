/*
 * Builds the requests that report a cup or guild cup match, and reads what a finished match has
 * brought. The bodies are put together from shared pieces: the transaction key, the figures, the
 * proofs and a deck, with the rented helpers and experiences added when a match is saved. The
 * variants for PlayedByServer send another command and more of the deck, and leave the reading to
 * the message they are built on.
 */
#include "game/net/legacy/requests/cup_matches.h"

#include "game/data/constants.h"

namespace game {

using Network::Body;
using Network::OrNull;
using Network::Reply;

// With this status listed under read_also, a refused deck still reaches Read, which is how
// mRegulationCheck gets its reasons.
CupMatchReply::CupMatchReply(Command command, Body body)
    : Message(command, std::move(body), {.read_also = {Network::StatusCode::CUP_REGULATION_VIOLATION}}) {}

static Body Key(const MatchReport& report) { return {{"transaction_key", OrNull(report.transaction_key)}}; }

static Body FirstHalf(const CupKey& cup, const MatchReport& report) {
  return cup.ToBody().Add(Key(report)).Add(FiguresOf(report)).Add(ProofsOf(report));
}
// The caller's `match` says which match it is: a cup key's three values for cups, or now_play_day
// for guilds. The rest of the body is the same for both, so a change here alters all four saving
// messages.
static Body WholeMatch(const Body& match, const MatchReport& report, const RentedHelpers& helpers) {
  return Key(report).Add(match).Add(FiguresOf(report)).Add({"helpers", helpers})
      .Add({"experiences", report.experiences}).Add(ProofsOf(report));
}
// Two decks are used here: the places of the club's own footballers come from the report, and the
// deck with its roles from `whole_deck`, which includes those who were lent.
static Body BothDecks(const MatchReport& report, const std::optional<MatchRequestData>& whole_deck) {
  return OwnPlacesOf(report.request).Add(DeckOf(whole_deck, DeckPart::AND_ROLES));
}

MessageStartCupMatch::MessageStartCupMatch(const CupKey& cup, const MatchReport& report,
                                           const HelpersClubs& use_friend_ids)
    : CupMatchReply(Command::StartCupMatch, FirstHalf(cup, report).Add(DeckOf(report.request, DeckPart::PLACES))
                                                .Add({"use_friend_ids", use_friend_ids})) {}
MessageStartCupMatchServer::MessageStartCupMatchServer(const CupKey& cup, const MatchReport& report,
                                                       const std::optional<MatchRequestData>& whole_deck,
                                                       const HelpersClubs& use_friend_ids)
    : PlayedByServer(Command::StartCupMatchServer, FirstHalf(cup, report).Add(BothDecks(report, whole_deck))
                                                       .Add({"use_friend_ids", use_friend_ids})) {}

MessageSaveCupMatch::MessageSaveCupMatch(const CupKey& cup, const MatchReport& report, const RentedHelpers& helpers)
    : CupMatchReply(Command::SaveCupMatch,
                    WholeMatch(cup.ToBody(), report, helpers).Add(DeckOf(report.request, DeckPart::PLACES))) {}
void MessageSaveCupMatch::Read(const Reply& reply) {
  // When the key is absent the optional is empty, and value_or turns it into an empty map. Callers
  // therefore see "nobody has changed" and have no optional to check.
  mUserFootballers = ReadFootballers(reply).value_or(OwnedFootballers());
  reply.Plain("get_campaign_items", mGetCampaignItems);
  reply.Get("current_cup_result", mCurrentCupResult);
  reply.Get("result_drop_items", mResultDropItems);
  // The override hides the base's reading, so it has to be called here or mRegulationCheck would
  // stay empty after a save.
  CupMatchReply::Read(reply);
}
MessageSaveCupMatchServer::MessageSaveCupMatchServer(const CupKey& cup, const MatchReport& report,
                                                     const RentedHelpers& helpers,
                                                     const std::optional<MatchRequestData>& whole_deck)
    : PlayedByServer(Command::SaveCupMatchServer,
                     WholeMatch(cup.ToBody(), report, helpers).Add(BothDecks(report, whole_deck))) {}

// ---- guilds

static Body FirstHalf(int now_play_day, const MatchReport& report) {
  // The guild counterpart of the cup version above, picked by the type of the first argument: a
  // day stands where the cup key would.
  return Body{{"now_play_day", now_play_day}}.Add(Key(report)).Add(FiguresOf(report)).Add(ProofsOf(report));
}
// The result is dereferenced at once, so the game constants must be loaded before a
// MessageStartGuildCupMatch is made.
static int DeckType() { return GameConstantDataManager::Get("DECK_TYPE_GUILD_CUP")->intValue; }
MessageStartGuildCupMatch::MessageStartGuildCupMatch(int now_play_day, const MatchReport& report,
                                                     const HelpersClubs& use_friend_ids, int deck_num)
    : Message(Command::StartGuildCupMatch, FirstHalf(now_play_day, report)
                                               .Add({"deck_type", DeckType()})
                                               .Add(DeckOf(report.request, DeckPart::AND_FORMATION))
                                               .Add({{"use_friend_ids", use_friend_ids}, {"deck_num", deck_num}})) {}
// Unlike MessageStartGuildCupMatch this sends no deck_type and no deck_num, but it asks DeckOf for
// the roles.
MessageStartGuildCupMatchServer::MessageStartGuildCupMatchServer(int now_play_day, const MatchReport& report,
                                                                 const HelpersClubs& use_friend_ids)
    : PlayedByServer(Command::StartGuildCupMatchServer, FirstHalf(now_play_day, report)
                                                            .Add(DeckOf(report.request, DeckPart::AND_ROLES))
                                                            .Add({"use_friend_ids", use_friend_ids})) {}

// Command and deck part are parameters so that one body serves both ways of saving: the public
// constructor passes AND_FORMATION, the server's variant AND_ROLES.
MessageSaveGuildCupMatch::MessageSaveGuildCupMatch(Command command, int now_play_day, const MatchReport& report,
                                                   const RentedHelpers& helpers, DeckPart part)
    : Message(command, WholeMatch({{"now_play_day", now_play_day}}, report, helpers).Add(DeckOf(report.request, part))) {}
void MessageSaveGuildCupMatch::Read(const Reply& reply) {
  mUserFootballers = ReadFootballers(reply).value_or(OwnedFootballers());
  reply.Plain("get_items", mGetItems);
  reply.Plain("week_total_point_awards", mWeekTotalPointAwards);
  reply.Get("result_get_point", mResultGetPoint);
  reply.Get("current_user_guild_cup_result", mUserGuildCupResult);
  reply.Get("current_guild_cup_result", mGuildCupResult);
}

}  // namespace game
