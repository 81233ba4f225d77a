#pragma once
// A league match at the server: both halves under the key that came with the opponent. Newcomers' first match is theirs
// alone: nothing is sent.
#include "game/app/match/match_reports.h"
#include "game/net/league_requesters.h"

namespace game {

class LeagueReports : public MatchReports {
 public:
  LeagueReports(std::string transaction_key, const LeagueOpponent& opponent, std::optional<int> deck_num = {})
      : key_(std::move(transaction_key)), opponent_(opponent) { main_deck_num = deck_num; }
  const std::string& mTransactionKey() const override { return key_; }
  engine::Task<ReportAnswer> Start(HalfReport report) override;
  engine::Task<ReportAnswer> Save(HalfReport report) override;
  engine::Task<ReportAnswer> GiveUp(int user_score, int opponent_score) override;
  // Ends a match whose result has been seen.
  engine::Task<ReportAnswer> Settle(int user_score, int opponent_score);
  static bool IsNewcomer();

  std::shared_ptr<SaveLeagueMatchApiRequester> settled;   // the league after the match

 private:
  engine::Task<ReportAnswer> AskForStart(HalfReport report);
  template <class Reply> void Take(const Reply& reply);
  engine::Task<ReportAnswer> End(SaveLeagueMatchApiRequester::End end);
  const std::string key_;
  const LeagueOpponent opponent_;
};

}  // namespace game
