// How the formation screen finds out what it is open for, and whom it shows.
#include "engine/core/world.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/match/the_game.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/net/team_requesters.h"
#include "game/scenes/formation/bench_manager.h"
#include "game/scenes/formation/drag_panel.h"
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/formartion_list.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/front_board_manager.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/scenes/formation/tactical_manager.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/team/free_places.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/footballers/club_house_panel.h"
#include "game/ui/footballers/player_panel.h"
#include "game/ui/footballers/sort_manager.h"
#include "game/ui/loading/now_loading_image.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/teams/team_strength.h"

namespace game {

using GameMode = GameStateManager::GameMode;
using MatchType = TheGame::MatchType;

static bool IsRematch() { return GameStateManager::mIsReMatch && !GameStateManager::disableRematchFlag; }

FormationMenu::Type FormationEditMenu::FindType() const {
  const GameMode mode = GameStateManager::mGameMode;
  const bool signs_up = GameStateManager::mIsDeckSignUp;
  if (m_isHalf) return m_game->mMatchType == MatchType::PvpTournament ? Type::PVP_SCORE : Type::SCORE;
  if (IsRematch()) return Type::REMATCH;
  if (signs_up && mode == GameMode::Cup) return Type::ENTRY;
  if (signs_up && mode == GameMode::PvpTournament) return Type::PVP_ENTRY;
  if (signs_up && mode == GameMode::Pvp1Day) return Type::PVP_1DAY_ENTRY;
  if (TeamManager::mOtherClubInfo) return Type::SURVEY;
  if (!m_game) return Type::EDIT;
  switch (m_game->mMatchType) {
    case MatchType::RepresentationGame:
    case MatchType::RegulationRepresentationGame: return Type::BRIEFING;
    case MatchType::PvpTournament: return Type::PVP_SELECT;
    case MatchType::Pvp1Day: return Type::PVP_1DAY_FIRST_HALF;
    default: return Type::SELECT;
  }
}

// He has left the league's page to make his line-up for it.
static bool IsForLeague() {
  return CareerDataManager::Instance().mIsSituation && SceneChanger::Instance().GetNowScene() == SceneName::CAREER;
}
// Habits and the pitch work differently while a match is on.
void FormationEditMenu::FindGame() {
  auto& teams = TeamManager::GetInstance();
  m_game = TheGame::Current();
  if (m_game && m_game->IsOver()) m_game = nullptr;
  m_isHalf = m_game && m_game->match.mIsSecondHalf;
  GameStateManager::mFormationEditIs2ndHalf = m_isHalf;
  teams.mIsForLeague = !m_game && IsForLeague();
  if (!m_game) return;
  if (!teams.mOpposingTeam) teams.mOpposingTeam = m_game->match.mOpposingTeam;
  if (!teams.mMatch) teams.mMatch.emplace();
  if (m_isHalf) teams.mMatch->half_time = m_game->match.GetHalfTime();
}

static bool IsPvp() {
  const GameMode mode = GameStateManager::mGameMode;
  return mode == GameMode::PvpTournament || mode == GameMode::Pvp1Day;
}
// Those modes whose decks may have changed at the server, or be entered somewhere.
static bool AreDecksFetched() {
  const GameMode mode = GameStateManager::mGameMode;
  return mode == GameMode::Top || mode == GameMode::Career || IsPvp();
}
static void Rest(Team& team, bool with_stamina) {
  if (with_stamina) team.ResetPlayersStamina();
  team.ResetPlayersParamInGame();
}

engine::Step<> FormationEditMenu::Load() {
  auto& teams = TeamManager::GetInstance();
  const bool goes_on = m_isHalf || IsRematch() || TeamManager::mOtherClubInfo;
  if (!goes_on && AreDecksFetched() && !co_await LoadDecks()) co_return;   // the failure leads to the title
  if (GameStateManager::GetAllTeamData().empty()) co_return;   // there is no club
  if (!goes_on) OpenDeck();
  teams.mNowShowing = TeamManager::mOtherClubInfo ? teams.mOpposingTeam : teams.mPlayerTeam;
  if (!teams.mNowShowing) co_return;
  if (m_game && !m_isHalf) {
    m_game->match.mPlayerTeam = teams.mPlayerTeam;   // new rules have made a new side
    Rest(*teams.mPlayerTeam, true);
    if (teams.mOpposingTeam) Rest(*teams.mOpposingTeam, !IsRematch());   // who plays again is as tired as he was
  }
  SetViews();
  ShowTeam(false);
  ShowReserves();
  for (auto* strength : object().AllBelow<TeamStrengthUiPresenter>()) strength->Begin(*teams.mNowShowing);   // until now it has changed by itself
  if (NowLoadingImage::IsEnable()) NowLoadingImage::Instance().Disable(true);
}
void FormationEditMenu::SetViews() {
  e_tacticalList->Init(m_type, m_game != nullptr);
  e_start->Init(*this, m_game, m_type);
  e_bench->SetLarge(m_isHalf);
  e_substitutionPanel->SetActive(m_isHalf);
  for (auto& panel : e_field->ePlayer) panel->SetHeaderStaminaEnable(m_game != nullptr);
  e_bench->SetHeaderStaminaEnable(m_game != nullptr);
  e_lockerRoom->SetActive(m_type == Type::EDIT);
  if (m_type == Type::EDIT) e_clubHousePanel->Init();
  PlayerPanel::ResetView();
  e_drag->InitLink();
}

engine::Step<bool> FormationEditMenu::LoadDecks() {
  auto reply = std::make_shared<GetUserTeamApiRequester>();
  if (!co_await Ask(reply)) {
    if (reply->mResultCode == ResultCode::UserNotFound) {
      GameStateManager::mIsDeckSignUp = false;
      DestroyGameInfo();
    }
    co_return false;
  }
  GameStateManager::OwnedFootballerDataReSetup(reply->mUserFootballers);
  GameStateManager::mFomationData.UpdateData(reply->mFormationIds);
  m_hadGaps = AddTeamDataEmpty(reply->mUserTeams, GameStateManager::mOwnedFootballerData.mValue());
  GameStateManager::UpdateTeamData(reply->mUserTeams);
  co_return true;
}

// 0: the main one.
static int DeckNumOf(const TheGame* game) {
  const GameMode mode = GameStateManager::mGameMode;
  if (mode == GameMode::Arena) return GameStateManager::GetCurrentArenaMainDeckNum();
  const bool is_for_country = game && (game->mMatchType == MatchType::RepresentationGame ||
                                       game->mMatchType == MatchType::RegulationRepresentationGame);
  const PvpTournamentInfo& chosen = GameStateManager::mCurrentPvpTournamentData;
  if (chosen.mSelectCupType != CUP_TYPE::PVP_CUP) return 0;
  if (mode == GameMode::PvpTournament) return GameStateManager::GetCupDeckNum(chosen.mSelectCupScheId);   // as he left it there
  if (mode != GameMode::Career || !is_for_country) return 0;
  auto& cups = chosen.mPossibilityCup.current_cups;
  const auto entered = std::ranges::find(cups, static_cast<int>(CUP_TYPE::PVP_CUP), &CurrentCup::cup_type);
  return GameStateManager::GetCupDeckNum(entered == cups.end() ? 0 : entered->target_schedule_value.value_or(0));
}

void FormationEditMenu::OpenDeck() {
  auto& teams = TeamManager::GetInstance();
  teams.LoadDefaultPlayerTeam();
  const int deck_num = DeckNumOf(m_game.get());
  const bool is_other = deck_num != teams.mEditTeam.GetCurrentEditDeckNum() && GameStateManager::GetTeamData(deck_num);
  if (is_other && teams.mEditTeam.ChangeCurrentDeck(deck_num)) teams.SwitchPlayerTeam();
  const bool is_pvp = m_type == Type::PVP_ENTRY || m_type == Type::PVP_1DAY_ENTRY;
  if (is_pvp) teams.mEditTeam.mEntryCupType = m_type == Type::PVP_ENTRY ? CUP_TYPE::PVP_CUP : CUP_TYPE::PVP_1DAY;
  if (!std::exchange(m_hadGaps, false)) return;
  teams.mEditTeam.m_isEditing = true;   // whoever leaves is asked to save
  Answer({.text = Say(is_pvp ? "MSG_PVP_ENTRY_TEAM_FORMATION_CONFIRMATION_DIALOG_NOT_HAVE_NFT"
                             : "MSG_FORMATION_D_ERROR_NOT_OWNED_FOOTBALLER")});
}

// ---- its life

// What the deck was entered for last time only counts when it is opened for the same tournament.
static void ForgetEntry(FormationMenu::Type type) {
  using enum FormationMenu::Type;
  auto& edit = TeamManager::GetInstance().mEditTeam;
  const PvpTournamentInfo& chosen = GameStateManager::mCurrentPvpTournamentData;
  const bool is_entry = type == ENTRY || type == PVP_ENTRY || type == PVP_1DAY_ENTRY;
  if (is_entry && edit.mEntryCupType == chosen.mSelectCupType && edit.mEntryScheduleValue == chosen.mSelectCupScheId) return;
  edit.mEntryCupType = CUP_TYPE::INVALID;
  edit.mEntryScheduleValue.reset();
}

void FormationEditMenu::Init() {
  m_nextState = State::INVALID;
  sSuspendNextScene = SceneName::TOP;
  TeamManager::GetInstance().IsPlayingTacticsSkillEffect = false;   // that was for the visit in which they came
  FindGame();
  m_type = FindType();
  ForgetEntry(m_type);
  auto& menu = MenuCommon::Instance();
  menu.SetOnButtonClickReturnCallback({this, [this] { BackToScene(); }});
  menu.SetOnLeaveCallback({this, [this](SceneName where) { Leave(where); }});
  menu.SetOnButtonClickInfoCallback({this, [this] { OnClickInfo(); }});
  using enum MenuCommon::MENU_TYPE;
  if (m_isHalf) menu.ChangeMenuType(IsPvp() ? FORMATION_HALF_TIME_NORETURN : FORMATION_HALF_TIME);
  load_began_ = engine::Clock::unscaled;
  loading_ = Load();
}

// The screen stays covered for a moment; a longer wait has the loading picture.
bool FormationEditMenu::GetReady() {
  if (!IsLoading()) return true;
  if (engine::Clock::unscaled - load_began_ < 0.4) return false;
  auto& picture = NowLoadingImage::Instance();
  picture.SetProgressActive(false);
  picture.SetTipsActive(true);
  picture.SetTipsType(2);
  picture.Enable();
  return true;
}

void FormationEditMenu::ShowTitle() { e_frontboard->ShowScore(m_type, m_game.get()); }

void FormationEditMenu::Exit() {
  auto& teams = TeamManager::GetInstance();
  const bool still_loads = IsLoading();
  const bool plays_career = HasKickedOff() && !m_isHalf && m_game->mMatchType == MatchType::CareerMatch;
  loading_.Stop();
  if (still_loads && NowLoadingImage::IsEnable()) NowLoadingImage::Instance().Disable(false);   // it would cover all that follows
  LetGo();
  MenuCommon::Instance().SetRayCasterEnable(true);   // kick-off has taken its touches
  e_drag->PutDown();
  e_formationList->QuitFormationList();
  PlayerSort::SortManager::CloseOpen();
  CloseWindows();
  teams.mNowShowing = teams.mPlayerTeam;
  if (std::exchange(TeamManager::mOtherClubInfo, false)) teams.DestroyOpposingTeam();
  else if (!m_isHalf && teams.mPlayerTeam) teams.mPlayerTeam->UpdateFieldAndSubUniformNumber();
  if (plays_career) CareerDataManager::Instance().SetIsPlayStatus();
  GameStateManager::mFormationEditIs2ndHalf = false;
  m_game = nullptr;
}

}  // namespace game
