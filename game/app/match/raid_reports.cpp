#include "game/app/match/raid_reports.h"

namespace game {

// The player hears of a failure from the screen that he is on.
template <class Message> static engine::Task<ReportAnswer> Tell(std::shared_ptr<Message> message) {
  co_await Network::Send(nullptr, message, [](Message&) { return true; });
  if (message->mIsSuccess) co_return ReportAnswer{.is_accepted = true};
  co_return ReportAnswer{.message = Network::ErrorOf(message->mCommand, message->mStatusCode).text};
}

engine::Task<ReportAnswer> RaidReports::Start(HalfReport report) {
  co_return co_await Tell(std::make_shared<MessageStartCareerRaidMatch>(raid_id_, main_deck_num_, report));
}
engine::Task<ReportAnswer> RaidReports::Save(HalfReport report) {
  auto save = std::make_shared<MessageSaveDummyRaidMatch>(raid_id_, report);
  const ReportAnswer answer = co_await Tell(save);
  if (answer.is_accepted) saved = save;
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
  co_return answer;
}

}  // namespace game
