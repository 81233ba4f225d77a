#include "game/app/career/last_match.h"

#include <cstdlib>

#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/match/match_reports.h"
#include "game/data/constants.h"
#include "game/net/league_requesters.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"

namespace game {

using engine::Task;

static CareerDataManager& Career() { return CareerDataManager::Instance(); }
static const UntoldMatch& Saved() { return SaveDataManager::Data().m_UntoldMatch; }
static void Keep(UntoldMatch match) {
  SaveDataManager::Data().m_UntoldMatch = std::move(match);
  SaveDataManager::Save();
}

void LastMatch::Begin(const std::string& transaction_key, int league_id) {
  auto league = CareerLeaguesDataManager::Get(league_id);
  auto* known = Career().GetResponseLeagueData(league_id);
  Keep({.club = GameStateManager::mUserId(), .key = transaction_key,
        .rival = Career().mNextMatchUser ? Career().mNextMatchUser->club_name : "", .league_id = league_id,
        .league_stars = known ? known->clear : 0, .area_stars = league ? Career().StarsOfArea(league->career_area_id) : 0,
        .win = Career().GetMyWin(), .lose = Career().GetMyLose(), .goal_diff = Career().GetMyGoalDiff()});
}
void LastMatch::End() {
  if (Saved().club) Keep({});
}
void LastMatch::Heard() {
  if (IsUntold() && !Career().mIsLeagueResult) End();
}
bool LastMatch::IsUntold() { return Saved().club && Saved().club == GameStateManager::mUserId(); }

// ---- what has become of it

static int DifferenceSince(const UntoldMatch& before, const LeagueStanding& now) {
  const int goals = std::abs(now.goal_diff - before.goal_diff);
  return now.win > before.win ? goals : now.lose > before.lose ? -goals : 0;
}
// With the league's thanks.
static std::vector<LeftMatch::Found> FindsOf(const SaveLeagueMatchApiRequester& settled, int league_id, int difference) {
  std::vector<LeftMatch::Found> finds;
  auto league = LeaguesDataManager::Get(league_id);
  const int thanks = league ? league->ThanksFor(difference) : 0;
  const auto constant = [](const char* name) { return GameConstantDataManager::Get(name)->intValue; };
  if (thanks) finds.push_back({{constant("TARGET_TYPE_ITEM"), constant("GOAL_TOKEN_ITEM_ID"), thanks}});
  if (auto& find = settled.m_ResultDropItems) finds.push_back({*find, find->get_result});
  for (auto& find : settled.m_ResultCampaignDropItems) finds.push_back({find, find.get_result});
  return finds;
}
Task<std::optional<LeftMatch>> LastMatch::Hear() {
  if (!IsUntold()) co_return std::nullopt;
  const UntoldMatch match = Saved();
  auto settled = std::make_shared<SaveLeagueMatchApiRequester>(match.key, match.league_id, SaveLeagueMatchApiRequester::End());
  if (!co_await AskQuietly(settled)) {
    if (ReportAnswer::Of(*settled).is_gone) End();   // the club has left that league, say
    co_return std::nullopt;
  }
  Career().Choose(match.league_id);
  co_await CareerRoad::AfterMatch(settled);
  const int difference = DifferenceSince(match, settled->m_UserCareerLeagueResult);
  co_return LeftMatch{match.rival, difference, FindsOf(*settled, match.league_id, difference)};
}

}  // namespace game
