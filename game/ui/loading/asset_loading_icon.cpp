#include "game/ui/loading/asset_loading_icon.h"

namespace game {

COMPONENT(AssetLoadingIcon, engine::Component, e_switcher)

}  // namespace game
