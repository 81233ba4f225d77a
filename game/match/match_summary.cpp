// What is told of a half: lists of its footballers, and its numbers.
#include "game/match/match.h"

#include <algorithm>

#include "game/match/proofs.h"
#include "game/models/cup_helper.h"

namespace game {

void Match::MarkStartingMembers() {
  for (auto* team : {mPlayerTeam.get(), mOpposingTeam.get()})
    for (auto* footballer : team->PlayersOnThePitch())
      if (!footballer->IsCreatedEvaluationLog()) footballer->IsStartingMember(!mIsSecondHalf);
}

void Match::SaveEnergies() {
  auto& result = mGameResult;
  auto& ours = mIsSecondHalf ? result.playerTeamSecondHalfEnergys : result.playerTeamFirstHalfEnergys;
  auto& theirs = mIsSecondHalf ? result.opposingTeamSecondHalfEnergys : result.opposingTeamFirstHalfEnergys;
  for (int i = 0; i < GameResult::kMembers; ++i) {
    if (auto* own = GameResult::MemberAt(*mPlayerTeam, i)) ours[i] = own->mEnergy;
    if (auto* other = GameResult::MemberAt(*mOpposingTeam, i)) theirs[i] = other->mEnergy;
  }
}
void Match::RestoreEnergiesAndRatings() {
  auto& result = mGameResult;
  auto& ours = mIsSecondHalf ? result.playerTeamSecondHalfEnergys : result.playerTeamFirstHalfEnergys;
  auto& theirs = mIsSecondHalf ? result.opposingTeamSecondHalfEnergys : result.opposingTeamFirstHalfEnergys;
  for (int i = 0; i < GameResult::kMembers; ++i) {
    if (auto* own = GameResult::MemberAt(*mPlayerTeam, i)) {
      own->mEnergy = ours[i], own->mRatingOnThePlay = result.playerTeamRatings[i];
      own->mScore = int(std::ranges::count(result.playerTeamScoredPlayer, own->mMemberID));
    }
    if (auto* other = GameResult::MemberAt(*mOpposingTeam, i))
      other->mEnergy = theirs[i], other->mRatingOnThePlay = result.opposingTeamRatings[i];
  }
}

// The player's list ends with the manager's marks; the others' has neither those nor the bench.
void Match::BuildRatings() {
  auto& result = mGameResult;
  result.userRatingList.clear();
  result.opposingRatingList.clear();
  auto add = [](std::vector<Rating>& list, const Player& footballer, const std::string& name) {
    list.push_back({footballer.m_PcFootballerID, name, footballer.mRatingOnThePlay, footballer.IsStartingMember()});
  };
  result.SetMatchMemberName(mPlayerTeam.get(), mOpposingTeam.get(), mIsSameLanguage);
  for (int i = 0; i < GameResult::kMembers; ++i) {
    if (auto* own = GameResult::MemberAt(*mPlayerTeam, i)) {
      result.playerTeamRatings[i] = own->mRatingOnThePlay;
      add(result.userRatingList, *own, result.playerTeamMembers[i]);
    }
    auto* other = i <= 10 ? GameResult::MemberAt(*mOpposingTeam, i) : nullptr;
    if (!other) continue;
    result.opposingTeamRatings[i] = other->mRatingOnThePlay;
    add(result.opposingRatingList, *other, result.opposingTeamMembers[i]);
  }
  result.userRatingList.push_back({0, "", result.playerEvaluatingDirection, 0});
}

void Match::BuildExperiences() {
  mExperiences.clear();
  mPvpExperiences.clear();
  for (int i = 0; i < GameResult::kMembers; ++i) {
    auto* own = GameResult::MemberAt(*mPlayerTeam, i);
    if (!own || own->IsHelper()) continue;
    mExperiences.push_back({own->mOwnedFootballerInfo, own->mEXPinTheGame});
    mPvpExperiences.push_back({own->mOwnedFootballerInfo, own->mPvpEXPinTheGame});
  }
}

void Match::BuildRentedHelpers() {
  mRentedHelpers.clear();
  for (int i = 0; i < GameResult::kMembers; ++i) {
    auto* own = GameResult::MemberAt(*mPlayerTeam, i);
    if (!own || !own->IsHelper() || own->mRatingOnThePlay < 1) continue;
    auto& helper = *own->mHelperData;
    mRentedHelpers.push_back({helper.UserID(), int(helper.footballer_type), helper.footballer_id, own->mScore});
  }
}
std::vector<int> Match::GetHelperUserIds(const Team& team) {
  std::vector<int> ids;
  for (int i = 0; i < GameResult::kMembers; ++i)
    if (auto* own = GameResult::MemberAt(team, i); own && own->IsHelper()) ids.push_back(own->mHelperData->UserID());
  return ids;
}

void Match::FillTeamStats() {
  auto fill = [](GameResult::TeamStats& stats, int score, const Team& team, const std::vector<Rating>& ratings,
                 const GameResult::OfGoals& scorers, const GameResult::OfGoals& minutes) {
    stats.mScore = score, stats.mFormation = team.mFormationID, stats.mRatings = ratings;
    stats.mScoreres = scorers, stats.mScoredTime = minutes;
  };
  auto& r = mGameResult;
  fill(r.playerStats, r.playerTeamScore, *mPlayerTeam, r.userRatingList, r.playerTeamScoredPlayer, r.playerTeamScoredTime);
  fill(r.opposingStats, r.opposingTeamScore, *mOpposingTeam, r.opposingRatingList, r.opposingTeamScoredPlayer,
       r.opposingTeamScoredTime);
}

static std::vector<ScorerFootballer> ScorersOf(const std::vector<OwnedFootballerInfo>& keys, const GameResult::OfGoals& minutes) {
  std::vector<ScorerFootballer> scorers;
  for (size_t i = 0; i < keys.size() && i < minutes.size(); ++i) scorers.push_back({keys[i], minutes[i]});
  return scorers;
}

void Match::CollectMatchSummary(bool is_give_up) {
  auto& r = mGameResult;
  mUserScorerFootballers = ScorersOf(r.playerTeamsScoreresList, r.playerTeamScoredTime);
  mOpponentScorerFootballers = ScorersOf(r.opposingTeamsScoreresList, r.opposingTeamScoredTime);
  mUserScore = r.playerTeamScore, mOpponentScore = r.opposingTeamScore;
  mUserScoreFirstHalf = r.playerTeamScoreFirstHalf, mOpponentScoreFirstHalf = r.opposingTeamScoreFirstHalf;
  mUserScoreSecondHalf = r.playerTeamScoreSecondHalf, mOpponentScoreSecondHalf = r.opposingTeamScoreSecondHalf;
  mUserFormation = mPlayerTeam->mFormationID, mOpponentFormation = mOpposingTeam->mFormationID;
  mUserPossession = is_give_up ? 0 : r.playerStats.mPossession, mOpponentPossession = is_give_up ? 0 : r.opposingStats.mPossession;
  mUserSkill = r.playerStats.mSkillCount, mOpponentSkill = r.opposingStats.mSkillCount;
  mUserShoot = r.playerStats.mShootCount, mOpponentShoot = r.opposingStats.mShootCount;
  mUserSetPlay = r.playerStats.mSetPlayCount, mOpponentSetPlay = r.opposingStats.mSetPlayCount;
  mMatchInSceneRequestData.clear();
  if (is_give_up) return;
  for (auto& chance : mIsSecondHalf ? r.SecondHalfResults : r.FirstHalfResults)
    if (chance) mMatchInSceneRequestData.push_back(chance->RequestData);
}

// ---- the report

static MatchRequestData BuildMatchRequest(const Team& team, bool with_helpers) {
  auto key_of = [=](const Player* footballer) {
    const bool is_own = footballer && footballer->mOwnedFootballerInfo.userFootballerId && (with_helpers || !footballer->IsHelper());
    return is_own ? std::optional(footballer->mOwnedFootballerInfo) : std::nullopt;
  };
  MatchRequestData r{.m_FormationID = team.mFormationID, .m_GoalKeeperID = key_of(team.GetGoalKeeperData())};
  MatchRequestData::Slot* const field[] = {
      &r.m_FieldPlayerID_1, &r.m_FieldPlayerID_2, &r.m_FieldPlayerID_3, &r.m_FieldPlayerID_4, &r.m_FieldPlayerID_5,
      &r.m_FieldPlayerID_6, &r.m_FieldPlayerID_7, &r.m_FieldPlayerID_8, &r.m_FieldPlayerID_9, &r.m_FieldPlayerID_10};
  MatchRequestData::Slot* const bench[] = {&r.m_SubPlayerID_1, &r.m_SubPlayerID_2, &r.m_SubPlayerID_3, &r.m_SubPlayerID_4,
                                           &r.m_SubPlayerID_5, &r.m_SubPlayerID_6, &r.m_SubPlayerID_7};
  for (int slot = 0; slot < int(std::size(field)); ++slot) *field[slot] = key_of(team.GetFieldPlayerData(slot));
  for (int slot = 0; slot < int(std::size(bench)); ++slot) *bench[slot] = key_of(team.GetSubPlayerData(slot));
  r.m_RoleKicker_FK_Short = team.mRolePositions[Team::ShortFreeKick];
  r.m_RoleKicker_FK_Long = team.mRolePositions[Team::LongFreeKick];
  r.m_RoleKicker_CK_Left = team.mRolePositions[Team::LeftCornerKick];
  r.m_RoleKicker_CK_Right = team.mRolePositions[Team::RightCornerKick];
  r.m_Rolekicker_PK = team.mRolePositions[Team::PK];
  r.m_RoleCaptain = team.mRolePositions[Team::Captain];
  return r;
}

template <class T> static std::optional<std::vector<T>> UnlessEmpty(const std::vector<T>& list) {
  return list.empty() ? std::nullopt : std::optional(list);
}
HalfReport Match::MakeReport(const std::string& transaction_key, bool with_helpers) const {
  HalfReport report;
  report.transaction_key = transaction_key;
  report.user_score = mUserScore, report.opponent_score = mOpponentScore;
  report.user_score_second_half = mUserScoreSecondHalf, report.opponent_score_second_half = mOpponentScoreSecondHalf;
  report.user_scorer_footballers = UnlessEmpty(mUserScorerFootballers);
  report.opponent_scorer_footballers = UnlessEmpty(mOpponentScorerFootballers);
  report.user_formation = mUserFormation, report.opponent_formation = mOpponentFormation;
  report.user_possession = mUserPossession, report.opponent_possession = mOpponentPossession;
  report.user_skill = mUserSkill, report.opponent_skill = mOpponentSkill;
  report.user_shoot = mUserShoot, report.opponent_shoot = mOpponentShoot;
  report.user_set_play = mUserSetPlay, report.opponent_set_play = mOpponentSetPlay;
  report.user_rating_footballers = mGameResult.userRatingList;
  report.opponent_rating_footballers = mGameResult.opposingRatingList;
  if (mIsSecondHalf) report.experiences = UnlessEmpty(mExperiences);
  report.scene_results = mMatchInSceneRequestData;
  report.request = BuildMatchRequest(*mPlayerTeam, with_helpers);
  report.team_strength = mPlayerTeam->mTotalParameter;
  report.match_status = ProveMatch(report, *mPlayerTeam, *mOpposingTeam);
  return report;
}

}  // namespace game
