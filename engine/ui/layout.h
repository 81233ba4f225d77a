#pragma once
// Rows, columns, grids and fitters: objects whose place and size follow from what stands in or around them.
#include "engine/ui/text.h"

namespace engine {

struct Layouts {
  // Places everything below all groups and fitters: one pass from the outside in for widths, then one for heights,
  // which may depend on them. Called by Screen::Layout when something has changed.
  static void Update();
};

// What layouts use in place of the answers that the object's other components give. Negative: no answer of its own.
class LayoutOverride final : public LayoutElement {
 public:
  bool ignore = false;   // groups leave this object alone
  Vec2 least{-1, -1}, preferred{-1, -1}, flexible{-1, -1};
  Wish Width() override { return {least.x, preferred.x, flexible.x}; }
  Wish Height() override { return {least.y, preferred.y, flexible.y}; }
  void Describe(Fields& fields) override;
};

// What an object wants: the largest answers of its components, except where an override has one. Never negative.
LayoutElement::Wish WishOf(const GameObject& object, int axis);

// Those that place or size others, or themselves. In each pass those come first that fit an object to what is in it,
// the innermost first; then all others, parents before children.
class LayoutController : public LayoutElement {
 public:
  virtual void SetWidths() {}
  virtual void SetHeights() {}
  virtual void Settled() {}      // when everything has its size
  enum class Turn { FromInside, BeforeGroup, Group };   // those on one object, in this order
  virtual Turn turn() const { return Turn::Group; }

 protected:
  void OnEnable() override;
  void OnDisable() override;
};

// Canvas units between a group's edges and its children. In content files one number for all sides, two for the sides
// and for above and below, or four in this order.
struct Padding {
  int left = 0, right = 0, top = 0, bottom = 0;
  bool operator==(const Padding&) const = default;
  std::string ToText() const;
  static bool FromText(std::string_view text, Padding& into);
};

// Children that are hidden, or ignore layouts, don't count.
class LayoutGroup : public LayoutController {
 public:
  Padding padding;
  Align align = Align::Left;
  VerticalAlign vertical = VerticalAlign::Top;
  Wish Width() final;
  Wish Height() final;
  void Describe(Fields& fields) override;

 protected:
  virtual Wish Find(int axis) = 0;   // 0: the width, 1: the height; with the padding
  const std::vector<GameObject*>& Placed();   // the children that count
  float Room(int axis) const;        // within the padding
  float Start(int axis) const { return axis == 0 ? padding.left : padding.top; }
  float Edges(int axis) const { return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom; }
  float Alignment(int axis) const;   // the share of spare room before the children

 private:
  std::vector<GameObject*> placed_;
  Wish width_, height_;   // asked for at every level above: found once per pass, as are the children
  int placed_pass_ = 0, width_pass_ = 0, height_pass_ = 0;
  const Wish& Known(int axis, Wish& wish, int& pass);
};

// One child after the other.
class LineGroup : public LayoutGroup {
 public:
  float spacing = 0;
  bool set_widths = false, set_heights = false;         // else children keep their sizes
  bool expand_widths = false, expand_heights = false;   // children share the room that is left
  void SetWidths() override { PlaceChildren(0); }
  void SetHeights() override { PlaceChildren(1); }
  void Describe(Fields& fields) override;

 protected:
  Wish Find(int axis) override;
  virtual int direction() const = 0;   // 0: from left to right, 1: from top to bottom

 private:
  bool Sets(int axis) const { return axis == 0 ? set_widths : set_heights; }
  Wish WishOfChild(GameObject& child, int axis) const;
  void PlaceChildren(int axis);
  void PlaceInLine(int axis);
  void PlaceAcross(int axis);
};
class HorizontalGroup : public LineGroup {
 public:
  void Describe(Fields& fields) override;

 protected:
  int direction() const override { return 0; }
};
class VerticalGroup : public LineGroup {
 public:
  void Describe(Fields& fields) override;

 protected:
  int direction() const override { return 1; }
};

// Cells of one size, row by row from the upper left.
class GridGroup : public LayoutGroup {
 public:
  Vec2 cell{100, 100}, spacing;
  int columns = 0, rows = 0;    // at most one of them; none: as many columns as fit
  bool down_first = false;      // fills column by column
  bool widen = false;           // so many columns share the whole width: cells only get wider
  void SetWidths() override { PlaceCells(0); }
  void SetHeights() override { PlaceCells(1); }
  void Describe(Fields& fields) override;

 protected:
  Wish Find(int axis) override;

 private:
  int Columns(int cells) const;
  float Length(int axis, int cells) const;
  float CellLength(int axis) const;
  void PlaceCells(int axis);
};

// Gives its own object the size that its components ask for.
class SizeFitter : public LayoutController {
 public:
  enum class Size { Keep, Least, Preferred };
  Size width = Size::Keep, height = Size::Keep;
  void SetWidths() override;
  void SetHeights() override;
  Turn turn() const override { return Turn::FromInside; }
  void Describe(Fields& fields) override;
};

// Keeps its own object's width and height in proportion.
class AspectFitter : public LayoutController {
 public:
  enum class Fit { WidthFromHeight, HeightFromWidth, InParent, AroundParent };
  Fit fit = Fit::HeightFromWidth;
  float ratio = 1;   // width by height
  void SetHeights() override;
  Turn turn() const override { return fit == Fit::HeightFromWidth ? Turn::FromInside : Turn::BeforeGroup; }
  void Describe(Fields& fields) override;
};

}  // namespace engine
