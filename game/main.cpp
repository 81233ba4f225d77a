// The game on a desktop: see kUsage.
#include <algorithm>
#include <cstdio>
#include <cstring>
#include <optional>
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

static constexpr const char* kUsage =
    "long-scarf [--data FOLDER] [--link LINK | --hand LINK] [--tour FOLDER]\n"
    "  --data FOLDER   keeps what this phone remembers there\n"
    "  --link LINK     opens a longscarf:// link, in the game that runs with that data or in a new one\n"
    "  --hand LINK     opens it only where one runs, and fails otherwise\n"
    "  --tour FOLDER   plays by itself, and saves pictures of what you would have seen in that folder\n"
    "  --help          tells this\n"
    "The game needs its server: ./play starts both.\n";

struct Options {
  std::string data = engine::DataFolder(), link, hand, pictures;
};
// None for whatever isn't among them.
static std::optional<Options> Read(int count, char** arguments) {
  Options options;
  const std::pair<const char*, std::string*> known[] = {
      {"--data", &options.data}, {"--link", &options.link}, {"--hand", &options.hand}, {"--tour", &options.pictures}};
  for (int i = 1; i < count; i += 2) {
    auto option = std::ranges::find_if(known, [&](auto& each) { return !std::strcmp(each.first, arguments[i]); });
    if (option == std::end(known) || i + 1 == count || !*arguments[i + 1]) return {};
    *option->second = arguments[i + 1];
  }
  return options;
}

// "001_logo.png"; whatever else lies in that folder is somebody's own.
static void DeleteLastTour(const std::string& pictures) {
  for (auto& file : engine::ListFolder(pictures))
    if (file.name.find_first_not_of("0123456789") == 3 && file.name[3] == '_' && file.name.ends_with(".png"))
      engine::DeleteFile(pictures + "/" + file.name);
}
// Plays by itself, and saves what a player would have seen. False when it does not get there.
static bool PlayAlone(const std::string& pictures) {
  try {
    DeleteLastTour(pictures);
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
  if (count == 2 && !std::strcmp(arguments[1], "--help")) return std::fputs(kUsage, stdout), 0;
  const auto options = Read(count, arguments);
  if (!options) return std::fputs(kUsage, stderr), 2;
  engine::SetDataFolder(options->data);
  if (!options->hand.empty()) return engine::LinkDoor::Hand(options->hand) ? 0 : 1;
  if (options->pictures.empty() && engine::LinkDoor::Hand(options->link)) return 0;   // two would spoil each other's data
  engine::Device::Start();
  const bool is_ours = !options->link.empty() && options->link.size() <= engine::LinkDoor::kLongest;
  if (is_ours) engine::Device::OpenLink(options->link);
  if (!options->pictures.empty()) return PlayAlone(options->pictures) ? 0 : 1;
  Play();
  return 0;
}
