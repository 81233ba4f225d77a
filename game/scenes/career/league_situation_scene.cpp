#include "game/scenes/career/league_situation_scene.h"

#include "engine/ui/text.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/scenes/career/career_mode_scene.h"
#include "game/session/game_state_manager.h"
#include "game/ui/career/raid_battle_log_window.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/rewards/mission_awards.h"
#include "game/ui/widgets/remaining_time.h"

namespace game {

using GameCommon = GameCommonManager;

COMPONENT(LeagueSituationScene, engine::Component, league_step, rank_label, score, goal_difference, winning, match_kind,
          team_name, rank_icon, streak, legend_info, area_picture, own_emblem, opponent_emblem, time_panel, missions,
          prize_icons, remaining, OnButtonClickRaking, OnButtonClickMissionInfo, OnButtonClickLegendInfo,
          OnButtonClickStarters, OnButtonClickGiveUp, OnButtonClickGetReady)

static CareerDataManager& Career() { return CareerDataManager::Instance(); }
static MasterRow<CareerLeaguesData> League() { return CareerLeaguesDataManager::Get(Career().GetLeagueId()); }
static int Stars() {
  auto* known = Career().GetResponseLeagueData(Career().GetLeagueId());
  return known ? known->clear : 0;
}

void LeagueSituationScene::OnEnable() {
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetOnButtonClickReturnCallback({this, [this] { OnButtonClickBack(); }});
  ShowStanding();
  ShowOpponent();
  ShowPrizes();
  ShowTime();
}

// ---- what is shown

void LeagueSituationScene::ShowStanding() {
  const CareerDataManager& career = Career();
  league_step->SetText(Say("MSG_MATCH_BEFORE_T_MATCHCLASS_01", career.GetAreaName(), career.GetLeagueName(),
                           career.GetCareerLeagueOfficalGameNum(), career.GetCareerLeagueOfficalGameNumMax()));
  const int place = career.PlayedGames() ? career.GetMyRanking() : 0;
  GameCommon::SetRankingIconImage(rank_icon.Get(), place);
  rank_label->SetText(place == 0 ? Say("MSG_COMMON_T_HYPHEN") : place <= 3 ? "" : std::to_string(place));
  score->SetText(Say("MSG_COMMON_T_RESULT02", career.GetMyWin(), career.GetMyDraw(), career.GetMyLose()));
  goal_difference->SetText(Say("MSG_COMMON_T_RESULT05_GD_PTS",
                               GameCommon::GetSignedString(career.GetMyGoalDiff()), career.GetMyPoint()));
  const int wins = career.mUserCareerLeagueResult ? career.mUserCareerLeagueResult->consecutive_victory : 0;
  streak->SetActive(wins > 1);
  winning->SetText(Say("MSG_GAME_T_WINNINGSTREAK_INFO", wins));
}
void LeagueSituationScene::ShowOpponent() {
  const CareerDataManager& career = Career();
  auto area = CareerAreasDataManager::Get(career.GetAreaId());
  area_picture->SetActive(area && GameCommon::ChangeImage(area_picture.Get(), area->LoadPanel()));
  match_kind->SetText(Say(career.IsCareerLeagueOfficalGame() ? "MSG_GAME_T_REGULARMATCH" : "MSG_COMMON_T_EXHIBITIONMATCH"));
  auto& club = GameStateManager::mUserData.mValue();
  GameCommon::SetEmblemItemImage(own_emblem.Get(), club ? club->emblem_item_id.value_or(0) : 0);
  GameCommon::SetEmblemItemImage(opponent_emblem.Get(), career.mEmblemNo());
  team_name->SetText(Say("MSG_GAME_T_NEXTOPPONENT", career.mNextMatchUser ? career.mNextMatchUser->club_name : ""));
}
void LeagueSituationScene::ShowPrizes() {
  auto league = League();
  missions->SetMissionData(league ? MissionAwardPanel::OfLeague(*league, Stars()) : std::vector<MissionAwardPanel::MISSION_PARAM>{});
  legend_info->SetActive(league && league->IsAdventRaid());
  const std::vector<AwardItem> finds = Career().mDropAwardItemList();
  auto* known = Career().GetResponseLeagueData(Career().GetLeagueId());
  for (size_t i = 0; i < prize_icons.size(); ++i) {
    prize_icons[i]->SetEnable(i < finds.size());
    if (i >= finds.size()) continue;
    prize_icons[i]->SetParam(finds[i]);
    prize_icons[i]->SetTaken(known && CareerDataManager::IsNoFlag(known->league_drops, static_cast<int>(i)));
  }
}
void LeagueSituationScene::ShowTime() {
  double seconds = 0;
  const bool is_limited = Career().GetLeagueLimitTime(seconds);
  time_panel->SetActive(is_limited);
  if (!is_limited) return;
  remaining->SetType(RemainingTime::RemainingType::DETAIL_DAY_2, RemainingTime::WarningType::HOUR_1);
  remaining->SetTimer(seconds, true);
}

// ---- buttons

void LeagueSituationScene::OnButtonClickBack() {
  Career().mIsLeagueClear = true;   // back to the leagues of this area
  CareerModeScene::Instance()->OpenAreas();
}
void LeagueSituationScene::OnButtonClickRaking() {
  Sound::PlayDecideSE();
  CareerModeScene::Instance()->OpenRanking();
}
void LeagueSituationScene::OnButtonClickMissionInfo() {
  Sound::PlayDecideSE();
  if (auto league = League()) MissionAwardDialog::Open(MissionAwardPanel::OfLeague(*league, Stars()));
}
void LeagueSituationScene::OnButtonClickLegendInfo() {
  Sound::PlayDecideSE();
  RaidBattleLogWindow::Open("MSG_LEGENDLIST_T_LEAGUEHEADLINE", {}, Career().GetLeagueId());
}

bool LeagueSituationScene::TellIfClosed() {
  double seconds = 0;
  if (!Career().IsExistLeagueLimitTime() || Career().GetLeagueLimitTime(seconds)) return false;
  DialogManager::Instance().CallAppliDialogBase(Say("MSG_GAME_D_FINISHEVENT"), BaseDialog::ButtonType::Ok,
                                                [](Dialog&, int) { CareerRoad::GotoCareerBlankToBack(); });
  return true;
}
void LeagueSituationScene::OnButtonClickStarters() {
  Sound::PlayDecideSE();
  if (TellIfClosed()) return;
  GameStateManager::mGameMode = GameStateManager::GameMode::Career;
  Career().mIsSituation = SceneChanger::Instance().SceneChange(SceneName::FORMATION, true);
}
void LeagueSituationScene::OnButtonClickGetReady() {
  Sound::PlayDecideSE();
  if (!TellIfClosed()) CareerRoad::GetLeagueInfo();
}
void LeagueSituationScene::OnButtonClickGiveUp() {
  Sound::PlayDecideSE();
  if (!work_.running() && !TellIfClosed()) work_ = GiveUp();
}
engine::Step<> LeagueSituationScene::GiveUp() {
  const std::string question = Say("MSG_GAME_D_RETIRE", Career().GetLeagueName());
  if (co_await AnswerForGood({.text = question, .buttons = BaseDialog::ButtonType::YesNoClose}) != BaseDialog::Result::Yes) co_return;
  if (co_await CareerRoad::SendRetireLeague(Career().GetLeagueId())) OnButtonClickBack();
}

}  // namespace game
