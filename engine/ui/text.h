#pragma once
// Text on a canvas, in any letters, measured the same with and without drawing.
#include "engine/render/font.h"
#include "engine/ui/graphic.h"

namespace engine {

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };
// Wrap: at the width, and further down than the rectangle if need be. Cut: the last line that fits ends in an ellipsis.
// Spill: only where the text itself begins a new line.
enum class Overflow { Wrap, Cut, Spill };

// Rich text: <b>, <i>, <color=#rrggbb>, <size=30>, each closed by its </...>. Anything else in angle brackets is text.
class Text : public Graphic {
 public:
  std::string text;
  std::string font;            // none: the game's; others by name, as "knit"
  float size = 24, line_spacing = 1;
  Weight weight = Weight::Medium;
  Align align = Align::Left;
  VerticalAlign vertical = VerticalAlign::Middle;
  Overflow overflow = Overflow::Wrap;
  bool rich = true;
  bool best_fit = false;       // the largest size from least_size to size that fits the rectangle
  float least_size = 10;
  float least_squeeze = 1;     // below 1: letters may get this much narrower before lines wrap
  void SetText(std::string text);
  void SetSize(float size);

  float PreferredWidth() const;              // of the longest line, unwrapped
  float PreferredHeight(float width) const;  // wrapped at a width
  int LineCount() const;                     // in the object's present rectangle
  struct Letter {                            // for cursors and effects: one text element, or the end of a line
    size_t begin, end;                       // bytes of `text`
    Rect rect;                               // in the object's own space
    int line;
  };
  std::vector<Letter> Letters() const;

  Wish Width() override;
  Wish Height() override;
  void Draw(Painter& painter, const Rect& rect) override;
  void Describe(Fields& fields) override;

  static constexpr float kLine = 1.25f;      // from baseline to baseline, for a size of 1

 private:
  struct Shaped;
  Shaped& Shape() const;                     // letters, without places
  const Shaped& Arrange(Vec2 room) const;    // and in lines
  void DrawLetters(Painter& painter, const Rect& rect, const Shaped& shaped, float edge, const Color& edge_color) const;
  mutable std::shared_ptr<Shaped> shaped_;
};

// An edge around the letters of the text on the same object.
class Outline final : public Component {
 public:
  Color color{0, 0, 0, 1};
  float width = 2;
  void SetColor(const Color& color);
  void Describe(Fields& fields) override;
};

}  // namespace engine
