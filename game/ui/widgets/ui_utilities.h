#pragma once
// Two shorthands for screens.
#include <string_view>

#include "engine/ui/graphic.h"
#include "game/ui/switcher/switcher.h"

namespace game {

struct ClientUtility {
  // "#ffcc00", with two more digits for the opacity. False, and no change, for anything else.
  static bool ChangeColorByHtmlString(engine::Graphic* graphic, std::string_view text) {
    engine::Color color;
    if (!graphic || !engine::Color::Parse(text, color)) return false;
    graphic->SetColor(color);
    return true;
  }
};

struct SwitcherUtility {   // for parts that are "On" or "Off"
  static constexpr const char *On = "On", *Off = "Off";
  static void OnUpdate(Switcher& switcher, bool enabled) { switcher.OnUpdate(enabled ? On : Off); }
};

}  // namespace game
