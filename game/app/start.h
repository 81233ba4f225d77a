#pragma once

namespace game {
// Between an open screen and the first scene. The frames that follow bring the scene in, and it does the rest.
void Start();
}  // namespace game
