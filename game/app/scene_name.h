#pragma once
// The scenes by number. A scene's file is content/scenes/<its text in SCENE_NAME_TBL>.xml.
#include <array>
#include <string_view>

namespace game {

enum class SceneName : int {
  INVALID = -1,
  APP_ROOT,
  TITLE,
  TOP,
  CUP,
  DAILY_TRAINING,
  FORMATION,
  PLAYER_LIST,
  SCOUT,
  ITEM_SHOP,
  OTHERS,
  FREE_KICK,
  CAREER,
  LEAGUE_PROMOTION_RESULT,
  MATCH,
  // A match's cut scenes
  CTOC_COUNTER,
  CTOC_THROUGH,
  CTOC_DRIBBLE,
  CTOC_MIDDLE,
  CTOC_POSTPLAY,
  LTOC_CROSS,
  LTOC_CROSS_BACKPASS,
  LTOC_EARLYCROSS,
  LTOL_SHORTPASS,
  CTOL_ONETWO,
  CTOL_POSTPLAY,
  LTOC_CUTINDRIBBLE,
  LTOC_CUTINSHOT,
  LTOL_SIDEBACKATTACK,
  R_CORNERKICK,
  R_SHORTCORNER,
  LTOR_FARSIDE_VOLLEY,
  LTOC_GROUNDER_CROSS,
  LTOC_VOLLEY,
  LTOL_ONETWOTHREE,
  CTOL_TWOTOP_COUNTER,
  LTOC_TIKITAKA,
  LTOC_DECOY,
  RTOC_FOUR_PLAYERS_COUNTER,
  LTOR_SIDE_CHANGE_ATTACK,
  L_FREEKICK,
  SHORTRANGE_FREEKICK,
  PENALTYKICK,
  L_INDIRECT_FREEKICK,
  FOUL,
  FOULNEARPENALTYAREA,
  RESULT_DRAW,
  RESULT_LOSE,
  RESULT_WIN,
  PERFORMANCE_COLLECTBALL,
  PERFORMANCE_HEAD_SLIDING,
  PERFORMANCE_KNEE_SLIDING,
  PERFORMANCE_OVERLAP,
  PERFORMANCE_VICTORY_POSE,
  // Screens again
  ITEM,
  INITIAL_REGISTRATION,
  // The scout's presentation
  SCOUT_DIRECTOR_CONTROLLER,
  SCOUT_DIRECTOR_A,
  SCOUT_DIRECTOR_B_01_01,
  SCOUT_DIRECTOR_B_01_02,
  SCOUT_DIRECTOR_B_01_03,
  SCOUT_DIRECTOR_B_01_04,
  SCOUT_DIRECTOR_B_02_01,
  SCOUT_DIRECTOR_C_01_01,
  SCOUT_DIRECTOR_C_02_01,
  SCOUT_DIRECTOR_2D,
  // And again
  RETURN_TO_TITLE,
  CAREER_BLANK,
  PVP_TOURNAMENT_DETAILS,
  PVP_RANKING_TOURNAMENT_SELECTION,
  PVP_RANKING_DETAILS,
  PVP_RANKING_DETAILS_LEAGUE_ONLY,
  PVP_LEAGUE_FIRST_PLACE_RESULT,
  PVP_PVE_SELECTION,
  PVP_LEADER_BOARD_SCENE,
  PVP_1DAY,
  PVP_1DAY_MATCH,
  TERM,   // closes the list
};
inline constexpr int SCENE_NAME_MAX = static_cast<int>(SceneName::TERM);

inline constexpr std::array<std::string_view, SCENE_NAME_MAX> SCENE_NAME_TBL{
    "AppRoot", "Title", "Top", "Cup", "DailyTraining", "Formation", "PlayerList", "Scout", "ItemShop", "Others",
    "FreeKick", "Career", "LeaguePromotionResult", "Match", "CtoC_Counter", "CtoC_Through", "CtoC_Dribble",
    "CtoC_Middle", "CtoC_PostPlay", "LtoC_Cross", "LtoC_Cross_backpass", "LtoC_EarlyCross", "LtoL_ShortPass",
    "CtoL_OneTwo", "CtoL_PostPlay", "LtoC_CutInDribble", "LtoC_CutInShot", "LtoL_SideBackAttack", "R_CornerKick",
    "R_ShortCorner", "LtoR_FarSideVolley", "LtoC_GrounderCross", "LtoC_Volley", "LtoL_OneTwoThree",
    "CtoL_TwoTopCounter", "LtoC_TikiTaka", "LtoC_Decoy", "RtoC_FourPlayersCounter", "LtoR_SideChangeAttack",
    "L_FreeKick", "ShortRange_FreeKick", "PenaltyKick", "L_IndirectFreeKick", "Foul", "FoulNearPenaltyArea",
    "Result_Draw", "Result_Lose", "Result_Win", "PerformanceCollectBalls", "PerformanceHeadSliding",
    "PerformanceKneeSliding", "PerformanceOverlap", "PerformanceVictoryPose", "Item", "InitialRegistration",
    "ScoutDirectorController", "ScoutDirectorPartA", "ScoutDirectorPartB_01_01", "ScoutDirectorPartB_01_02",
    "ScoutDirectorPartB_01_03", "ScoutDirectorPartB_01_04", "ScoutDirectorPartB_02_01", "ScoutDirectorPartC_01_01",
    "ScoutDirectorPartC_02_01", "ScoutDirector2D", "ReturnToTitle", "CareerBlank", "PvpTournamentDetailsScene",
    "PvpRankingTournamentSelectionScene", "PvpRankingDetailsScene", "PvpRankingDetailsLeagueOnlyScene",
    "PvpLeagueFirstPlaceResultScene", "PvpPveSelectionScene", "PvpLeaderBoardScene", "Pvp1Day", "Pvp1DayMatch"};

constexpr bool IsWithin(SceneName scene, SceneName first, SceneName last) { return scene >= first && scene <= last; }
constexpr bool IsCutScene(SceneName scene) {
  return IsWithin(scene, SceneName::CTOC_COUNTER, SceneName::PERFORMANCE_VICTORY_POSE);
}
constexpr bool IsScoutEffect(SceneName scene) {
  return IsWithin(scene, SceneName::SCOUT_DIRECTOR_CONTROLLER, SceneName::SCOUT_DIRECTOR_2D);
}

}  // namespace game
