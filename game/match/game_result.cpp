#include "game/match/game_result.h"

#include <algorithm>

#include "game/match/game_result_data.h"
#include "game/team/team.h"

namespace game {
namespace {

template <class T, size_t N> std::vector<T> ListOf(const std::array<T, N>& array) { return {array.begin(), array.end()}; }
template <class T, size_t N> void Take(std::array<T, N>& into, const std::vector<T>& list) {
  if (!list.empty()) std::ranges::copy(list, into.begin());
}
std::vector<FinishPatternData> StoredChances(const GameResult::Chances& chances) {
  std::vector<FinishPatternData> stored;
  for (auto& chance : chances) if (chance) stored.push_back(chance->ToFinishPatternData());
  return stored;
}
// New ones, so that whoever still reads the old ones isn't disturbed.
bool LoadChances(GameResult::Chances& chances, const std::vector<FinishPatternData>& stored) {
  if (stored.size() != chances.size()) return false;
  for (size_t i = 0; i < chances.size(); ++i) {
    if (!chances[i]) return false;
    chances[i] = std::make_shared<FinishPattern>(*chances[i]);
    if (!chances[i]->LoadFinishPatternData(stored[i])) return false;
  }
  return true;
}

bool IsScore(int goals) { return goals >= 0 && goals <= GameResult::kGoals; }
bool IsSound(const GameResultData& d) {
  auto fit = [](size_t most, auto&... lists) { return ((lists.size() <= most) && ...); };
  return fit(GameResult::kMembers, d.PlayerTeamRatings, d.OpposingTeamRatings, d.PlayerTeamFirstHalfEnergys,
             d.OpposingTeamFirstHalfEnergys, d.PlayerTeamSecondHalfEnergys, d.OpposingTeamSecondHalfEnergys) &&
         fit(GameResult::kGoals, d.PlayerTeamScoredTime, d.OpposingTeamScoredTime, d.PlayerTeamScoredPlayer,
             d.OpposingTeamScoredPlayer, d.PlayerTeamsScoreresList, d.OpposingTeamsScoreresList) &&
         IsScore(d.PlayerTeamScore) && IsScore(d.OpposingTeamScore) && IsScore(d.PlayerTeamScoreFirstHalf) &&
         IsScore(d.OpposingTeamScoreFirstHalf) && IsScore(d.PlayerTeamScoreSecondHalf) &&
         IsScore(d.OpposingTeamScoreSecondHalf) && d.Result >= GameResult::NULL_ && d.Result <= GameResult::Loss;
}
int GoalsAfterHalfTime(const std::vector<int>& minutes) {
  return std::ranges::count_if(minutes, [](int minute) { return minute >= 45; });
}

}  // namespace

void GameResult::ResetThemAll() {
  const GameResult fresh;
  GameResult kept = std::move(*this);
  *this = fresh;
  playerTeamFirstHalfEnergys = kept.playerTeamFirstHalfEnergys, opposingTeamFirstHalfEnergys = kept.opposingTeamFirstHalfEnergys;
  playerTeamSecondHalfEnergys = kept.playerTeamSecondHalfEnergys, opposingTeamSecondHalfEnergys = kept.opposingTeamSecondHalfEnergys;
  opponentName = kept.opponentName, opponentDomainID = kept.opponentDomainID, opponentEmblemID = kept.opponentEmblemID;
}

GameResult::Result GameResult::GetResult() const {
  return playerTeamScore > opposingTeamScore ? WIN : playerTeamScore == opposingTeamScore ? Draw : Loss;
}
int GameResult::GetPlayerTeamChanceNum(bool is_second_half, bool is_player_team) const {
  return std::ranges::count_if(is_second_half ? SecondHalfResults : FirstHalfResults,
                               [=](auto& chance) { return chance && chance->mIsPlayerTeamOffence == is_player_team; });
}

void GameResult::CountGoal(bool is_player_team, bool is_second_half, int minute, const Player& scorer) {
  int& score = is_player_team ? playerTeamScore : opposingTeamScore;
  if (score >= kGoals) return;
  (is_player_team ? playerTeamScoredTime : opposingTeamScoredTime)[score] = minute;
  (is_player_team ? playerTeamScoredPlayer : opposingTeamScoredPlayer)[score] = scorer.mMemberID;
  (is_player_team ? playerTeamsScoreresList : opposingTeamsScoreresList).push_back(scorer.mOwnedFootballerInfo);
  ++score;
  if (is_second_half) ++(is_player_team ? playerTeamScoreSecondHalf : opposingTeamScoreSecondHalf);
  else ++(is_player_team ? playerTeamScoreFirstHalf : opposingTeamScoreFirstHalf);
}

void GameResult::TeamStats::SkillCountUp(const ChanceResultLog& log, const Team& team) {
  mSkillCount += team.SearchPlayerData(log.m_UseSkillIntercept) != nullptr;
  for (int id : log.m_UseSkill) mSkillCount += team.SearchPlayerData(id) != nullptr;
}

// ---- names

std::string GameResult::GetPlayerName(const Player* player, bool is_readable) {
  if (!player) return "";
  return is_readable && !player->mUserFootballerName.empty() ? player->mUserFootballerName : player->mName;
}

void GameResult::SetMatchMemberName(const Team* player_team, const Team* opponent_team, bool is_same_language) {
  for (int i = 0; i < kMembers; ++i) {
    if (player_team) playerTeamMembers[i] = GetPlayerName(MemberAt(*player_team, i), true);
    if (opponent_team) opposingTeamMembers[i] = GetPlayerName(MemberAt(*opponent_team, i), is_same_language);
  }
  if (!opponent_team) return;
  opponentEmblemID = opponent_team->mEmblermID;
  opponentName = opponent_team->mTeamName;
  opponentDomainID = opponent_team->mNationalityID;
}
Player* GameResult::MemberAt(const Team& team, int index) {
  if (index == 0) return team.GetGoalKeeperData();
  return index <= 10 ? static_cast<Player*>(team.GetFieldPlayerData(index - 1)) : team.GetSubPlayerData(index - 11);
}

// ---- results of a server

bool GameResult::LoadGameResultData(bool is_second_half, const GameResultData& data) {
  GameResult loaded = *this;
  if (!IsSound(data) || !LoadChances(loaded.FirstHalfResults, data.FirsthalfResults) ||
      (is_second_half && !LoadChances(loaded.SecondHalfResults, data.SecondhalfResults))) return false;
  loaded.TakeFigures(data);
  if (is_second_half) loaded.TakeSecondHalf(data);
  else loaded.TakeFirstHalf(data);
  *this = std::move(loaded);
  return true;
}

void GameResult::TakeFigures(const GameResultData& data) {
  Take(playerTeamRatings, data.PlayerTeamRatings);
  Take(opposingTeamRatings, data.OpposingTeamRatings);
  userRatingList = data.UserRatingList;
  opposingRatingList = data.OpposingRatingList;
  Take(playerTeamScoredTime, data.PlayerTeamScoredTime);
  Take(opposingTeamScoredTime, data.OpposingTeamScoredTime);
  Take(playerTeamScoredPlayer, data.PlayerTeamScoredPlayer);
  Take(opposingTeamScoredPlayer, data.OpposingTeamScoredPlayer);
  playerTeamsScoreresList = data.PlayerTeamsScoreresList;
  opposingTeamsScoreresList = data.OpposingTeamsScoreresList;
  playerEvaluatingDirection = data.PlayerEvaluatingDirection;
  opponentEvaluatingDirection = data.OpponentEvaluatingDirection;
  newFormationId = data.NewFormationId;
  isVictory = data.IsVictory, isCupNotOpen = data.IsCupNotOpen;
  result = Result(data.Result);
  playerStats = data.PlayerStats;
  opposingStats = data.OpposingStats;
  playerTeamScoreFirstHalf = data.PlayerTeamScoreFirstHalf;
  opposingTeamScoreFirstHalf = data.OpposingTeamScoreFirstHalf;
}
// The whole match is known by now, but the second half doesn't count yet.
void GameResult::TakeFirstHalf(const GameResultData& data) {
  playerTeamScoreInCutScenes = opposingTeamScoreInCutScenes = 0;
  Take(playerTeamFirstHalfEnergys, data.PlayerTeamFirstHalfEnergys);
  Take(opposingTeamFirstHalfEnergys, data.OpposingTeamFirstHalfEnergys);
  playerTeamScore = data.PlayerTeamScore - GoalsAfterHalfTime(data.PlayerTeamScoredTime);
  opposingTeamScore = data.OpposingTeamScore - GoalsAfterHalfTime(data.OpposingTeamScoredTime);
}
void GameResult::TakeSecondHalf(const GameResultData& data) {
  playerTeamScoreInCutScenes = playerTeamScore;
  opposingTeamScoreInCutScenes = opposingTeamScore;
  Take(playerTeamSecondHalfEnergys, data.PlayerTeamSecondHalfEnergys);
  Take(opposingTeamSecondHalfEnergys, data.OpposingTeamSecondHalfEnergys);
  playerTeamScore = data.PlayerTeamScore;
  opposingTeamScore = data.OpposingTeamScore;
  playerTeamScoreSecondHalf = data.PlayerTeamScoreSecondHalf;
  opposingTeamScoreSecondHalf = data.OpposingTeamScoreSecondHalf;
}

GameResultData GameResult::GetGameResultData() const {
  GameResultData data;
  data.PlayerTeamRatings = ListOf(playerTeamRatings), data.OpposingTeamRatings = ListOf(opposingTeamRatings);
  data.UserRatingList = userRatingList, data.OpposingRatingList = opposingRatingList;
  data.PlayerTeamFirstHalfEnergys = ListOf(playerTeamFirstHalfEnergys);
  data.OpposingTeamFirstHalfEnergys = ListOf(opposingTeamFirstHalfEnergys);
  data.PlayerTeamSecondHalfEnergys = ListOf(playerTeamSecondHalfEnergys);
  data.OpposingTeamSecondHalfEnergys = ListOf(opposingTeamSecondHalfEnergys);
  data.PlayerTeamScore = playerTeamScore, data.OpposingTeamScore = opposingTeamScore;
  data.PlayerTeamScoreInCutscenes = playerTeamScoreInCutScenes;
  data.OpposingTeamScoreInCutscenes = opposingTeamScoreInCutScenes;
  data.PlayerTeamScoreFirstHalf = playerTeamScoreFirstHalf;
  data.OpposingTeamScoreFirstHalf = opposingTeamScoreFirstHalf;
  data.PlayerTeamScoreSecondHalf = playerTeamScoreSecondHalf;
  data.OpposingTeamScoreSecondHalf = opposingTeamScoreSecondHalf;
  data.FirsthalfResults = StoredChances(FirstHalfResults), data.SecondhalfResults = StoredChances(SecondHalfResults);
  data.PlayerTeamScoredTime = ListOf(playerTeamScoredTime), data.OpposingTeamScoredTime = ListOf(opposingTeamScoredTime);
  data.PlayerTeamScoredPlayer = ListOf(playerTeamScoredPlayer);
  data.OpposingTeamScoredPlayer = ListOf(opposingTeamScoredPlayer);
  data.PlayerTeamsScoreresList = playerTeamsScoreresList, data.OpposingTeamsScoreresList = opposingTeamsScoreresList;
  data.PlayerEvaluatingDirection = playerEvaluatingDirection;
  data.OpponentEvaluatingDirection = opponentEvaluatingDirection;
  data.NewFormationId = newFormationId;
  data.IsVictory = isVictory, data.IsCupNotOpen = isCupNotOpen, data.Result = result;
  data.PlayerStats = playerStats, data.OpposingStats = opposingStats;
  return data;
}

void StatsData::SetStatsData(const GameResult& result) {
  m_IsWin = result.result == GameResult::WIN;
  m_IsDraw = result.result == GameResult::Draw;
  for (int i : {0, 1}) {
    auto& stats = i ? result.opposingStats : result.playerStats;
    m_Formation[i] = stats.mFormation, m_Score[i] = stats.mScore, m_Possession[i] = stats.mPossession * 10;
    m_SkillActivation[i] = stats.mSkillCount, m_ShootNum[i] = stats.mShootCount, m_SetPlay[i] = stats.mSetPlayCount;
  }
}

}  // namespace game
