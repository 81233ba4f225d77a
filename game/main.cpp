// The game on a desktop:  long-scarf [--data FOLDER] [--tour FOLDER]
#include <cstring>
#include <string>

#include "engine/core/background.h"
#include "engine/core/world.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/loop.h"
#include "engine/sound/sound.h"
#include "engine/ui/frame.h"
#include "engine/ui/screen.h"
#include "game/app/scene_changer.h"
#include "game/app/start.h"

using engine::Screen;
using game::SceneChanger;
using game::SceneName;

static std::string Option(int count, char** arguments, const char* name, std::string otherwise) {
  for (int i = 1; i + 1 < count; ++i) if (!std::strcmp(arguments[i], name)) return arguments[i + 1];
  return otherwise;
}

static bool IsIn(SceneName scene) {
  return SceneChanger::IsInstance() && SceneChanger::Instance().GetNowScene() == scene &&
         !SceneChanger::Instance().IsSceneChanging();
}

// Plays by itself, and saves what a player would have seen. False when it does not get there.
static bool Tour(const std::string& pictures) {
  static constexpr double kSecondsToTheTitle = 30;
  while (!IsIn(SceneName::TITLE) && engine::Clock::Real() < kSecondsToTheTitle) engine::RunFrame(1 / 30.0);
  engine::MakeFolder(pictures);
  return IsIn(SceneName::TITLE) && Screen::Save(pictures + "/title.png");
}

int main(int count, char** arguments) {
  engine::SetDataFolder(Option(count, arguments, "--data", engine::DataFolder()));
  const std::string pictures = Option(count, arguments, "--tour", "");
  engine::Device::Start();
  Screen::Open(1334, 750, pictures.empty() ? Screen::Mode::Window : Screen::Mode::Offscreen, "Long Scarf");
  if (pictures.empty()) engine::OpenSound();
  game::Start();

  bool is_fine = true;
  if (pictures.empty()) engine::Loop::Run();
  else is_fine = Tour(pictures);

  engine::World::Clear();   // first: it breaks off calls that a background thread still waits for
  engine::FinishBackground();
  engine::CloseSound();
  Screen::Close();
  return is_fine ? 0 : 1;
}
