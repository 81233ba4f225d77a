#pragma once
// A match against a touring club at the server, under the key that came with the opponent.
#include "game/app/match/match_reports.h"
#include "game/net/legacy/requests/career_matches.h"

namespace game {

class RaidReports : public MatchReports {
 public:
  RaidReports(std::string transaction_key, int raid_id) : key_(std::move(transaction_key)), raid_id_(raid_id) {}
  const std::string& mTransactionKey() const override { return key_; }
  engine::Task<ReportAnswer> Start(HalfReport report) override;
  engine::Task<ReportAnswer> Save(HalfReport report) override;
  engine::Task<ReportAnswer> GiveUp(int user_score, int opponent_score) override;
  engine::Task<ReportAnswer> Settle();   // ends a match whose result has been seen

  std::shared_ptr<MessageSaveCareerRaidMatch> settled;   // what the match has earned
  bool has_left = false;                                 // the touring club has: nobody settles the match any more

 private:
  engine::Task<ReportAnswer> End(std::optional<Surrender> surrender);
  const std::string key_;
  const int raid_id_;
};

}  // namespace game
