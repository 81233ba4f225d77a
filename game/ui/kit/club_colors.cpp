#include "game/ui/kit/club_colors.h"

#include "engine/core/component.h"
#include "engine/ui/input_field.h"
#include "game/ui/kit/colors.h"

namespace game {

using engine::Color;

COMPONENT(ClubPalette, engine::Component, first, second)
COMPONENT(ClubTint, engine::Component, role)
COMPONENT(ClubCursor, engine::Component)

static constexpr Color kInk = Colors::kInk, kChalk = Colors::kChalk, kNeutral = Colors::kQuiet;

static float Luminance(const Color& c) {
  auto linear = [](float v) { return v <= 0.04045f ? v / 12.92f : std::pow((v + 0.055f) / 1.055f, 2.4f); };
  return 0.2126f * linear(c.r) + 0.7152f * linear(c.g) + 0.0722f * linear(c.b);
}
float Contrast(const Color& a, const Color& b) {
  float x = Luminance(a), y = Luminance(b);
  return (std::max(x, y) + 0.05f) / (std::min(x, y) + 0.05f);
}
static Color Mix(const Color& a, const Color& b, float share) {
  return {engine::Lerp(a.r, b.r, share), engine::Lerp(a.g, b.g, share), engine::Lerp(a.b, b.b, share), a.a};
}

ClubColors ClubColors::From(Color first, Color second) {
  Color text = Contrast(first, kChalk) >= Contrast(first, kInk) ? kChalk : kInk;
  Color away = text == kInk ? kChalk : Color{0, 0, 0, 1};
  for (int i = 0; i < 20 && Contrast(first, text) < 4.5f; ++i) first = Mix(first, away, 0.06f);
  if (Contrast(first, second) < 1.5f) second = text;
  return {first, second, text};
}
Color ClubColors::On(const Color& ground) const {
  for (const Color& color : {first, second}) if (Contrast(color, ground) >= 3) return color;
  return Contrast(kNeutral, ground) >= 3 ? kNeutral : kChalk;
}

static ClubColors& Present() {
  static ClubColors colors = ClubColors::From({0x5b / 255.f, 0x2a / 255.f, 0x6b / 255.f, 1}, {1, 0xb2 / 255.f, 0x5e / 255.f, 1});
  return colors;
}
const ClubColors& ClubColors::Own() { return Present(); }
void ClubColors::SetOwn(const Color& first, const Color& second) {
  Present() = From(first, second);
  ClubTint::PaintAll();
}

void ClubPalette::Set(const Color& a, const Color& b) {
  first = a;
  second = b;
  for (auto* tint : object().AllBelow<ClubTint>()) tint->Paint();
}

void ClubTint::PaintAll() {
  for (auto* tint : engine::GameObject::Root().AllBelow<ClubTint>(false)) tint->Paint();
}
void ClubTint::Paint() {
  auto* graphic = Get<engine::Graphic>();
  if (!graphic) return;
  auto* palette = object().GetAbove<ClubPalette>();
  ClubColors club = palette ? palette->colors() : ClubColors::Own();
  Color color = role == Role::First ? club.first : role == Role::Second ? club.second : role == Role::Text ? club.text
              : club.On(role == Role::OnLight ? kChalk : kInk);
  graphic->SetColor(color.WithAlpha(graphic->color.a));
}
void ClubCursor::OnEnable() {
  if (auto* field = Get<engine::InputField>()) field->cursor_color = ClubColors::Own().On(kChalk);
}

}  // namespace game
