#include "game/app/match/cup_reports.h"

#include "game/app/match/match_scene_data.h"
#include "game/app/match/the_game.h"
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
template <class Message> static engine::Task<ReportAnswer> Tell(std::shared_ptr<Message> message, CupKey cup) {
  ReportAnswer answer = co_await Tell(message);
  if (message->mStatusCode == StatusCode::CUP_REGULATION_VIOLATION) answer.message += "\n" + BrokenRules(*message, cup);
  co_return answer;
}
// Where the server plays, it has to know who was lent.
static std::optional<MatchRequestData> WholeDeck(const TheGame& game) { return game.match.MakeReport("", true).request; }
template <class T> static std::optional<std::vector<T>> UnlessEmpty(std::vector<T> list) {
  return list.empty() ? std::nullopt : std::optional(std::move(list));
}

engine::Task<ReportAnswer> CupReports::Start(HalfReport report) {
  const TheGame& game = *TheGame::Current();
  const auto lenders = UnlessEmpty(Match::GetHelperUserIds(*game.match.mPlayerTeam));
  if (game.is_played_here) return Tell(std::make_shared<MessageStartCupMatch>(cup_, report, lenders), cup_);
  return Tell(std::make_shared<MessageStartCupMatchServer>(cup_, report, WholeDeck(game), lenders), cup_);
}
engine::Task<ReportAnswer> CupReports::Save(HalfReport report) {
  const TheGame& game = *TheGame::Current();
  const auto helpers = UnlessEmpty(game.match.mRentedHelpers);
  std::shared_ptr<MessageSaveCupMatch> save;
  if (game.is_played_here) save = std::make_shared<MessageSaveCupMatch>(cup_, report, helpers);
  else save = std::make_shared<MessageSaveCupMatchServer>(cup_, report, helpers, WholeDeck(game));
  return End(save);
}
engine::Task<ReportAnswer> CupReports::GiveUp(int, int) {
  const TheGame& game = *TheGame::Current();
  if (!game.is_played_here) return Tell(std::make_shared<MessageGiveUpCupMatch>(key_));
  return End(std::make_shared<MessageSaveCupMatch>(cup_, game.match.MakeReport(key_), std::nullopt));
}
engine::Task<ReportAnswer> CupReports::End(std::shared_ptr<MessageSaveCupMatch> save) {
  const ReportAnswer answer = co_await Tell(save, cup_);
  if (answer.is_accepted) saved = save, changed = save->mUserFootballers;
  co_return answer;
}

// ---- guilds

engine::Task<ReportAnswer> GuildCupReports::Start(HalfReport report) {
  const TheGame& game = *TheGame::Current();
  const auto lenders = UnlessEmpty(Match::GetHelperUserIds(*game.match.mPlayerTeam));
  if (!game.is_played_here) {
    report.request = WholeDeck(game);
    return Tell(std::make_shared<MessageStartGuildCupMatchServer>(day_, report, lenders));
  }
  const int deck = main_deck_num.value_or(GameStateManager::GetCurrentMainDeckNum());
  return Tell(std::make_shared<MessageStartGuildCupMatch>(day_, report, lenders, deck));
}
engine::Task<ReportAnswer> GuildCupReports::Save(HalfReport report) {
  const TheGame& game = *TheGame::Current();
  if (!game.is_played_here) report.request = WholeDeck(game);
  return End(MakeReport<MessageSaveGuildCupMatch, MessageSaveGuildCupMatchServer>(day_, report, UnlessEmpty(game.match.mRentedHelpers)));
}
engine::Task<ReportAnswer> GuildCupReports::GiveUp(int, int) {
  return End(std::make_shared<MessageSaveGuildCupMatch>(day_, TheGame::Current()->match.MakeReport(key_), std::nullopt));
}
engine::Task<ReportAnswer> GuildCupReports::End(std::shared_ptr<MessageSaveGuildCupMatch> save) {
  const ReportAnswer answer = co_await Tell(save);
  if (!answer.is_accepted) co_return answer;
  saved = save, changed = save->mUserFootballers;
  MatchSceneData::mGuildCupResultGetPoint = save->mResultGetPoint.value_or(ResultGetPoint());
  co_return answer;
}

}  // namespace game
