#pragma once
// The tournament that the player has chosen, also one of a single day: what its row says, whichever table that is in.
//
//   if (auto tournament = ChosenTournament::Get(); tournament && !tournament->IsOpen()) ...
#include <optional>
#include <string>

#include "game/data/scene_name.h"
#include "game/team/pvp_regulation_data.h"

namespace game {

struct ChosenTournament {
  static std::optional<ChosenTournament> Get();   // none when the tables lack it

  bool is_one_day = false;
  int id = 0;
  std::string name, entry_start_at, entry_end_at, start_at, end_at;   // UTC
  int regulation_id = 0, entry_token_cost = 0;

  bool IsOpen() const;          // it can be entered now
  double SecondsToPlay() const;   // 0: not now
  PvpRegulationData Regulation() const;
  SceneName Home() const { return is_one_day ? SceneName::PVP_1DAY : SceneName::PVP_TOURNAMENT_DETAILS; }

  // "Saturday Kettle (3 May 12:00–4 May 12:00)"; none when its times are no times.
  std::optional<std::string> NameAndDays() const { return NameUntil(end_at); }
  std::optional<std::string> NameUntil(const std::string& end) const;
};

}  // namespace game
