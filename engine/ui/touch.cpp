#include "engine/ui/touch.h"

#include "engine/core/graveyard.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/ui/keys.h"
#include "engine/ui/screen.h"

namespace engine {

void TellOne(Component& component, void (*call)(void*), void* with) {
  try {
    call(with);
  } catch (const std::exception& e) {
    LogError("touch on " + component.name(), e.what());
  }
}

namespace {
struct Signal {
  enum Kind { Down, Move, Up, Cancel, Wheel } kind;
  int finger;
  Vec2 pixel, notches;
};
struct Finger {
  Touch touch;
  Ref<GameObject> press, click;            // who heard of the press; who would hear of a click
  std::vector<Ref<GameObject>> hovered;    // from the thing under the finger upwards
  Hearers draggers;                        // who heard the drag begin: they hear the rest of it, also while hidden
  bool far = false;                        // it has left the place where it went down
};
}  // namespace
static std::vector<Signal> signals;
static std::vector<std::unique_ptr<Finger>> fingers;
static std::optional<Touch> clicked;   // the last one; `pressed` is who heard of it

void Touches::Down(int finger, Vec2 pixel) { signals.push_back({Signal::Down, finger, pixel, {}}); }
void Touches::Up(int finger, Vec2 pixel) { signals.push_back({Signal::Up, finger, pixel, {}}); }
void Touches::Cancel(int finger) { signals.push_back({Signal::Cancel, finger, {}, {}}); }
void Touches::Wheel(Vec2 pixel, Vec2 notches) { signals.push_back({Signal::Wheel, 0, pixel, notches}); }
void Touches::Move(int finger, Vec2 pixel) {
  bool goes_on = !signals.empty() && signals.back().kind == Signal::Move && signals.back().finger == finger;
  if (goes_on) signals.back().pixel = pixel;
  else signals.push_back({Signal::Move, finger, pixel, {}});
}

// A phone's shorter side measures 6 to 7 cm whatever its pixels: this is a good millimetre.
float Touches::DragThreshold() { return std::min(Screen::size().x, Screen::size().y) / 50; }

template <class Handler> static GameObject* Nearest(GameObject* from) {
  for (GameObject* o = from; o; o = o->parent())
    for (auto& c : o->components())
      if (c->active() && dynamic_cast<Handler*>(c.get())) return o;
  return nullptr;
}
template <class Handler> static void TellIf(Ref<GameObject> object, void (Handler::*event)(Touch&), Touch& touch) {
  if (object) Tell(*object, event, touch);
}

bool Touches::IsSecondTap(Vec2 pixel) {
  constexpr double kSoon = 0.25;
  if (!clicked || Clock::unscaled - clicked->time > kSoon || (pixel - clicked->position).Length() > 3 * DragThreshold()) return false;
  const GameObject* now = Nearest<ClickHandler>(At(pixel));
  return now && now != clicked->pressed.Get();
}

static void Hover(Finger& f, GameObject* over) {
  f.touch.over = over;
  std::vector<Ref<GameObject>> now;
  for (GameObject* o = over; o; o = o->parent())
    if (Nearest<HoverHandler>(o) == o) now.push_back(o);
  auto before = std::exchange(f.hovered, now);
  auto has = [](auto& list, auto& o) { return std::find(list.begin(), list.end(), o) != list.end(); };
  for (auto& o : before) if (!has(now, o)) TellIf(o, &HoverHandler::OnExit, f.touch);
  for (auto& o : now) if (!has(before, o)) TellIf(o, &HoverHandler::OnEnter, f.touch);
}

// A touch beside what is typed into ends the typing.
static void CloseKeyboard(GameObject* touched) {
  Component* typed = Keys::TypedInto();
  if (typed && !(touched && touched->IsBelow(typed->object()))) Keys::Close(*typed);
}
static void Press(int finger, Vec2 pixel) {
  Finger& f = *fingers.emplace_back(std::make_unique<Finger>());
  GameObject* hit = Touches::At(pixel);
  CloseKeyboard(hit);
  double now = Clock::unscaled;
  f.touch = {.finger = finger, .position = pixel, .start = pixel, .time = now, .start_time = now, .pressed = hit};
  f.touch.began = true;
  if (Touches::IsSecondTap(pixel)) f.touch.pressed = nullptr;
  Hover(f, hit);
  if (!f.touch.pressed) return;
  Tell(*hit, &DragHandler::OnMayDrag, f.touch);
  HandUp(*hit, &DragHandler::OnMayDrag, f.touch);
  if (f.touch.used || !f.touch.pressed) return;
  f.click = Nearest<ClickHandler>(hit);
  f.press = Nearest<PressHandler>(hit);
  TellIf(f.press, &PressHandler::OnDown, f.touch);
}

// The drag begins where the finger crossed the threshold, so that what follows it neither jumps nor lags behind.
static void BeginDrag(Finger& f, Vec2 to) {
  f.far = true;
  GameObject* target = Nearest<DragHandler>(f.touch.pressed.Get());
  if (!target) return;
  Vec2 way = to - f.touch.start;
  f.touch.delta = way * (Touches::DragThreshold() / way.Length());
  f.touch.position = f.touch.start + f.touch.delta;
  if (!(f.press == Ref<GameObject>(target))) TellIf(std::exchange(f.press, nullptr), &PressHandler::OnUp, f.touch);
  f.touch.used = true;
  f.touch.dragged = target;
  f.draggers = HearersOf<DragHandler>(*target);
  TellAll(f.draggers, &DragHandler::OnBeginDrag, f.touch);
}
static void Follow(Finger& f, Vec2 pixel) {
  if (pixel == f.touch.position) return;
  f.touch.delta = pixel - std::exchange(f.touch.position, pixel);
  Hover(f, Touches::At(pixel));
  if (!f.far && (pixel - f.touch.start).Length() > Touches::DragThreshold()) {
    BeginDrag(f, pixel);
    f.touch.delta = pixel - f.touch.position;
  }
  f.touch.position = pixel;
  TellAll(f.draggers, &DragHandler::OnDrag, f.touch);
}

static void LetGo(Finger& f, bool cancelled) {
  f.touch.ended = true;
  f.touch.delta = {};
  f.touch.used |= cancelled;
  if (!cancelled) Hover(f, Touches::At(f.touch.position));   // what was there may have gone without a movement
  TellIf(f.press, &PressHandler::OnUp, f.touch);
  const bool is_closed = f.click && Graveyard::IsAwaited(*f.click);   // by an earlier tap, where a frame takes long
  if (!f.touch.used && f.click && !is_closed && Nearest<ClickHandler>(f.touch.over.Get()) == f.click.Get()) {
    clicked = f.touch;
    clicked->pressed = f.click;
    TellIf(f.click, &ClickHandler::OnClick, f.touch);
  }
  TellAll(f.draggers, &DragHandler::OnEndDrag, f.touch);
  Ref<GameObject> last = f.touch.over;
  Hover(f, nullptr);
  f.touch.over = last;
}

static void Turn(Vec2 pixel, Vec2 notches) {
  GameObject* hit = Touches::At(pixel);
  Touch touch{.position = pixel, .start = pixel, .delta = notches, .time = Clock::unscaled, .over = hit};
  for (GameObject* o = hit; o && !touch.used; o = o->parent()) Tell(*o, &DragHandler::OnWheel, touch);
}

static Finger* Held(int finger) {
  for (auto& f : fingers) if (f->touch.finger == finger && !f->touch.ended) return f.get();
  return nullptr;
}
static void Hear(const Signal& s) {
  if (s.kind == Signal::Wheel) return Turn(s.pixel, s.notches);
  Finger* f = Held(s.finger);
  if (s.kind == Signal::Down) {
    if (f) LetGo(*f, true);   // its end got lost
    bool other = std::any_of(fingers.begin(), fingers.end(), [](auto& g) { return !g->touch.ended; });
    if (Touches::multi || !other) Press(s.finger, s.pixel);
    return;
  }
  if (!f) return;
  f->touch.time = Clock::unscaled;
  if (s.kind != Signal::Cancel) Follow(*f, s.pixel);
  if (s.kind != Signal::Move) LetGo(*f, s.kind == Signal::Cancel);
}
void Touches::Frame() {
  std::erase_if(fingers, [](auto& f) { return f->touch.ended; });
  for (auto& f : fingers) f->touch.began = false, f->touch.delta = {};
  if (signals.empty()) return;
  for (auto& signal : std::exchange(signals, {})) try {
    Hear(signal);
  } catch (const std::exception& e) {
    LogError("touches", e.what());
  }
}

std::vector<Touch> Touches::Now() {
  std::vector<Touch> now;
  for (auto& f : fingers) now.push_back(f->touch);
  return now;
}
bool Touches::OverControl(int finger) {
  for (auto f = fingers.rbegin(); f != fingers.rend(); ++f)
    if ((*f)->touch.finger == finger) return bool((*f)->touch.over);
  return false;
}
void Touches::Clear() {
  signals.clear();
  clicked.reset();
  for (auto& f : fingers) {   // one may be calling this
    f->touch.ended = f->touch.used = true;
    f->press = f->click = f->touch.dragged = f->touch.over = nullptr;
    f->draggers.clear();
  }
}

}  // namespace engine
