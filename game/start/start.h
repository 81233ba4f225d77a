#pragma once
// Between an open screen and the first scene.

namespace game {
void Start();   // the frames that follow bring the first scene in, and it does the rest
}  // namespace game
