#include "game/app/match/cup_reports.h"

#include "game/app/match/the_game.h"
#include "game/data/tables/text_data_manager.h"
#include "game/models/cup_schedules.h"
#include "game/session/game_state_manager.h"
#include "game/team/deck_limit.h"

namespace game {

using Network::StatusCode;

static std::string BrokenRules(const CupMatchReply& reply, const CupKey& cup) {
  std::vector<RegulationCheck> broken;
  for (auto& rule : reply.mRegulationCheck) if (rule) broken.push_back(*rule);
  const auto row = CupScheduleDataManager::Get(cup.target_schedule_value.value_or(0));
  const auto regulation = row ? RegulationDataManager::Get(row->regulation_id) : nullptr;
  return GetRegulationErrorLog(broken, regulation.get());
}
// The player hears of a failure from the screen that he is on.
template <class Message> static engine::Task<ReportAnswer> Tell(std::shared_ptr<Message> message) {
  co_await Network::Send(nullptr, message, [](Message&) { return true; });
  co_return ReportAnswer::Of(*message);
}
template <class Message> static engine::Task<ReportAnswer> Tell(std::shared_ptr<Message> message, CupKey cup) {
  ReportAnswer answer = co_await Tell(message);
  if (message->mStatusCode == StatusCode::CUP_REGULATION_VIOLATION) answer.message += BrokenRules(*message, cup);
  co_return answer;
}
template <class T> static std::optional<std::vector<T>> UnlessEmpty(std::vector<T> list) {
  return list.empty() ? std::nullopt : std::optional(std::move(list));
}

engine::Task<ReportAnswer> CupReports::Start(HalfReport report) {
  const auto lenders = UnlessEmpty(Match::GetHelperUserIds(*TheGame::Current()->match.mPlayerTeam));
  return Tell(std::make_shared<MessageStartCupMatch>(cup_, report, lenders), cup_);
}
engine::Task<ReportAnswer> CupReports::Save(HalfReport report) {
  auto save = std::make_shared<MessageSaveCupMatch>(cup_, report, UnlessEmpty(TheGame::Current()->match.mRentedHelpers));
  const ReportAnswer answer = co_await Tell(save, cup_);
  if (answer.is_accepted) saved = save;
  co_return answer;
}
engine::Task<ReportAnswer> CupReports::GiveUp(int, int) {
  return Tell(std::make_shared<MessageGiveUpCupMatch>(key_));
}

// ---- guilds

engine::Task<ReportAnswer> GuildCupReports::Start(HalfReport report) {
  const auto lenders = UnlessEmpty(Match::GetHelperUserIds(*TheGame::Current()->match.mPlayerTeam));
  const int deck = main_deck_num.value_or(GameStateManager::GetCurrentMainDeckNum());
  return Tell(std::make_shared<MessageStartGuildCupMatch>(day_, report, lenders, deck));
}
engine::Task<ReportAnswer> GuildCupReports::Save(HalfReport report) {
  auto save = std::make_shared<MessageSaveGuildCupMatch>(day_, report, UnlessEmpty(TheGame::Current()->match.mRentedHelpers));
  const ReportAnswer answer = co_await Tell(save);
  if (answer.is_accepted) saved = save;
  co_return answer;
}
engine::Task<ReportAnswer> GuildCupReports::GiveUp(int, int) { return Save(TheGame::Current()->match.MakeReport(key_)); }

}  // namespace game
