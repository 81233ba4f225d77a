#pragma once
// The games of daily training by their numbers, and what each is called in constants and texts.
#include <array>

namespace game {

struct DailyTrainingDefine {
  enum GameType { JUST_MEET, SHORT_PASS, HARD_CHASER, FREE_KICK, LONG_FEED, NUM };   // NUM: none
  enum TrainingId { FREE_KICK_SINGLE = 1, FREE_KICK_MULTIPLE };   // as servers and tables number them

  static constexpr std::array<const char*, NUM> m_DailyGameList{   // constants: the game's number in tables and pictures
      "DAILY_TRAINING_TYPE_JUST_MEET", "DAILY_TRAINING_TYPE_SHORT_PASS", "DAILY_TRAINING_TYPE_HARD_CHASER",
      "DAILY_TRAINING_TYPE_FREE_KICK", "DAILY_TRAINING_TYPE_LONG_FEED"};
  static constexpr std::array<const char*, NUM> m_GameTitleList{
      "MSG_DAILY_T_GAMETITLE01", "MSG_DAILY_T_GAMETITLE02", "MSG_DAILY_T_GAMETITLE03", "MSG_DAILY_T_GAMETITLE04",
      "MSG_DAILY_T_GAMETITLE05"};
  // Of a game's number and a page, from 1: its words, and the folder of its pictures.
  static constexpr const char *MESSAGE_ID_BASE_OPERATION = "MSG_DAILY_T_OPERATION{0:D2}_{1:D2}",
                              *RESOURCE_PATH_BASE_GAME_PIC = "Scene/DailyTraining/Sprite/TrPic{0:D2}";
};

}  // namespace game
