#pragma once
// One round of a cup, whichever kind of cup it belongs to: phones and the server read the same.
//
//   for (const CupRound& round : CupRound::All(CUP_TYPE::PVP_CUP, 272051)) Show(round.GetShortName(), round.IsOn());
#include <string>
#include <vector>

#include "game/data/game_time.h"
#include "game/models/cups.h"

namespace game {

struct BeginnerCupPhaseData;
struct ChallengeCupScheduleData;
struct CupPhaseData;

struct CupRound {
  int id = 0, number = 1;                       // of its row; the first is 1
  std::string name;                             // may begin with "$phase_name"
  int clubs = 0, max_games = 0;                 // in a group; for each of them
  int upper_user_count = 0;                     // the last place that goes through
  int match_point_cost = 0, stadium_type = 0, award_group = 0;
  int award_win_exp = 0, award_lose_exp = 0, award_draw_exp = 0;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;                 // as clocks of that zone show it

  static CupRound Of(const CupPhaseData& phase, int rank_group = 0);
  static CupRound Of(const ChallengeCupScheduleData& cup);             // which has no other
  static CupRound Of(const BeginnerCupPhaseData& phase, int64_t now);   // each day's; `now` by the clock of its zone

  // ---- by this phone's tables and clock
  static std::vector<CupRound> All(CUP_TYPE type, int schedule_id);    // the first comes first
  bool IsOn() const { return GameTime::IsWithinTheTime(time_zone_type, start_at, end_at); }
  double StartTime() const;                     // UTC
  double EndTime() const;
  std::string GetPhaseName() const { return GetPhaseName(name, number); }   // "Falmouth, first round"
  std::string GetShortName() const;                                        // "First round"
  static std::string GetPhaseName(std::string name, int phase_number);
};

}  // namespace game
