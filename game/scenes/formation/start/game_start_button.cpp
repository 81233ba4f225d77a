#include "game/scenes/formation/start/game_start_button.h"

#include "engine/core/component.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/match/the_game.h"
#include "game/data/say.h"
#include "game/models/cup_info.h"
#include "game/net/pvp_requesters.h"
#include "game/net/team_requesters.h"
#include "game/save/save_data.h"
#include "game/save/utility.h"
#include "game/scenes/formation/start/chosen_tournament.h"
#include "game/scenes/formation/start/rules_of_play.h"
#include "game/scenes/formation/start/start_button.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/footballers/deck_name.h"

namespace game {

COMPONENT(GameStartButton, engine::Component)

using Mode = GameStateManager::GameMode;
using MatchType = TheGame::MatchType;
using Button = BaseDialog::ButtonType;
using Result = BaseDialog::Result;

static engine::Task<bool> AgreesTo(std::string question) {
  co_return co_await Answer({.text = Say(question), .buttons = Button::YesNo}) == Result::Yes;
}
static EditTeamData& Edited() { return TeamManager::GetInstance().mEditTeam; }
static int Strength() { return TeamManager::GetInstance().mPlayerTeam->mTotalParameter; }

// ---- the press

void GameStartButton::Init(FormationMenu& menu, std::shared_ptr<TheGame> game) {
  menu_ = &menu;
  game_ = std::move(game);
  if (game_) game_->mIsStarting = false;
}

static std::optional<ChosenTournament> Tournament() {
  const bool is_tournament = GameStateManager::mGameMode == Mode::PvpTournament || GameStateManager::mGameMode == Mode::Pvp1Day;
  return is_tournament ? ChosenTournament::Get() : std::nullopt;
}
// Where a match that is not to be has to lead: to the screen of its contest.
static SceneName Away() {
  if (const auto tournament = Tournament()) return tournament->Home();
  return GameStateManager::mGameMode == Mode::Guild ? SceneName::CUP : SceneName::INVALID;
}
engine::Task<bool> GameStartButton::StartTheGame() {
  GameStateManager::mIsStartGame = true;
  Outcome outcome = Outcome::Stay;
  if (game_) outcome = co_await GetReady();
  if (outcome == Outcome::Done) outcome = co_await KickOff();
  if (outcome == Outcome::Done) co_return true;
  GameStateManager::mIsStartGame = false;
  object().Get<StartButton>()->CancelLock();
  if (outcome == Outcome::Leave) menu_->UpdateScene(true, Away());
  co_return false;
}

engine::Task<Outcome> GameStartButton::GetReady() {
  if (!co_await CheckRules()) co_return Outcome::Stay;
  if (game_->match.mIsSecondHalf) co_return co_await CheckAtHalfTime();
  const double left = game_->mMatchType == MatchType::PvpTournament && ChosenTournament::Get() ? ChosenTournament::Get()->SecondsToPlay() : 0;
  const bool is_late = 0 < left && left < JUST_BEFORE_THE_DEADLINE_SECOND;
  if (is_late && !co_await AgreesTo("MSG_PVP_PLAY_WARNING_END_TOURNAMENT_DIALOG")) co_return Outcome::Stay;
  co_return co_await (GameStateManager::mGameMode == Mode::PvpTournament ? SaveTournamentTeam() : SaveTeam());
}

// ---- the rules

engine::Task<> GameStartButton::TellBrokenRules(std::vector<std::string> rules) {
  auto is_read = std::make_shared<bool>(false);
  menu_->ShowRegulationErrorDialog(rules, {engine::kAlways, [is_read] { *is_read = true; }});
  co_await engine::Until([is_read] { return *is_read; });
}
engine::Task<bool> GameStartButton::CheckRules() {
  const RulesOfPlay rules = RulesOfPlay::Of(game_.get());
  const auto result = rules.regulation.CheckRegulation(GameStateManager::mUserData.mValue().get(),
                                                       TeamManager::GetInstance().mPlayerTeam.get(), rules.ignored);
  if (!result.IsPass()) co_await TellBrokenRules(result.ErrorTextList);
  co_return result.IsPass();
}

// The server looks at who goes on after the changes.
engine::Task<Outcome> GameStartButton::CheckAtHalfTime() {
  Outcome outcome = Outcome::Done;
  auto tournament = GameStateManager::mGameMode == Mode::PvpTournament ? ChosenTournament::Get() : std::nullopt;
  if (tournament && tournament->regulation_id > 0) {
    TeamData side = *Edited().m_CurrentTeamData();
    game_->match.mPlayerTeam->UpdateTeamData(side);
    outcome = co_await SendTeamBeforeMatch(std::make_shared<CheckPvpRegulationApiRequester>(tournament->id, side, Strength()));
  }
  if (outcome == Outcome::Done) Edited().m_isEditing = false;
  co_return outcome;
}

// ---- the deck

// Yes saves them, No plays with them all the same, and whoever closes the question stays.
static engine::Task<Result> AskToSave() {
  return Answer({.text = Say("MSG_FORMATION_D_DECKCHECK_BEFORE_MATCH", DeckName(*Edited().m_CurrentTeamData())), .buttons = Button::YesNoClose});
}
static engine::Task<> Tell(std::string text_key) { co_await Answer({.text = Say(text_key)}); }

// Borrowed footballers can't be saved at all.
engine::Task<Outcome> GameStartButton::SaveTeam() {
  auto& teams = TeamManager::GetInstance();
  const bool is_offered = Edited().m_isEditing && !teams.mPlayerTeam->GetSettingFriendPlayerNum();
  const Result wish = is_offered ? co_await AskToSave() : Result::No;
  if (wish == Result::Yes) co_return co_await SaveDeck();
  if (wish != Result::No) co_return Outcome::Stay;
  if (is_offered) Edited().m_isEditing = false;
  teams.UpdateTeamData();
  co_return Outcome::Done;
}
engine::Task<Outcome> GameStartButton::SaveDeck() {
  if (menu_->CheckDuplicateFootballer()) {
    co_await Tell("MSG_ERROR_D_PLAYERS_DUPLICATE");
    co_return Outcome::Stay;
  }
  TeamManager::GetInstance().UpdateTeamData();
  const TeamData& deck = *Edited().m_CurrentTeamData();
  auto save = std::make_shared<SaveUserTeamApiRequester>(deck.deck_num, deck);
  const Outcome outcome = co_await SendTeamBeforeMatch(save);
  if (outcome != Outcome::Done) co_return outcome;
  TakeSaved(save->mUserTeams);
  co_await Tell("MSG_FORMATION_D_DECKCHECK_05");
  co_return Outcome::Done;
}

// It is open before the next match there, too.
static void RememberDeck(int deck_num, int schedule_id) {
  SaveData& saved = SaveDataManager::Data();
  saved.m_Cup_main_deck_num = deck_num;
  saved.m_Regist_deck_num_cup_schedule_id = schedule_id;
  SaveDataManager::Save();
}
engine::Task<Outcome> GameStartButton::SaveTournamentTeam() {
  TeamData& deck = *Edited().m_CurrentTeamData();
  deck.main_deck_flag = 1;
  RememberDeck(deck.deck_num, GameStateManager::mCurrentPvpTournamentData.mSelectCupScheId);
  if (!co_await AgreesTo("MSG_PVP_PLAY_TEAM_FORMATION_CONFIRMATION_DIALOG_HAVE_NFT")) co_return Outcome::Stay;
  if (!Edited().m_isEditing) {
    TeamManager::GetInstance().UpdateTeamData();
    co_return Outcome::Done;
  }
  const Result wish = co_await AskToSave();
  co_return wish == Result::Yes || wish == Result::No ? co_await SendTournamentTeam(wish == Result::Yes) : Outcome::Stay;
}
engine::Task<Outcome> GameStartButton::SendTournamentTeam(bool is_deck_saved) {
  if (menu_->CheckDuplicateFootballer()) {
    co_await Tell("MSG_ERROR_D_PLAYERS_DUPLICATE");
    co_return Outcome::Stay;
  }
  TeamManager::GetInstance().UpdateTeamData();
  const auto save = std::make_shared<SaveUserPvpTeamApiRequester>(
      GameStateManager::mCurrentPvpTournamentData.mSelectCupScheId, *Edited().m_CurrentTeamData(), is_deck_saved, false, Strength());
  const Outcome outcome = co_await SendTeamBeforeMatch(save);
  if (outcome != Outcome::Done) co_return outcome;
  Edited().m_isEditing = false;
  if (!is_deck_saved) co_return Outcome::Done;
  TakeSaved(save->mUserTeams);   // cups and leagues play with it, too
  co_await Tell("MSG_FORMATION_D_DECKCHECK_05");
  co_return Outcome::Done;
}

// ---- kick-off

static void RememberPhase(SaveData& saved) {   // of the cup that is played
  const auto& result = GameStateManager::mCurrentCupData.mCurrentResult;
  const bool is_entered = saved.m_EntryCupType == static_cast<int>(CUP_TYPE::PVP_CUP) && saved.m_EntryTargetScheduleValue;
  if (is_entered) saved.m_CupLastPhaseId = result ? result->target_phase_id.value_or(0) : 0;
}
static void RememberWhatIsPlayed(MatchType type) {
  SaveData& saved = SaveDataManager::Data();
  const std::string now = Utility::DateText(GameTime::GetCurrentTime());
  const bool is_in_event_area = CareerDataManager::Instance().mSelectTypeNo == CareerDataManager::EVENT;
  switch (type) {
    case MatchType::CareerMatch:
      saved.m_CareerLastPlayed = now;
      if (is_in_event_area) saved.m_EventAreaLastPlayed = now;
      break;
    case MatchType::GuildMatch: saved.m_UnionLastPlayed = now; break;
    case MatchType::ArenaMatch: saved.m_ArenaLastPlayed = now; break;
    case MatchType::RepresentationGame: case MatchType::RegulationRepresentationGame: RememberPhase(saved); break;
    default: return;
  }
  SaveDataManager::Save();
}
// Tournaments have words of their own for whoever comes too late.
static std::string WhyNot(const TheGame::Answer& answer) {
  const auto tournament = Tournament();
  if (!answer.is_late || !tournament) return answer.message;
  if (answer.isSave) return Say("MSG_PVP_PLAY_INVALID_MATCH_DIALOG");
  const auto name = tournament->NameAndDays();
  return name ? Say("MSG_PVP_PLAY_END_TOURNAMENT_DIALOG", *name) : answer.message;
}

// A second half that couldn't be reported waits for another press; a first half has never been played.
engine::Task<Outcome> GameStartButton::KickOff() {
  const auto game = game_;
  if (TheGame::Current() != game) co_return Outcome::Stay;   // the player has been led away meanwhile
  if (!game->match.mIsSecondHalf) {
    RememberWhatIsPlayed(game->mMatchType);
    auto& teams = TeamManager::GetInstance();
    game->match.mPlayerTeam = teams.mPlayerTeam;
    if (game->reports) game->reports->main_deck_num = teams.GetNewMainDeckNum();
  }
  const TheGame::Answer answer = co_await game->StartGame();
  if (answer.success) {
    menu_->ForceEnd(FormationMenu::State::GAMEEND);
    co_return Outcome::Done;
  }
  const std::string why = WhyNot(answer);
  if (why.empty()) co_return Outcome::Stay;   // a half is under way, or he knows
  co_await Answer({.text = why});
  const bool waits = answer.isSave && !answer.is_gone;
  co_return waits ? Outcome::Stay : Outcome::Leave;
}

}  // namespace game
