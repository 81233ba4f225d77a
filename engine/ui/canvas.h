#pragma once
// Canvases carry what a player sees over the scene; groups fade or switch off a part of them.
#include "engine/core/object.h"

namespace engine {

class Camera;

enum class Fit { Smaller, Larger };   // of the two ratios between the screen and the reference resolution

// Over the screen, or on a camera's picture at a distance. Its object's rectangle is the whole screen in canvas units;
// in the world of a screen canvas one unit is one pixel, from the lower left corner. A canvas within a canvas keeps its
// own place and only has another order; with the order 0 it is drawn as if it were no canvas. While one is disabled,
// nothing on it is seen or touched.
class Canvas : public Component {
 public:
  Vec2 reference{1334, 750};
  Fit fit = Fit::Smaller;
  int order = 0;              // higher ones lie in front; among equals, the later one
  bool touches = true;        // off: fingers pass through everything on it
  Ref<Camera> camera;         // none: over the screen
  float distance = 10;        // from the camera
  void SetOrder(int order);
  void LieOver(const GameObject& other);   // in front of what carries it; a canvas that is so already stays where it is
  float ScaleFactor() const;  // pixels per canvas unit

  static std::vector<Canvas*> Sorted();             // those shown and drawn by themselves, the hindmost first
  bool StandsAlone() const;                         // false: drawn in its turn on the canvas above
  Camera* ShownBy() const;                          // the camera of the outermost canvas; none: over the screen
  static Canvas* Of(const GameObject& object);      // the nearest one above
  static bool AnyOnCamera();
  static void FitAll();                             // to the screen's size, before layout and touches

  void Describe(Fields& fields) override;

 private:
  void OnEnable() override;
  void OnDisable() override;
  void FitToScreen();
};

// Fades or tints everything below, switches off its controls, or lets touches through it.
class Group : public Component {
 public:
  float alpha = 1;
  Color tint;
  bool interactable = true, blocks_touches = true, ignore_above = false;   // ignore_above: groups further up don't count
  void SetAlpha(float alpha);
  void SetTint(const Color& tint);
  void SetInteractable(bool on);

  struct State {
    float alpha = 1;
    bool interactable = true, blocks_touches = true;
  };
  static State Of(const GameObject& object);   // all groups above it together

  void Describe(Fields& fields) override;
};

}  // namespace engine
