#pragma once
// A window onto content that is larger: it follows the finger, glides on, and gives way at its edges.
#include "engine/core/event.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "engine/ui/touch.h"

namespace engine {

class ScrollBar;

class ScrollView : public LayoutController, public DragHandler {
 public:
  enum class Edges { Elastic, Firm, None };   // None: the content may leave the view

  Ref<GameObject> content;    // stands below the viewport, neither turned nor scaled on the way
  Ref<GameObject> viewport;   // none: the view's own object
  bool horizontal = true, vertical = true;
  Edges edges = Edges::Elastic;
  float elasticity = 0.1f;    // seconds; the higher, the softer
  bool inertia = true;
  float speed_kept = 0.135f;  // the share of a glide's speed that is left after a second
  float wheel_step = 60;      // canvas units for one notch
  Ref<ScrollBar> horizontal_bar, vertical_bar;   // shown while there is more than fits
  Event moved;                // in each frame in which the content moved; with the vertical position if it scrolls so
  Vec2 velocity;              // canvas units per second

  // From 0 to 1: x from the left, y from the bottom, so that {0, 1} shows the beginning.
  Vec2 NormalizedPosition() const;
  void SetNormalizedPosition(Vec2 position);   // ends a glide
  enum class Place { Near, Begin, Middle };    // Near: no further than it takes to see all of it
  // Brings a part of the content to that place, as far as the content goes; at once, or gliding.
  Tween ScrollTo(const GameObject& part, Place place = Place::Near, double seconds = 0);
  void StopMovement();
  bool dragged() const { return dragged_; }

  void OnMayDrag(Touch& touch) override;   // a tap stops a glide, and clicks nothing that glides
  void OnBeginDrag(Touch& touch) override;
  void OnDrag(Touch& touch) override;
  void OnEndDrag(Touch& touch) override;
  void OnWheel(Touch& touch) override;
  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnDisable() override;
  void OnLateFrame() override;

 private:
  void Settled() override { ShowBars(); }
  GameObject& View() const { return viewport ? *viewport : object(); }
  Rect ContentRect() const;          // in the viewport's space, at least as large as that
  Vec2 Position() const;
  Vec2 Beyond(Vec2 way) const;       // how far the content would stand outside its limits after a way
  void MoveBy(Vec2 way);
  Vec2 Along(Vec2 way) const { return {horizontal ? way.x : 0, vertical ? way.y : 0}; }
  void Measure(float seconds);
  void Glide(float seconds);
  float GlideOn(float beyond, float& speed, float seconds) const;
  void ShowBars();
  void TellIfMoved();

  Tween scrolling_;
  bool dragged_ = false, measured_ = false;
  int finger_ = 0;
  Vec2 grip_, origin_, put_;   // finger and content when the drag began; where the drag last put the content
  Vec2 pulled_;                // by the finger since the last frame
  std::optional<Vec2> told_;   // the position that the last event spoke of
};

}  // namespace engine
