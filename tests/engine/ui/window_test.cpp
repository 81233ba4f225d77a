#include "engine/ui/window.h"

#include <SDL.h>

#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "tests/engine/ui/controls.h"

namespace testing_ui {

struct Window : Controls {
  std::string Hear() {
    EXPECT_TRUE(HearWindow());
    player.Run();
    return Listener::Heard();
  }
};

TEST_F(Window, AMouseAndAFingerDoTheSame) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  Control<Listener>("A", {0, 0}, {100, 100});
  SDL_Event mouse{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 660, .y = 370}};
  SDL_PushEvent(&mouse);
  mouse.type = SDL_MOUSEBUTTONUP;
  SDL_PushEvent(&mouse);
  std::string heard = Hear();
  EXPECT_EQ(heard, "A.enter A.down A.up A.click A.exit ");

  SDL_Event finger{.tfinger = {.type = SDL_FINGERDOWN, .touchId = 7, .fingerId = 123456789012, .x = 0.5f, .y = 0.5f}};
  SDL_PushEvent(&finger);
  mouse.button.which = SDL_TOUCH_MOUSEID;   // the system reports each finger as a mouse, too
  mouse.type = SDL_MOUSEBUTTONDOWN;
  SDL_PushEvent(&mouse);
  finger.type = SDL_FINGERUP;
  SDL_PushEvent(&finger);
  EXPECT_EQ(Hear(), heard);
  EXPECT_EQ(Touches::Now().back().finger, 0);

  SDL_Event key{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_ESCAPE}}};
  SDL_PushEvent(&key);
  Hear();
  EXPECT_TRUE(Keys::BackDown());

  GameObject& all = Box(canvas, "All", {}, {1334, 750});   // up to the very corners
  for (auto [x, y] : {std::pair{0, 0}, {1333, 749}}) {
    mouse.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = x, .y = y};
    SDL_PushEvent(&mouse);
    Hear();
    EXPECT_EQ(Touches::Now().back().pressed.Get(), &all) << x;
  }
  all.DestroyNow();
  Touches::Cancel(0);
  player.Press("A");
  SDL_Event away{.type = SDL_APP_DIDENTERBACKGROUND};
  SDL_PushEvent(&away);
  EXPECT_EQ(Hear(), "A.enter A.down A.up A.exit ");
  away.type = SDL_APP_WILLENTERFOREGROUND;
  SDL_PushEvent(&away);
  Hear();

  SDL_Event quit{.type = SDL_QUIT};
  SDL_PushEvent(&quit);
  EXPECT_FALSE(HearWindow());
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

TEST_F(Window, AnInputMethodShowsALongWord) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  auto& field = Control<InputField>("Name", {0, 0}, {900, 60});
  field.view = &field.object().AddChild("Text").Add<Text>();
  player.Tap("Name");
  const std::string word = "\u306a\u304c\u3044\u307e\u3075\u3089\u30fc\u306e\u304a\u3046\u3048\u3093";
  SDL_Event event{.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(word.c_str())}};
  SDL_PushEvent(&event);
  Hear();
  EXPECT_EQ(player.Read("Name"), word);
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}  // namespace testing_ui
