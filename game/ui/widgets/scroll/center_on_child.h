#pragma once
// On the content of a scroll view: after a drag one of its children comes to rest in the middle. A long drag turns the
// page, a short one goes back. The children's pivots are brought to that of the view.
//
//   snap->on_center = {this, [this](engine::GameObject& child) { ShowPage(child); }};
//   snap->CenterOn(*next);
#include "engine/core/callback.h"
#include "engine/core/object.h"
#include "engine/ui/touch.h"

namespace engine { class ScrollView; }

namespace game {

class CenterOnChild : public engine::Component, public engine::DragHandler {
 public:
  void CenterOn(const engine::GameObject& child);
  void Recenter();                          // on the nearest one
  void Stop() { m_IsAnimation = false; }    // where it is
  bool IsDrag() const { return m_isDrag; }
  bool IsAnimation() const { return m_IsAnimation; }

  float e_NextPageThreshold = 0;            // canvas units that a finger goes to turn the page; 0: it never does
  float e_SmoothTime = 0.1f;                // the higher, the slower
  float e_NearDistance = 0.5f;              // from here on it is there
  engine::Callback<void(engine::GameObject& child)> on_center;

  void OnBeginDrag(engine::Touch& touch) override;
  void OnDrag(engine::Touch& touch) override;
  void OnEndDrag(engine::Touch& touch) override;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  engine::GameObject* Nearest() const;
  engine::GameObject* Neighbour(const engine::GameObject& child, float drag) const;
  float DragOf(const engine::Touch& touch) const;
  void Choose(engine::GameObject* child);
  engine::Ref<engine::ScrollView> m_scrollRect;
  engine::Ref<engine::GameObject> m_beginCloseTransform;   // the nearest one when the drag began
  engine::Vec3 m_TargetPosition;
  bool m_IsAnimation = false, m_isDrag = false;
};

}  // namespace game
