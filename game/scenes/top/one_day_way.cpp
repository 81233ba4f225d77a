#include "game/scenes/top/one_day_way.h"

#include <algorithm>

#include "game/app/session/game_state_manager.h"
#include "game/data/scene_name.h"
#include "game/features.h"
#include "game/models/pvp_tables.h"
#include "game/net/one_day_requesters.h"
#include "game/save/save_data.h"

namespace game {

using engine::Task;
using Results = std::vector<FinishedUserPvpResult>;

static bool IsOver(int schedule) {
  auto day = BigPvpScheduleDataManager::Get(schedule);
  return day && day->GetStatus(GameTime::GetCurrentTime()) != BigPvpScheduleData::EStatus::InProgress;
}
// Of those whose table is final. None: the server didn't say.
static Task<std::optional<Results>> AskForEnds() {
  Results ended;
  for (int schedule : std::vector(SaveDataManager::Data().mPlayedPvp1DayIds)) {
    if (!IsOver(schedule)) continue;
    auto end = std::make_shared<GetUserPvp1DayResultApiRequester>(schedule);
    if (!co_await Ask(end, true)) co_return std::nullopt;
    if (!end->mRankingConfirmed) continue;
    const int place = end->mUserBigPvpResult ? end->mUserBigPvpResult->Rank : 0;
    ended.push_back({.pvp_schedule_id = schedule, .pvp_ranking = place, .is_one_day = true});
  }
  co_return ended;
}

Task<> OneDayWay::Enter() {
  BigPvpScheduleDataManager::LoadIfEmpty();
  std::optional<Results> ended = co_await AskForEnds();
  if (!ended) co_return;
  std::erase_if(SaveDataManager::Data().mPlayedPvp1DayIds, [&](int schedule) {
    return std::ranges::find(*ended, schedule, &FinishedUserPvpResult::pvp_schedule_id) != ended->end();
  });
  SaveDataManager::Save();
  std::erase_if(*ended, [](auto& end) { return end.pvp_ranking < 1; });   // he never played: there is nothing to tell
  if (!ended->empty()) GameStateManager::mCurrentPvpTournamentData.mFinishedUserPvpResults = *ended;
  ask::scenes.enter(ended->empty() ? SceneName::PVP_1DAY : SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT);
}

}  // namespace game
