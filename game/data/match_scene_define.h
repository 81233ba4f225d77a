#pragma once
// What the screens before and after a match have in common, and what each kind of match shows in their header.
#include <array>
#include <vector>

namespace game {

struct MatchSceneDefine {
  static constexpr int JUNIOR_1_LEAGUE_ID = 1, SENIOR_1_LEAGUE_ID = 2, EXCELLENCE_1_LEAGUE_ID = 7;
  static constexpr int ARGENTINA_1_LEAGUE_ID = 16, TUTORIAL_LEAGUE_ID_MAX = 16;

  enum class MenuType { BEFORE, RESULT };
  enum class MatchSceneType {
    CAREER_OFFICIAL,
    CAREER_RAID,
    CAREER_FRIEND,
    FRIENDLY_MATCH,
    FREE,
    CUP,
    CUP_WORLD,
    GUILD,
    ARENA_LEAGUE,
    ARENA_RANKING,
    ARENA_PROMOTION,
    ARENA_PRACTICE,
    PVP_TOURNAMENT,
    PVP_1DAY,
    NUM
  };
  enum class TitleBarType { COMMON, PVP_TOURNAMENT, NUM };
  enum class CommonObjType {
    RANKING_TEXT_PLAYER,
    RANKING_TEXT_OPPONENT,
    GUILD_RANKING_TEXT_PLAYER,
    GUILD_RANKING_TEXT_OPPONENT,
    EMBLEM_PLAYER,
    EMBLEM_OPPONENT,
    GUILD_EMBLEM_PLAYER,
    GUILD_EMBLEM_OPPONENT,
    NAME_PLAYER,
    NAME_OPPONENT,
    SCORE_PLAYER,
    SCORE_OPPONENT,
    TIME,
    NUM
  };
  enum class ReadyState {
    INVALID = -1,
    IDLE,
    CHECK_COST,
    CHECK_REMAINING_TIME,
    ALREADY_PAST,
    END_SOON,
    SUCCESS,
    TRY_USE_ITEM,
    TRY_USE_ITEM_WAIT,
    FAILED,
    GO_TO_NEXT,
    END_OF_SCENE,
    GO_BACK,
    WAIT_DIALOG,
    WAIT_NETWORK_MESSAGE,
    NUM
  };
  enum class VsAnimationState { NONE, READY, START, PLAYING, FINISH };
  enum class ArenaResultStep { NONE, GET_POINT, PROMOTE, GET_AWARD, FINISH };

  // What each MatchSceneType shows, in the order in which it stands.
  static const std::array<std::vector<CommonObjType>, static_cast<int>(MatchSceneType::NUM)> COMMON_OBJECT_TBL;
};

}  // namespace game
