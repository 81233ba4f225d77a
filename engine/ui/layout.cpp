/*
 * Sizes and places objects in two passes over all enabled controllers: widths first, then heights,
 * which may depend on them. Controllers keep themselves in a shared list while enabled; Update
 * sorts it so that those fitting an object to its contents come first, then the others from the
 * outside in. Groups ask their children through WishOf, which merges the answers of an object's
 * components, and a nested group answers from its own children in turn. What a group finds is
 * stamped with the pass number and reused until Update ends.
 */
#include "engine/ui/layout.h"

#include "engine/core/component.h"
#include "engine/core/log.h"

namespace engine {

COMPONENT(LayoutOverride, LayoutElement, ignore, least, preferred, flexible)
COMPONENT(HorizontalGroup, LineGroup)
COMPONENT(VerticalGroup, LineGroup)
COMPONENT(GridGroup, LayoutGroup, cell, spacing, columns, rows, down_first, widen)
COMPONENT(SizeFitter, LayoutController, width, height)
COMPONENT(AspectFitter, LayoutController, fit, ratio)

void LayoutGroup::Describe(Fields& fields) {
  LayoutController::Describe(fields);
  fields("padding", padding)("align", align)("vertical", vertical);
}
void LineGroup::Describe(Fields& fields) {
  LayoutGroup::Describe(fields);
  fields("spacing", spacing)("set_widths", set_widths)("set_heights", set_heights);
  fields("expand_widths", expand_widths)("expand_heights", expand_heights);
}

using Wish = LayoutElement::Wish;

static float& Of(Vec2& v, int axis) { return axis == 0 ? v.x : v.y; }
static float Of(const Vec2& v, int axis) { return axis == 0 ? v.x : v.y; }

// The passes

static std::vector<LayoutController*> controllers;
static int pass = 0, passes = 0;   // pass: 0 outside of Update, where nothing may be remembered

void LayoutController::OnEnable() {
  controllers.push_back(this);
  object().MarkChanged();
}
void LayoutController::OnDisable() {
  std::erase(controllers, this);
  object().MarkChanged();
}

namespace {
struct Place {
  int order;
  LayoutController* controller;
};
}  // namespace
static const std::vector<Place>& InOrder() {
  static std::vector<Place> queue;
  queue.clear();
  for (LayoutController* c : controllers) {
    int depth = 0;
    for (GameObject* o = &c->object(); o; o = o->parent()) ++depth;
    bool from_inside = c->turn() == LayoutController::Turn::FromInside;
    // Depth is at least 1, so those from inside are all negative and come first, the deepest
    // before the rest: depth 3 gives -3, depth 2 gives -2. For the others the doubled depth leaves
    // a place between levels: at depth 2 an AspectFitter before its group gets 4, the group 5, and
    // a group one level down 7.
    queue.push_back({from_inside ? -depth : 2 * depth + (c->turn() == LayoutController::Turn::Group), c});
  }
  std::sort(queue.begin(), queue.end(), [](const Place& a, const Place& b) { return a.order < b.order; });
  return queue;
}
// An error in one leaves the others in their places.
static void Run(LayoutController& controller, void (LayoutController::*step)()) {
  try {
    (controller.*step)();
  } catch (const std::exception& e) {
    LogError("layout of " + controller.name(), e.what());
  }
}
void Layouts::Update() {
  if (controllers.empty()) return;
  pass = ++passes;
  auto& queue = InOrder();
  for (auto& place : queue) Run(*place.controller, &LayoutController::SetWidths);
  for (auto& place : queue) {
    GameObject& object = place.controller->object();
    float width = object.RectSize().x;
    Run(*place.controller, &LayoutController::SetHeights);
    // A height step may change the width too, as AspectFitter does. Controllers below the object
    // that come later then place their widths again, before their own turn for heights; without
    // that they would still fit the old width.
    if (object.RectSize().x == width) continue;
    for (auto& other : queue)   // its height gave it another width
      if (other.order > place.order && other.controller->object().IsBelow(object))
        Run(*other.controller, &LayoutController::SetWidths);
  }
  for (auto& place : queue) Run(*place.controller, &LayoutController::Settled);
  pass = 0;
}

// Wishes

static bool IsOverride(const Component& c) { return &c.type() == type_of<LayoutOverride>; }   // a cast costs more

static void TakeLarger(Wish& wish, const Wish& other) {
  wish.least = std::max(wish.least, other.least);
  wish.preferred = std::max(wish.preferred, other.preferred);
  wish.flexible = std::max(wish.flexible, other.flexible);
}
Wish WishOf(const GameObject& object, int axis) {
  Wish wish, override;
  for (auto& c : object.components()) {
    auto* element = c->active() ? dynamic_cast<LayoutElement*>(c.get()) : nullptr;
    if (!element) continue;
    Wish answer = axis == 0 ? element->Width() : element->Height();
    TakeLarger(IsOverride(*c) ? override : wish, answer);
  }
  // An override's answer wins from 0 upwards, so 0 is an answer and only a negative one falls back
  // to the components. Preferred is then raised to least: with least 50 and an overridden
  // preferred of 30, the result is 50.
  auto decide = [](float common, float own) { return std::max(0.f, own >= 0 ? own : common); };
  wish.least = decide(wish.least, override.least);
  wish.preferred = std::max(wish.least, decide(wish.preferred, override.preferred));
  wish.flexible = decide(wish.flexible, override.flexible);
  return wish;
}

const Wish& LayoutGroup::Known(int axis, Wish& wish, int& when) {
  // Passes are numbered from 1, so the 0 outside of Update never matches and the wish is found
  // anew at each call. Within a pass this keeps nested groups from walking their whole subtree for
  // every level that asks.
  if (!pass || when != pass) {
    wish = Find(axis);
    when = pass;
  }
  return wish;
}
Wish LayoutGroup::Width() { return Known(0, width_, width_pass_); }
Wish LayoutGroup::Height() { return Known(1, height_, height_pass_); }

static bool Counts(const GameObject& child) {
  if (!child.active()) return false;
  for (auto& c : child.components())
    if (IsOverride(*c) && c->enabled() && static_cast<LayoutOverride&>(*c).ignore) return false;
  return true;
}
const std::vector<GameObject*>& LayoutGroup::Placed() {
  // The returned list is the member itself: within a pass it stays as first found, outside of one
  // each call fills it again.
  if (pass && placed_pass_ == pass) return placed_;
  placed_pass_ = pass;
  placed_.clear();
  object().EachChild([&](GameObject& child) { if (Counts(child)) placed_.push_back(&child); });
  return placed_;
}
float LayoutGroup::Room(int axis) const { return Of(object().RectSize(), axis) - Edges(axis); }
float LayoutGroup::Alignment(int axis) const {
  // The values 0, 1 and 2 become shares of 0, 0.5 and 1.
  return axis == 0 ? static_cast<int>(align) / 2.f : static_cast<int>(vertical) / 2.f;
}

// Places a child at a distance from its parent's left or upper edge.
static void Put(GameObject& child, int axis, float from, float length) {
  Placement place = child.placement();
  // Both anchors go to one point, the left or upper edge, so that the size is the length itself.
  // The position is the pivot's, and y points upwards: from 10 with length 100 and a pivot in the
  // middle gives x 60, or y -60.
  float anchor = axis == 0 ? 0 : 1;
  Of(place.anchor_min, axis) = Of(place.anchor_max, axis) = anchor;
  Of(place.size, axis) = length;
  if (axis == 0) place.position.x = from + length * place.pivot.x;
  else place.position.y = -from - length * (1 - place.pivot.y);
  child.Place(place);
}

// Rows and columns

Wish LineGroup::WishOfChild(GameObject& child, int axis) const {
  float length = Of(child.RectSize(), axis);
  // A child whose size the group doesn't set counts with the size it has now, as least and
  // preferred alike. Find and the placing both go through here, so their sums agree.
  Wish wish = Sets(axis) ? WishOf(child, axis) : Wish{length, length, 0};
  if (axis == 0 ? expand_widths : expand_heights) wish.flexible = std::max(wish.flexible, 1.f);
  return wish;
}
// Adds up the wishes along the line and takes the largest across it. Three children that prefer
// 100, with spacing 10 and 20 of padding in all, prefer 340 along the line and 120 across, if the
// padding is the same there.
Wish LineGroup::Find(int axis) {
  Wish all{0, 0, 0};
  bool in_line = axis == direction();
  auto& children = Placed();
  for (GameObject* child : children) {
    Wish wish = WishOfChild(*child, axis);
    if (in_line) all = {all.least + wish.least, all.preferred + wish.preferred, all.flexible + wish.flexible};
    else TakeLarger(all, wish);
  }
  float between = in_line && !children.empty() ? spacing * (children.size() - 1) : 0;
  return {all.least + between + Edges(axis), all.preferred + between + Edges(axis), all.flexible};
}
void LineGroup::PlaceChildren(int axis) { axis == direction() ? PlaceInLine(axis) : PlaceAcross(axis); }

// Between the least and the preferred total, every child grows by the same share: two with least
// 50 and preferred 100 get 75 each in 150. Beyond that the spare room is split by flexibility: in
// 300, with 1 and 3, they get 125 and 175. If none is flexible, the spare room goes around the
// line by alignment. Below the least total nothing shrinks further, and the children run over the
// edge.
void LineGroup::PlaceInLine(int axis) {
  Wish all = axis == 0 ? Width() : Height();
  float length = Of(object().RectSize(), axis), spare = length - all.preferred;
  float growth = all.preferred - all.least;
  float grown = growth > 0 ? std::clamp((length - all.least) / growth, 0.f, 1.f) : 1;
  float extra = spare > 0 && all.flexible > 0 ? spare / all.flexible : 0;
  float at = Start(axis) + (spare > 0 && all.flexible == 0 ? spare * Alignment(axis) : 0);
  for (GameObject* child : Placed()) {
    Wish wish = WishOfChild(*child, axis);
    float room = Lerp(wish.least, wish.preferred, grown) + wish.flexible * extra;
    float own = Sets(axis) ? room : Of(child->RectSize(), axis);
    // A child that keeps its own size stands aligned within its share of the room.
    Put(*child, axis, at + (room - own) * Alignment(axis), own);
    at += room + spacing;
  }
}
void LineGroup::PlaceAcross(int axis) {
  float room = Room(axis);
  for (GameObject* child : Placed()) {
    Wish wish = WishOfChild(*child, axis);
    float most = wish.flexible > 0 ? room : std::min(room, wish.preferred);
    // Least wins over the room: a child with least 100 in a room of 80 gets 100, and when centred
    // starts 10 before the edge.
    float own = Sets(axis) ? std::max(wish.least, most) : Of(child->RectSize(), axis);
    Put(*child, axis, Start(axis) + (room - own) * Alignment(axis), own);
  }
}

// Grids

static int Lines(int cells, int per_line) { return (cells + per_line - 1) / per_line; }

int GridGroup::Columns(int cells) const {
  if (columns > 0) return columns;
  if (rows > 0) return std::max(1, Lines(cells, rows));
  constexpr float kRounding = 0.001f;
  // The last column needs no spacing after it, so one spacing is added to the room: 320 with cells
  // of 100 and spacing 10 gives 330 / 110 = 3. The small addition keeps a quotient just under 3
  // from being cut to 2.
  return std::max(1, static_cast<int>((Room(0) + spacing.x + kRounding) / std::max(cell.x + spacing.x, 1.f)));
}
float GridGroup::Length(int axis, int cells) const {
  return cells * Of(cell, axis) + std::max(0, cells - 1) * Of(spacing, axis);
}
float GridGroup::CellLength(int axis) const {
  if (axis == 1 || !widen || columns <= 0) return Of(cell, axis);
  // With three columns, spacing 10 and a room of 350, each cell gets (350 - 20) / 3 = 110.
  return std::max(cell.x, (Room(0) - (columns - 1) * spacing.x) / columns);
}
Wish GridGroup::Find(int axis) {
  int cells = Placed().size();
  if (axis == 1) {
    // Without fixed columns or rows, the number of lines follows from the object's current width,
    // which is why heights come after widths. Fixed rows count in full, even when there are too
    // few cells to fill them.
    float height = Length(1, rows > 0 && columns <= 0 ? rows : Lines(cells, Columns(cells))) + Edges(1);
    return {height, height, -1};
  }
  bool fixed = columns > 0 || rows > 0;
  // With nothing fixed, the grid would like to be about square: 7 cells prefer 3 columns, while
  // the least is one.
  int preferred = fixed ? Columns(cells) : static_cast<int>(std::ceil(std::sqrt(cells)));
  return {Length(0, fixed ? preferred : 1) + Edges(0), Length(0, preferred) + Edges(0), -1};
}
void GridGroup::PlaceCells(int axis) {
  auto& children = Placed();
  int cells = children.size();
  // Without cells there would be 0 lines, and the divisions by `down` below would fail.
  if (cells == 0) return;
  int across = Columns(cells), down = Lines(cells, across);
  // Filling downwards may need fewer columns than there are: 5 cells in 4 columns make 2 lines,
  // and 2 to a column use only 3. Alignment goes by the columns used.
  int used = axis == 0 ? (down_first ? Lines(cells, down) : std::min(across, cells)) : down;
  const float length = CellLength(axis), spare = Room(axis) - Length(axis, used) - used * (length - Of(cell, axis));
  float start = Start(axis) + spare * Alignment(axis);
  for (int i = 0; i < cells; ++i) {
    int column = down_first ? i / down : i % across, row = down_first ? i % down : i / across;
    Put(*children[i], axis, start + (axis == 0 ? column : row) * (length + Of(spacing, axis)), length);
  }
}

// Fitters

static void Resize(GameObject& object, int axis, float length) {
  Vec2 size = object.placement().size;
  // Adds the difference rather than setting the length, because a placement's size need not equal
  // the rect's: size 20 with a rect of 320 becomes -100 to reach 200.
  Of(size, axis) += length - Of(object.RectSize(), axis);
  object.SetSize(size);
}
static void FitTo(SizeFitter::Size wanted, GameObject& object, int axis) {
  if (wanted == SizeFitter::Size::Keep) return;
  Wish wish = WishOf(object, axis);
  Resize(object, axis, wanted == SizeFitter::Size::Least ? wish.least : wish.preferred);
}
void SizeFitter::SetWidths() { FitTo(width, object(), 0); }
void SizeFitter::SetHeights() { FitTo(height, object(), 1); }

void AspectFitter::SetHeights() {
  if (ratio <= 0) return;
  Vec2 size = object().RectSize();
  if (fit == Fit::HeightFromWidth) return Resize(object(), 1, size.x / ratio);
  if (fit == Fit::WidthFromHeight) return Resize(object(), 0, size.y * ratio);
  if (!object().parent()) return;
  Vec2 room = object().parent()->RectSize();
  // In a parent of 200 by 300 with ratio 1, the height from the full width, 200, fits. InParent
  // therefore goes by width and gets 200 by 200; AroundParent goes by height and gets 300 by 300,
  // covering it.
  bool by_width = (room.x / ratio < room.y) == (fit == Fit::InParent);
  Resize(object(), 0, by_width ? room.x : room.y * ratio);
  Resize(object(), 1, by_width ? room.x / ratio : room.y);
}

// Padding

std::string Padding::ToText() const {
  std::string text;
  for (int side : {left, right, top, bottom}) text += (text.empty() ? "" : " ") + std::to_string(side);
  return text;
}
// Any other count of numbers fails and leaves `into` as it was. ToText writes all four, in the
// order read here.
bool Padding::FromText(std::string_view text, Padding& into) {
  std::vector<int> sides;
  if (!ReadText(sides, text)) return false;
  if (sides.size() == 1) into = {sides[0], sides[0], sides[0], sides[0]};
  else if (sides.size() == 2) into = {sides[0], sides[0], sides[1], sides[1]};
  else if (sides.size() == 4) into = {sides[0], sides[1], sides[2], sides[3]};
  else return false;
  return true;
}

}  // namespace engine
