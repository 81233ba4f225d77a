#include "game/ui/widgets/button_panel.h"

#include "engine/core/component.h"
#include "engine/ui/graphic.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::GameObject;

COMPONENT(ButtonPanel, engine::Component, e_ParentObj)

void ButtonPanel::OnCreate() {
  if (!e_ParentObj) e_ParentObj = object().Find("Panel");
}
GameObject& ButtonPanel::Put(GameObject& copy, const GameObject& original, bool isClear) {
  copy.SetParent(e_ParentObj.Get(), engine::Keep::Local);
  SetLocalPosition(copy, engine::Touches::ToLocal(*copy.parent(), engine::Touches::ToPixel(original, {})));
  SetAlpha(isClear ? 0 : FADEBLACK_VAL);
  return copy;
}
GameObject& ButtonPanel::SetButton(const GameObject& button, bool isClear) {
  return Put(button.Clone(e_ParentObj.Get()), button, isClear);
}
GameObject& ButtonPanel::SetDragButton(const GameObject& button, bool isClear) {
  auto* panel = button.Get<ClonesItself>();
  return panel ? Put(panel->Clone(), button, isClear) : SetButton(button, isClear);
}
void ButtonPanel::DeleteButton() {
  if (e_ParentObj) for (GameObject* copy : e_ParentObj->Children()) copy->Destroy();
}

void ButtonPanel::SetAlpha(float alpha) {
  m_fadeAlpha = alpha;
  if (auto* dim = e_ParentObj ? e_ParentObj->Get<engine::Graphic>() : nullptr) dim->SetAlpha(alpha);
}
void ButtonPanel::StartAlphaFade(float alpha) {
  if (alpha != FADEBLACK_VAL) return SetAlpha(alpha);
  if (m_fadeType != FadeType::NONE) return;
  SetAlpha(0);
  m_fadeType = FadeType::BLACK;
}
void ButtonPanel::SetAlphaFade(FadeType fade) { m_fadeType = fade; }
void ButtonPanel::OnFrame() {
  if (m_fadeType == FadeType::NONE) return;
  bool clears = m_fadeType == FadeType::CLEAR;
  SetAlpha(std::clamp(m_fadeAlpha + (clears ? -FADESPEED : FADESPEED), 0.f, FADEBLACK_VAL));
  if (m_fadeAlpha == (clears ? 0 : FADEBLACK_VAL)) m_fadeType = FadeType::NONE;
}

}  // namespace game
