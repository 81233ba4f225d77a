#include "game/net/legacy/requests/match_body.h"

namespace game {

using Network::Body;
using Network::OrNull;

Body FiguresOf(const MatchReport& report) {
  return {{"user_score", report.user_score},
          {"opponent_score", report.opponent_score},
          {"user_scorer_footballers", report.user_scorer_footballers},
          {"opponent_scorer_footballers", report.opponent_scorer_footballers},
          {"user_formation", report.user_formation},
          {"opponent_formation", report.opponent_formation},
          {"user_possession", report.user_possession},
          {"opponent_possession", report.opponent_possession},
          {"user_skill", report.user_skill},
          {"opponent_skill", report.opponent_skill},
          {"user_shoot", report.user_shoot},
          {"opponent_shoot", report.opponent_shoot},
          {"user_set_play", report.user_set_play},
          {"opponent_set_play", report.opponent_set_play},
          {"user_rating_footballers", OrNull(report.user_rating_footballers)},
          {"opponent_rating_footballers", OrNull(report.opponent_rating_footballers)}};
}
Body ProofsOf(const MatchReport& report) {
  return {{"match_status", report.match_status}, {"check_master_versions", OrNull(report.check_master_versions)}};
}

static Body Places(const MatchRequestData& deck, const std::string& key) {
  return {{key + "1", deck.m_FieldPlayerID_1},
          {key + "2", deck.m_FieldPlayerID_2},
          {key + "3", deck.m_FieldPlayerID_3},
          {key + "4", deck.m_FieldPlayerID_4},
          {key + "5", deck.m_FieldPlayerID_5},
          {key + "6", deck.m_FieldPlayerID_6},
          {key + "7", deck.m_FieldPlayerID_7},
          {key + "8", deck.m_FieldPlayerID_8},
          {key + "9", deck.m_FieldPlayerID_9},
          {key + "10", deck.m_FieldPlayerID_10},
          {key + "_keeper", deck.m_GoalKeeperID},
          {key + "_bench1", deck.m_SubPlayerID_1},
          {key + "_bench2", deck.m_SubPlayerID_2},
          {key + "_bench3", deck.m_SubPlayerID_3},
          {key + "_bench4", deck.m_SubPlayerID_4},
          {key + "_bench5", deck.m_SubPlayerID_5},
          {key + "_bench6", deck.m_SubPlayerID_6},
          {key + "_bench7", deck.m_SubPlayerID_7}};
}
static Body Roles(const MatchRequestData& deck) {
  return {{"captain", deck.m_RoleCaptain},
          {"short_fk", deck.m_RoleKicker_FK_Short},
          {"long_fk", deck.m_RoleKicker_FK_Long},
          {"left_ck", deck.m_RoleKicker_CK_Left},
          {"right_ck", deck.m_RoleKicker_CK_Right},
          {"pk", deck.m_Rolekicker_PK}};
}
Body DeckOf(const std::optional<MatchRequestData>& deck, DeckPart part) {
  Body body;
  if (!deck) return body;
  if (part != DeckPart::PLACES) body.Add({"formation_id", deck->m_FormationID});
  body.Add(Places(*deck, "user_footballer_id"));
  if (part == DeckPart::AND_ROLES) body.Add(Roles(*deck));
  return body;
}
Body OwnPlacesOf(const std::optional<MatchRequestData>& deck) {
  return deck ? Places(*deck, "owned_footballer_id") : Body();
}

void AfterMatchReply::Read(const Network::Reply& reply) {
  reply.Plain("user_item_stacks", mUserItemStacks);
  mUserFootballers = ReadFootballers(reply).value_or(OwnedFootballers());
}

}  // namespace game
