#pragma once
// What a server is told of a match: the result and all that proves it. It is made once a half is over and kept, so that
// a report that is sent again says the same.
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/match/match_records.h"

namespace game {

// The deck as it has played. Whom another club has lent is left out where only own footballers are asked for.
struct MatchRequestData {
  using Slot = std::optional<OwnedFootballerInfo>;   // none: a free place
  int m_FormationID = 0;
  Slot m_GoalKeeperID;
  Slot m_FieldPlayerID_1, m_FieldPlayerID_2, m_FieldPlayerID_3, m_FieldPlayerID_4, m_FieldPlayerID_5;
  Slot m_FieldPlayerID_6, m_FieldPlayerID_7, m_FieldPlayerID_8, m_FieldPlayerID_9, m_FieldPlayerID_10;
  Slot m_SubPlayerID_1, m_SubPlayerID_2, m_SubPlayerID_3, m_SubPlayerID_4, m_SubPlayerID_5, m_SubPlayerID_6;
  Slot m_SubPlayerID_7;
  // Places as sides on the pitch count them: Team::mRolePositions.
  int m_RoleKicker_FK_Short = 0, m_RoleKicker_FK_Long = 0, m_RoleKicker_CK_Left = 0, m_RoleKicker_CK_Right = 0;
  int m_Rolekicker_PK = 0, m_RoleCaptain = 0;
};

struct MatchStatus {   // proofs, each over one part of what the match was played with
  std::optional<std::string> opponent_user_footballers, helper_user_footballers, user_footballers, pc_footballers;
  std::optional<std::string> match_result;
  FIELDS(opponent_user_footballers, helper_user_footballers, user_footballers, pc_footballers, match_result)
};

struct MatchFigures {   // how it stands
  int user_score = 0, opponent_score = 0;
  std::optional<std::vector<ScorerFootballer>> user_scorer_footballers, opponent_scorer_footballers;   // none: no goals
  int user_formation = 0, opponent_formation = 0, user_possession = 0, opponent_possession = 0;
  int user_skill = 0, opponent_skill = 0, user_shoot = 0, opponent_shoot = 0, user_set_play = 0, opponent_set_play = 0;
  std::optional<std::vector<Rating>> user_rating_footballers, opponent_rating_footballers;
  FIELDS(user_score, opponent_score, engine::MayLack(user_scorer_footballers),
         engine::MayLack(opponent_scorer_footballers), user_formation, opponent_formation, user_possession,
         opponent_possession, user_skill, opponent_skill, user_shoot, opponent_shoot, user_set_play, opponent_set_play,
         user_rating_footballers, opponent_rating_footballers)
};
struct MatchReport : MatchFigures {
  std::optional<std::string> transaction_key;          // of the match: all its reports have the same
  std::optional<std::vector<Experience>> experiences;  // what footballers have learnt, once it is over
  MatchStatus match_status;
  std::optional<std::map<std::string, int>> check_master_versions;   // of the tables that it was played by
  std::optional<MatchRequestData> request;
};

}  // namespace game
