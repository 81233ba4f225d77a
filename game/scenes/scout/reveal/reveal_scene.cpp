/*
 * Keeps the clock of a scene and ends its life: hiding it after it has been shown deletes it,
 * while hiding one that was only prepared leaves it loaded. For scenes with figures it also copies
 * the first model to the others.
 */
#include "game/scenes/scout/reveal/reveal_scene.h"

#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "game/app/scene_changer.h"

namespace game {

COMPONENT(RevealScene, SceneBase)
COMPONENT(FigureScene, RevealScene)

engine::GameObject* RevealScene::FindRoot(SceneName name) { return SceneChanger::Instance().GetScene(name); }

void RevealScene::SetActive(bool active) {
  SceneBase::SetActive(active);
  if (active) m_destroy = true;
  else if (std::exchange(m_destroy, false))
    SceneChanger::Instance().DeleteScene(static_cast<SceneName>(engine::Scenes::NumberOf(object())));
}
void RevealScene::OnFrame() { m_time += static_cast<float>(engine::Clock::delta); }

// Nobody waits for ever for somebody who doesn't come.
engine::Task<> FigureScene::AddDoubles() {
  static constexpr double kPatience = 5;
  if (m_figures.empty()) co_return;
  const double until = engine::Clock::unscaled + kPatience;
  // Unscaled time, so a slowed game clock doesn't lengthen the 5 seconds.
  co_await engine::Until([this, until] { return m_figures[0]->IsBuilt() || engine::Clock::unscaled > until; });
  for (size_t i = 1; i < m_figures.size(); ++i) {
    m_figures[i]->CopyModel(*m_figures[0]);
    co_await engine::NextFrame();
  }
}

}  // namespace game
