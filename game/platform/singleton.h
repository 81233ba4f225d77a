#pragma once
// Managers that live across scenes, and the one object under which they hang.
//
//   class TopicManager : public TilkSingletonComponent<TopicManager> { ... };
//   COMPONENT(TopicManager, engine::Component)
//   TopicManager::Instance().Refresh();
#include "engine/core/component.h"

namespace game {

// Instance() makes the manager on first use. One that stands in a scene while nobody has asked stays alive, but is not
// the instance; one that comes later destroys its own object.
template <class T>
class SingletonComponent : public engine::Component {
 public:
  static T& Instance() {
    if (!s_instance) {
      s_instanceObject = &engine::GameObject::Make(std::string(engine::type_of<T>->name));
      s_instance = &s_instanceObject->template Add<T>();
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
  static inline engine::Ref<engine::GameObject> s_instanceObject;
};

// The root of everything that survives every scene.
class CommonObject : public SingletonComponent<CommonObject> {
 public:
  static void Attach(engine::GameObject& object) { object.SetParent(&Instance().object()); }
  void Describe(engine::Fields& fields) override;
};

// Hangs under the common object from the start.
template <class T>
class TilkSingletonComponent : public SingletonComponent<T> {
 public:
  static T& Instance() {
    bool is_new = !SingletonComponent<T>::IsInstance();
    T& instance = SingletonComponent<T>::Instance();
    if (is_new) CommonObject::Attach(instance.object());
    return instance;
  }
};

namespace Sys {
// For managers that a scene brings: the first one is the instance, a later one destroys its object.
template <class T>
class Singleton : public engine::Component {
 public:
  static inline engine::Ref<T> Instance;   // empty until a scene has brought one
  bool IsDontDestroy = false;              // outlives its scene

 protected:
  virtual void Constructor() {}            // once, for the instance
  void OnCreate() override {
    if (Instance) return object().DestroyNow();
    Instance = static_cast<T*>(this);
    if (IsDontDestroy) object().KeepAcrossScenes();
    Constructor();
  }
};
}  // namespace Sys

// The one object of a plain class, made by whichever thread asks first.
template <class T>
class Singleton {
 public:
  static T& Instance() {
    static T instance;
    return instance;
  }
};

}  // namespace game
