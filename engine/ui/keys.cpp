/*
 * Queues key presses, typed text and composed words, and hands them over once a frame, in order,
 * to the one component that is typed into. Back, Press, Type and Compose only append; Frame
 * empties the queue through Hear, which drops strokes while nobody is typed into, except for the
 * back key. Open and Close change the receiver, and with it SDL's text input where there is a
 * window.
 */
#include "engine/ui/keys.h"

#include <SDL.h>

#include "engine/core/log.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace engine {

namespace {
struct Stroke {
  enum Kind { Back, Key, Type, Compose } kind;
  engine::Key key{};
  bool shift = false;
  std::string text;
};
}  // namespace
static std::vector<Stroke> strokes;
static Ref<Component> typed_into;
static Keyboard shown = Keyboard::Text;
static bool back_down = false;
static std::string clipboard;   // where there is no window, whose system would keep it

static bool HasWindow() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

bool Keys::BackDown() { return back_down; }
void Keys::Back() { strokes.push_back({Stroke::Back}); }
void Keys::Press(engine::Key key, bool shift) { strokes.push_back({Stroke::Key, key, shift}); }
void Keys::Type(std::string text) { strokes.push_back({Stroke::Type, {}, false, std::move(text)}); }
void Keys::Compose(std::string text) { strokes.push_back({Stroke::Compose, {}, false, std::move(text)}); }

// Where a phone's keyboard must not lie, and an input method shows what it offers.
static void KeepInSight(const GameObject& field) {
  Rect rect = field.LocalRect();
  Vec2 upper = Touches::ToPixel(field, {rect.x, rect.top()}), lower = Touches::ToPixel(field, {rect.right(), rect.y});
  // SDL counts y downwards, these pixels upwards: on a screen 1000 high, an upper edge at 300
  // becomes y 700.
  SDL_Rect place{int(upper.x), int(Screen::size().y - upper.y), int(lower.x - upper.x), int(upper.y - lower.y)};
  SDL_SetTextInputRect(&place);
}
void Keys::Open(Component& by, Keyboard kind) {
  Component* before = typed_into.Get();
  if (before == &by) return;
  // Set before the former receiver hears that its typing ended, so that a Close from its
  // OnTypingEnds does nothing to the new one.
  typed_into = &by;
  shown = kind;
  if (before) dynamic_cast<TypeHandler&>(*before).OnTypingEnds();
  if (!HasWindow()) return;
  KeepInSight(by.object());
  SDL_StartTextInput();
}
void Keys::Close(Component& by) {
  if (typed_into.Get() != &by) return;
  // Cleared before OnTypingEnds, so that another Close from there returns at once.
  typed_into = nullptr;
  if (HasWindow()) SDL_StopTextInput();
  dynamic_cast<TypeHandler&>(by).OnTypingEnds();
}
Component* Keys::TypedInto() { return typed_into.Get(); }
Keyboard Keys::keyboard() { return shown; }

static void Hear(const Stroke& s) {
  Component* by = typed_into.Get();
  if (s.kind == Stroke::Back) {
    if (by) Keys::Close(*by);
    else back_down = true;
    return;
  }
  auto* handler = dynamic_cast<TypeHandler*>(by);
  if (!handler) return;
  if (s.kind == Stroke::Key) handler->OnKey(s.key, s.shift);
  else if (s.kind == Stroke::Type) handler->OnType(s.text);
  else handler->OnCompose(s.text);
}
void Keys::Frame() {
  back_down = false;
  if (strokes.empty()) return;
  // The queue is taken away first: strokes that a handler adds wait for the next Frame and don't
  // disturb this loop. Each stroke has its own try, so one that throws doesn't swallow the rest.
  for (auto& stroke : std::exchange(strokes, {})) try {
    Hear(stroke);
  } catch (const std::exception& e) {
    LogError("keys", e.what());
  }
}
void Keys::Clear() {
  strokes.clear();
  typed_into = nullptr;
  back_down = false;
}

std::string Keys::Clipboard() {
  if (!HasWindow()) return clipboard;
  char* text = SDL_GetClipboardText();
  std::string copy = text ? text : "";
  SDL_free(text);
  return copy;
}
void Keys::SetClipboard(const std::string& text) {
  if (HasWindow()) SDL_SetClipboardText(text.c_str());
  else clipboard = text;
}

}  // namespace engine
