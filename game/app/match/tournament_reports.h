#pragma once
// Matches of tournaments, also of those of a single day, at the server. Whoever begins one has put the opponent and his key
// into SessionState::mCurrentPvpTournamentData:
//
//   auto game = TheGame::Begin(teams.mPlayerTeam, teams.mOpposingTeam);
//   TournamentReports::Prepare(*game);
#include "game/app/match/match_reports.h"
#include "game/net/pvp_match_requesters.h"

namespace game {

class TheGame;

class TournamentReports : public MatchReports {
 public:
  enum class Kind { Tournament, OneDay };
  TournamentReports(Kind kind, std::string transaction_key, int schedule_id)
      : kind_(kind), key_(std::move(transaction_key)), schedule_id_(schedule_id) {}
  static void Prepare(TheGame& game);   // by the session: its type, its reports, and what footballers learn

  const std::string& mTransactionKey() const override { return key_; }
  engine::Task<ReportAnswer> Start(HalfReport report) override;
  engine::Task<ReportAnswer> Save(HalfReport report) override;
  engine::Task<ReportAnswer> GiveUp(int user_score, int opponent_score) override;

 private:
  engine::Task<ReportAnswer> End(HalfReport report);
  const Kind kind_;
  const std::string key_;
  const int schedule_id_;
};

}  // namespace game
