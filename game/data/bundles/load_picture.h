#pragma once
// Pictures by their names in the content, as "bundles/flag1/flag_jp", for code that needs them as a texture.
#include <memory>
#include <string_view>

namespace engine { class Texture; }

namespace game {

// Out of its bundle where this phone has that, otherwise as it ships with the game. None when neither is there.
// Others may show the same one: whoever wants to paint on it paints on a copy.
std::shared_ptr<engine::Texture> LoadPicture(std::string_view name);

}  // namespace game
