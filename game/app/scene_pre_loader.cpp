#include "game/app/scene_pre_loader.h"

#include "game/app/scene_changer.h"

namespace game {

ScenePreLoader& ScenePreLoader::Instance() {
  if (!s_instance) s_instance = std::make_unique<ScenePreLoader>();
  return *s_instance;
}

engine::Step<> ScenePreLoader::ScenePreLoad(engine::Component& on, SceneName target) {
  for (int number = 0; number < SCENE_NAME_MAX; ++number) {
    const auto scene = static_cast<SceneName>(number);
    if (!Has(scene, scene_traits::Preloaded) || (target != SceneName::INVALID && target != scene)) continue;
    auto& changer = SceneChanger::Instance();
    changer.SceneLoad(scene);
    co_await engine::Until([&changer, scene] { return !changer.IsLoading(scene); });   // also when it has failed
  }
  Instance().m_isRequest = false;
  co_await engine::NextFrame();
}

engine::Step<> ScenePreLoader::Start(engine::Component& on) {
  if (Instance().m_isRequest) co_await ScenePreLoad(on, SceneName::INVALID);
}

}  // namespace game
