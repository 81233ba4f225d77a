#include "game/app/scene_pre_loader.h"

#include "game/app/scene_changer.h"

namespace game {

static constexpr SceneName kScenes[] = {SceneName::CUP,    SceneName::DAILY_TRAINING, SceneName::FORMATION,
                                        SceneName::PLAYER_LIST, SceneName::SCOUT,     SceneName::ITEM_SHOP,
                                        SceneName::OTHERS, SceneName::MATCH};

ScenePreLoader& ScenePreLoader::Instance() {
  if (!s_instance) s_instance = std::make_unique<ScenePreLoader>();
  return *s_instance;
}

engine::Step<> ScenePreLoader::ScenePreLoad(engine::Component& on, SceneName target) {
  ScenePreLoader& self = Instance();
  self.m_isEnd = false;
  for (SceneName scene : kScenes) {
    if (target != SceneName::INVALID && target != scene) continue;
    auto& changer = SceneChanger::Instance();
    changer.SceneLoad(scene);
    co_await engine::Until([&changer, scene] { return !changer.IsLoading(scene); });   // also when it has failed
  }
  self.m_isRequest = false;
  self.m_isEnd = true;
  co_await engine::NextFrame();
}

engine::Step<> ScenePreLoader::Start(engine::Component& on) {
  if (Instance().m_isRequest) co_await ScenePreLoad(on, SceneName::INVALID);
}

}  // namespace game
