#pragma once
// How much waits for the player behind the home screen's buttons.
#include "engine/core/field_list.h"

namespace game {

struct UserBadges {
  int user_notice_cnt = 0, schedule_flag = 0;
  int is_cup_open = 0, is_cup_entry_open = 0, is_regulation_cup_open = 0, is_regulation_cup_entry_open = 0;
  int is_beginner_cup_open = 0, is_challenge_cup_open = 0, is_guild_cup_open = 0;
  int user_box_cnt = 0, achievement_cnt = 0;
  int is_cup_award = 0, is_regulation_cup_award = 0, is_challenge_cup_award = 0, is_beginner_cup_award = 0;
  int is_active_achievement = 0, is_trade = 0, max_games_beginner_cup = 0, not_play_career_mode = 0;
  int arena_class = 0;   // above 0: the arena is open
  FIELDS(user_notice_cnt, schedule_flag, is_cup_open, is_cup_entry_open, is_regulation_cup_open,
         is_regulation_cup_entry_open, is_beginner_cup_open, is_challenge_cup_open, is_guild_cup_open, user_box_cnt,
         achievement_cnt, is_cup_award, is_regulation_cup_award, is_challenge_cup_award, is_beginner_cup_award,
         is_active_achievement, is_trade, max_games_beginner_cup, not_play_career_mode, arena_class)
};

}  // namespace game
