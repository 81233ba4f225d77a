#pragma once
// The bonuses that a login of the older kind tells of. Home shows those of game/net/bonus_requesters.h; of these the
// start of a game reads only whether it is the day's first.
#include <optional>
#include <string>
#include <vector>

#include "engine/core/json_tree.h"
#include "game/data/award_item.h"
#include "game/session/game_state_manager.h"

namespace game {

using LoginItem = AwardItem;

struct LoginBonusDaily {
  int login_day = 0;
  std::vector<LoginItem> login_bonus_items;
  FIELDS(login_day, login_bonus_items)
};
struct LoginFiveDays {
  std::vector<LoginBonusDaily> login_bonus_five_days;
  int get_login_bonus_day = 0;   // the one of this login
  FIELDS(login_bonus_five_days, get_login_bonus_day)
};
struct LoginBonusSpecial {
  std::string name;
  int login_day = 0, next_day = 0, feature_bonus_day = 0;
  std::vector<std::vector<LoginItem>> login_items_all_days;
  std::string start_at, end_at, background_color_code, character_assetbundle, character_image, campaign_assetbundle;
  std::string campaign_image, description;
  FIELDS(name, login_day, next_day, feature_bonus_day, login_items_all_days, start_at, end_at, background_color_code,
         character_assetbundle, character_image, campaign_assetbundle, campaign_image, description)
};
struct LoginBonusContinue {
  int continue_day = 0;
  std::vector<LoginItem> login_continue_items;
  FIELDS(continue_day, login_continue_items)
};
struct LoginComebacks {
  int present_reason_id = 0;
  std::vector<LoginItem> login_comeback_items;
  FIELDS(present_reason_id, login_comeback_items)
};

// A part that is missing or faulty is none; the others stay.
struct LoginBonusParts : LoginBonusAll {
  std::optional<LoginFiveDays> mNormal;
  std::optional<std::vector<LoginBonusSpecial>> mSpecial;
  std::optional<std::vector<LoginBonusContinue>> mContinue;
  std::optional<LoginComebacks> mComeback;
  static LoginBonusParts Read(const engine::Json& reply);
};

}  // namespace game
