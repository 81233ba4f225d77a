// The road of a new player, played by tapping. With PICTURES=/some/folder its pictures stay there.
#include "tests/game/scenes/title/stage.h"

namespace game {

static std::string Folder(const engine::TemporaryFolder& own) {
  const char* wanted = getenv("PICTURES");
  const std::string folder = wanted ? wanted : own.path() + "/pictures";
  engine::MakeFolder(folder);
  return folder;
}

struct Pictures { engine::TemporaryFolder own; };
struct FirstStart : Pictures, TitleTest {
  FirstStart() : TitleTest(engine::Screen::Mode::Offscreen, Folder(own)) {}
};

TEST_F(FirstStart, LeadsFromTheLogoToTheRegistration) {
  OpenGame();
  tour.GoToClub();
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::INITIAL_REGISTRATION);
  EXPECT_GT(GameStateManager::mUserId(), 0);
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
  for (auto& picture : engine::ListFolder(Folder(own))) EXPECT_GT(picture.size, 4000u) << picture.name;
}

}  // namespace game
