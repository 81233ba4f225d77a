#pragma once
// Matches as their clients tell of them. One is arranged and has a key; under that key comes the first half, then the whole
// match, and at last it is settled, once. All of it is kept.
#include "server/told_matches.h"

namespace game::server {

enum class Contest { League = 1, Raid, Cup, GuildCup, Arena, Tournament, OneDay };

struct Fixture {
  Contest contest = Contest::League;
  int contest_id = 0;                          // which league, raid or cup
  int opponent_type = 0, opponent_id = 0;      // 1: a club of the tables; 2: a player's
  std::string theirs;                          // its deck as the player was shown it: a team::UserTeamDummy; empty: the contest knows
};
std::string Arrange(Call& call, const Fixture& fixture);   // the key; the contest's match before it is called off
void CallOff(Call& call, Contest contest);                 // what isn't settled will never be

// Until the whole match is told, the last first half counts: whoever heard no answer has played another one. Where the tables
// leave a contest's halves to the server (MATCH_TYPE_..._ON_SERVER), phones can't tell of any; but a match that has begun goes
// on with whoever has played its first half.
Fixture TellFirstHalf(Call& call, Contest contest, const Told& told);
struct Lesson {   // what a match is worth to each of its footballers
  int win = 0, lose = 0, draw = 0;
  int win_club = 0, lose_club = 0, draw_club = 0;   // supporters that the club wins
};
using LessonOf = std::function<Lesson(const Fixture&)>;
bool IsKnown(const Call& call, const Told& told);   // the same whole match, or that it was given up, has been told before
// Its footballers learn from it. The same match told again changes nothing.
Fixture TellWholeMatch(Call& call, Contest contest, const Told& told, const LessonOf& lesson_of);
Fixture KeepWholeMatch(Call& call, Contest contest, const Told& told, const LessonOf& lesson_of);   // played by the server itself

// Forgets what was told of a match that is over, for a ticket, and arranges it again.
std::string PlayAgain(Call& call, Contest contest, std::string_view key);
Fixture FixtureOf(Call& call, Contest contest, std::string_view key);
bool HasFirstHalf(Call& call, Contest contest, std::string_view key);
MatchFigures FirstHalfOf(const Call& call, std::string_view key);   // all 0: none is told
bool IsSettled(Call& call, Contest contest, std::string_view key);
bool IsPlaying(const Call& call, Contest contest, int contest_id);   // one is arranged, and not settled yet
struct Unsettled {
  std::string key;
  int contest_id = 0;
  int64_t arranged_at = 0;
};
std::optional<Unsettled> FindPlayed(const Call& call, Contest contest);   // to its end, but nobody has settled it
// After its first half. Before another match is arranged, this one is played to its end: left_matches.h.
std::optional<Unsettled> FindLeft(const Call& call, Contest contest);

struct FinalScore {
  Fixture fixture;
  int user_score = 0, opponent_score = 0;
  bool has_given_up = false;
  int Sign() const { return has_given_up ? -1 : (user_score > opponent_score) - (user_score < opponent_score); }
};
struct GivenUp { int surrender_flag = 0; };   // 1: that is a defeat, whatever the score was; but not before its first half
// What can be settled, without doing it: for whoever has slow work to do before.
FinalScore Ready(Call& call, Contest contest, std::string_view key, const GivenUp& given_up);
void Settle(Call& call, std::string_view key, const FinalScore& score);

struct PlayedMatch : FinalScore {
  int user_score_first_half = 0, opponent_score_first_half = 0;
};
std::vector<PlayedMatch> SettledMatches(const Call& call, Contest contest, int contest_id);   // the first comes first

}  // namespace game::server
