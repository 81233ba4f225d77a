// What a frame costs while a card is dragged over the tactics board, with everybody on it. All is made ready to be drawn.
#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/ui/touch.h"
#include "game/app/scene_changer.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/scenes/formation/field_player_manager.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/session/game_state_manager.h"
#include "game/tour/tour.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/footballers/player_panel.h"
#include "server/local_server.h"

namespace game {

namespace {
struct AtTheBoard {
  AtTheBoard() : server({.data = server_folder.path()}), player({.mode = engine::Screen::Mode::Offscreen}) {
    Tour tour("", player);
    tour.OpenGame();
    NetworkManager::Instance().mApiURL = server.calls_address();
    Network::NetworkDefine::URL_API_BASE = server.commands_address() + "api/v100/";
    tour.GoToClub();
    DialogManager::Instance().AllClose();
    GameStateManager::mGameMode = GameStateManager::GameMode::Top;
    auto& changer = SceneChanger::Instance();
    changer.SceneChange(SceneName::FORMATION, true);
    while (changer.GetNowScene() != SceneName::FORMATION || changer.IsSceneChanging()) player.Run();
    player.RunSeconds(8);   // until all have their faces
    DialogManager::Instance().AllClose();
    player.RunSeconds(1);
  }
  engine::TemporaryFolder server_folder;
  server::LocalServer server;
  engine::Player player;
};
}  // namespace

static void DraggingOverTheBoard(benchmark::State& state) {
  engine::PrintFrom(engine::LogLevel::Error);
  engine::Device::Set({});
  AtTheBoard board;
  auto& picked = engine::FindComponent<FormationEditMenu>()->e_field->GetPanel(0);
  const engine::Vec2 from = engine::Touches::ToPixel(picked.object(), picked.object().LocalRect().center());
  float way = 30;
  const auto move = [&] {
    engine::Touches::Move(0, from + engine::Vec2{way, way / 4});
    board.player.Run();
  };
  engine::Touches::Down(0, from);
  board.player.Run();
  move();
  if (!board.player.Sees("Drag/Card")) return state.SkipWithError("nobody is dragged");
  for (auto _ : state) {
    way = way < 500 ? way + 7 : 20;
    move();
  }
}
BENCHMARK(DraggingOverTheBoard)->Unit(benchmark::kMillisecond);

// What a drop adds to its frame.
static void ChangingTheSide(benchmark::State& state) {
  engine::PrintFrom(engine::LogLevel::Error);
  engine::Device::Set({});
  AtTheBoard board;
  auto& menu = *engine::FindComponent<FormationEditMenu>();
  for (auto _ : state) menu.Refresh();
}
BENCHMARK(ChangingTheSide)->Unit(benchmark::kMillisecond);

}  // namespace game
