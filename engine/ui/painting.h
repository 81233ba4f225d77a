#pragma once
// Puts canvases into triangles.
namespace engine {

class Camera;
class Painter;

void PaintCanvases(Painter& painter, Camera* camera);   // those of one camera, or those over the screen

}  // namespace engine
