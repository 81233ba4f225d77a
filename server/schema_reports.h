#pragma once
// Halves as the newer requests tell of them: all of their messages name the same things alike. What can't be is refused.
#include <algorithm>

#include "server/clubs.h"
#include "server/command.h"
#include "server/matches.h"

namespace game::server {

// A half has five chances, and a goal only for whoever had the chance.
template <class Report> std::pair<int, int> CountGoals(const Report& report) {
  int ours = 0, theirs = 0;
  bool is_sound = report.scene_results_size() == 5;
  for (auto& chance : report.scene_results()) {
    ours += chance.user_score(), theirs += chance.opponent_score();
    is_sound &= chance.user_possession() + chance.opponent_possession() == 1 && chance.user_score() >= 0 &&
                chance.opponent_score() >= 0 && chance.user_score() <= chance.user_possession() &&
                chance.opponent_score() <= chance.opponent_possession();
  }
  Require(is_sound, StatusCode::INVALID_TRANSACTION_PARAM, "no half goes like that");
  return {ours, theirs};
}
template <class Report> Told ToldBy(const Report& report) {
  Told told;
  told.transaction_key = report.transaction_key();
  told.user_score = report.user_score(), told.opponent_score = report.opponent_score();
  told.user_formation = report.user_formation(), told.opponent_formation = report.opponent_formation();
  told.user_possession = report.user_possession(), told.opponent_possession = report.opponent_possession();
  told.user_skill = report.user_skill(), told.opponent_skill = report.opponent_skill();
  told.user_shoot = report.user_shoot(), told.opponent_shoot = report.opponent_shoot();
  told.user_set_play = report.user_set_play(), told.opponent_set_play = report.opponent_set_play();
  return told;
}

template <class Report> Told ReadFirstHalf(const Report& report) {
  Require(CountGoals(report) == std::pair<int, int>(report.user_score(), report.opponent_score()),
          StatusCode::INVALID_TRANSACTION_PARAM, "the score isn't that of the chances");
  return ToldBy(report);
}
template <class Report> Told ReadWholeMatch(Call& call, Contest contest, const Report& report) {
  const auto [ours, theirs] = CountGoals(report);
  const auto [ours_before, theirs_before] = ScoreSoFar(call, contest, report.transaction_key());
  const bool is_sum = report.user_score() == ours_before + ours && report.opponent_score() == theirs_before + theirs;
  Require(is_sum || !HasFirstHalf(call, contest, report.transaction_key()), StatusCode::INVALID_TRANSACTION_PARAM,
          "the score isn't that of both halves");
  Told told = ToldBy(report);
  for (auto& gained : report.experiences())
    told.experiences.push_back({{.userFootballerId = gained.user_footballer_info().user_footballer_id()}, int(gained.experience())});
  return told;
}

// Those who have learnt something, as they are now.
template <class Reply> void AddChanged(const Call& call, const Told& told, Reply& reply) {
  for (auto& footballer : ReadSquad(call)) {
    const auto is_he = [&](auto& gained) { return gained.ownedFootballerInfo.userFootballerId == footballer.id(); };
    if (std::ranges::any_of(told.experiences, is_he)) *reply.add_user_footballers() = footballer;
  }
}

}  // namespace game::server
