#pragma once
// Draws the world as a camera sees it.
namespace engine {

class Camera;

// Into the frame buffer in use: clears the camera's part of it as the camera says, then draws what it sees.
void DrawWorld(const Camera& camera, bool upside_down);

// What the last of them took. A cheap phone holds 60 pictures a second up to about 100 calls and 80,000 triangles.
struct DrawingCost {
  int calls = 0, triangles = 0;
};
inline DrawingCost last_cost;

}  // namespace engine
