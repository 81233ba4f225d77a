#pragma once
// Shows a footballer's profile over any screen. profile_window.h is for whoever wants more.
//
//   OpenProfile(player, ProfileFrom::DEFAULT, {this, [this](bool changed) { if (changed) Refresh(); }});
#include <memory>

#include "engine/core/callback.h"
#include "game/ui/profile/profile_type.h"

namespace game {

class Player;

using ProfileFrom = ProfileTypes::Type;
void OpenProfile(std::shared_ptr<Player> player, ProfileFrom from, engine::Callback<void(bool changed)> closed = {});

}  // namespace game
