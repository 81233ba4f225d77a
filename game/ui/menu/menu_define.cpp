#include "game/ui/menu/menu_define.h"

namespace game {

const std::vector<MenuDefine::HEADER_PARTS>& MenuDefine::PartsOf(MENU_TYPE type) {
  using enum HEADER_PARTS;
  static const std::array<std::vector<HEADER_PARTS>, static_cast<int>(MENU_TYPE::NUM)> kParts{{
      {},
      {FRONT_BACK, EMBLEM, CHAT, CLUB_LV, STATUS, FRONT_TOP, COMPULSORY_NOTICES, CLUB_NAME},
      {FRONT_BACK, RETURN_BUTTON, CHAT, FRONT_TOP, FRONT_FORMATION, COMPULSORY_NOTICES, SCENE_NAME},
      {FRONT_BACK, CHAT, FRONT_FORMATION, FRONT_TOP, COMPULSORY_NOTICES, SCENE_NAME},
      {FRONT_BACK, RETURN_BUTTON, CHAT, STATUS, FRONT_TOP, COMPULSORY_NOTICES, SCENE_NAME},
      {FRONT_BACK, RETURN_BUTTON, CHAT, STATUS, FRONT_TOP, COMPULSORY_NOTICES, SCENE_NAME},
      {FRONT_BACK, CHAT, STATUS, FRONT_TOP, COMPULSORY_NOTICES, SCENE_NAME},
  }};
  return kParts.at(static_cast<int>(type));
}

}  // namespace game
