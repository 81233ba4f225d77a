#pragma once
// All that the screen before a match says of it, whichever mode it belongs to.
//
//   const MatchDay day = MatchDay::Read();
//   if (day.SecondsLeft() <= 0) ...                 // there is no time left for it
#include <optional>
#include <string>

#include "game/app/match/match_scene_data.h"
#include "game/app/match/the_game.h"
#include "game/data/game_time.h"

namespace game {

struct OpponentData;
struct UserData;
enum class SceneName : int;

struct MatchDay {
  enum class Type {
    CAREER_OFFICIAL, CAREER_RAID, CAREER_FRIEND, FRIENDLY_MATCH, FREE, CUP, CUP_WORLD, GUILD, ARENA_LEAGUE, ARENA_RANKING,
    ARENA_PROMOTION, ARENA_PRACTICE, PVP_TOURNAMENT, PVP_1DAY
  };
  struct Standing {
    int rank = 0, win = 0, draw = 0, lose = 0, points = 0, goal_diff = 0;   // rank 0: none yet
    bool tells_points = false;                   // in place of the matches played
  };
  struct Side {
    std::string name, nickname, guild, hometown;
    int level = 0, emblem = 0, nationality = 0;
    int guild_emblem = 0;                        // 0: only guilds' matches show it
    std::optional<Standing> standing;            // none: nobody keeps a table of it
    std::optional<GuildScore> guild_score;   // told in place of the standing
    std::optional<int> power;                    // told in place of home town and nickname
  };
  static MatchDay Read();                        // of the present mode

  Type type{};
  std::string title, next;                       // what it is, and what it leads to
  Side ours, theirs;
  int cost = 0;                                  // match points, or the guild's
  bool HasPrice() const;                         // matches of this kind have one, though it may be 0
  bool CostsGuildPoints() const { return type == Type::GUILD; }
  int points = 0, needed_points = 0;             // of the league; needed 0: it leads nowhere
  GameTime::TimeZoneType zone{};
  std::string end_at;                            // empty: there is time
  std::string round, match;                      // of a cup, and which of its matches this is
  int grade = 0;                                 // beyond the own country: 1 for the best, ...; 0: none

  std::optional<double> SecondsLeft() const;     // none: there is time
  std::string EndsSoon() const;                  // the question that warns of it
  int WinsToGo() const { return points < needed_points ? (needed_points - points + 2) / 3 : 0; }
  SceneName Home() const;                        // the screen that it was chosen on

  // ---- the match itself
  static std::shared_ptr<Team> MakeOpponent();   // none: nobody has been chosen
  engine::Task<bool> FetchHelpers() const;       // whom other clubs lend for it; false: it can't be played
  void Prepare(TheGame& game) const;             // all that it has to know before kick-off
};

}  // namespace game
