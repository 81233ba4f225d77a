#pragma once
// The whole game, from the logo on, against a server in this process.
#include <gtest/gtest.h>

#include <ctime>
#include <thread>

#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/device/device.h"
#include "game/app/scene_changer.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/save/save_data.h"
#include "game/scenes/title/title_scene.h"
#include "game/session/game_state_manager.h"
#include "game/tour/tour.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "server/local_server.h"
#include "tests/support/held_port.h"
#include "tests/support/pictures.h"
#include "tests/support/served_tables.h"

namespace game {

struct TitleTest : testing::Test {
  explicit TitleTest(engine::Screen::Mode mode = engine::Screen::Mode::None, const std::string& pictures = "",
                     engine::Vec2 screen = engine::usual_screen)
      : player({.screen = screen, .mode = mode}), tour(pictures, player) {}
  ~TitleTest() override {   // for the next one, where several run in one process
    GameStateManager::ExitGameEtc();
    GameTime::device_clock = clock_;
  }

  void SetUp() override {
    engine::PrintFrom(engine::LogLevel::Error);
    engine::Device::Set(testing_support::WantedPhone());
    WaitForNewDay();
    Serve();
  }
  // Tests are about one day, unless they move the clock: none begins in a day's last minute.
  static void WaitForNewDay() {
    const int64_t left = 86400 - std::time(nullptr) % 86400;
    if (left <= 60) std::this_thread::sleep_for(std::chrono::seconds(left));
  }
  void Serve() {
    server::Options options{.data = folder.path(), .content = content, .calls_port = ports[0], .files_port = ports[1],
                            .commands_port = ports[2], .chat_port = ports[3]};
    if (content == "content") options.tables = ServedTables();
    server = std::make_unique<server::LocalServer>(options);
    server->MoveClock(ahead_);
    calls = server->calls_address();
    files = server->files_address();
    commands = server->commands_address();
    chat = server->chat_address();
  }
  // The server's clock and the phone's, also back. A server that starts later has that time, too. Not quite on the hour:
  // open screens are about to look again then, in the middle of the test.
  void GoTo(std::string_view moment) {
    const int64_t wanted = *ParseDateTime(moment);
    const int64_t later = wanted % 1800 ? 0 : 5;
    const int64_t ahead = wanted + later - std::time(nullptr);
    server->MoveClock(ahead - std::exchange(ahead_, ahead));
    GameTime::device_clock = [ahead] { return double(std::time(nullptr) + ahead); };
  }
  void OpenGame() {
    tour.OpenGame();
    NetworkManager::Instance().mApiURL = calls;
    NetworkManager::Instance().mChatURL = chat;
    Network::NetworkDefine::URL_API_BASE = commands + "api/v100/";
  }
  TitleScene& Title() { return *GameStateManager::mTitleScene->Get<TitleScene>(); }
  std::string Told() { return player.Sees("Dialog_Text") ? player.Read("Dialog_Text") : ""; }
  // Real time: a server that has to pack its tables first is slow.
  bool Comes(const std::function<bool()>& what) {
    const double end = engine::Clock::Real() + 60;
    while (!what() && engine::Clock::Real() < end) {
      tour.GoAlong();
      (void)player.Until(what, 10);
    }
    return what();
  }
  void WaitForText(const std::string& part) {
    EXPECT_TRUE(Comes([&] { return Told().find(part) != std::string::npos; })) << part << " / " << Told();
    player.RunSeconds(0.3);
  }

  engine::TemporaryFolder folder;   // the server's
  engine::Player player;
  Tour tour;
  std::string content = "content";   // the server's, from its next start on
  const testing_support::HeldPort ports[4];
  std::unique_ptr<server::LocalServer> server;
  std::string calls, files, commands, chat;   // where it is to be found

 private:
  int64_t ahead_ = 0;
  const std::function<double()> clock_ = GameTime::device_clock;
};

}  // namespace game
