#pragma once
// The cup that the player has chosen, and his next match in it: the session has one, CUP fills it, and the screens of a
// match read it.
#include <memory>

#include "game/models/cups.h"
#include "game/models/match_rules.h"

namespace game {

struct CupHelper;
struct NpcClubData;
struct OfficialGameNpcClubId;
struct OpponentData;

struct CupInfoAll {
  CUP_TYPE mSelectCupType = CUP_TYPE::INVALID;
  int mSelectCupScheId = 1;
  PossibilityCupInfo mPossibilityCup;
  std::optional<CupResult> mCurrentResult = CupResult();   // none: nobody has asked how the club stands
  CUP_GRADE mCurrentGrade = CUP_GRADE::INVALID;

  // ---- the next match
  std::shared_ptr<const OpponentData> mOpponentData;
  std::optional<OtherResult> mOpponentResult;
  std::string mTransactionKey;
  std::shared_ptr<const NpcClubData> mTutorialClubData;              // the opponent, when the computer leads it
  std::shared_ptr<const OfficialGameNpcClubId> mTutorialClubStrength;   // and how the cup wants it to be
  int mStadiumType = 0;
  int mAwardWinExp = 0, mAwardLoseExp = 0, mAwardDrawExp = 0;
  std::vector<std::shared_ptr<const CupHelper>> mCupFriendList;      // whom other clubs lend
  bool mAwardNotReceiveJoin = false, mTutorialCupPhaseWin = false;

  int SelectCupScheId() const { return mSelectCupScheId; }
  CUP_TYPE GetCupType() const { return mCurrentResult ? CUP_TYPE(mCurrentResult->cup_type.value()) : CUP_TYPE::INVALID; }
  CUP_STEP GetCupGrade() const;
  CUP_GRADE GetCurrentGrade() const { return mCurrentGrade; }
  std::string GetCupName() const { return Result().GetCupName(); }
  std::string GetCupPhaseName() const { return Result().GetCupPhaseName(); }
  int GetCurrentMyRank() const { return Result().GetCurrentRanking(); }
  int GetCurrentMyWin() const { return Result().GetCurrentWin(); }
  int GetCurrentMyLose() const { return Result().GetCurrentLose(); }
  int GetCurrentMyDraw() const { return Result().GetCurrentDraw(); }
  int GetCurrentMyPoints() const { return Result().GetCurrentPoints(); }
  int GetCurrentMyGoalDiff() const { return Result().GetCurrentGoalDiff(); }
  int GetMatchPointCost() const { return Result().GetCurrentMatchPointCost(); }
  int GetTimeZoneType() const { return Result().GetCurrentTimeZoneType(); }
  std::optional<std::string> GetPhaseEndTimeStr() const { return Result().GetCurrentPhaseEndTimeStr(); }
  // 0 while nobody has told.
  int GetOppnentRank() const { return mOpponentResult ? mOpponentResult->ranking : 0; }
  int GetOppnentWin() const { return mOpponentResult ? mOpponentResult->win_count : 0; }
  int GetOppnentLose() const { return mOpponentResult ? mOpponentResult->lose_count : 0; }
  int GetOppnentDraw() const { return mOpponentResult ? mOpponentResult->draw_count : 0; }
  int GetOppnentGoalDiff() const { return mOpponentResult ? mOpponentResult->score_diff : 0; }
  int GetOppnentPoints() const { return mOpponentResult ? mOpponentResult->GetPoints() : 0; }

 private:
  const CupResult& Result() const { return mCurrentResult.value(); }
};

}  // namespace game
