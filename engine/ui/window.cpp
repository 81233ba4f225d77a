#include "engine/ui/window.h"

#include <SDL.h>

#include "engine/core/world.h"
#include "engine/device/desktop.h"
#include "engine/sound/sound.h"
#include "engine/ui/keys.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace engine {

// From the upper edge's count to the lower one's; what touches the very edge is still on the screen.
static Vec2 OnScreen(float x, float y) {
  Vec2 size = Screen::size();
  return {std::clamp(x, 0.f, size.x - 0.5f), std::clamp(size.y - y, 0.f, size.y - 0.5f)};
}
// The mouse counts in the window's points, which may be larger than pixels.
static Vec2 PixelAt(Uint32 window, int x, int y) {
  int width = 0, height = 0;
  if (SDL_Window* w = SDL_GetWindowFromID(window)) SDL_GetWindowSize(w, &width, &height);
  float scale = width > 0 ? Screen::size().x / width : 1;
  return OnScreen(x * scale, y * scale);
}
static Vec2 PixelOf(const SDL_TouchFingerEvent& finger) {
  return OnScreen(finger.x * Screen::size().x, finger.y * Screen::size().y);
}

// The system's finger numbers may be anything; ours count from 0, the mouse being 0.
static int FingerNumber(SDL_FingerID id, bool lifted) {
  static std::vector<std::optional<SDL_FingerID>> down;
  auto at = std::find(down.begin(), down.end(), std::optional(id));
  if (at == down.end()) at = std::find(down.begin(), down.end(), std::nullopt);
  if (at == down.end()) at = down.emplace(at);
  if (lifted) at->reset();
  else *at = id;
  return at - down.begin();
}

static void HearFinger(const SDL_Event& event) {
  if (event.tfinger.touchId == SDL_MOUSE_TOUCHID) return;   // the mouse reports for itself
  int finger = FingerNumber(event.tfinger.fingerId, event.type == SDL_FINGERUP);
  Vec2 pixel = PixelOf(event.tfinger);
  if (event.type == SDL_FINGERDOWN) Touches::Down(finger, pixel);
  else if (event.type == SDL_FINGERUP) Touches::Up(finger, pixel);
  else Touches::Move(finger, pixel);
}
static void HearMouse(const SDL_Event& event) {
  bool moves = event.type == SDL_MOUSEMOTION;
  if ((moves ? event.motion.which : event.button.which) == SDL_TOUCH_MOUSEID) return;   // a finger, reported twice
  if (moves) return Touches::Move(0, PixelAt(event.motion.windowID, event.motion.x, event.motion.y));
  if (event.button.button != SDL_BUTTON_LEFT) return;
  Vec2 pixel = PixelAt(event.button.windowID, event.button.x, event.button.y);
  event.type == SDL_MOUSEBUTTONDOWN ? Touches::Down(0, pixel) : Touches::Up(0, pixel);
}
static void HearWheel(const SDL_MouseWheelEvent& wheel) {
  float sign = wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
  Touches::Wheel(PixelAt(wheel.windowID, wheel.mouseX, wheel.mouseY), Vec2{wheel.preciseX, wheel.preciseY} * sign);
}

static void HearKey(const SDL_Keysym& key) {
  bool shift = key.mod & KMOD_SHIFT, command = key.mod & (KMOD_CTRL | KMOD_GUI);
  switch (key.sym) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK: return Keys::Back();
    case SDLK_LEFT: return Keys::Press(Key::Left, shift);
    case SDLK_RIGHT: return Keys::Press(Key::Right, shift);
    case SDLK_UP: return Keys::Press(Key::Up, shift);
    case SDLK_DOWN: return Keys::Press(Key::Down, shift);
    case SDLK_HOME: return Keys::Press(Key::Home, shift);
    case SDLK_END: return Keys::Press(Key::End, shift);
    case SDLK_BACKSPACE: return Keys::Press(Key::Backspace);
    case SDLK_DELETE: return Keys::Press(Key::Delete);
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Keys::Press(Key::Enter);
    default: break;
  }
  if (!command) return;
  if (key.sym == SDLK_a) Keys::Press(Key::SelectAll);
  if (key.sym == SDLK_c) Keys::Press(Key::Copy);
  if (key.sym == SDLK_x) Keys::Press(Key::Cut);
  if (key.sym == SDLK_v) Keys::Press(Key::Paste);
}

static bool paused = false;   // a phone may report both its app and its window
static void Pause() {
  for (auto& touch : Touches::Now()) Touches::Cancel(touch.finger);   // nobody tells when these are lifted
  if (std::exchange(paused, true)) return;
  HoldSounds(true);
  World::Pause(true);
}
static void Resume() {
  if (!std::exchange(paused, false)) return;
  HoldSounds(false);
  World::Pause(false);
}
bool IsMinimised() { return paused; }
static void HearWindowEvent(const SDL_WindowEvent& event) {   // the screen itself sees to its size
  if (event.event == SDL_WINDOWEVENT_FOCUS_GAINED) World::Focus(true);
  if (event.event == SDL_WINDOWEVENT_FOCUS_LOST) World::Focus(false);
  if (event.event == SDL_WINDOWEVENT_MINIMIZED) Pause();
  for (int back : {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_FOCUS_GAINED})
    if (event.event == back) Resume();   // not every system tells all of them
}

// Longer than the 31 bytes that a plain event holds: ten Japanese letters.
static void HearLongWord(const SDL_TextEditingExtEvent& event) {
  Keys::Compose(event.text);
  SDL_free(event.text);
}

static void Hear(const SDL_Event& event) {
  switch (event.type) {
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: return HearFinger(event);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    case SDL_MOUSEMOTION: return HearMouse(event);
    case SDL_MOUSEWHEEL: return HearWheel(event.wheel);
    case SDL_KEYDOWN: return HearKey(event.key.keysym);
    case SDL_TEXTINPUT: return Keys::Type(event.text.text);
    case SDL_TEXTEDITING: return Keys::Compose(event.edit.text);
    case SDL_TEXTEDITING_EXT: return HearLongWord(event.editExt);
    case SDL_WINDOWEVENT: return HearWindowEvent(event.window);
    case SDL_APP_DIDENTERBACKGROUND: return Pause();
    case SDL_APP_WILLENTERFOREGROUND: return Resume();
    default: return;
  }
}
bool HearWindow() {
  SDL_Event event;
  bool stays = true;
  while (SDL_PollEvent(&event)) {
    if (event.type == SDL_QUIT) stays = false;
    else Hear(event);
  }
  return stays;
}

struct OurWindow : DesktopWindow {
  void KeepAwake(bool on) override { on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }
  void CopyText(const std::string& text) override { SDL_SetClipboardText(text.c_str()); }
  void ShowMessage(const std::string& text, const std::string& button) override {
    const SDL_MessageBoxButtonData only{SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 0, button.c_str()};
    const SDL_MessageBoxData box{SDL_MESSAGEBOX_INFORMATION, nullptr, "", text.c_str(), 1, &only, nullptr};
    int which = 0;
    SDL_ShowMessageBox(&box, &which);
  }
  std::optional<int> Battery() override {
    if (Clock::Real() >= next_look_) {   // another program has to answer: now and then is enough
      next_look_ = Clock::Real() + 30;
      SDL_GetPowerInfo(nullptr, &percent_);
    }
    return percent_ < 0 ? std::nullopt : std::optional(percent_);
  }
  void ComeToFront() override {
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    if (!window) return;
    if (SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
    SDL_FlashWindow(window, SDL_FLASH_UNTIL_FOCUSED);
  }

 private:
  double next_look_ = 0;
  int percent_ = -1;
};
void TellDeviceOfWindow(bool is_open) {
  static OurWindow ours;
  DesktopWindow::open = is_open ? &ours : nullptr;
}

}  // namespace engine
