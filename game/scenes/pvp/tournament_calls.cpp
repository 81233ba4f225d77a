#include "game/scenes/pvp/tournament_calls.h"

#include "game/data/say.h"
#include "game/data/scene_name.h"
#include "game/features.h"
#include "game/models/pvp_tables.h"
#include "game/net/pvp_ranking_requesters.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/pvp/tournament_name.h"
#include "game/ui/result/untold_growth.h"

namespace game {

using engine::Task;

bool IsTroubleOfTournament(ResultCode code) { return !IsAboutWholeGame(code) && code != ResultCode::NgWord; }

std::string NameOfTournament(int schedule_id) {
  auto row = PvpScheduleDataManager::Get(schedule_id);
  if (!row) return Say("MSG_PVP_T_THIS_TOURNAMENT");
  return TournamentName(row->name, row->start_at, row->end_at).value_or(row->name);
}
static Task<> Tell(std::string key, int schedule_id = 0) {
  co_await Answer({.text = Say(key, NameOfTournament(schedule_id))});
}
Task<> TellTrouble(ResultCode code, int schedule_id) {
  switch (code) {
    case ResultCode::PvpEntryOutOfPeriod:
      co_return co_await Tell(GameStateManager::mIsFirstEntry ? "MSG_PVP_ENTRY_AFTER_DEADLINE_TOKEN_PAY"
                                                              : "MSG_PVP_ENTRY_AFTER_DEADLINE_UPDATE", schedule_id);
    case ResultCode::NotEnoughPvpUserCount: co_return co_await Tell("MSG_PVP_GROUP_NON_HELD_DIALOG");
    case ResultCode::PvpMatchOutOfPeriod:
      co_await Tell("MSG_PVP_PLAY_END_TOURNAMENT_DIALOG", schedule_id);
      ask::scenes.enter(SceneName::PVP_TOURNAMENT_DETAILS);   // anew: the lists are old
    default: co_return;
  }
}

Task<bool> TakeTable(int schedule_id) {
  auto table = std::make_shared<GetPvpRankingApiRequester>(schedule_id);
  if (!co_await AskAbout(table, schedule_id)) co_return false;
  co_await HearOfLeftMatch();
  if (table->mCurrentPvpRanking.size() < 2) {
    co_await TellTrouble(ResultCode::NotEnoughPvpUserCount, schedule_id);
    co_return false;
  }
  PvpTournamentInfo& chosen = GameStateManager::mCurrentPvpTournamentData;
  chosen.mSelectCupType = CUP_TYPE::PVP_CUP;
  chosen.mSelectCupScheId = schedule_id;
  chosen.mCurrentResult = table->mCurrentUserPvpResult;
  chosen.mCurrentPvpRanking = table->mCurrentPvpRanking;
  co_return true;
}

}  // namespace game
