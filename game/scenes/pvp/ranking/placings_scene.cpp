#include "game/scenes/pvp/ranking/placings_scene.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/scene_name.h"
#include "game/features.h"
#include "game/models/pvp_tables.h"
#include "game/save/save_data.h"
#include "game/scenes/pvp/ranking/place_text.h"
#include "game/scenes/pvp/tournament_calls.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(PvpLeagueFirstPlaceResultPresenter, engine::Component, e_firstRankDisplayObj, e_tournamentNameText)
COMPONENT(PvpLeagueFirstPlaceResultScene, PvPSceneBase, e_firstPlaceResultPresenter, ClickNextButton)

static std::vector<FinishedUserPvpResult>& Results() { return GameStateManager::mCurrentPvpTournamentData.mFinishedUserPvpResults; }

void PvpLeagueFirstPlaceResultPresenter::SetTournamentNameText(const std::string& text) { e_tournamentNameText->SetText(text); }
void PvpLeagueFirstPlaceResultPresenter::SetFirstRankObjVisible(bool visible) {
  for (auto& part : e_firstRankDisplayObj) part->SetActive(visible);
}

// ---- what is told

static std::string NameOf(const FinishedUserPvpResult& result) {
  if (!result.is_one_day) return NameOfTournament(result.pvp_schedule_id);
  const auto day = BigPvpScheduleDataManager::Get(result.pvp_schedule_id);
  if (!day) return Say("MSG_PVP_T_THIS_TOURNAMENT");
  const std::string first = GameCommonManager::GetPeriod(day->start_at), last = GameCommonManager::GetPeriod(day->end_at);
  return first.empty() || last.empty() ? day->name : Say("MSG_PVP1DAY_TOURNAMENT_NAME_PATTERN", day->name, first, last);
}
static std::string WordsFor(const FinishedUserPvpResult& result) {
  if (result.pvp_ranking == 1)
    return Say(result.is_one_day ? "MSG_PVP1DAY_LEAGUE_FIRST_PLACE_RESULT_FIRST_PLACE_DIALOG"
                                 : "MSG_PVP_LEAGUE_FIRST_PLACE_RESULT_FIRST_PLACE_DIALOG", NameOf(result));
  return Say(result.is_one_day ? "MSG_PVP1DAY_LEAGUE_FIRST_PLACE_RESULT_RANKING_DIALOG"
                               : "MSG_PVP_LEAGUE_FIRST_PLACE_RESULT_RANKING_DIALOG", NameOf(result), PlaceText(result.pvp_ranking));
}

// ---- one after the other

void PvpLeagueFirstPlaceResultScene::init() {
  PvPSceneBase::init();
  setBackground();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::HIDE);
  if (Results().empty()) e_firstPlaceResultPresenter->SetFirstRankObjVisible(false);
  else ShowResult(Results().front());
}
// There is no header, whose arrow hears of the back key elsewhere.
void PvpLeagueFirstPlaceResultScene::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { ClickNextButton(); });
}
void PvpLeagueFirstPlaceResultScene::ShowResult(const FinishedUserPvpResult& result) {
  const char* champions = result.is_one_day ? "MSG_PVP1DAY_LEAGUE_FIRST_PLACE_RESULT_FIRST_TEXT" : "MSG_PVP_LEAGUE_FIRST_PLACE_RESULT_FIRST_TEXT";
  e_firstPlaceResultPresenter->SetFirstRankObjVisible(result.pvp_ranking == 1);
  e_firstPlaceResultPresenter->SetTournamentNameText(NameOf(result) + "\n" + Say(champions));
}
void PvpLeagueFirstPlaceResultScene::EndLoadScene() {
  if (Results().empty()) ask::scenes.enter(SceneName::PVP_TOURNAMENT_DETAILS);
  else if (Results().front().pvp_ranking != 1) Tell(Results().front());
}
void PvpLeagueFirstPlaceResultScene::ClickNextButton() {
  using Lock = ButtonExclusiveControl;
  if (Results().empty() || !Lock::GetInstance().Lock(Lock::Layer::Global)) return;   // the next screen gives it back
  Sound::PlayDecideSE();
  Tell(Results().front());
}
void PvpLeagueFirstPlaceResultScene::Tell(const FinishedUserPvpResult& result) {
  DialogManager::Instance().CallSecretaryDialog(Say("MSG_HEADER_SCENE_PVP_LEAGUE_FIRST_PLACE_RESULT"), WordsFor(result), {this, [this] {
    GoOn();
  }});
}

// The server never learns what was told. Tournaments of a single day count below 0: both kinds have the same numbers.
static void Remember(const FinishedUserPvpResult& told) {
  SaveData& saved = SaveDataManager::Data();
  if (told.is_one_day) std::erase(saved.mPlayedPvp1DayIds, told.pvp_schedule_id);
  saved.mSeenPvpPlacings.push_back(told.is_one_day ? -told.pvp_schedule_id : told.pvp_schedule_id);
  SaveDataManager::Save();
}
void PvpLeagueFirstPlaceResultScene::GoOn() {
  const FinishedUserPvpResult told = Results().front();
  Remember(told);
  Results().erase(Results().begin());
  if (!Results().empty()) return ask::scenes.enter(SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT);
  ask::scenes.enter(told.is_one_day ? SceneName::PVP_1DAY : SceneName::PVP_TOURNAMENT_DETAILS);
}

}  // namespace game
