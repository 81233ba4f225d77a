#include "game/net/legacy/requests/other_matches.h"

namespace game {

using Network::Body;
using Network::Reply;

MessageStartFriendMatch::MessageStartFriendMatch(Command command, int opponent_id, const Deck& deck, DeckPart part)
    : Message(command, Body{{"opponent_id", opponent_id}}.Add(DeckOf(deck, part))) {}

MessageSaveFriendMatch::MessageSaveFriendMatch(Command command, int opponent_id, const MatchReport& report,
                                               DeckPart part)
    : Message(command, Body{{"transaction_key", Network::OrNull(report.transaction_key)}, {"opponent_id", opponent_id}}
                           .Add(FiguresOf(report))
                           .Add({"experiences", report.experiences})
                           .Add(DeckOf(report.request, part))) {}
void MessageSaveFriendMatch::Read(const Reply& reply) {
  mUserFootballers = ReadFootballers(reply).value_or(OwnedFootballers());
  reply.Get("result_drop_items", mResultDropItems);
}

static Body BodyOf(const MessageStartArenaMatch::Entry& entry) {
  return {{"league_type", entry.league_type},
          {"target_schedule_value", entry.target_schedule_value},
          {"arena_class_id", entry.arena_class_id},
          {"deck_num", entry.deck_num}};
}
static Body BodyOf(const MessageStartArenaMatch::Roles& roles) {
  return {{"role_captain_num", roles.captain},
          {"role_kicker_fk_short_num", roles.fk_short},
          {"role_kicker_fk_long_num", roles.fk_long},
          {"role_kicker_ck_left_num", roles.ck_left},
          {"role_kicker_ck_right_num", roles.ck_right},
          {"role_kicker_pk_num", roles.pk}};
}
MessageStartArenaMatch::MessageStartArenaMatch(const Entry& entry, const MatchReport& report, const Roles& roles)
    : CupMatchReply(Command::StartArenaLeagueMatch, BodyOf(entry).Add(FiguresOf(report)).Add(ProofsOf(report))
                                                        .Add(DeckOf(report.request, DeckPart::PLACES))
                                                        .Add(BodyOf(roles))),
      m_LeagueType(entry.league_type) {}
void MessageStartArenaMatch::Read(const Reply& reply) {
  reply.Get("transaction_key", m_TransactionKey);
  reply.Get("field_effect_id", m_FieldEffectId);
  CupMatchReply::Read(reply);
}

}  // namespace game
