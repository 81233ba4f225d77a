#pragma once
// Painted backgrounds that several screens share.
//
//   BackgroundSpriteChanger::SetBackgroundSprite(BackgroundSpriteType::BG001, ground->object());
#include <string_view>

namespace engine { class GameObject; }

namespace game {

enum class BackgroundSpriteType { BG001, BG002, BG003, BG004, ARENA_BG03 };

struct BackgroundSpriteChanger {
  // `name`: one of several that are kept in the same place; none: the first. A picture that isn't there changes nothing.
  static void SetBackgroundSprite(BackgroundSpriteType type, engine::GameObject& image, std::string_view name = {});
};

}  // namespace game
