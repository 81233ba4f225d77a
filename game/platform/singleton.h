#pragma once
// Managers that live across scenes, and the one object under which they hang.
//
//   class TopicManager : public TilkSingletonComponent<TopicManager> { ... };
//   COMPONENT(TopicManager, engine::Component)
//   TopicManager::Instance().Refresh();
#include "engine/core/component.h"

namespace game {

// The root of everything that survives every scene.
class CommonObject : public engine::Component {
 public:
  static CommonObject& Instance();
  static void Attach(engine::GameObject& object) { object.SetParent(&Instance().object()); }
  void Describe(engine::Fields& fields) override;
};

// Instance() makes the manager on first use. One that stands in a scene while nobody has asked stays alive, but is not
// the instance; one that comes later destroys its own object.
template <class T>
class TilkSingletonComponent : public engine::Component {
 public:
  static T& Instance() {
    if (!s_instance) {
      s_instance = &engine::GameObject::Make(std::string(engine::type_of<T>->name)).template Add<T>();
      CommonObject::Attach(s_instance->object());
    }
    return *s_instance;
  }
  static bool IsInstance() { return static_cast<bool>(s_instance); }

 protected:
  void OnCreate() override {
    if (s_instance) object().Destroy();
    else object().KeepAcrossScenes();
  }
  static inline engine::Ref<T> s_instance;
};

}  // namespace game
