#pragma once
// Numbers, tags and colours that everything about teams shares.
#include "engine/core/math.h"

namespace game {

struct TeamDefine {
  enum TEAM { PLAYER, OPPOSE, OTHER };   // whose side it is; OTHER: a club that is only looked at

  static constexpr int DECK_NUM = 5, MIN_BASIC_DECK_NUM = 1;   // decks 1 to 5; the arena's are 101 to 105
  static constexpr int FIELD_PLAYER_NUM = 10, SUB_PLAYER_NUM = 7;
  static constexpr int PITCH_PLAYER_NUM = 18, MACTH_PLAYER_MAX_NUM = PITCH_PLAYER_NUM;   // with keeper and bench
  static constexpr int MAX_TEAM_ROLE = 6;

  // Places are counted through: the field from 0, then the bench, the reserves, and those in the stockyard.
  static constexpr int DECK_PLAYER_NUM = 100;   // room for reserves
  static constexpr int INDEX_START_BENCH = 10, INDEX_START_RESERVER = 17;
  static constexpr int INDEX_START_STOCK_YARD = INDEX_START_RESERVER + DECK_PLAYER_NUM;

  static constexpr int ROLE_NONE = -1, ROLE_GK_POSITION_ID = 11;   // nobody, and the keeper, among roles' holders
  static constexpr int NO_MEMBER_ID = 0;
  static constexpr int ARENA_DECK_FLAG_NONE = 0, ARENA_DECK_FLAG_MAIN = 1, ARENA_DECK_FLAG_SUB = 2;

  static constexpr const char* FIELD_PLAYER_TAG = "Field Player";
  static constexpr const char* GOALKEEPER_TAG = "Goal Keeper";

  // Values: plain, from a bonus, at their limit; and as colours of whole texts.
  static constexpr const char* BASE_PARAM_COLOR = "ffffff";
  static constexpr const char* BONUS_COLOR_STR = "ff9900";
  static constexpr const char* LIMIT_COLOR_STR = "ff0000";
  static constexpr engine::Color Rgb(int r, int g, int b) { return {r / 255.f, g / 255.f, b / 255.f, 1}; }
  static const engine::Color BASE_COLOR, BUFF_COLOR, BONUS_COLOR;
  static const engine::Color COLOR_COMPARE_PLUS, COLOR_COMPARE_MINUS, COLOR_ADD_POINT;
};

inline constexpr engine::Color TeamDefine::BASE_COLOR = Rgb(208, 233, 255);
inline constexpr engine::Color TeamDefine::BUFF_COLOR = Rgb(0, 255, 0);        // a field effect changes it
inline constexpr engine::Color TeamDefine::BONUS_COLOR = Rgb(243, 163, 8);
inline constexpr engine::Color TeamDefine::COLOR_COMPARE_PLUS = Rgb(0, 160, 233);
inline constexpr engine::Color TeamDefine::COLOR_COMPARE_MINUS = Rgb(236, 26, 51);
inline constexpr engine::Color TeamDefine::COLOR_ADD_POINT = Rgb(255, 255, 255);   // points left to allocate

}  // namespace game
