#include "engine/ui/scroll_view.h"

#include "engine/core/component.h"
#include "engine/ui/screen.h"
#include "engine/ui/slider.h"

namespace engine {

COMPONENT(ScrollView, LayoutController, content, viewport, horizontal, vertical, edges, elasticity, inertia, speed_kept,
          wheel_step, horizontal_bar, vertical_bar, moved)

constexpr float kGliding = 50;      // canvas units per second: slower content seems to stand still, and can be tapped
constexpr float kMemory = 0.05f;    // seconds of the finger's movement that make a fling's speed
constexpr float kStep = 1 / 120.f;  // glides go in steps of this, the same at every frame rate
constexpr float kRounding = 0.01f;  // canvas units: sums of lengths miss their mark by less

void ScrollView::OnCreate() {
  auto follow = [this](ScrollBar* bar, float Vec2::*axis) {
    if (!bar) return;
    bar->changed.Add(this, [this, axis](const Argument& to) {
      Vec2 position = NormalizedPosition();
      position.*axis = to.number;
      SetNormalizedPosition(position);
    });
  };
  follow(horizontal_bar.Get(), &Vec2::x);
  follow(vertical_bar.Get(), &Vec2::y);
}
void ScrollView::OnDisable() {
  LayoutController::OnDisable();
  dragged_ = false;
  velocity = {};
  for (auto& bar : {horizontal_bar, vertical_bar}) if (bar) bar->Show(bar->value, 1);
}

// Where the content stands

// Content smaller than the view counts as large as that, grown from its pivot: it stays where its anchors put it.
Rect ScrollView::ContentRect() const {
  Rect rect = content->LocalRect();
  Vec2 scale = content->placement().scale.xy(), size = Vec2{rect.width, rect.height} * scale;
  Vec2 corner = Vec2{rect.x, rect.y} * scale;
  for (GameObject* o = content.Get(); o && o != &View(); o = o->parent()) corner += o->LocalPosition().xy();
  Rect view = View().LocalRect();
  Vec2 missing{std::max(0.f, view.width - size.x), std::max(0.f, view.height - size.y)};
  corner = corner - missing * content->placement().pivot;
  return {corner.x, corner.y, size.x + missing.x, size.y + missing.y};
}
static float Outside(float from, float length, float view_from, float view_length) {
  float before = from - view_from, after = from + length - view_from - view_length;
  return before > kRounding ? before : after < -kRounding ? after : 0;
}
Vec2 ScrollView::Beyond(Vec2 way) const {
  Rect view = View().LocalRect(), rect = ContentRect();
  return Along({Outside(rect.x + way.x, rect.width, view.x, view.width),
                Outside(rect.y + way.y, rect.height, view.y, view.height)});
}
void ScrollView::MoveBy(Vec2 way) {
  if (way == Vec2()) return;
  content->SetPosition(content->placement().position + Vec3(way));
}

Vec2 ScrollView::Position() const {
  if (!content) return {0, 1};
  Rect view = View().LocalRect(), rect = ContentRect();
  Vec2 hidden{rect.width - view.width, rect.height - view.height};
  return {hidden.x > kRounding ? (view.x - rect.x) / hidden.x : 0,
          hidden.y > kRounding ? (view.y - rect.y) / hidden.y : 1};
}
Vec2 ScrollView::NormalizedPosition() const {
  Screen::Layout();   // the content may have grown in this frame
  return Position();
}
void ScrollView::SetNormalizedPosition(Vec2 to) {
  StopMovement();
  Screen::Layout();
  if (!content) return;
  Rect view = View().LocalRect(), rect = ContentRect();
  MoveBy({view.x - (rect.width - view.width) * to.x - rect.x, view.y - (rect.height - view.height) * to.y - rect.y});
}
void ScrollView::StopMovement() {
  velocity = pulled_ = {};
  scrolling_.Stop();
}

// The ways that would bring a part's beginning and its end to those of the view.
static float WayTo(ScrollView::Place place, float begin, float end, bool fits) {
  if (place == ScrollView::Place::Middle) return (begin + end) / 2;
  if (place == ScrollView::Place::Begin || !fits) return begin;
  return std::clamp(0.f, std::min(begin, end), std::max(begin, end));
}
static Rect PlaceIn(const GameObject& view, const GameObject& part) {
  const Rect own = part.LocalRect();
  const Matrix way = view.ToWorld().Inverse() * part.ToWorld();
  const Vec2 low = (way * Vec3(own.x, own.y)).xy(), high = (way * Vec3(own.right(), own.top())).xy();
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}
Tween ScrollView::ScrollTo(const GameObject& part, Place place, double seconds) {
  StopMovement();
  Screen::Layout();
  if (!content) return {};
  const Rect view = View().LocalRect(), at = PlaceIn(View(), part);
  Vec2 way = Along({WayTo(place, view.x - at.x, view.right() - at.right(), at.width <= view.width),
                    WayTo(place, view.top() - at.top(), view.y - at.y, at.height <= view.height)});
  way = way - Beyond(way);
  if (seconds <= 0 || way == Vec2()) return MoveBy(way), Tween();
  return scrolling_ = MoveTo(*content, content->placement().position + Vec3(way), {.seconds = seconds, .ease = Ease::OutCubic});
}

// The finger

void ScrollView::OnMayDrag(Touch& touch) {
  if (velocity.Length() > kGliding) touch.used = true;
  StopMovement();
}
void ScrollView::OnBeginDrag(Touch& touch) {
  if (dragged_ || !active() || !content) return;
  dragged_ = true;
  measured_ = false;
  finger_ = touch.finger;
  StopMovement();
  grip_ = Touches::ToLocal(View(), touch.position);
  origin_ = put_ = content->placement().position.xy();
}
// At an elastic edge the content follows less and less, and never farther than the view is long.
static float Rubber(float beyond, float length) {
  if (length <= 0) return 0;
  return (1 - 1 / (std::abs(beyond) * 0.55f / length + 1)) * length * (beyond < 0 ? -1 : 1);
}
void ScrollView::OnDrag(Touch& touch) {
  if (!dragged_ || touch.finger != finger_ || !content) return;
  Vec2 now = content->placement().position.xy();
  origin_ += now - put_;   // somebody else has moved it meanwhile
  Vec2 way = origin_ + Along(Touches::ToLocal(View(), touch.position) - grip_) - now;
  Vec2 beyond = edges == Edges::None ? Vec2() : Beyond(way);
  way = way - beyond;
  if (edges == Edges::Elastic) way += {Rubber(beyond.x, View().RectSize().x), Rubber(beyond.y, View().RectSize().y)};
  MoveBy(way);
  put_ = content->placement().position.xy();
  pulled_ += way;
}
void ScrollView::OnEndDrag(Touch& touch) {
  if (touch.finger == finger_) dragged_ = false;
}
void ScrollView::OnWheel(Touch& touch) {
  if (!content) return;
  Vec2 notches{vertical ? -touch.delta.x : touch.delta.y - touch.delta.x, -touch.delta.y};
  Vec2 way = Along(notches * wheel_step);
  way = edges == Edges::None ? way : way - Beyond(way);
  if (way == Vec2()) return;   // at its end: the view around it may go on
  touch.used = true;
  StopMovement();
  MoveBy(way);
}

// From frame to frame

static bool IsDown(int finger) {
  for (auto& touch : Touches::Now()) if (touch.finger == finger && !touch.ended) return true;
  return false;
}
void ScrollView::OnLateFrame() {
  if (!content) return;
  if (dragged_ && !IsDown(finger_)) dragged_ = false;   // who handed the drag on has gone in the middle of it
  float seconds = Clock::unscaled_delta;
  if (dragged_ || !(pulled_ == Vec2())) Measure(seconds);
  else Glide(seconds);
  TellIfMoved();
}
void ScrollView::Measure(float seconds) {
  Vec2 pulled = std::exchange(pulled_, {});
  if (seconds <= 0) return;
  float share = measured_ ? 1 - std::exp(-seconds / kMemory) : 1;
  velocity += (pulled * (1 / seconds) - velocity) * share;
  measured_ = true;
}
void ScrollView::Glide(float seconds) {
  if (!inertia) velocity = {};
  if (velocity == Vec2() && (edges == Edges::None || Beyond({}) == Vec2())) return;
  velocity = Along(velocity);
  Vec2 way;
  for (float left = std::min(seconds, 1.f); left > 0; left -= kStep) {
    Vec2 beyond = edges == Edges::None ? Vec2() : Beyond(way);
    float step = std::min(left, kStep);
    way += {GlideOn(beyond.x, velocity.x, step), GlideOn(beyond.y, velocity.y, step)};
  }
  if (edges == Edges::Firm) way = way - Beyond(way);
  MoveBy(way);
}
float ScrollView::GlideOn(float beyond, float& speed, float seconds) const {
  if (beyond != 0) {
    if (edges == Edges::Firm || elasticity <= 0) return speed = 0, -beyond;
    // A spring that returns without swinging.
    float pull = 2 / elasticity, start = speed + pull * beyond, fade = std::exp(-pull * seconds);
    float next = (beyond + start * seconds) * fade;
    speed = (speed - pull * start * seconds) * fade;
    bool home = next * beyond <= 0 || (std::abs(next) < 0.5f && std::abs(speed) < 20);
    return home ? (speed = 0, -beyond) : next - beyond;
  }
  float kept = std::pow(speed_kept, seconds);
  float way = kept == 1 ? speed * seconds : speed * (kept - 1) / std::log(speed_kept);
  speed = std::abs(speed * kept) < 1 ? 0 : speed * kept;
  return way;
}

void ScrollView::ShowBars() {
  if (!content) return;
  Rect view = View().LocalRect(), rect = ContentRect();
  auto seen = [this](float room, float all) { return content->active_self() && all > room + kRounding ? room / all : 1; };
  if (horizontal_bar) horizontal_bar->Show(Position().x, seen(view.width, rect.width));
  if (vertical_bar) vertical_bar->Show(Position().y, seen(view.height, rect.height));
}
void ScrollView::TellIfMoved() {
  Vec2 now = Position();
  if (told_ == now) return;
  bool first = !told_;
  told_ = now;
  if (!first) moved.Fire({.number = vertical ? now.y : now.x});
}

}  // namespace engine
