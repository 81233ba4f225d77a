#include "engine/testing/reading.h"

#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"

namespace engine {

static bool LacksALetter(const Text& text) {
  std::vector<Glyph> glyphs;
  Fonts::Shape(text.text, 0, text.text.size(), text.font, text.weight, glyphs);
  return std::ranges::any_of(glyphs, [&](const Glyph& g) { return g.id == 0 && text.text[g.begin] != '\n'; });
}
static bool IsTorn(const Text& text, const std::vector<Text::Letter>& letters) {
  const auto is_in_word = [&](const Text::Letter& letter) { return std::isalnum(static_cast<unsigned char>(text.text[letter.begin])) != 0; };
  for (size_t i = 1; i < letters.size(); ++i)
    if (letters[i].line != letters[i - 1].line && is_in_word(letters[i - 1]) && is_in_word(letters[i])) return true;
  return false;
}
static bool StandsOut(const Text& text, const std::vector<Text::Letter>& letters) {
  const Rect room = text.object().LocalRect();
  const float spare = text.size * Text::kLine / 2;
  return std::ranges::any_of(letters, [&](const Text::Letter& letter) {
    const Rect& r = letter.rect;
    return r.x < room.x - spare || r.right() > room.right() + spare || r.y < room.y - spare || r.top() > room.top() + spare;
  });
}
static const char* TroubleWith(const Text& text) {
  if (LacksALetter(text)) return "lacks a letter";
  const auto letters = text.Letters();
  if (IsTorn(text, letters)) return "has a word in two pieces";
  return text.overflow != Overflow::Spill && StandsOut(text, letters) ? "stands out of its place" : nullptr;
}
static void Read(const GameObject& under, const std::string& path, std::string& found) {
  static constexpr float kSeen = 0.05f;
  for (GameObject* child : under.Children()) {
    if (!child->active()) continue;
    const std::string here = path + "/" + child->name;
    const auto* text = child->Get<Text>();
    const bool is_seen = text && text->enabled() && !text->text.empty() && text->color.a * Group::Of(*child).alpha > kSeen;
    if (const char* trouble = is_seen ? TroubleWith(*text) : nullptr)
      found += "\"" + text->text + "\" " + trouble + ": " + here + "\n";
    Read(*child, here, found);
  }
}
std::string WhatReadsBadly() {
  Screen::Layout();
  std::string found;
  Read(GameObject::Root(), "", found);
  return found;
}

// How far from its middle a finger still meets the control, that way.
static float Reach(const GameObject& control, Vec2 way, float enough) {
  static constexpr float kStep = 4;
  float reach = 0;
  for (; reach < enough; reach += kStep) {
    const GameObject* met = Touches::At(Touches::ToPixel(control, control.LocalRect().center() + way * reach));
    while (met && met != &control && HearersOf<ClickHandler>(*met).empty()) met = met->parent();
    if (met != &control) break;
  }
  return reach;
}
std::string WhatIsHardToTouch(float least) {
  Screen::Layout();
  std::string found;
  for (auto* control : GameObject::Root().AllBelow<Selectable>(false)) {
    const GameObject& object = control->object();
    const bool is_cut = object.GetAbove<ScrollView>() != nullptr, is_pressed = !HearersOf<ClickHandler>(object).empty();
    const float up = is_cut || !is_pressed || !control->Usable() ? 0 : Reach(object, {0, 1}, least);
    if (up == 0) continue;   // something may cover it
    const float high = up + Reach(object, {0, -1}, least), wide = Reach(object, {1, 0}, least) + Reach(object, {-1, 0}, least);
    if (high >= least && wide >= least) continue;
    std::string path = object.name;
    for (auto* above = object.parent(); above; above = above->parent()) path = above->name + "/" + path;
    found += std::to_string(int(wide)) + " x " + std::to_string(int(high)) + ": " + path + "\n";
  }
  return found;
}

}  // namespace engine
