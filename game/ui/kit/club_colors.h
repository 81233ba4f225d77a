#pragma once
// The two colours of a club, made readable, and what wears them: scarves, shirts, gauges and the text cursor.
#include "engine/core/event.h"
#include "engine/ui/graphic.h"

namespace game {

float Contrast(const engine::Color& a, const engine::Color& b);   // 1 to 21

struct ClubColors {
  engine::Color first, second, text;   // `text` reads well on `first`

  // Nudges the first colour until text reads on it; a second one too close to it becomes the text's colour.
  static ClubColors From(engine::Color first, engine::Color second);
  // The first of the two that shows on a ground; else a neutral.
  engine::Color On(const engine::Color& ground) const;

  static const ClubColors& Own();      // the player's club; the game's own purple and orange before there is one
  static void SetOwn(const engine::Color& first, const engine::Color& second);
};

// Gives everything below it the colours of another club.
class ClubPalette : public engine::Component {
 public:
  engine::Color first, second;
  void Set(const engine::Color& first, const engine::Color& second);
  ClubColors colors() const { return ClubColors::From(first, second); }
  void Describe(engine::Fields& fields) override;
};

// Paints its object's picture or text in a club colour. Its alpha stays.
class ClubTint : public engine::Component {
 public:
  enum class Role { First, Second, Text, OnLight, OnDark };   // the last two: what shows on Chalk and on Ink
  Role role = Role::First;
  void Paint();
  static void PaintAll();   // everything alive, after a change of colours
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { Paint(); }
};

// Gives the cursor of the input field on its object a club colour.
class ClubCursor : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
};

}  // namespace game
