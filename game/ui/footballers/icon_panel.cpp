#include "game/ui/footballers/icon_panel.h"

#include "engine/core/component.h"
#include "engine/motion/animator.h"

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

void SlideIconPanel::SlideIn() {
  m_disp = is_moving_ = true;
  object().SetActive(true);
  Get<engine::Animator>()->Play("In");
}
void SlideIconPanel::SlideOut() {
  if (!object().active()) return;
  m_disp = false, is_moving_ = true;
  Get<engine::Animator>()->Play("Out");
}
void SlideIconPanel::OnFrame() {
  if (!is_moving_ || !Get<engine::Animator>()->finished()) return;
  is_moving_ = false;
  if (!m_disp) object().SetActive(false);
}
Step<> SlideIconPanel::ObjAnim(Ref<GameObject> panel, Ref<GameObject> drag) {
  co_await IconPanel::ObjAnim(panel, drag);
  if (!m_disp) SlideOut();
}

}  // namespace game
