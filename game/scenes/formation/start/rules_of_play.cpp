#include "game/scenes/formation/start/rules_of_play.h"

#include "game/app/career/career_data_manager.h"
#include "game/app/match/the_game.h"
#include "game/models/cup_info.h"
#include "game/models/cup_schedules.h"
#include "game/scenes/formation/start/chosen_tournament.h"
#include "game/session/session_state.h"
#include "game/session/team_manager.h"

namespace game {

using Mode = SessionState::GameMode;

static RulesOfPlay OfLeague() {
  const auto league = CareerLeaguesDataManager::Get(CareerDataManager::Instance().GetLeagueId());
  if (!league || !league->regulation_id) return {};
  return {PvpRegulationData(RegulationDataManager::Get(league->regulation_id))};
}
static MasterRow<RegulationData> RuleOfCup() {
  const CupInfoAll& chosen = SessionState::mCurrentCupData;
  const auto cup = chosen.mSelectCupType == CUP_TYPE::PVP_CUP ? CupScheduleDataManager::Get(chosen.mSelectCupScheId) : nullptr;
  return cup && cup->regulation_id ? RegulationDataManager::Get(cup->regulation_id) : nullptr;
}
RulesOfPlay RulesOfPlay::Of(const TheGame* game) {
  if (game ? game->mMatchType == TheGame::MatchType::CareerMatch : TeamManager::GetInstance().mIsForLeague) return OfLeague();
  if (game && SessionState::mGameMode == Mode::Cup) return {PvpRegulationData(RuleOfCup())};
  const bool is_tournament = SessionState::mGameMode == Mode::PvpTournament || SessionState::mGameMode == Mode::Pvp1Day;
  const bool is_for_it = game || SessionState::mIsDeckSignUp;   // else he looks at the line-up of home, from a club's page
  const auto tournament = is_tournament && is_for_it ? ChosenTournament::Get() : std::nullopt;
  if (!tournament) return {};
  RulesOfPlay rules{tournament->Regulation()};
  if ((game || !SessionState::mIsFirstEntry) && !tournament->is_one_day) rules.ignored = {PvpRegulationData::Category::CLUB_LEVEL};
  return rules;
}

}  // namespace game
