#pragma once
// The tournament that the player has chosen: how he and his next opponent stand in it.
#include <memory>
#include <string>
#include <vector>

#include "game/models/cups.h"
#include "game/models/pvp_results.h"

namespace game {

struct OpponentData;
struct PvpRankingData;

struct PvpTournamentInfo {
  CUP_TYPE mSelectCupType = CUP_TYPE::INVALID;
  int mSelectCupScheId = 1;                         // a tournament, or a tournament of one day
  PossibilityCupInfo mPossibilityCup;
  UserPvpResult mCurrentResult;
  std::vector<std::shared_ptr<PvpRankingData>> mCurrentPvpRanking;   // of the group that he plays in
  std::shared_ptr<OpponentData> mOpponentData;
  std::shared_ptr<UserPvpResult> mOpponentResult;   // none: not told
  std::string mTransactionKey;                      // came with the opponent, and goes back with the match
  int mStadiumType = 0;
  int mAwardWinExp = 0, mAwardLoseExp = 0, mAwardDrawExp = 0;   // experience for a match
  bool mAwardNotReceiveJoin = false;
  int mTournamentWebViewUrlId = 0;                  // the page with the rules
  std::vector<FinishedUserPvpResult> mFinishedUserPvpResults;   // whose end he hasn't seen yet

  int SelectCupScheId() const { return mSelectCupScheId; }
  int GetCurrentMyMatchNum() const { return mCurrentResult.win + mCurrentResult.draw + mCurrentResult.lose; }
  int GetCurrentMyRank() const { return mCurrentResult.ranking; }
  int GetCurrentMyWin() const { return mCurrentResult.win; }
  int GetCurrentMyLose() const { return mCurrentResult.lose; }
  int GetCurrentMyDraw() const { return mCurrentResult.draw; }
  int GetCurrentMyPoints() const { return mCurrentResult.point; }
  int GetCurrentMyGoalDiff() const { return mCurrentResult.goal_diff; }
  int GetOppnentRank() const { return OpponentsResult().ranking; }
  int GetOppnentWin() const { return OpponentsResult().win; }
  int GetOppnentLose() const { return OpponentsResult().lose; }
  int GetOppnentDraw() const { return OpponentsResult().draw; }
  int GetOppnentGoalDiff() const { return OpponentsResult().goal_diff; }
  int GetOppnentPoints() const { return 3 * GetOppnentWin() + GetOppnentDraw(); }

 private:
  UserPvpResult OpponentsResult() const { return mOpponentResult ? *mOpponentResult : UserPvpResult(); }
};

}  // namespace game
