#include "game/app/match/the_game.h"

#include "engine/core/log.h"
#include "game/app/fresh_tables.h"
#include "game/app/match/league_reports.h"
#include "game/data/constants.h"
#include "game/models/pc_footballer_data.h"
#include "game/net/server_error.h"
#include "game/session/game_state_manager.h"
#include "game/session/growth_watch.h"
#include "game/session/team_manager.h"

namespace game {

// Field effects and habits of both sides work only in a match.
static void TellTeams(std::optional<TeamManager::Match> match) {
  if (TeamManager::IsExistInstance()) TeamManager::GetInstance().mMatch = std::move(match);
}
std::shared_ptr<TheGame> TheGame::Begin(std::shared_ptr<Team> player_team, std::shared_ptr<Team> opposing_team,
                                        std::optional<uint32_t> seed) {
  TellTeams(TeamManager::Match{});
  current_ = std::shared_ptr<TheGame>(
      new TheGame(std::move(player_team), std::move(opposing_team), seed ? GameRandom(*seed) : GameRandom()));
  if (auto& club = GameStateManager::mUserData.mValue()) current_->club_before = std::make_shared<UserData>(*club);
  return current_;
}
void TheGame::End() {
  TellTeams(std::nullopt);
  current_ = nullptr;
}

bool TheGame::IsClientSimulation() {
  using Mode = GameStateManager::GameMode;
  const bool is_raid = GameStateManager::mIsCareerMatchType == GameStateManager::CareerMatchType::Raid;
  if (GameStateManager::mGameMode == Mode::Career && !is_raid && LeagueReports::IsNewcomer()) return true;
  const char* constant = nullptr;
  switch (GameStateManager::mGameMode) {
    case Mode::Arena: case Mode::PvpTournament: case Mode::Pvp1Day: return true;
    case Mode::Career: constant = is_raid ? "MATCH_TYPE_CAREER_RAID_ON_SERVER" : "MATCH_TYPE_CAREER_ON_SERVER"; break;
    case Mode::Cup: constant = "MATCH_TYPE_CUP_ON_SERVER"; break;
    case Mode::Guild: constant = "MATCH_TYPE_GUILD_ON_SERVER"; break;
    case Mode::FriendlyMatch: constant = "MATCH_TYPE_FRIEND_ON_SERVER"; break;
    default: return false;
  }
  return GameConstantDataManager::Get(constant)->intValue == 0;
}

std::function<void(TheGame&)> TheGame::show_half = [](TheGame& game) { game.EndOfScenes(); };

// ---- a half

void TheGame::PlayHalf() {
  before_ = {RememberedSide(*match.mPlayerTeam), RememberedSide(*match.mOpposingTeam), match.mGameResult, match.mPlayerChanceNum};
  if (!match.mIsSecondHalf) is_played_here = match.mIsScriptedMatch || !reports || IsClientSimulation();
  if (is_played_here) match.PlayHalf();
  else match.BeginHalf();
  played_by_ = RememberedPlaces(*match.mPlayerTeam);
  unsent_ = match.MakeReport(reports ? reports->mTransactionKey() : "");
  const MasterVersion footballers = PcFootballerDataManager::GetMasterVersionData();
  unsent_->check_master_versions = {{footballers.data_name, footballers.version}};
}
void TheGame::TakeHalfBack() {
  before_.home.PutBack();
  before_.away.PutBack();
  match.mGameResult = before_.result;
  match.mPlayerChanceNum = before_.chances;
  unsent_.reset();
}
bool TheGame::TakePlayedHalf(const GameResultData& played) {
  GameResult& result = match.mGameResult;
  (match.mIsSecondHalf ? result.SecondHalfResults : result.FirstHalfResults) = match.mChances;
  if (!result.LoadGameResultData(match.mIsSecondHalf, played)) return false;
  match.mChances = match.mIsSecondHalf ? result.SecondHalfResults : result.FirstHalfResults;
  match.mPlayerChanceNum = before_.chances + result.GetPlayerTeamChanceNum(match.mIsSecondHalf, true);
  result.SetMatchMemberName(match.mPlayerTeam.get(), match.mOpposingTeam.get(), match.mIsSameLanguage);
  match.RestoreEnergiesAndRatings();
  match.CollectMatchSummary();
  return true;
}

engine::Task<ReportAnswer> TheGame::TryHalf() {
  const bool is_save = match.mIsSecondHalf;
  ReportAnswer answer;
  try {
    if (unsent_) played_by_.PutBack(*match.mPlayerTeam);
    else PlayHalf();
    if (prepare_half) prepare_half(*this);
    answer.is_accepted = !reports;
    if (const auto tells = reports) answer = co_await (is_save ? tells->Save(*unsent_) : tells->Start(*unsent_));
    if (answer.is_accepted && !is_played_here && !(answer.played && TakePlayedHalf(*answer.played)))
      answer = {.message = ErrorOf(ResultCode::WrongStatusCode, "").message};
  } catch (const std::exception& e) {
    engine::LogError("a match", e.what());
    answer = {.message = ErrorOf(ResultCode::WrongStatusCode, "").message};
  }
  if (!answer.is_accepted && drop_half) drop_half();
  if (!answer.is_accepted && (!is_save || !is_played_here)) TakeHalfBack();
  co_return answer;
}
engine::Task<TheGame::Answer> TheGame::StartGame() {
  const auto self = shared_from_this();
  const bool is_save = match.mIsSecondHalf;
  if (mIsStarting || is_over_) co_return Answer{.isSave = is_save};
  mIsStarting = true;
  ReportAnswer answer = co_await TryHalf();
  if (answer.is_servers) {
    if (co_await FetchNewest({"game_constants"})) answer = co_await TryHalf();   // which ask the server
    else answer.message.clear();   // the player has been told why, and is led away
  }
  mIsStarting = GameStateManager::mIsStartGame = false;
  if (!answer.is_accepted)
    co_return Answer{.isSave = is_save, .message = answer.message, .is_gone = answer.is_gone, .is_late = answer.is_late};
  unsent_.reset();
  if (reports && !is_save) GrowthWatch::Begin();
  GameStateManager::mIsReMatch = false;
  mPlayingChanceIndex = 0;
  mRoleObjects = {};
  show_half(*this);
  co_return Answer{.success = true, .isSave = is_save};
}

// Whatever the player does to his side from now on, this match keeps the one that has played it.
static void TakeSidesAlong(const Match& match) {
  if (!TeamManager::IsExistInstance() || TeamManager::GetInstance().mPlayerTeam != match.mPlayerTeam) return;
  auto& teams = TeamManager::GetInstance();
  teams.mMatch.reset();
  teams.mNowShowing = teams.mPlayerTeam = nullptr;
  TeamManager::GetInstance();   // has made him another
}
void TheGame::EndOfScenes() {
  mPlayingChanceIndex = Match::CHANCES_PER_HALF;
  is_over_ = match.mIsSecondHalf;
  match.mIsSecondHalf = true;
  if (is_over_) stats.SetStatsData(match.mGameResult), TakeSidesAlong(match);
  else if (TeamManager::IsExistInstance() && TeamManager::GetInstance().mMatch)
    TeamManager::GetInstance().mMatch->half_time = match.GetHalfTime();
  const auto tell = is_over_ ? on_full_time : on_half_time;
  tell(*this);
}

// ---- giving up

engine::Task<TheGame::Answer> TheGame::GiveUp() {
  const auto self = shared_from_this();
  if (mIsStarting || is_over_) co_return Answer{};
  mIsStarting = true;
  const Match before = match;
  match.GiveUp();
  ReportAnswer answer{.is_accepted = !reports};
  if (const auto tells = reports) {
    try {
      answer = co_await tells->GiveUp(match.mUserScore, match.mOpponentScore);
    } catch (const std::exception& e) {
      engine::LogError("giving a match up", e.what());
      answer = {.message = ErrorOf(ResultCode::WrongStatusCode, "").message};
    }
  }
  mIsStarting = false;
  is_over_ = answer.is_accepted;
  if (is_over_) GrowthWatch::End();   // nobody learns from it
  else match = before;
  co_return Answer{.success = is_over_, .isSave = true, .message = answer.message, .is_gone = answer.is_gone, .is_late = answer.is_late};
}

}  // namespace game
