#include "game/ui/pvp/background_sprite_changer.h"

#include <string>

#include "game/app/game_common_manager.h"

namespace game {

static constexpr std::string_view kPlaces[] = {"Common/Bg/Bg001", "Common/Bg/Bg002", "Common/Bg/Bg003", "Common/Bg/Bg004",
                                               "Common/Bg/ArenaBg03"};

void BackgroundSpriteChanger::SetBackgroundSprite(BackgroundSpriteType type, engine::GameObject& image, std::string_view name) {
  std::string picture(kPlaces[static_cast<int>(type)]);
  if (!name.empty()) (picture += "/") += name;
  GameCommonManager::ChangeImage(&image, picture);
}

}  // namespace game
