#include "game/app/match/tournament_reports.h"

#include <algorithm>

#include "game/app/match/the_game.h"
#include "game/data/constants.h"
#include "game/match/proofs.h"
#include "game/models/pvp_tables.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"

namespace game {

void TournamentReports::Prepare(TheGame& game) {
  const bool is_one_day = GameStateManager::mGameMode == GameStateManager::GameMode::Pvp1Day;
  const PvpTournamentInfo& info = GameStateManager::mCurrentPvpTournamentData;
  game.mMatchType = is_one_day ? TheGame::MatchType::Pvp1Day : TheGame::MatchType::PvpTournament;
  game.reports = std::make_shared<TournamentReports>(is_one_day ? Kind::OneDay : Kind::Tournament, info.mTransactionKey, info.mSelectCupScheId);
  const auto& club = GameStateManager::mUserData.mValue();
  game.match.mIsSameLanguage = club && info.mOpponentData && info.mOpponentData->user.language_id == club->language_id;
  auto worth = is_one_day ? nullptr : PvpExpDataManager::Get(GameConstantDataManager::Get("PVP_EXP_TABLE_ID")->intValue);
  if (!worth) return;
  game.match.mWinExp = worth->award_win_footballer_exp;
  game.match.mLoseExp = worth->award_lose_footballer_exp;
  game.match.mDrawExp = worth->award_draw_footballer_exp;
}

// Home asks after it once the day is over, on whichever phone it was entered.
static void Remember(int one_day) {
  auto& played = SaveDataManager::Data().mPlayedPvp1DayIds;
  if (std::ranges::count(played, one_day)) return;
  played.push_back(one_day);
  SaveDataManager::Save();
}

engine::Task<ReportAnswer> TournamentReports::Start(HalfReport report) {
  if (kind_ == Kind::Tournament) co_return co_await TellUntilHeard(std::make_shared<StartPvpMatchApiRequester>(schedule_id_, report));
  Remember(schedule_id_);
  co_return co_await TellUntilHeard(std::make_shared<StartPvp1DayApiRequester>(schedule_id_, report));
}

// Everybody learns the same here, however he has played.
engine::Task<ReportAnswer> TournamentReports::Save(HalfReport report) {
  const auto& game = TheGame::Current();
  if (game && !game->match.mPvpExperiences.empty()) report.experiences = game->match.mPvpExperiences;
  return End(std::move(report));
}
// A match that ends without the chances of its second half is a defeat.
engine::Task<ReportAnswer> TournamentReports::GiveUp(int user_score, int opponent_score) {
  HalfReport end;
  end.transaction_key = key_;
  end.user_score = user_score, end.opponent_score = opponent_score;
  const Match& match = TheGame::Current()->match;
  end.match_status = ProveMatch(end, *match.mPlayerTeam, *match.mOpposingTeam);
  return End(std::move(end));
}
engine::Task<ReportAnswer> TournamentReports::End(HalfReport report) {
  if (kind_ == Kind::OneDay) co_return co_await TellUntilHeard(std::make_shared<SavePvp1DayMatchApiRequester>(schedule_id_, report));
  auto save = std::make_shared<SavePvpMatchApiRequester>(schedule_id_, report);
  const ReportAnswer answer = co_await TellUntilHeard(save);
  if (!answer.is_accepted) co_return answer;
  changed = save->mUserFootballers;
  if (save->mCurrentUserPvpResult) GameStateManager::mCurrentPvpTournamentData.mCurrentResult = *save->mCurrentUserPvpResult;
  co_return answer;
}

}  // namespace game
