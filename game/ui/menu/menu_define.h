#pragma once
// The parts of the frame around a screen, and the entries of its footer.
#include <array>
#include <vector>

#include "game/features.h"

namespace game {

struct MenuDefine {
  enum class MENU_TYPE {
    HIDE, TOP, FORMATION_HALF_TIME, FORMATION_HALF_TIME_NORETURN, OTHER, OTHER_NOFOOTER, NORETURN_NOFOOTER, NUM
  };
  enum class MENU_STATE { ENABLE, MENU_OUT, DISABLE, MENU_IN };
  enum class HEADER_PARTS {
    FRONT_BACK, EMBLEM, RETURN_BUTTON, CHAT, CLUB_LV, STATUS, FRONT_TOP, FRONT_ADVERTISE, FRONT_FORMATION,
    COMPULSORY_NOTICES, CLUB_NAME, SCENE_NAME, NUM
  };
  enum class HeaderTutorialParts { FOCUS_GAME_COST, FOCUS_RETURN };

  using FOOTER_MENUS = ask::FooterMenu;   // NUM: none of them
  enum class SUBMENU_GAME_PANELS { CAREER, PVP, CUP, NUM };
  enum class SUBMENU_TRAINING_PANELS { DAILY, COACH, ABROAD, NUM };
  enum class SUBMENU_TEAM_PANELS { USER_TEAM, STOCKYARD, ITEM, SELL, USER, USER_FOOTBALLER, NUM };
  enum class SUBMENU_SCOUT_PANELS { GACHA, SHOP, MEDAL, EXCHANGE_TICKETS, NUM };
  enum class SUBMENU_COMMUNITY_PANELS { FRIENDSHIP, TEACHERDISCIPLE, BASIS, FORUM, DATABASE, UNION, NUM };
  enum class SUBMENU_OTHERS_PANELS { OPTION, CHANGEUSERTERMINAL, HELP, SUPPORT, ENQUETE, NUM };

  static const std::vector<HEADER_PARTS>& PartsOf(MENU_TYPE type);   // that its header shows
  static constexpr bool HasFooter(MENU_TYPE type) { return type == MENU_TYPE::TOP || type == MENU_TYPE::OTHER; }
};

}  // namespace game
