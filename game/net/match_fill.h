#pragma once
// Writes the report of a half into the messages that carry it; all of them name its parts alike. For the .cpp files of
// requesters, which know the messages.
#include "game/match/proofs.h"
#include "game/net/owned_footballer.h"

namespace game {

template <class Message> void FillFigures(Message& message, const HalfReport& report) {
  message.set_transaction_key(report.transaction_key.value_or(""));
  message.set_user_score(report.user_score), message.set_opponent_score(report.opponent_score);
  message.set_user_formation(report.user_formation), message.set_opponent_formation(report.opponent_formation);
  message.set_user_possession(report.user_possession), message.set_opponent_possession(report.opponent_possession);
  message.set_user_skill(report.user_skill), message.set_opponent_skill(report.opponent_skill);
  message.set_user_shoot(report.user_shoot), message.set_opponent_shoot(report.opponent_shoot);
  message.set_user_set_play(report.user_set_play), message.set_opponent_set_play(report.opponent_set_play);
  for (auto& chance : report.scene_results) {
    auto& scene = *message.add_scene_results();
    scene.set_user_score(chance.user_score), scene.set_opponent_score(chance.opponent_score);
    scene.set_user_possession(chance.user_possession), scene.set_opponent_possession(chance.opponent_possession);
    scene.set_user_skill(chance.user_skill), scene.set_opponent_skill(chance.opponent_skill);
    scene.set_user_shoot(chance.user_shoot), scene.set_opponent_shoot(chance.opponent_shoot);
    scene.set_user_set_play(chance.user_set_play), scene.set_opponent_set_play(chance.opponent_set_play);
  }
}

template <class Status> void FillProofs(Status& status, const MatchStatus& proofs) {
  status.set_opponent_user_footballers(proofs.opponent_user_footballers.value_or(""));
  status.set_user_footballers(proofs.user_footballers.value_or(""));
  status.set_pc_footballers(proofs.pc_footballers.value_or(""));
  status.set_match_result(proofs.match_result.value_or(""));
}
template <class Message> void FillProofs(Message& message, const HalfReport& report) {
  FillProofs(*message.mutable_match_status(), report.match_status);
  for (auto& chance : ProveChances(report)) message.mutable_match_status()->add_scene_results(chance);
  if (report.check_master_versions && !report.check_master_versions->empty())
    message.mutable_check_master_versions()->set_pc_footballers(report.check_master_versions->begin()->second);
}

template <class List> void FillScorers(List& list, const std::optional<std::vector<ScorerFootballer>>& scorers) {
  for (auto& scorer : scorers.value_or(std::vector<ScorerFootballer>())) {
    auto& goal = *list.Add();
    GetUserFootballerInfo(scorer.scorerFootballerInfo, *goal.mutable_scorer_footballer_info());
    goal.set_scorer_footballer_time(scorer.scorer_footballer_time);
  }
}
template <class List> void FillRatings(List& list, const std::optional<std::vector<Rating>>& ratings) {
  for (auto& rating : ratings.value_or(std::vector<Rating>())) {
    auto& marks = *list.Add();
    marks.set_pc_footballer_id(rating.footballer_id);
    marks.set_footballer_name(rating.footballer_name);
    marks.set_rate(rating.rate.value_or(0));
    marks.set_is_starting(std::to_string(rating.is_starting));
  }
}
template <class Message> void FillFootballers(Message& message, const HalfReport& report) {
  FillScorers(*message.mutable_user_scorer_footballers(), report.user_scorer_footballers);
  FillScorers(*message.mutable_opponent_scorer_footballers(), report.opponent_scorer_footballers);
  FillRatings(*message.mutable_user_rating_footballers(), report.user_rating_footballers);
  FillRatings(*message.mutable_opponent_rating_footballers(), report.opponent_rating_footballers);
}
template <class Message> void FillExperiences(Message& message, const std::optional<std::vector<Experience>>& experiences) {
  for (auto& gained : experiences.value_or(std::vector<Experience>())) {
    auto& experience = *message.add_experiences();
    GetUserFootballerInfo(gained.ownedFootballerInfo, *experience.mutable_user_footballer_info());
    experience.set_experience(gained.experience);
  }
}

// The deck's places, which messages call user_footballer_info... or user_footballer_id...
template <class Message> void FillDeck(Message& message, const MatchRequestData& deck) {
  const auto fill = [](const MatchRequestData::Slot& key, auto place) { if (key) GetUserFootballerInfo(*key, *place()); };
#define FILL(key, end)                                                                    \
  fill(deck.key, [&] {                                                                    \
    if constexpr (requires { message.mutable_user_footballer_id##end(); })                \
      return message.mutable_user_footballer_id##end();                                   \
    else return message.mutable_user_footballer_info##end();                              \
  });
  FILL(m_FieldPlayerID_1, 1) FILL(m_FieldPlayerID_2, 2) FILL(m_FieldPlayerID_3, 3) FILL(m_FieldPlayerID_4, 4)
  FILL(m_FieldPlayerID_5, 5) FILL(m_FieldPlayerID_6, 6) FILL(m_FieldPlayerID_7, 7) FILL(m_FieldPlayerID_8, 8)
  FILL(m_FieldPlayerID_9, 9) FILL(m_FieldPlayerID_10, 10) FILL(m_GoalKeeperID, _keeper)
  FILL(m_SubPlayerID_1, _bench1) FILL(m_SubPlayerID_2, _bench2) FILL(m_SubPlayerID_3, _bench3)
  FILL(m_SubPlayerID_4, _bench4) FILL(m_SubPlayerID_5, _bench5) FILL(m_SubPlayerID_6, _bench6)
  FILL(m_SubPlayerID_7, _bench7)
#undef FILL
}

}  // namespace game
