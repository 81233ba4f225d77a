#pragma once
// What screens around a match leave for each other. Career, cups and tournaments keep their opponents themselves.
#include <memory>

#include "game/models/guild.h"
#include "game/models/opponent_data.h"

namespace game {

struct GuildScore {          // before a match of the guilds' week
  int ranking = 0;           // of the guild; 0: none yet
  std::optional<int> best;   // match of the club in this week
};

struct MatchSceneData {
  static inline std::shared_ptr<const OpponentData> m_FriendlyMatchOpponentData;   // set before SceneName::MATCH is entered
  static inline int mGuildCupDay = 0;                     // of the week: on which the next guild cup match is played
  static inline GuildScore mOurGuildScore, mTheirGuildScore;
  static inline ResultGetPoint mGuildCupResultGetPoint;   // how the last guild cup match earned its points
};

}  // namespace game
