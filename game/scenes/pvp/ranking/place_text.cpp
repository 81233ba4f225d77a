#include "game/scenes/pvp/ranking/place_text.h"

#include "game/data/say.h"

namespace game {

std::string PlaceText(int place) {
  const bool is_teen = place / 10 % 10 == 1;
  switch (is_teen ? 0 : place % 10) {
    case 1: return Say("MSG_PVP_FIRST_PLACE", place);
    case 2: return Say("MSG_PVP_SECOND_PLACE", place);
    case 3: return Say("MSG_PVP_THIRD_PLACE", place);
    default: return Say("MSG_PVP_OTHER_PLACE", place);
  }
}

}  // namespace game
