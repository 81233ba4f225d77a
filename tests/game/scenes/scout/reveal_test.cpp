#include "game/render/fader.h"
#include "game/scenes/scout/reveal/scout_director_controller.h"
#include "game/scenes/scout/reveal/scout_director_2d.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct Reveal : GrownClub {
  static GachaResult Footballer(int id) { return {.TargetType = 1, .TargetValue = id, .Cnt = 1}; }
  static GachaResult Item(int id) { return {.TargetType = 2, .TargetValue = id, .Cnt = 1}; }

  // As the scout's screen does it: behind the cover, with nothing else to see.
  void Draw(std::vector<GachaResult> found) {
    Fader::Instance().FadeStart(Fader::Type::FADE_OUT, 0, true);
    ScoutDirectorController::Load();
    ASSERT_TRUE(Comes([&] {
      director = ScoutDirectorController::Begin(found, [this] { ++ended; });
      return bool(director);
    }));
    ASSERT_TRUE(Comes([&] { return director->IsInitEnd(); }));
    SceneChanger::Instance().SceneSetActive(SceneName::TOP, false);
    ASSERT_TRUE(Comes([&] { return director->m_state == State::A_PART; }));
  }
  bool IsIn(ScoutDirectorController::State state) { return director && director->m_state == state; }
  static std::vector<SceneName> Left() {
    std::vector<SceneName> left;
    for (int scene = int(SceneName::SCOUT_DIRECTOR_A); scene <= int(SceneName::SCOUT_DIRECTOR_2D); ++scene)
      if (SceneChanger::Instance().IsLoaded(SceneName(scene))) left.push_back(SceneName(scene));
    return left;
  }

  using State = ScoutDirectorController::State;
  engine::Ref<ScoutDirectorController> director;
  int ended = 0;
};

TEST_F(Reveal, Strip) {
  GoHome();
  std::vector<GachaResult> found;
  std::istringstream list(getenv("DRAWN") ? getenv("DRAWN") : "7 113 52 -9001");
  for (int id; list >> id;) found.push_back(id > 0 ? Footballer(id) : Item(-id));
  Draw(found);
  int n = 0;
  const double step = atof(getenv("STEP") ? getenv("STEP") : "0.4");
  for (int i = 0; i < 90 && !ended; ++i) {
    testing_support::SavePicture(player, "strip_" + std::to_string(100 + n++) + "_" + std::to_string(int(director->m_state)));
    player.RunSeconds(step);
  }
}

}  // namespace game
