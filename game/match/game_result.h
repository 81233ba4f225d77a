#pragma once
// All that a match has come to so far: scores, goals, marks, energies, and its ten chances. Match fills it; scenes, boards
// and windows read it.
#include "game/match/finish_pattern.h"
#include "game/match/match_records.h"

namespace game {

struct GameResultData;

struct GameResult {
  static constexpr int kMembers = 18;   // the keeper, the field in the order of its slots, the bench
  static constexpr int kChances = 5;    // in a half
  static constexpr int kGoals = 2 * kChances;
  enum Result { NULL_ = 0, WIN, Draw, Loss };   // for the player's side
  using Chances = std::array<std::shared_ptr<FinishPattern>, kChances>;
  template <class T> using OfMembers = std::array<T, kMembers>;
  using OfGoals = std::array<int, kGoals>;

  struct TeamStats {
    int mScore = 0, mFormation = 0;
    int mPossession = 0;       // its chances
    int mSkillCount = 0, mSkillChanceCount = 0, mShootCount = 0, mSetPlayCount = 0;
    std::vector<Rating> mRatings;
    OfGoals mScoreres{}, mScoredTime{};
    FIELDS(mScore, mFormation, mPossession, mSkillCount, mSkillChanceCount, mShootCount, mSetPlayCount, mRatings, mScoreres,
           mScoredTime)
    void SkillCountUp(const ChanceResultLog& log, const Team& team);
  };

  OfMembers<std::string> playerTeamMembers, opposingTeamMembers;
  OfMembers<float> playerTeamRatings{}, opposingTeamRatings{};
  OfMembers<float> playerTeamFirstHalfEnergys{}, opposingTeamFirstHalfEnergys{};
  OfMembers<float> playerTeamSecondHalfEnergys{}, opposingTeamSecondHalfEnergys{};
  std::vector<Rating> userRatingList, opposingRatingList;
  TeamStats playerStats, opposingStats;
  std::string opponentName;
  int opponentDomainID = 0, opponentEmblemID = 0;

  int playerTeamScore = 0, opposingTeamScore = 0;
  int playerTeamScoreInCutScenes = 0, opposingTeamScoreInCutScenes = 0;   // as far as it has been shown
  int playerTeamScoreFirstHalf = 0, opposingTeamScoreFirstHalf = 0;
  int playerTeamScoreSecondHalf = 0, opposingTeamScoreSecondHalf = 0;
  Chances FirstHalfResults, SecondHalfResults;
  OfGoals playerTeamScoredTime{}, opposingTeamScoredTime{};       // goal by goal: its minute, and who scored
  OfGoals playerTeamScoredPlayer{}, opposingTeamScoredPlayer{};
  std::vector<OwnedFootballerInfo> playerTeamsScoreresList, opposingTeamsScoreresList;

  float playerEvaluatingDirection = 0, opponentEvaluatingDirection = 0;   // the managers' marks
  int newFormationId = 0;
  bool isVictory = false, isCupNotOpen = false;
  Result result = NULL_;

  void ResetThemAll();         // for a new match
  Result GetResult() const;    // by the scores
  int GetPlayerTeamChanceNum(bool is_second_half, bool is_player_team) const;
  void CountGoal(bool is_player_team, bool is_second_half, int minute, const Player& scorer);

  // What owners call their footballers is shown to those who can read it: `is_same_language` says that the opponent is
  // another player's club, and that he speaks this player's language.
  void SetMatchMemberName(const Team* player_team, const Team* opponent_team, bool is_same_language);
  static std::string GetPlayerName(const Player* player, bool is_readable);

  // What a server has played. False, and nothing changes, unless all of it is sound.
  bool LoadGameResultData(bool is_second_half, const GameResultData& data);
  GameResultData GetGameResultData() const;

  // The members in the order of the lists above; none for an empty place.
  static Player* MemberAt(const Team& team, int index);

 private:
  void TakeFigures(const GameResultData& data);
  void TakeFirstHalf(const GameResultData& data);
  void TakeSecondHalf(const GameResultData& data);
};

// For the window with a match's numbers. The first is the player's side.
struct StatsData {
  bool m_IsWin = true, m_IsDraw = false;
  std::array<int, 2> m_Formation{}, m_Score{}, m_Possession{70, 0}, m_SkillActivation{20, 0}, m_ShootNum{3, 0}, m_SetPlay{3, 0};
  int m_PossessionBorder = 40;
  void SetStatsData(const GameResult& result);
};

}  // namespace game
