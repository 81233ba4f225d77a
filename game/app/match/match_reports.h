#pragma once
// How a server hears of a match. Each mode that has one brings its own; a match without reports ends on the phone.
//
// A report is made once and kept: whoever sends it again sends the same, so that the server can count it once.
#include <optional>

#include "engine/core/step.h"
#include "game/match/game_result_data.h"
#include "game/match/half_report.h"

namespace game {

class ApiRequesterBase;
namespace Network { class Message; }

struct ReportAnswer {
  bool is_accepted = false;                  // also when the competition has ended meanwhile, and the match may go on
  std::string message;                       // for the player, when it isn't
  bool is_gone = false;                      // refused for good: the club has gone on without this match, with another phone, say
  bool is_late = false;                      // so, because the contest, its round or its day is over
  bool is_servers = false;                   // the server plays such halves by now: this phone's tables are older
  std::optional<GameResultData> played;      // the half, where the server plays it
  static ReportAnswer Of(const ApiRequesterBase& call);   // once it has ended
  static ReportAnswer Of(const Network::Message& message);
};

// Where the line breaks, the same is told again a few times. For first halves: the server may have heard of one, and would go
// on with a match that its player has never seen begin. And for ends: whoever gives up leaves the match, heard or not.
engine::Task<ReportAnswer> TellUntilHeard(std::shared_ptr<ApiRequesterBase> report, int tries = 3);
// Where the club can't be played here any more, or the server has closed before kick-off, the player is led to the title, and
// answers come once he has gone. For whoever else asks with a match waiting; false: he stays, and hears from the caller.
engine::Task<bool> LeadsToTitle(std::shared_ptr<ApiRequesterBase> failed);
// The older requests. The player hears of a failure from the screen that he is on.
engine::Task<ReportAnswer> Tell(std::shared_ptr<Network::Message> report);

class MatchReports {
 public:
  virtual ~MatchReports() = default;
  std::optional<int> main_deck_num;          // the deck that plays, until kick-off; none: the main one
  std::optional<OwnedFootballers> changed;   // by the match, as they are after it; none before its end
  virtual const std::string& mTransactionKey() const = 0;   // the match's, at the server
  virtual engine::Task<ReportAnswer> Start(HalfReport report) = 0;   // after the first half
  virtual engine::Task<ReportAnswer> Save(HalfReport report) = 0;    // after the second
  virtual engine::Task<ReportAnswer> GiveUp(int user_score, int opponent_score) = 0;
};

}  // namespace game
