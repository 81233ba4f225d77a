#include "engine/loop.h"

#include <SDL.h>

#include <thread>

#include "engine/core/world.h"
#include "engine/ui/frame.h"
#include "engine/ui/keys.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace engine {

static int frame_rate = 60;
static bool running = false;

void Loop::SetFrameRate(int frames) { frame_rate = std::clamp(frames, 1, 240); }
int Loop::FrameRate() { return frame_rate; }
void Loop::Quit() { running = false; }

// What the window reports

static Vec2 Pixel(float x, float y) { return {x, Screen::size().y - 1 - y}; }   // the window counts from the top
static void HandleWindow(const SDL_WindowEvent& event) {
  switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED: Screen::Resize(event.data1, event.data2); break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: World::Focus(true); break;
    case SDL_WINDOWEVENT_FOCUS_LOST: World::Focus(false); break;
    case SDL_WINDOWEVENT_MINIMIZED: World::Pause(true); break;
    case SDL_WINDOWEVENT_RESTORED: World::Pause(false); break;
  }
}
static void HandleKey(const SDL_Keysym& key) {
  bool shift = key.mod & KMOD_SHIFT, control = key.mod & (KMOD_CTRL | KMOD_GUI);
  switch (key.sym) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK: Keys::Back(); break;
    case SDLK_LEFT: Keys::Press(Key::Left, shift); break;
    case SDLK_RIGHT: Keys::Press(Key::Right, shift); break;
    case SDLK_UP: Keys::Press(Key::Up, shift); break;
    case SDLK_DOWN: Keys::Press(Key::Down, shift); break;
    case SDLK_HOME: Keys::Press(Key::Home, shift); break;
    case SDLK_END: Keys::Press(Key::End, shift); break;
    case SDLK_BACKSPACE: Keys::Press(Key::Backspace, shift); break;
    case SDLK_DELETE: Keys::Press(Key::Delete, shift); break;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: Keys::Press(Key::Enter, shift); break;
    case SDLK_a: if (control) Keys::Press(Key::SelectAll); break;
    case SDLK_c: if (control) Keys::Press(Key::Copy); break;
    case SDLK_x: if (control) Keys::Press(Key::Cut); break;
    case SDLK_v: if (control) Keys::Press(Key::Paste); break;
  }
}
static void Handle(const SDL_Event& event) {
  static constexpr int kMouse = 0, kFirstFinger = 1;
  switch (event.type) {
    case SDL_QUIT: Loop::Quit(); break;
    case SDL_APP_WILLENTERBACKGROUND: World::Pause(true); break;
    case SDL_APP_DIDENTERFOREGROUND: World::Pause(false); break;
    case SDL_WINDOWEVENT: HandleWindow(event.window); break;
    case SDL_KEYDOWN: HandleKey(event.key.keysym); break;
    case SDL_TEXTINPUT: Keys::Type(event.text.text); break;
    case SDL_TEXTEDITING: Keys::Compose(event.edit.text); break;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
        Touches::Down(kMouse, Pixel(event.button.x, event.button.y));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
        Touches::Up(kMouse, Pixel(event.button.x, event.button.y));
      break;
    case SDL_MOUSEMOTION:
      if (event.motion.which != SDL_TOUCH_MOUSEID && (event.motion.state & SDL_BUTTON_LMASK))
        Touches::Move(kMouse, Pixel(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEWHEEL: {
      int x, y;
      SDL_GetMouseState(&x, &y);
      Touches::Wheel(Pixel(x, y), {event.wheel.preciseX, event.wheel.preciseY});
      break;
    }
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
      auto send = event.type == SDL_FINGERDOWN ? Touches::Down : event.type == SDL_FINGERUP ? Touches::Up : Touches::Move;
      int finger = kFirstFinger + static_cast<int>(event.tfinger.fingerId % 1000);
      send(finger, Pixel(event.tfinger.x * Screen::size().x, event.tfinger.y * Screen::size().y));
      break;
    }
  }
}

void Loop::Run() {
  running = true;
  for (double last = Clock::Real(); running;) {
    SDL_Event event;
    while (SDL_PollEvent(&event)) Handle(event);
    double now = Clock::Real();
    RunFrame(std::min(now - last, 0.25));   // a long halt does not make the game jump
    last = now;
    double rest = 1.0 / frame_rate - (Clock::Real() - now);
    if (rest > 0) std::this_thread::sleep_for(std::chrono::duration<double>(rest));
  }
  World::Quit();
  World::Clear();
}

}  // namespace engine
