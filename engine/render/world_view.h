#pragma once
// Draws the world as a camera sees it.
namespace engine {

class Camera;

// Into the frame buffer in use: clears the camera's part of it as the camera says, then draws all meshes on its layers.
void DrawWorld(const Camera& camera, bool upside_down);

}  // namespace engine
