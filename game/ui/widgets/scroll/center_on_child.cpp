#include "game/ui/widgets/scroll/center_on_child.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"

namespace game {

using engine::GameObject;
using engine::Vec3;

COMPONENT(CenterOnChild, engine::Component, e_NextPageThreshold, e_SmoothTime, e_NearDistance)

void CenterOnChild::OnCreate() { m_scrollRect = object().GetAbove<engine::ScrollView>(); }

// ---- which one

static std::vector<GameObject*> Shown(const GameObject& content) {
  auto children = content.Children();
  std::erase_if(children, [](auto* child) { return !child->active_self() || child->destroyed(); });
  return children;
}
GameObject* CenterOnChild::Nearest() const {
  const auto children = Shown(object());
  if (!m_scrollRect || children.empty()) return nullptr;
  const Vec3 middle = m_scrollRect->object().WorldPosition();
  return *std::ranges::min_element(children, {}, [&](auto* child) {
    const Vec3 way = child->WorldPosition() - middle;
    return way.x * way.x + way.y * way.y;
  });
}
GameObject* CenterOnChild::Neighbour(const GameObject& child, float drag) const {
  auto children = Shown(object());
  std::ranges::sort(children, {}, [this](auto* each) {
    const Vec3 at = each->LocalPosition();
    return m_scrollRect->horizontal ? at.x : at.y;
  });
  const int place = static_cast<int>(std::ranges::find(children, &child) - children.begin()) + (drag > 0 ? -1 : 1);
  return place >= 0 && place < static_cast<int>(children.size()) ? children[place] : nullptr;
}

// ---- dragging

void CenterOnChild::OnBeginDrag(engine::Touch& touch) {
  Stop();
  m_isDrag = true;
  m_beginCloseTransform = Nearest();
  if (m_scrollRect) m_scrollRect->OnBeginDrag(touch);
}
void CenterOnChild::OnDrag(engine::Touch& touch) {
  Stop();
  if (m_scrollRect) m_scrollRect->OnDrag(touch);
}
float CenterOnChild::DragOf(const engine::Touch& touch) const {
  const GameObject& view = m_scrollRect->object();
  const engine::Vec2 way = engine::Touches::ToLocal(view, touch.position) - engine::Touches::ToLocal(view, touch.start);
  return m_scrollRect->horizontal ? way.x : m_scrollRect->vertical ? way.y : 0;
}
void CenterOnChild::OnEndDrag(engine::Touch& touch) {
  m_isDrag = false;
  if (!m_scrollRect) return;
  m_scrollRect->OnEndDrag(touch);
  GameObject* nearest = Nearest();
  const bool has_stayed = nearest && m_beginCloseTransform.Get() == nearest;
  const float drag = DragOf(touch);
  const bool turns = has_stayed && e_NextPageThreshold > 0 && std::abs(drag) >= e_NextPageThreshold;
  GameObject* next = turns ? Neighbour(*nearest, drag) : nullptr;
  m_beginCloseTransform = nullptr;
  Choose(next ? next : nearest);
}
void CenterOnChild::Recenter() { Choose(Nearest()); }
void CenterOnChild::Choose(GameObject* child) {
  if (!child) return;
  m_scrollRect->StopMovement();
  CenterOn(*child);
  on_center(*child);
}

// ---- gliding

void CenterOnChild::CenterOn(const GameObject& child) {
  if (!m_scrollRect) return;
  const Vec3 here = object().WorldPosition(), way = m_scrollRect->object().WorldPosition() - child.WorldPosition();
  m_TargetPosition = {here.x + (m_scrollRect->horizontal ? way.x : 0), here.y + (m_scrollRect->vertical ? way.y : 0),
                      here.z + way.z};
  m_IsAnimation = true;
}
// The share of a way that is left after a frame: quick at first, and never beyond the end.
static float Left(float seconds, float smooth_time) {
  const float x = 2 / std::max(smooth_time, 0.0001f) * seconds;
  return (1 + x) / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
}
void CenterOnChild::OnFrame() {
  if (!m_IsAnimation) return;
  const Vec3 way = object().WorldPosition() - m_TargetPosition;
  const Vec3 left = way * Left(engine::Clock::delta, e_SmoothTime);
  const engine::Vec2 near{left.x, left.y};
  m_IsAnimation = near.x * near.x + near.y * near.y >= e_NearDistance * e_NearDistance;
  object().SetWorldPosition(m_IsAnimation ? m_TargetPosition + left : m_TargetPosition);
}

}  // namespace game
