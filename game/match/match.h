#pragma once
// A match between two sides, half by half. No screen and no server: whoever plays one hands it the sides and a seed, and
// the same seed gives the same match anywhere.
//
//   Match match(home, away, GameRandom(7));
//   match.PlayHalf();
//   match.mIsSecondHalf = true;      // exchange whom you like before
//   match.PlayHalf();
//   match.mGameResult.playerTeamScore; ... match.mGameResult.FirstHalfResults[0]->mResult ...
//
// The footballers' own energies, goals, marks and logs change with it. A first half begins with new ones, but for the
// energies: who is tired, stays so.
#include "game/match/game_result.h"
#include "game/match/half_report.h"
#include "game/team/game_random.h"
#include "game/team/team.h"

namespace game {

struct HalfTime;

class Match : public MatchSummary {
 public:
  static constexpr int CHANCES_PER_HALF = GameResult::kChances, MINUTES_PER_HALF = 45;

  Match(std::shared_ptr<Team> player_team, std::shared_ptr<Team> opposing_team, GameRandom random);
  const Rules& rules() const { return mPlayerTeam->rules(); }

  // ---- what it begins with
  std::shared_ptr<Team> mPlayerTeam, mOpposingTeam;
  GameRandom random;
  bool mIsSecondHalf = false;
  int mWinExp = 0, mLoseExp = 0, mDrawExp = 0;   // what footballers learn from it
  bool mIsSameLanguage = false;                  // both clubs' players speak it: names that they gave can be read
  bool mIsTutorialMatch = false;                 // the player's attacks succeed, the others' fail
  bool mIsScriptedMatch = false, mIsSkillDisabled = false, mIsUserSkillForced = false;   // for trying things out

  // ---- playing it
  void PlayHalf();   // its chances, then the pause, marks and numbers: all below is new then
  // The same in steps, for those who show or change something in between.
  void BeginHalf();                                    // members, chances, and whose each is
  void PlayChance(int index);
  void EndHalf();

  // ---- what came of it
  GameResult mGameResult;
  GameResult::Chances mChances;                        // of the present half
  int mPlayerChanceNum = 0;                            // the player's chances in the whole match
  std::vector<OwnedFootballerInfo> PlayerPitchMembers, OpponentPitchMembers;   // who began the half

  HalfTime GetHalfTime() const;                        // for whoever changes his line-up now

  // The player gives up: he loses by a goal, or by one more.
  void GiveUp();
  // After a half that a server has played.
  void RestoreEnergiesAndRatings();
  void CollectMatchSummary(bool is_give_up = false);
  static std::vector<int> GetHelperUserIds(const Team& team);   // who lends footballers to it
  // Of the present half, for a server. The key is that of the match; cups also name borrowed footballers.
  HalfReport MakeReport(const std::string& transaction_key, bool with_helpers = false) const;

 private:
  void BeginAnew();
  // match_chances.cpp
  void AllotChances();
  int PossessionOf(const Team& team) const;
  int ChancesFor(float share) const;
  int DrawMinute(int index);
  int DrawPattern(const FinishPattern& chance);
  void ApplyHalftimeStamina();
  // match_summary.cpp
  void MarkStartingMembers();
  void SaveEnergies();
  void BuildRatings();
  void BuildExperiences();
  void BuildRentedHelpers();
  void FillTeamStats();
};

}  // namespace game
