#include "game/ui/guidance/spot_square.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/image.h"
#include "engine/ui/touch.h"
#include "game/ui/widgets/rects.h"

namespace game {

using engine::GameObject;
using engine::Rect;
using engine::Vec2;

COMPONENT(SpotSquare, engine::Component, e_Panel, e_ParentObj, e_Xpos, e_Ypos, e_Width, e_Height, e_SetSizeFlag,
          e_SetClearFlag)

void SpotSquare::OnCreate() {
  if (!e_ParentObj) e_ParentObj = object().Find("Panel");
  for (auto& panel : e_Panel) panel->SetColor({0, 0, 0, FADEBLACK_VAL});
}
void SpotSquare::OnFrame() {
  Fade();
  if (e_SetSizeFlag) SetSpotPanel();
}

// ---- the hole

// Around the middle of this object, wherever the other one hangs.
Rect SpotSquare::PlaceOf(const GameObject& other) const {
  const Rect own = other.LocalRect();
  const Vec2 a = engine::Touches::ToLocal(object(), engine::Touches::ToPixel(other, {own.x, own.y}));
  const Vec2 b = engine::Touches::ToLocal(object(), engine::Touches::ToPixel(other, {own.right(), own.top()}));
  return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(b.x - a.x), std::abs(b.y - a.y)};
}

void SpotSquare::SetSpotPosition(int x, int y, int width, int height, bool clear) {
  e_Xpos = x, e_Ypos = y, e_Width = width, e_Height = height;
  e_SetClearFlag = clear;
  e_SetSizeFlag = true;
}
void SpotSquare::SetSpot(Rect hole, Vec2 scale, bool clear) {
  const Vec2 middle = hole.center();
  SetSpotPosition(int(middle.x), int(middle.y), int(hole.width * scale.x), int(hole.height * scale.y), clear);
  SetAlpha(FADEBLACK_VAL);
  SetSpotPanel();
}
// Between the fringes of a green button one would see what lies behind it.
static float FringeOf(const GameObject& other) {
  const auto* image = other.Get<engine::Image>();
  return image && image->sprite.starts_with("btn_primary") ? 14 : 0;
}
void SpotSquare::SetSpotObject(const GameObject& other, Vec2 scale, bool clear) {
  Rect hole = PlaceOf(other);
  hole.x += FringeOf(other);
  hole.width -= 2 * FringeOf(other);
  SetSpot(hole, scale, clear);
}
void SpotSquare::SetSpotObject2Object(const GameObject& left, const GameObject& right, Vec2 scale) {
  Rect hole = PlaceOf(left);
  hole.width = PlaceOf(right).right() - hole.x;
  SetSpot(hole, scale, false);
}
void SpotSquare::SetSpotLLObject2RLObject(const GameObject& left, const GameObject& right, Vec2 scale) {
  Rect hole = PlaceOf(left);
  hole.width = PlaceOf(right).x - hole.x;
  SetSpot(hole, scale, false);
}

static void Cover(engine::Image& panel, float left, float bottom, float right, float top) {
  const Vec2 size{std::max(0.f, right - left), std::max(0.f, top - bottom)};
  SetRectSize(panel.object(), size);
  panel.object().SetPosition({(left + right) / 2, (bottom + top) / 2});
}
void SpotSquare::SetSpotPanel() {
  const Vec2 screen = object().RectSize();
  const float x = std::max<float>(SCREEN_WIDTH, screen.x) / 2, y = std::max<float>(SCREEN_HEIGHT, screen.y) / 2;
  const float left = e_Xpos - e_Width / 2.f, right = e_Xpos + e_Width / 2.f;
  const float bottom = e_Ypos - e_Height / 2.f, top = e_Ypos + e_Height / 2.f;
  Cover(*e_Panel[PANEL_INDEX_LEFT], -x, -y, left, y);
  Cover(*e_Panel[PANEL_INDEX_RIGHT], right, -y, x, y);
  Cover(*e_Panel[PANEL_INDEX_UP], left, top, right, y);
  Cover(*e_Panel[PANEL_INDEX_DOWN], left, -y, right, bottom);
  if (e_SetClearFlag) SetAlpha(0);
}

// ---- copies above the cover

GameObject* SpotSquare::SetObject(const GameObject& other) {
  if (!e_ParentObj) return nullptr;
  GameObject& copy = other.Clone(e_ParentObj.Get());
  SetLocalPosition(copy, engine::Touches::ToLocal(*e_ParentObj, engine::Touches::ToPixel(other, {})));
  return &copy;
}
void SpotSquare::DeleteObject() {
  if (e_ParentObj) for (GameObject* copy : e_ParentObj->Children()) copy->Destroy();
}

// ---- how dark it is

void SpotSquare::SetAlpha(float alpha) {
  m_fadeAlpha = alpha;
  for (auto& panel : e_Panel) panel->SetAlpha(alpha);
}
void SpotSquare::StartAlphaFade(float alpha) {
  if (alpha != FADEBLACK_VAL) return SetAlpha(alpha);
  if (m_fadeType != FadeType::NONE) return;
  SetAlpha(0);
  m_fadeType = FadeType::BLACK;
}
void SpotSquare::SetAlphaFade(FadeType fade) { m_fadeType = fade; }
void SpotSquare::Fade() {
  if (m_fadeType == FadeType::NONE) return;
  const bool clears = m_fadeType == FadeType::CLEAR;
  SetAlpha(std::clamp(m_fadeAlpha + (clears ? -FADESPEED : FADESPEED), 0.f, FADEBLACK_VAL));
  if (m_fadeAlpha == (clears ? 0 : FADEBLACK_VAL)) m_fadeType = FadeType::NONE;
}

}  // namespace game
