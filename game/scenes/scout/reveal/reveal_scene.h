#pragma once
// A scene of the scout's presentation. It is loaded beside the others, prepared while nobody sees it, and shown once:
// when it is hidden after that, it unloads itself.
#include <vector>

#include "game/app/scene_base.h"
#include "game/scenes/scout/reveal/figures.h"

namespace game {

class RevealScene : public SceneBase {
 public:
  // The one of that name: none while it isn't loaded.
  template <class Scene> static Scene* Find(SceneName name) {
    engine::GameObject* root = FindRoot(name);
    return root ? root->Get<Scene>() : nullptr;
  }
  void SetActive(bool active) override;
  bool IsEnd() const { return m_term; }
  void Describe(engine::Fields& fields) override;

 protected:
  void OnEnable() override { m_time = 0, m_term = false; }
  void OnFrame() override;
  float m_time = 0;        // since it was shown
  bool m_term = false;     // it has shown all that it has

 private:
  static engine::GameObject* FindRoot(SceneName name);
  bool m_destroy = false;
};

// One with figures, of whom the first is built and the others are his doubles.
class FigureScene : public RevealScene {
 public:
  void Describe(engine::Fields& fields) override;

 protected:
  template <class Slot, class... Who> engine::Task<> Stand(const std::vector<engine::Ref<Slot>>& slots, Who... who) {
    m_figures.assign(slots.begin(), slots.end());
    if (!slots.empty()) slots[0]->Init(who...);
    return AddDoubles();
  }
  std::vector<engine::Ref<Scout::Figure>> m_figures;

 private:
  engine::Task<> AddDoubles();
};

}  // namespace game
