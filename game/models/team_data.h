#pragma once
// One deck: a formation, who stands where, and who takes which role.
#include <cstdint>
#include <optional>
#include <string>

#include "game/models/owned_footballer_info.h"

namespace game {

struct TeamData {
  using Slot = std::optional<OwnedFootballerInfo>;   // none: a free place
  using Role = std::optional<int64_t>;   // 1 to 10: who stands there; 11: the keeper; 0, -1 and none: nobody

  int deck_num = 0;
  std::string deck_name;
  int main_deck_flag = 0, cup_deck_flag = 0, regulation_cup_deck_flag = 0, guild_cup_deck_flag = 0;
  int spare_deck_flag1 = 0, spare_deck_flag2 = 0, spare_deck_flag3 = 0, spare_deck_flag4 = 0, spare_deck_flag5 = 0;
  int spare_deck_flag6 = 0;
  int formation_id = 0;
  Slot user_footballer_id1, user_footballer_id2, user_footballer_id3, user_footballer_id4, user_footballer_id5;
  Slot user_footballer_id6, user_footballer_id7, user_footballer_id8, user_footballer_id9, user_footballer_id10;
  Slot user_footballer_id_keeper;
  Slot user_footballer_id_bench1, user_footballer_id_bench2, user_footballer_id_bench3, user_footballer_id_bench4;
  Slot user_footballer_id_bench5, user_footballer_id_bench6, user_footballer_id_bench7;
  std::optional<int64_t> cup_number;
  Role role_kicker_fk_short_num, role_kicker_fk_long_num, role_kicker_ck_left_num, role_kicker_ck_right_num;
  Role role_kicker_pk_num, role_captain_num;
  bool m_isUser = false;   // it is the player's own

  bool CheckDeckType(int deck_type) const;   // a game constant: DECK_TYPE_MAIN, ...
  void SetDeckFlag(const TeamData& other);   // takes over what the other is used for
};

}  // namespace game
