#pragma once
// Looks at the world along its object's z axis, onto the screen or into a texture.
#include <memory>

#include "engine/core/layers.h"
#include "engine/core/object.h"

namespace engine {

class Painter;
class Texture;

class Camera : public Component {
 public:
  enum class Clear { Color, Depth, Nothing };   // Depth: what was drawn before stays as a backdrop
  float depth = 0;                  // cameras draw in this order
  Clear clear = Clear::Color;
  Color background{0, 0, 0, 1};     // may be clear, for a texture that is shown on a canvas
  Rect viewport{0, 0, 1, 1};        // shares of the picture, from the lower left
  bool orthographic = false;
  float view_angle = 60;            // from bottom to top, in degrees
  float view_height = 10;           // orthographic: in world units
  float near = 0.3f, far = 1000;
  Layers layers;                    // only these are drawn
  std::shared_ptr<Texture> target;  // none: the screen
  void ShowLayer(int layer, bool on);

  Rect Pixels() const;              // of the screen or target that the viewport covers
  Vec2 PictureSize() const { return {Pixels().width, Pixels().height}; }
  Matrix View() const;              // from the world to the picture, -1 to 1 in each direction
  // Pixels from the screen's lower left corner; z is the distance along the view, negative behind the camera.
  Vec3 ToScreen(const Vec3& world) const;
  Vec3 ToWorld(Vec2 screen, float distance) const;

  static std::vector<Camera*> Sorted();   // those shown, in drawing order
  static inline Vec2 screen{1334, 750};   // its size, set by the screen

  std::shared_ptr<Painter> canvases;      // those that stand on it, for the screen

  void Describe(Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
