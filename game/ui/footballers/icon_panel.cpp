#include "game/ui/footballers/icon_panel.h"

#include "engine/core/component.h"

namespace game {

using engine::GameObject;
using engine::Ref;
using engine::Step;

COMPONENT(IconPanel, PlayerPanelBase, eType, e_EraseAnimeEndScale, e_EraseAnimTime)
COMPONENT(SlideIconPanel, IconPanel)

Step<> IconPanel::ObjAnim(Ref<GameObject> panel, Ref<GameObject> drag) {
  if (!panel) co_return;
  const GameObject& from = drag ? *drag : *panel;
  GameObject& copy = panel->Clone(object().parent());
  m_animObjectList.push_back(&copy);
  copy.SetWorldPosition(from.WorldPosition());
  copy.SetScale(from.placement().scale);
  copy.SetActive(true);
  co_await engine::ScaleTo(copy, from.placement().scale * e_EraseAnimeEndScale, {.seconds = e_EraseAnimTime});
  std::erase(m_animObjectList, Ref(&copy));
  copy.Destroy();
}
void IconPanel::OnDisable() {
  for (auto& copy : std::exchange(m_animObjectList, {})) if (copy) copy->Destroy();
}

void SlideIconPanel::OnCreate() {
  home_ = object().placement().position;
  object().SetActive(false);
}
void SlideIconPanel::SlideIn() {
  if (!object().active()) object().SetPosition(Outside());
  object().SetActive(true);
  Slide(true);
}
void SlideIconPanel::SlideOut() { Slide(false); }
engine::Vec3 SlideIconPanel::Outside() const { return home_ - engine::Vec3{0, object().RectSize().y, 0}; }
void SlideIconPanel::Slide(bool in) {
  m_disp = in;
  slide_.Stop();
  auto end = [this] { if (!m_disp) object().SetActive(false); };
  slide_ = engine::MoveTo(object(), in ? home_ : Outside(), {.seconds = 0.24, .ease = engine::Ease::OutCubic, .on_end = end});
}
Step<> SlideIconPanel::ObjAnim(Ref<GameObject> panel, Ref<GameObject> drag) {
  co_await IconPanel::ObjAnim(panel, drag);
  if (!m_disp) SlideOut();
}

}  // namespace game
