#include "game/scenes/match/match_scene.h"

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/fade_while.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/net/tutorial_event_data.h"
#include "game/render/avatar/kits.h"
#include "game/render/avatar/portrait.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/scenes/match/club_panel.h"
#include "game/scenes/match/match_tutorial.h"
#include "game/scenes/match/result/result_window_manager.h"
#include "game/scenes/match/result/stats_window_manager.h"
#include "game/session/game_state_manager.h"
#include "game/session/match_points.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/kit/club_colors.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/remaining_time.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(MatchScene, SceneBaseInMenuCommon, e_player, e_opponent, e_ourCaptain, e_theirCaptain, e_theirColors, e_before,
          e_deadline, e_league, e_round, e_match, e_grade, e_remainingTime, e_next, e_winsToGo, e_points, e_neededPoints, e_price,
          e_cost, e_costIcon, e_stamina, e_progress, e_start, e_result, e_stats, e_matchTutorial, GoToFormationScene)

using Lock = ButtonExclusiveControl;

static bool IsAfterMatch() { return TheGame::Current() && TheGame::Current()->IsOver(); }

// ---- what is seen

void MatchScene::OnCreate() {
  SceneBaseInMenuCommon::OnCreate();
  MatchPoints::came_back.Subscribe(this, [this] { Refresh(); });
  GameStateManager::mUserData.mOnSetup().Subscribe(this, [this](auto&) { Refresh(); });
}
void MatchScene::init() {
  SceneBaseInMenuCommon::init();
  day_ = MatchDay::Read();
  if (!IsAfterMatch()) MatchDay::MakeOpponent();
  MenuCommon::Instance().SetFooterLastScene(MenuDefine::FOOTER_MENUS::GAME);
  for (auto& part : e_before) part->SetActive(!IsAfterMatch());
  if (IsAfterMatch()) return GoToResultScene();
  e_result->object().SetActive(false);
  e_stats->object().SetActive(false);
  MenuCommon::Instance().ChangeMenuType(MenuDefine::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetOnButtonClickReturnCallback({this, [this] { OnButtonClickBack(); }});
  ShowMatch();
}
void MatchScene::EndLoadScene() {
  SceneBaseInMenuCommon::EndLoadScene();
  using enum MatchDay::Type;
  const bool is_league = day_.type == CAREER_OFFICIAL || day_.type == CAREER_FRIEND;
  Sound::Play(is_league ? Sound::BGM::ID_005 : day_.type == CAREER_RAID ? Sound::BGM::ID_007 : Sound::BGM::ID_006, true);
  if (IsAfterMatch()) return (void)ShowResult();
  MenuCommon::Instance().UpdateSceneNameDirect(day_.title);
  e_matchTutorial->Initialize(false);
}
void MatchScene::exit() {
  MenuCommon::Instance().SetOnButtonClickReturnCallback(nullptr);
  SceneBaseInMenuCommon::exit();
}
void MatchScene::OnFrame() {
  const bool has_way_back = !IsAfterMatch() || e_stats->object().active_self();
  if (!e_matchTutorial->IsRunning() && has_way_back) SceneBaseInMenuCommon::OnFrame();   // the back key
}

// His points come back, and out of the chat he may have opened his club's page and changed what he found there.
void MatchScene::Refresh() {
  if (!object().active() || IsAfterMatch()) return;
  day_.ours = MatchDay::Read().ours;
  e_player->Show(day_.ours);
  ShowCost();
}
void MatchScene::ShowMatch() {
  e_player->Show(day_.ours);
  e_opponent->Show(day_.theirs);
  ShowCaptains();
  ShowDeadline();
  ShowLeague();
  ShowCost();
}

static void ShowCaptain(Portrait& portrait, const Team& team, const Kit& kit) {
  const Player* captain = team.GetRolePlayerData(Team::Captain);
  if (!captain || captain->IsKeeper()) captain = team.mFieldPlayers[0].get();
  auto* row = captain ? team.rules().pc_footballers.Find(captain->FootballerID()) : nullptr;
  if (!row) return portrait.Clear();
  PlayerAvatar::AvatarInfomation looks;
  looks.SetInfomation({row->GetPersonAvatarInfomation(), kit.uniform, captain->mUniformNumber, captain->FootballerID()}, kit.image);
  portrait.Show(looks);
}
void MatchScene::ShowCaptains() {
  auto& teams = TeamManager::GetInstance();
  if (teams.mPlayerTeam) ShowCaptain(*e_ourCaptain, *teams.mPlayerTeam, Kit::OfTeam(*teams.mPlayerTeam, false));
  if (!teams.mOpposingTeam) return e_theirCaptain->Clear();
  const Kit theirs = Kit::OfTeam(*teams.mOpposingTeam, false);
  ShowCaptain(*e_theirCaptain, *teams.mOpposingTeam, theirs);
  ShowTheirColors(theirs);
}
void MatchScene::ShowTheirColors(const Kit& kit) {
  const auto shirt = kit.image ? ShirtColors::Of(*kit.image) : std::nullopt;
  if (!shirt) return;
  e_theirColors->Set(shirt->first, shirt->second);
  for (auto* palette : e_stats->object().AllBelow<ClubPalette>()) palette->Set(shirt->first, shirt->second);
}

void MatchScene::ShowDeadline() {
  const bool is_raid = day_.type == MatchDay::Type::CAREER_RAID;
  e_remainingTime->SetType(RemainingTime::RemainingType::DETAIL_MINUTE,
                           is_raid ? RemainingTime::WarningType::MINUTE_1 : RemainingTime::WarningType::HOUR_1);
  const auto left = day_.SecondsLeft();
  const bool is_told = left && e_remainingTime->IsDisplay(*left);   // some areas are there for years
  e_deadline->SetActive(is_told);
  if (!is_told) return;
  e_remainingTime->SetTime(day_.zone, day_.end_at, true);
}
void MatchScene::ShowLeague() {
  e_league->SetActive(day_.needed_points > 0);
  e_next->SetText(day_.needed_points > 0 ? day_.next : "");   // no points lead there
  e_round->SetText(day_.round);
  e_match->SetText(day_.match);
  e_grade->object().SetActive(day_.grade > 0);
  if (day_.grade > 0) e_grade->SetSprite("Scene/Match/Sprite/Grade0" + std::to_string(day_.grade - 1));
  if (day_.needed_points < 1) return;
  e_winsToGo->SetText(Say("MSG_MATCH_BEFORE_T_WINS_TO_GO", day_.WinsToGo()));
  e_points->SetText(std::to_string(day_.points));
  e_neededPoints->SetText(Say("MSG_MATCH_BEFORE_T_OF_POINTS", day_.needed_points));
  e_progress->SetPoint(day_.points, day_.needed_points);
}

// The first match is on the house.
static int Cost(const MatchDay& day) {
  return HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE) ? day.cost : 0;
}
static int Held(const MatchDay& day) {
  auto& club = GameStateManager::mUserData.mValue();
  if (!club) return 0;
  return day.CostsGuildPoints() ? club->guild_point : club->match_point + club->match_point_over_flow;
}
void MatchScene::ShowCost() {
  const int cost = Cost(day_), held = Held(day_);
  const bool is_enough = held >= cost, is_guilds = day_.CostsGuildPoints();
  e_price->SetActive(day_.HasPrice());
  e_cost->SetText(Say(is_guilds ? "MSG_CUP_T_GUILD_COST" : "MSG_MATCH_BEFORE_T_COST", cost));
  e_costIcon->SetSprite(is_guilds ? "icon_yarn" : "icon_whistle");
  e_stamina->SetText(is_enough ? Say("MSG_MATCH_BEFORE_T_STAMINA", held, held - cost) : Say("MSG_MATCH_BEFORE_T_TOO_FEW", held));
  const bool has_opponent = TeamManager::GetInstance().mOpposingTeam != nullptr;
  e_start->Refuse(!has_opponent ? "MSG_MATCH_BEFORE_D_NO_OPPONENT" : is_enough ? "" : is_guilds ? "MSG_CUP_D_NO_GUILD_POINTS" : "MSG_MATCH_BEFORE_D_NO_POINTS");
}

// ---- on to the line-up

double MatchScene::NeedTime() { return GameStateManager::mGameMode == GameStateManager::GameMode::Arena ? 1200 : 600; }

void MatchScene::GoToFormationScene() {
  if (!Lock::GetInstance().Lock(Lock::Layer::Global)) return;
  Sound::PlayDecideSE();
  GetReady();
}
engine::Task<> MatchScene::GetReady() {
  if (Held(day_) >= Cost(day_) && TeamManager::GetInstance().mOpposingTeam && co_await CheckTime() && co_await FadeWhile(day_.FetchHelpers()))
    co_return Begin();
  Lock::GetInstance().Unlock(Lock::Layer::Global);
}
engine::Task<bool> MatchScene::CheckTime() {
  const auto left = day_.SecondsLeft();
  if (!left || *left > NeedTime()) co_return true;
  if (*left > 0)
    co_return co_await Answer({.text = day_.EndsSoon(), .buttons = BaseDialog::ButtonType::YesNoClose}) == BaseDialog::Result::Yes;
  co_await Answer({.text = Say("MSG_MATCH_BEFORE_D_JUSTBEFORE_05")});
  GoBack();
  co_return false;
}
void MatchScene::Begin() {
  auto& teams = TeamManager::GetInstance();
  auto game = TheGame::Begin(teams.mPlayerTeam, teams.mOpposingTeam);
  day_.Prepare(*game);
  teams.ApplyEffects();
  if (!SceneChanger::Instance().SceneChange(SceneName::FORMATION, true)) StayHere();
}

}  // namespace game
