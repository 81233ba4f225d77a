// How a player leaves the formation screen, and what he is asked before.
#include "game/app/button_exclusive_control.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/career/last_match.h"
#include "game/app/match/league_reports.h"
#include "game/app/match/the_game.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/scenes/formation/formartion_list.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/start/chosen_tournament.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/footballers/sort_manager.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using engine::Task;
using MatchType = TheGame::MatchType;
using Buttons = BaseDialog::ButtonType;
using Result = BaseDialog::Result;
using State = FormationMenu::State;

static Task<Result> AskPlayer(std::string text, Buttons buttons = Buttons::YesNoClose) {
  return Answer({.text = std::move(text), .buttons = buttons});
}

// One way at a time; the lock stays with whoever leaves.
void FormationEditMenu::BackToScene() { if (!CloseWindow()) Leave(SceneName::INVALID); }
bool FormationEditMenu::CloseWindow() {
  if (PlayerSort::SortManager::CloseOpen()) return true;
  if (!e_formationList->IsOpen()) return false;
  e_formationList->QuitFormationList();
  return true;
}

// INVALID: back to where he came from. A match that he gives up leads to its own screen.
Task<> FormationEditMenu::Leave(SceneName where) {
  auto& lock = ButtonExclusiveControl::GetInstance();
  if (!lock.Lock(ButtonExclusiveControl::Layer::Global)) co_return;
  const State next = co_await FindWayOut();
  if (next == State::INVALID) lock.Unlock(ButtonExclusiveControl::Layer::Global);
  else m_nextState = next;
  if (next != State::END || where == SceneName::INVALID) co_return;
  sSuspendNextScene = where;
  m_nextState = State::GIVEUPEND;
}
bool FormationEditMenu::HasKickedOff() const {
  if (!m_game || m_game->mIsStarting || m_game->mResendOnly()) return false;
  const GameResult& result = m_game->match.mGameResult;
  return (m_isHalf ? result.SecondHalfResults : result.FirstHalfResults)[0] != nullptr;
}
// Whoever was led away without being asked, as by an error, is through with all that this screen was open for. Elsewhere,
// the main line-up is on the pitch, whichever he has looked at.
void FormationEditMenu::LetGo() {
  auto& teams = TeamManager::GetInstance();
  GameStateManager::mIsDeckSignUp = teams.mIsForLeague = false;
  if (HasKickedOff()) return;
  if (m_game) DestroyGameInfo();
  if (m_type == Type::SURVEY || !teams.mPlayerTeam) return;
  if (teams.mEditTeam.m_isEditing || teams.GetNewMainDeckNum()) teams.LoadDefaultPlayerTeam();
  else teams.ApplyEffects();   // what that match's or tournament's pitch did to the side ends with it
}

Task<State> FormationEditMenu::FindWayOut() {
  const auto& teams = TeamManager::GetInstance();
  if (m_isHalf) co_return co_await GiveUp();
  if (m_type == Type::REMATCH) co_return co_await GiveUpRematch();
  if (m_type == Type::ENTRY || m_type == Type::PVP_ENTRY) co_return co_await LeaveEntry();
  const bool is_kept = m_type == Type::SURVEY || !teams.mEditTeam.m_isEditing;
  if (is_kept || (m_game && teams.mPlayerTeam->GetSettingFriendPlayerNum())) co_return End();
  co_return co_await (m_type == Type::PVP_SELECT ? Discard() : LeaveEdited());
}
State FormationEditMenu::End() {
  if (m_type == Type::SURVEY) return State::END;   // what waits behind it goes on
  GameStateManager::mIsDeckSignUp = false;
  DestroyGameInfo();
  return State::END;
}

Task<State> FormationEditMenu::LeaveEdited() {
  const Result wish = co_await AskPlayer(Say("MSG_FORMATION_D_DECKCHECK_01"));
  if (wish == Result::Yes) co_return co_await e_start->SaveTeam() ? End() : State::INVALID;
  co_return wish == Result::No ? co_await Discard() : State::INVALID;
}
Task<State> FormationEditMenu::Discard() {
  if (co_await AskPlayer(Say("MSG_FORMATION_D_DECKCHECK_02")) != Result::Yes) co_return State::INVALID;
  TeamManager::GetInstance().mEditTeam.Reset();
  TeamManager::GetInstance().SwitchPlayerTeam();   // the side on the pitch forgets them, too
  co_return End();
}
Task<State> FormationEditMenu::LeaveEntry() {
  const auto tournament = ChosenTournament::Get();
  if (!EditTeamData::IsEntryFlag() && tournament && tournament->IsOpen()) {   // else it has closed meanwhile
    const Result wish = co_await AskPlayer(Say("MSG_FORMATION_D_MATCH_ENTRY_03"));
    if (wish == Result::Yes) co_return co_await e_start->EntryAction() ? State::GIVEUPEND : State::INVALID;   // to what he is in now
    const bool leaves = wish == Result::No && co_await AskPlayer(Say("MSG_FORMATION_D_MATCH_ENTRY_04")) == Result::Yes;
    if (!leaves) co_return State::INVALID;
  }
  co_return TeamManager::GetInstance().mEditTeam.m_isEditing ? co_await LeaveEdited() : End();
}

// ---- matches that are given up

static std::string GiveUpWords(const TheGame& game) {
  const std::string others = PlainName(game.match.mOpposingTeam->mTeamName);
  switch (game.mMatchType) {
    case MatchType::CareerMatch: return Say("MSG_FORMATION_D_EXIT_MATCH_01");
    case MatchType::CareerRaidMatch:
      return Say("MSG_FORMATION_D_EXIT_MATCH_02", others);
    case MatchType::GuildMatch: return Say("MSG_GUILDCUP_D_GUILDCUPRESULT1");
    case MatchType::ArenaMatch: return Say("MSG_FORMATION_D_EXIT_ARENA_MATCH_01");
    default: return Say("MSG_FORMATION_D_EXIT_MATCH_03");
  }
}
static std::string WhyNot(const TheGame::Answer& answer, MatchType match) {
  const bool plays_on = match == MatchType::PvpTournament || match == MatchType::Pvp1Day;   // also after its end
  return answer.is_late && plays_on ? Say("MSG_PVP_PLAY_INVALID_MATCH_DIALOG") : answer.message;
}
// Whatever the server says to it, he has left the match.
Task<State> FormationEditMenu::GiveUp() {
  const Question question{.text = GiveUpWords(*m_game), .buttons = Buttons::YesNoClose};
  if (co_await AnswerForGood(question) != Result::Yes) co_return State::INVALID;
  const auto game = m_game;
  const TheGame::Answer answer = co_await game->GiveUp();
  if (!answer.success && !answer.message.empty()) co_await AskPlayer(WhyNot(answer, game->mMatchType), Buttons::Ok);
  if (TheGame::Current() != game) co_return State::INVALID;   // the player has been led away meanwhile
  const auto league = std::dynamic_pointer_cast<LeagueReports>(m_game->reports);
  if (league && league->settled) co_await CareerRoad::AfterMatch(league->settled), LastMatch::Heard();   // it counts for the table
  SetSceneAfterMatch();
  DestroyGameInfo();
  co_return State::GIVEUPEND;
}
Task<State> FormationEditMenu::GiveUpRematch() {
  const Result wish = co_await AskPlayer(Say("MSG_FORMATION_D_EXIT_REMATCH_01"), Buttons::YesNo);
  if (wish != Result::Yes) co_return State::INVALID;
  DestroyGameInfo();
  GameStateManager::mIsReMatch = false;
  co_return State::GAMESTOPEND;
}
// Career goes on with its leagues, or with the final table of the one that has ended.
static void TellCareer() {
  auto& career = CareerDataManager::Instance();
  if (!career.IsPrevCareerLeagueOfficalGame()) return;
  (career.mNextMatchUser ? career.mIsLeagueClear : career.mIsResultRanking) = true;
}
void FormationEditMenu::SetSceneAfterMatch() {
  switch (m_game->mMatchType) {
    case MatchType::FriendlyMatch: sSuspendNextScene = SceneName::TOP; return;
    case MatchType::CareerMatch:
    case MatchType::CareerRaidMatch:
      sSuspendNextScene = CareerDataManager::Instance().m_isPromoted ? SceneName::LEAGUE_PROMOTION_RESULT : SceneName::CAREER;
      return TellCareer();
    case MatchType::RepresentationGame:
    case MatchType::RegulationRepresentationGame:
    case MatchType::GuildMatch: sSuspendNextScene = SceneName::CUP; return;
    case MatchType::PvpTournament: sSuspendNextScene = SceneName::PVP_TOURNAMENT_DETAILS; return;
    case MatchType::Pvp1Day: sSuspendNextScene = SceneName::PVP_1DAY; return;
    default: return;
  }
}

// The match that this screen was open for, with the other side and its ground, and what the player has changed without
// saving it. One that only waits behind it, as at full time, goes on.
void FormationEditMenu::DestroyGameInfo() {
  auto& teams = TeamManager::GetInstance();
  if (std::exchange(m_game, nullptr)) {
    ask::match.destroy();
    ask::match.destroy_stadium();
    teams.mMatch.reset();
    teams.DestroyOpposingTeam();
  }
  if (!teams.mPlayerTeam) return;
  if (std::exchange(teams.mPlayerTeam->mIsUseGuildUniform, false)) GameStateManager::ClearGuildUniform();
  const bool has_guests = teams.mPlayerTeam->GetSettingFriendPlayerNum() > 0;
  const bool is_another = teams.GetNewMainDeckNum().has_value();   // the next match begins with the main one
  if (has_guests || is_another || !teams.mEditTeam.IsEqualsOriginalTeamData()) teams.LoadDefaultPlayerTeam();
}

void FormationEditMenu::ForceEnd(State state) {
  if (state != State::INVALID && state != State::FORMATION) m_nextState = state;
}
void FormationEditMenu::UpdateScene(bool leaves, SceneName next) {
  using enum GameStateManager::GameMode;
  auto& lock = ButtonExclusiveControl::GetInstance();
  if (!leaves) return lock.Unlock(ButtonExclusiveControl::Layer::Global);
  lock.Lock(ButtonExclusiveControl::Layer::Global);
  DestroyGameInfo();
  GameStateManager::mIsDeckSignUp = false;
  const auto mode = GameStateManager::mGameMode;
  if (next != SceneName::INVALID) sSuspendNextScene = next;
  else if (mode == Career) sSuspendNextScene = SceneName::CAREER;
  else if (mode == Cup) sSuspendNextScene = SceneName::CUP;
  else if (mode == Guild || mode == FriendlyMatch) sSuspendNextScene = SceneName::TOP;
  m_nextState = State::GIVEUPEND;
}

}  // namespace game
