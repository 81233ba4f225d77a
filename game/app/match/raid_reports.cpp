#include "game/app/match/raid_reports.h"

#include <algorithm>

#include "game/app/match/the_game.h"
#include "game/session/game_state_manager.h"

namespace game {

using enum Network::StatusCode;
static constexpr Network::StatusCode kFarewells[] = {CAREER_EVENT_AREA_EXPIRED, CAREER_RAID_EXPIRED, CAREER_RAID_STAY_TIME_OVER};

engine::Task<ReportAnswer> RaidReports::Start(HalfReport report) {
  const auto start = MakeReport<MessageStartCareerRaidMatch, MessageStartCareerRaidMatchServer>(raid_id_, main_deck_num, report);
  const ReportAnswer answer = co_await Tell(start);
  if (auto& game = TheGame::Current(); game && answer.is_accepted) {   // footballers learn from the second half's end
    game->match.mWinExp = start->mAwardWinFootballerExp;
    game->match.mLoseExp = start->mAwardLoseFootballerExp;
    game->match.mDrawExp = start->mAwardDrawFootballerExp;
  }
  co_return answer;
}
engine::Task<ReportAnswer> RaidReports::Save(HalfReport report) {
  const auto save = MakeReport<MessageSaveDummyRaidMatch, MessageSaveDummyRaidMatchServer>(raid_id_, report);
  const ReportAnswer answer = co_await Tell(save);
  if (!answer.is_accepted) co_return answer;
  changed = save->mUserFootballers;
  GameStateManager::mItemStack.UpdateData(save->mUserItemStacks);
  co_return answer;
}

engine::Task<ReportAnswer> RaidReports::GiveUp(int user_score, int opponent_score) {
  return End(Surrender{user_score, opponent_score});
}
engine::Task<ReportAnswer> RaidReports::Settle() { return End({}); }
engine::Task<ReportAnswer> RaidReports::End(std::optional<Surrender> surrender) {
  auto settlement = std::make_shared<MessageSaveCareerRaidMatch>(key_, raid_id_, surrender);
  const ReportAnswer answer = co_await Tell(settlement);
  if (answer.is_accepted) settled = settlement;
  has_left = std::ranges::count(kFarewells, settlement->mStatusCode) > 0;
  co_return answer;
}

}  // namespace game
