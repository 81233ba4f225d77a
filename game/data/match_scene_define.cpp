#include "game/data/match_scene_define.h"

namespace game {

const std::vector<MatchSceneDefine::CommonObjType>& MatchSceneDefine::ObjectsOf(MatchSceneType type) {
  using enum CommonObjType;
  using Objects = std::vector<CommonObjType>;
  static const Objects clubs{EMBLEM_PLAYER, EMBLEM_OPPONENT, NAME_PLAYER, NAME_OPPONENT};
  static const Objects score{EMBLEM_PLAYER, EMBLEM_OPPONENT, NAME_PLAYER, NAME_OPPONENT, SCORE_PLAYER, SCORE_OPPONENT};
  static const Objects raid{EMBLEM_PLAYER, EMBLEM_OPPONENT, NAME_PLAYER, NAME_OPPONENT, TIME};
  static const Objects cup{EMBLEM_PLAYER, EMBLEM_OPPONENT, NAME_PLAYER, NAME_OPPONENT,
                           SCORE_PLAYER,  SCORE_OPPONENT,  TIME};
  static const Objects guild{GUILD_RANKING_TEXT_PLAYER, GUILD_RANKING_TEXT_OPPONENT, EMBLEM_PLAYER, EMBLEM_OPPONENT,
                             GUILD_EMBLEM_PLAYER, GUILD_EMBLEM_OPPONENT, NAME_PLAYER, NAME_OPPONENT, SCORE_PLAYER,
                             SCORE_OPPONENT, TIME};
  static const Objects ranking{EMBLEM_PLAYER, EMBLEM_OPPONENT, NAME_PLAYER,   NAME_OPPONENT,
                               TIME,          SCORE_PLAYER,    SCORE_OPPONENT};
  switch (type) {
    case MatchSceneType::CAREER_OFFICIAL:
    case MatchSceneType::ARENA_LEAGUE:
    case MatchSceneType::PVP_TOURNAMENT:
    case MatchSceneType::PVP_1DAY: return score;
    case MatchSceneType::CAREER_RAID: return raid;
    case MatchSceneType::CUP:
    case MatchSceneType::CUP_WORLD: return cup;
    case MatchSceneType::GUILD: return guild;
    case MatchSceneType::ARENA_RANKING: return ranking;
    default: return clubs;
  }
}

}  // namespace game
