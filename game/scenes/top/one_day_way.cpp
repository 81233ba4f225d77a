#include "game/scenes/top/one_day_way.h"

#include <algorithm>

#include "game/app/fade_while.h"
#include "game/data/scene_name.h"
#include "game/features.h"
#include "game/models/pvp_tables.h"
#include "game/net/one_day_requesters.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/pvp/pvp_way.h"

namespace game {

using engine::Task;
using Results = std::vector<FinishedUserPvpResult>;

static bool IsOver(int schedule) {
  auto day = BigPvpScheduleDataManager::Get(schedule);
  return day && day->GetStatus(GameTime::GetCurrentTime()) != BigPvpScheduleData::EStatus::InProgress;
}
// Those that this device has played, and all of the last weeks: the club may have had another one then.
static std::vector<int> Untold() {
  constexpr double kNews = 14 * 86400;
  const SaveData& saved = SaveDataManager::Data();
  std::vector<int> schedules = saved.mPlayedPvp1DayIds;
  for (auto& day : BigPvpScheduleDataManager::AllDataToArray()) {
    const double since = GameTime::GetCurrentTime() - double(day->PlayEndAt());
    const bool is_known = std::ranges::count(saved.mSeenPvpPlacings, -day->id) || std::ranges::count(schedules, day->id);
    if (since > 0 && since < kNews && !is_known) schedules.push_back(day->id);
  }
  return schedules;
}
// Of those whose table is final. False: the server didn't say.
static Task<bool> AskForEnds(std::shared_ptr<Results> ended) {
  using End = GetUserPvp1DayResultApiRequester;
  std::vector<std::tuple<int, std::shared_ptr<End>, Task<bool>>> ends;   // all at once
  for (int schedule : Untold()) {
    if (!IsOver(schedule)) continue;
    auto end = std::make_shared<End>(schedule);
    ends.emplace_back(schedule, end, AskQuietly(end));
  }
  for (auto& [schedule, end, asking] : ends) {
    if (!co_await asking && !co_await Ask(end = std::make_shared<End>(schedule), true)) co_return false;   // in words, and once
    if (!end->mRankingConfirmed) continue;
    const int place = end->mUserBigPvpResult ? end->mUserBigPvpResult->Rank : 0;
    ended->push_back({.pvp_schedule_id = schedule, .pvp_ranking = place, .is_one_day = true});
  }
  co_return true;
}

// Those in which he never played: there is nothing to tell. The others are remembered until they have been told.
static void ForgetUnplayed(Results& ended) {
  const auto is_unplayed = [](auto& end) { return end.pvp_ranking < 1; };
  SaveData& saved = SaveDataManager::Data();
  for (auto& end : ended) {
    if (!is_unplayed(end)) continue;
    std::erase(saved.mPlayedPvp1DayIds, end.pvp_schedule_id);
    saved.mSeenPvpPlacings.push_back(-end.pvp_schedule_id);   // below 0: of a single day
  }
  SaveDataManager::Save();
  std::erase_if(ended, is_unplayed);
}

Task<> OneDayWay::Enter() {
  if (!PvpWay::Admit()) co_return;
  BigPvpScheduleDataManager::LoadIfEmpty();
  const auto ended = std::make_shared<Results>();
  if (!co_await FadeWhile(AskForEnds(ended))) co_return;
  ForgetUnplayed(*ended);
  if (!ended->empty()) GameStateManager::mCurrentPvpTournamentData.mFinishedUserPvpResults = *ended;
  ask::scenes.enter(ended->empty() ? SceneName::PVP_1DAY : SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT);
}

}  // namespace game
