#pragma once
// Which cups a club may enter or has entered, and how it stands in one, round by round. The cup that the player has chosen
// is CupInfoAll, in cup_info.h.
#include <optional>
#include <string>
#include <vector>

#include "game/data/award_item.h"

namespace game {

struct CupRound;

// As requests and notices number them. The first two are tournaments as well.
enum class CUP_TYPE : int { INVALID, PVP_CUP, PVP_1DAY, CHALLENGE_CUP = 3, BEGINNER_CUP = 5 };
enum class CUP_STEP { IN_COUNTRY = 1, CONTINENT, WORLD };   // each leads to the next
enum class CUP_GRADE {   // among whom a club plays beyond its own country
  INVALID, GRADE_S, GRADE_A, GRADE_B, GRADE_C, GRADE_D, GRADE_E, GRADE_F, GRADE_G,
  IN_COUNTRY_CUP_MOST_LOW_GRADE = GRADE_E, CONTINENT_CUP_MOST_LOW_GRADE = GRADE_F, WORLD_CUP_MOST_LOW_GRADE = GRADE_G
};

// How the club stands in one cup, phase by phase. None: the phase hasn't begun.
struct CupResult {
  std::optional<int> cup_type, target_schedule_value, target_phase_id;
  int target_rank_group = 0;
  std::optional<int> phase_1_point, phase_1_goal_diff, phase_1_ranking, phase_1_win;
  std::optional<int> phase_1_lose, phase_1_draw, phase_1_result_viewed;
  std::optional<int> phase_2_point, phase_2_goal_diff, phase_2_ranking, phase_2_win;
  std::optional<int> phase_2_lose, phase_2_draw, phase_2_result_viewed;
  std::optional<int> phase_3_point, phase_3_goal_diff, phase_3_ranking, phase_3_win;
  std::optional<int> phase_3_lose, phase_3_draw, phase_3_result_viewed;
  std::optional<int> phase_4_point, phase_4_goal_diff, phase_4_ranking, phase_4_win;
  std::optional<int> phase_4_lose, phase_4_draw, phase_4_result_viewed;
  FIELDS(cup_type, target_schedule_value, target_phase_id, target_rank_group, phase_1_point, phase_1_goal_diff,
         phase_1_ranking, phase_1_win, phase_1_lose, phase_1_draw, phase_1_result_viewed, phase_2_point,
         phase_2_goal_diff, phase_2_ranking, phase_2_win, phase_2_lose, phase_2_draw, phase_2_result_viewed,
         phase_3_point, phase_3_goal_diff, phase_3_ranking, phase_3_win, phase_3_lose, phase_3_draw,
         phase_3_result_viewed, phase_4_point, phase_4_goal_diff, phase_4_ranking, phase_4_win, phase_4_lose,
         phase_4_draw, phase_4_result_viewed)

  // The fields of one phase, from 1 to 4: cup.*CupResult::Of(2).ranking
  using Figure = std::optional<int> CupResult::*;
  struct Phase { Figure point, goal_diff, ranking, win, lose, draw, result_viewed; };
  static const Phase& Of(int phase);

  // 0: not yet, or no such phase.
  int GetRanking(int phase) const;
  int GetPoints(int phase) const;
  int GetGoalDiff(int phase) const;
  int GetWin(int phase) const;
  int GetLose(int phase) const;
  int GetDraw(int phase) const;
  int GetResultViewed(int phase) const;
  int GetGames(int phase) const;
  int GetDispGameCount(int phase, int max_games, bool with_next) const;
  bool IsResultView(int phase) const;   // there is nothing that the player hasn't seen

  // Of the present phase. All of these throw when nobody knows which cup it is.
  int GetCurrentPhase() const;
  int GetCurrentRanking() const { return GetRanking(GetCurrentPhase()); }
  int GetCurrentPoints() const { return GetPoints(GetCurrentPhase()); }
  int GetCurrentGoalDiff() const { return GetGoalDiff(GetCurrentPhase()); }
  int GetCurrentWin() const { return GetWin(GetCurrentPhase()); }
  int GetCurrentLose() const { return GetLose(GetCurrentPhase()); }
  int GetCurrentDraw() const { return GetDraw(GetCurrentPhase()); }
  int GetCurrentResultViewed() const { return GetResultViewed(GetCurrentPhase()); }
  int GetCurrentGames() const { return GetGames(GetCurrentPhase()); }
  std::optional<CupRound> GetRound() const;   // as the tables describe it; none: they don't
  std::string GetCupName() const;
  std::string GetCupPhaseName() const;
  int GetCurrentMatchPointCost() const;
  int GetCurrentTimeZoneType() const;
  std::optional<std::string> GetCurrentPhaseEndTimeStr() const;
  int GetMatchMax() const;
  bool IsMatchMax() const;
  bool IsLost() const;                        // it has dropped out, and knows it

 private:
  bool isLostNormalCup() const;
  int Value(int phase, Figure Phase::*figure) const;
};

enum class CUP_CAMPAIGN_TYPE { ENTRY = 1, WIN_COUNT, MATCH_COUNT, ALL_STEP, ALL_MATCH };
struct GetCampaignItem {   // what cups bring besides, once so much of them is played
  int cup_campaign_type = 0, achieve_hurdle = 0;
  std::vector<AwardItem> award_items;
  FIELDS(cup_campaign_type, achieve_hurdle, award_items)
};

struct CurrentCup {   // one that it has entered
  enum class STATUS { INVALID, READY, CALCULATE, ALREADY };
  int cup_type = 0;
  std::optional<int> target_schedule_value, target_phase_id;
  int rank_group = 0;
  std::optional<int> is_halfway;   // 1: entered in the middle
  int status = 0;
  bool is_login_api = false;       // the login told of it
  FIELDS(cup_type, target_schedule_value, target_phase_id, rank_group, is_halfway, status,
         engine::NotInJson(is_login_api))
  bool IsMiddleEntry() const { return is_halfway == 1; }
};

struct EntryCup {     // the same, as the login tells it
  int cup_type = 0;
  std::optional<int> target_schedule_value, target_phase_id;
  FIELDS(cup_type, target_schedule_value, target_phase_id)
  CurrentCup ConvertCurrentCup() const {
    return {.cup_type = cup_type, .target_schedule_value = target_schedule_value, .target_phase_id = target_phase_id};
  }
};

struct FirstGrade {   // in which it would begin, by what it has reached on the step before
  int cup_schedule_id = 0, rank_group = 0;
  FIELDS(cup_schedule_id, rank_group)
};

struct PossibilityCupInfo {
  std::vector<CurrentCup> current_cups;
  std::vector<FirstGrade> first_grades;
  std::vector<int> cup_schedule_ids, regulation_cup_schedule_ids;
  std::optional<int> challenge_cup_schedule_id, beginner_cup_schedule_id;
  std::vector<GetCampaignItem> get_campaign_items;
  std::vector<int> cup_all_play_campaign_award_world_cup_groups;

  // Until the server tells of it again. A club plays in one cup of the first type: another one takes its place.
  void RegistCurrentCups(int cup_type, std::optional<int> schedule_id);
  void CancelCurrentCups(int cup_type, std::optional<int> schedule_id);
  bool IsEntry() const { return GetEntryCup(int(CUP_TYPE::PVP_CUP)); }
  const CurrentCup* GetEntryCup(int cup_type, std::optional<int> schedule_id) const;   // none: not entered
  const CurrentCup* GetEntryCup(int cup_type) const;
  static std::optional<int> GetTargetPhaseId(int cup_type, std::optional<int> schedule_id);   // its first phase
};

}  // namespace game
