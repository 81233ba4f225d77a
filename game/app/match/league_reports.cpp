#include "game/app/match/league_reports.h"

#include "game/app/career/last_match.h"
#include "game/app/match/the_game.h"
#include "game/net/legacy/requests/career_matches.h"
#include "game/net/tutorial_event_data.h"
#include "game/session/game_state_manager.h"

namespace game {

bool LeagueReports::IsNewcomer() {
  using enum TutorialData::Define::EventFlag;
  auto& club = GameStateManager::mUserData.mValue();
  return club && HasReached(V260_TUTORIAL_STATUS_MATCH_START) && !club->CompletedTutorial();
}

engine::Task<ReportAnswer> LeagueReports::Start(HalfReport report) {
  if (IsNewcomer()) co_return ReportAnswer{.is_accepted = true};
  LastMatch::Begin(key_, opponent_.league_id);
  if (!TheGame::Current()->is_played_here) co_return co_await AskForStart(std::move(report));
  const auto start = std::make_shared<StartLeagueMatchApiRequester>(opponent_, main_deck_num, report);
  const ReportAnswer answer = co_await TellUntilHeard(start);
  const bool is_refused = !answer.is_accepted && !start->mStatusCode;   // a line that breaks may have carried it
  if (is_refused) LastMatch::End();
  co_return answer;
}

engine::Task<ReportAnswer> LeagueReports::AskForStart(HalfReport report) {
  const ReportAnswer answer = co_await Tell(std::make_shared<MessageStartCareerMatchServer>(opponent_.league_id, main_deck_num, report));
  if (answer.is_gone) LastMatch::End();
  co_return answer;
}

template <class Reply> void LeagueReports::Take(const Reply& reply) {
  changed = reply.mUserFootballers;
  GameStateManager::mItemStack.UpdateData(reply.mUserItemStacks);
}
engine::Task<ReportAnswer> LeagueReports::Save(HalfReport report) {
  if (IsNewcomer()) co_return ReportAnswer{.is_accepted = true};
  if (!TheGame::Current()->is_played_here) {
    const LeagueMatch match{opponent_.league_id, opponent_.opponent_type, opponent_.opponent_id};
    const auto save = std::make_shared<MessageSaveDummyCareerMatchServer>(match, report);
    const ReportAnswer answer = co_await Tell(save);
    if (answer.is_accepted) Take(*save);
    co_return answer;
  }
  const auto save = std::make_shared<SaveDummyLeagueMatchApiRequester>(opponent_, report);
  const ReportAnswer answer = co_await TellUntilHeard(save, 1);   // the player presses again
  if (answer.is_accepted) Take(*save);
  co_return answer;
}

engine::Task<ReportAnswer> LeagueReports::GiveUp(int user_score, int opponent_score) {
  const TheGame& game = *TheGame::Current();
  if (game.is_played_here) co_return co_await End({user_score, opponent_score, game.match.MakeReport(key_).match_status});
  const Surrender surrender{user_score, opponent_score};
  const ReportAnswer answer = co_await Tell(std::make_shared<MessageSaveCareerMatch>(key_, opponent_.league_id, surrender));
  if (answer.is_accepted) co_await Settle(user_score, opponent_score);   // what the league makes of it
  co_return answer;
}
engine::Task<ReportAnswer> LeagueReports::Settle(int user_score, int opponent_score) {
  return End({user_score, opponent_score});
}
engine::Task<ReportAnswer> LeagueReports::End(SaveLeagueMatchApiRequester::End end) {
  auto settlement = std::make_shared<SaveLeagueMatchApiRequester>(key_, opponent_.league_id, end);
  const ReportAnswer answer = co_await TellUntilHeard(settlement);
  if (answer.is_accepted) {
    settled = settlement;
    if (!settlement->m_UserTeams.empty()) GameStateManager::UpdateTeamData(settlement->m_UserTeams);   // another may be the main one
    if (!settlement->m_FormationIds.empty()) GameStateManager::mFomationData.UpdateData(settlement->m_FormationIds);
  }
  co_return answer;
}

}  // namespace game
