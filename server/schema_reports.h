#pragma once
// Halves as the newer requests tell of them: all of their messages name the same things alike. What can't be is refused.
#include <algorithm>

#include "server/clubs.h"
#include "server/command.h"
#include "server/matches.h"

namespace game::server {

// A half has five chances, and a goal only for whoever had the chance. Adds them to how it stood before.
template <class Report> void AddChances(const Report& report, MatchFigures& figures) {
  bool is_sound = report.scene_results_size() == 5;
  for (auto& chance : report.scene_results()) {
    const int ours = chance.user_possession(), theirs = chance.opponent_possession();
    is_sound &= std::pair(std::min(ours, theirs), std::max(ours, theirs)) == std::pair(0, 1) &&
                std::clamp(chance.user_score(), 0, ours) == chance.user_score() &&
                std::clamp(chance.opponent_score(), 0, theirs) == chance.opponent_score();
    if (!is_sound) break;
    figures.user_score += chance.user_score(), figures.opponent_score += chance.opponent_score();
    figures.user_possession += ours, figures.opponent_possession += theirs;
  }
  Require(is_sound, StatusCode::INVALID_TRANSACTION_PARAM, "no half goes like that");
}
template <class Report> Told ReadHalf(const Report& report, const MatchFigures& before) {
  Told told{{before, report.transaction_key()}};
  AddChances(report, told);
  Require(told.user_score == report.user_score() && told.opponent_score == report.opponent_score(),
          StatusCode::INVALID_TRANSACTION_PARAM, "the score isn't that of the chances");
  told.user_formation = report.user_formation(), told.opponent_formation = report.opponent_formation();
  told.user_skill = report.user_skill(), told.opponent_skill = report.opponent_skill();
  told.user_shoot = report.user_shoot(), told.opponent_shoot = report.opponent_shoot();
  told.user_set_play = report.user_set_play(), told.opponent_set_play = report.opponent_set_play();
  told.deck = PlayedDeck::Of(report);
  if (const std::string& proof = report.match_status().match_result(); !proof.empty()) told.match_status.match_result = proof;
  return told;
}

template <class Report> Told ReadFirstHalf(const Report& report) { return ReadHalf(report, {}); }
template <class Report> Told ReadWholeMatch(const Call& call, const Report& report) {
  Told told = ReadHalf(report, FirstHalfOf(call, report.transaction_key()));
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
