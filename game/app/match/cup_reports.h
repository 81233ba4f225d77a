#pragma once
// A cup's match at the server, under the key that came with the opponent. Its end counts for the group's table at once. One
// that is given up is told as the defeat that it is.
#include "game/app/match/match_reports.h"
#include "game/net/legacy/requests/cup_matches.h"

namespace game {

class CupReports : public MatchReports {
 public:
  CupReports(std::string transaction_key, const CupKey& cup) : key_(std::move(transaction_key)), cup_(cup) {}
  const std::string& mTransactionKey() const override { return key_; }
  engine::Task<ReportAnswer> Start(HalfReport report) override;
  engine::Task<ReportAnswer> Save(HalfReport report) override;
  engine::Task<ReportAnswer> GiveUp(int user_score, int opponent_score) override;

  std::shared_ptr<MessageSaveCupMatch> saved;   // what the match has changed and earned; none before its end

 private:
  engine::Task<ReportAnswer> End(std::shared_ptr<MessageSaveCupMatch> save);
  const std::string key_;
  const CupKey cup_;
};

// The same for the guilds' cup.
class GuildCupReports : public MatchReports {
 public:
  GuildCupReports(std::string transaction_key, int day) : key_(std::move(transaction_key)), day_(day) {}
  const std::string& mTransactionKey() const override { return key_; }
  engine::Task<ReportAnswer> Start(HalfReport report) override;
  engine::Task<ReportAnswer> Save(HalfReport report) override;
  engine::Task<ReportAnswer> GiveUp(int user_score, int opponent_score) override;

  std::shared_ptr<MessageSaveGuildCupMatch> saved;

 private:
  engine::Task<ReportAnswer> End(std::shared_ptr<MessageSaveGuildCupMatch> save);
  const std::string key_;
  const int day_;
};

}  // namespace game
