// The game on a desktop:  long-scarf [--data FOLDER] [--link LINK] [--tour FOLDER]
// A link goes to the game that runs already with this data folder; without one, it starts it.
#include <cstring>
#include <string>

#include "engine/core/background.h"
#include "engine/core/world.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/link_door.h"
#include "engine/loop.h"
#include "engine/sound/sound.h"
#include "engine/testing/player.h"
#include "engine/ui/screen.h"
#include "game/start/start.h"
#include "game/tour/tour.h"

using engine::Screen;

static std::string Option(int count, char** arguments, const char* name, std::string otherwise) {
  for (int i = 1; i + 1 < count; ++i) if (!std::strcmp(arguments[i], name)) return arguments[i + 1];
  return otherwise;
}

// Plays by itself, and saves what a player would have seen. False when it does not get there.
static bool PlayAlone(const std::string& pictures) {
  try {
    engine::DeleteFolder(pictures);
    engine::MakeFolder(pictures);
    engine::Player player({.mode = Screen::Mode::Offscreen, .own_data = false});
    game::Tour tour(pictures, player);
    tour.OpenGame();
    tour.GoToClub();
    tour.SendFirstScout();
    tour.SpendFirstDay();
    return true;
  } catch (const std::exception& e) {
    fprintf(stderr, "The tour ended early: %s\n", e.what());
    return false;
  }
}

static void Play() {
  auto phone = engine::Device::Settings();
  phone.on_desktop = true;   // there is somebody to look at the browser
  engine::Device::Set(phone);
  const engine::LinkDoor door;
  Screen::Open(1334, 750, Screen::Mode::Window, "Long Scarf");
  engine::OpenSound();
  game::Start();
  engine::Loop::Run();
  engine::World::Clear();   // first: it breaks off calls that a background thread still waits for
  engine::FinishBackground();
  engine::CloseSound();
  Screen::Close();
}

int main(int count, char** arguments) {
  engine::SetDataFolder(Option(count, arguments, "--data", engine::DataFolder()));
  const std::string link = Option(count, arguments, "--link", "");
  if (!link.empty() && engine::LinkDoor::Hand(link)) return 0;
  engine::Device::Start();
  if (!link.empty()) engine::Device::OpenLink(link);
  const std::string pictures = Option(count, arguments, "--tour", "");
  if (!pictures.empty()) return PlayAlone(pictures) ? 0 : 1;
  Play();
  return 0;
}
