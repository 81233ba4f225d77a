#include "game/scenes/match/tournament_ways.h"

#include "game/data/say.h"
#include "game/data/scene_name.h"
#include "game/features.h"
#include "game/models/pvp_tables.h"
#include "game/net/one_day_requesters.h"
#include "game/net/pvp_ranking_requesters.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"

namespace game {

using engine::Task;

static PvpTournamentInfo& Chosen() { return GameStateManager::mCurrentPvpTournamentData; }

// A tournament may end during its last match: then its table is among the past ones.
static bool IsOver(ResultCode code) {
  return code == ResultCode::PvpMatchOutOfPeriod || code == ResultCode::NotEnoughPvpUserCount;
}
static Task<SceneName> FindTable() {
  auto table = std::make_shared<GetPvpRankingApiRequester>(Chosen().mSelectCupScheId);
  const bool is_there = co_await Send<GetPvpRankingApiRequester>(nullptr, table, {.onFailureListener = IsOver, .showConnection = true});
  const bool is_alone = is_there && table->mCurrentPvpRanking.size() < 2;   // all others have left
  if (is_alone) co_await Answer({.text = Say("MSG_PVP_GROUP_NON_HELD_DIALOG")});
  if (!is_there || is_alone) co_return SceneName::PVP_TOURNAMENT_DETAILS;
  Chosen().mSelectCupType = CUP_TYPE::PVP_CUP;
  Chosen().mCurrentResult = table->mCurrentUserPvpResult;
  Chosen().mCurrentPvpRanking = table->mCurrentPvpRanking;
  co_return SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY;
}

static Task<SceneName> FindNextMatch() {
  const auto edition = BigPvpScheduleDataManager::Get(Chosen().mSelectCupScheId);
  const bool is_on = edition && edition->GetStatus(GameTime::GetCurrentTime()) == BigPvpScheduleData::EStatus::InProgress;
  if (!is_on) co_return SceneName::PVP_1DAY;
  auto result = std::make_shared<GetUserPvp1DayResultApiRequester>(edition->id);
  if (!co_await Ask(result, true)) co_return SceneName::PVP_1DAY;
  const int played = result->mUserBigPvpResult ? result->mUserBigPvpResult->Played() : 0;
  co_return played < edition->required_user_count ? SceneName::PVP_1DAY_MATCH : SceneName::PVP_1DAY;
}

Task<> GoOnInTournament(bool is_one_day) { ask::scenes.enter(co_await (is_one_day ? FindNextMatch() : FindTable())); }

}  // namespace game
