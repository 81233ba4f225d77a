#pragma once
// Objects, their components, and the handles that outlive them. All of it belongs to the main thread.
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace engine {

class Component;
class Fields;
class GameObject;
class Object;
struct Argument;
struct Field;
struct Run;
struct Type;

struct Slot {
  Object* object = nullptr;
  uint32_t generation = 1;
};
inline std::vector<Slot> slots{1};

[[noreturn]] void ThrowGone(const char* what);

// A handle that reads as empty from the moment its target is destroyed. Eight bytes; works with a forward declaration.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) {
    if (target) slot_ = target->slot(), generation_ = target->generation();
  }
  template <class U>
  Ref(const Ref<U>& other) : slot_(other.slot_), generation_(other.generation_) {
    static_assert(std::is_convertible_v<U*, T*>);
  }
  explicit operator bool() const { return slots[slot_].generation == generation_; }
  T* Get() const { return *this ? static_cast<T*>(slots[slot_].object) : nullptr; }
  // Throws when the target is gone: the callback ends, the game goes on.
  T* operator->() const {
    if (!*this) ThrowGone(__PRETTY_FUNCTION__);
    return static_cast<T*>(slots[slot_].object);
  }
  T& operator*() const { return *operator->(); }
  bool operator==(const Ref& other) const { return slot_ == other.slot_ && generation_ == other.generation_; }

 private:
  template <class U> friend class Ref;
  uint32_t slot_ = 0, generation_ = 0;
};

// What a Ref can point to: a GameObject or a Component.
class Object {
 public:
  Object();
  virtual ~Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  uint32_t slot() const { return slot_; }
  uint32_t generation() const { return generation_; }

 protected:
  void Release();   // every Ref to this reads as empty from here on

 private:
  friend struct Cloner;
  uint32_t slot_, generation_;
  Object* copy_ = nullptr;   // the copy that clone number copied_in_ made of this
  uint32_t copied_in_ = 0;
};

// Behaviour of an object. Override the callbacks you need; they may be private.
class Component : public Object {
 public:
  ~Component() override;

  virtual void OnCreate() {}       // once, when first shown; inside the call that makes the copy
  virtual void OnEnable() {}       // each time it becomes active
  virtual void OnStart() {}        // once, before the first OnFrame
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}    // after all OnFrame and all steps
  virtual void OnFixedFrame() {}   // every World::kFixedSeconds of scaled time
  virtual void OnDisable() {}
  virtual void OnDestroy() {}      // only where OnCreate has run
  virtual void OnPause(bool paused) {}    // the app went to the background, or came back
  virtual void OnFocus(bool focused) {}
  virtual void OnQuit() {}
  virtual void Describe(Fields&) {}       // see component.h: COMPONENT writes it

  GameObject& object() const { return *object_; }
  const std::string& name() const;
  const Type& type() const { return *type_; }
  template <class T> T* Get() const;
  bool enabled() const { return enabled_; }
  void Enable(bool on);
  bool active() const;   // enabled, and its object is shown
  void StopSteps();      // all steps of this component; tasks go on

 private:
  friend class GameObject;
  friend class SceneReader;
  friend struct Cloner;
  friend struct Run;
  friend struct World;
  void End();
  GameObject* object_ = nullptr;
  const Type* type_ = nullptr;
  std::vector<Run*> runs_;
  int frame_slot_ = -1, late_slot_ = -1, fixed_slot_ = -1;
  bool enabled_ = true, created_ = false, running_ = false, started_ = false, destroyed_ = false;
};

// Where an object stands in its parent. On a canvas, the anchors are shares of the parent's rectangle and `size` is
// what the rectangle has beyond them; elsewhere the anchors stay in the middle and only the last three count.
struct Placement {
  Vec2 anchor_min{0.5f, 0.5f}, anchor_max{0.5f, 0.5f}, pivot{0.5f, 0.5f}, size{100, 100};
  Vec3 position, scale{1, 1, 1};
  Quat rotation;
  bool operator==(const Placement&) const = default;
};

enum class Keep { Local, World };   // what stays the same when an object changes its parent

class GameObject final : public Object {
 public:
  static GameObject& Root();   // everything alive stands below it
  GameObject& AddChild(std::string name);
  static GameObject& Make(std::string name);   // in the active scene

  std::string name, tag;
  int layer() const { return layer_; }
  void SetLayer(int layer);                       // this object alone
  void SetLayerBelow(int layer);                  // and everything under it
  static int Layer(std::string_view name);        // the number of a named layer; a new name gets the next one
  static const std::string& LayerName(int layer);

  GameObject* parent() const { return parent_; }
  void SetParent(GameObject* parent, Keep keep = Keep::World);   // none: the active scene
  std::vector<GameObject*> Children() const;      // a copy: the loop may destroy and add
  template <class F> void EachChild(const F& look) const;   // no copy: `look` only looks
  int ChildCount() const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);                // beyond the end means last
  bool IsBelow(const GameObject& other) const;    // or is it
  void KeepAcrossScenes();                        // out of its scene, so that an unload leaves it

  bool active_self() const { return active_; }
  bool active() const { return shown_; }          // with all its parents
  void SetActive(bool on);

  const std::vector<std::unique_ptr<Component>>& components() const { return components_; }
  template <class T> T& Add();
  Component& Add(const Type& type);
  void Remove(Component& component);              // at once; its memory stays until the frame ends
  template <class T> T* Get() const;
  template <class T> std::vector<T*> All() const;
  template <class T> T* GetBelow(bool with_inactive = true) const;   // here or below, depth first
  template <class T> T* GetAbove() const;                            // here or above
  template <class T> std::vector<T*> AllBelow(bool with_inactive = true) const;

  GameObject* Find(std::string_view path) const;        // "Dialog_Body/Dialog_Text", inactive ones too
  GameObject* FindBelow(std::string_view name) const;   // at any depth, the nearest level first

  GameObject& Clone(GameObject* parent = nullptr) const;   // named "<name>(Clone)"; none: the active scene
  void Destroy();      // at the end of the frame; handles stay valid until then
  void DestroyNow();   // callbacks and handles now
  bool destroyed() const { return destroyed_; }

  const Placement& placement() const { return placement_; }
  void Place(const Placement& placement);
  void SetPosition(const Vec3& position);   // in the parent, from the anchors
  void SetScale(const Vec3& scale);
  void SetRotation(const Quat& rotation);
  void SetSize(Vec2 size);
  Vec2 RectSize() const;         // the whole rectangle, with what the anchors add
  Vec2 RectSize(Vec2 parent_size) const;
  Rect LocalRect() const;        // the same around the pivot
  Vec3 LocalPosition() const;    // of the pivot, from the parent's pivot
  Vec3 LocalPosition(Vec2 parent_size) const;
  Matrix ToParent() const;
  Matrix ToWorld() const;
  Vec3 WorldPosition() const { return ToWorld().position(); }
  void SetWorldPosition(const Vec3& position);
  void MarkChanged();            // the canvas above is laid out and drawn anew

 private:
  friend class Component;
  friend class SceneReader;
  friend class Scenes;
  friend struct Cloner;
  friend struct World;
  GameObject() = default;
  static GameObject& Home();                   // the active scene
  static void SetHome(GameObject* scene);
  GameObject& Adopt(std::unique_ptr<GameObject> child);
  std::unique_ptr<GameObject> LeaveParent();
  void CloseGaps();
  void Activate();
  void Deactivate();
  void Show(std::vector<Component*>& shown);
  void Hide(std::vector<Component*>& hidden);
  void End();
  void PlaceInWorld(const Matrix& world);
  void LeaveTemplate();

  GameObject* parent_ = nullptr;
  std::vector<std::unique_ptr<GameObject>> children_;   // with gaps until the frame ends
  std::vector<std::unique_ptr<Component>> components_;
  Placement placement_;
  int index_ = 0, layer_ = 0;
  bool active_ = true, shown_ = false, destroyed_ = false, template_ = false, gaps_ = false;
};

// Searching everything alive. Only what is active, unless asked otherwise.
GameObject* FindObject(std::string_view name_or_path, bool with_inactive = false);   // "/A/B" from a scene's root, else any depth
GameObject* FindWithTag(std::string_view tag, bool with_inactive = false);
std::vector<GameObject*> FindAllWithTag(std::string_view tag, bool with_inactive = false);
template <class T> T* FindComponent(bool with_inactive = false) { return GameObject::Root().GetBelow<T>(with_inactive); }

// Calls a handler by the names of its object and itself: "ScoreBoard", "OnTap". False when there is none.
bool CallHandler(std::string_view object, std::string_view handler, const Argument& argument);

// What the engine knows of a component class.
struct Type {
  std::string_view name;
  Component* (*make)();
  bool on_frame, on_late_frame, on_fixed_frame;
  const std::vector<Field>& fields() const;   // the same list for every instance
  bool Is(std::string_view name) const;       // this class or a base of it
  static const Type* Find(std::string_view name);
  static std::vector<const Type*> All();
  static void Add(const Type* type);
  mutable Fields* description = nullptr;
  mutable uint8_t part_in_pictures = 0;   // what the screen found it to be: see engine/ui/graphic.cpp
};

// The address of a callback that is private can't be taken: then it counts as overridden.
template <class T, class Callback> constexpr bool kInherited = std::is_same_v<Callback, void (Component::*)()>;
template <class T> constexpr bool kOnFrame = !requires { requires kInherited<T, decltype(&T::OnFrame)>; };
template <class T> constexpr bool kOnLateFrame = !requires { requires kInherited<T, decltype(&T::OnLateFrame)>; };
template <class T> constexpr bool kOnFixedFrame = !requires { requires kInherited<T, decltype(&T::OnFixedFrame)>; };

template <class T> const Type* type_of = nullptr;
template <class T>
struct Register {
  Type type;
  explicit Register(std::string_view name)
      : type{name, [] { return static_cast<Component*>(new T); }, kOnFrame<T>, kOnLateFrame<T>, kOnFixedFrame<T>} {
    type_of<T> = &type;
    Type::Add(&type);
  }
};

template <class F> void GameObject::EachChild(const F& look) const {
  for (auto& child : children_)
    if (child) look(*child);
}
template <class T> T& GameObject::Add() { return static_cast<T&>(Add(*type_of<T>)); }
// Quick for a class that nobody derives from.
template <class T> T* CastTo(Component* c) {
  if constexpr (std::is_final_v<T>) return c && &c->type() == type_of<T> ? static_cast<T*>(c) : nullptr;
  else return dynamic_cast<T*>(c);
}
template <class T> T* GameObject::Get() const {
  for (auto& c : components_)
    if (auto* found = CastTo<T>(c.get())) return found;
  return nullptr;
}
template <class T> std::vector<T*> GameObject::All() const {
  std::vector<T*> all;
  for (auto& c : components_)
    if (auto* found = CastTo<T>(c.get())) all.push_back(found);
  return all;
}
template <class T> T* GameObject::GetBelow(bool with_inactive) const {
  if (!with_inactive && !shown_) return nullptr;
  if (auto* found = Get<T>()) return found;
  for (auto& child : children_)
    if (auto* found = child ? child->GetBelow<T>(with_inactive) : nullptr) return found;
  return nullptr;
}
template <class T> T* GameObject::GetAbove() const {
  for (auto* o = this; o; o = o->parent_)
    if (auto* found = o->Get<T>()) return found;
  return nullptr;
}
template <class T> std::vector<T*> GameObject::AllBelow(bool with_inactive) const {
  std::vector<T*> all;
  auto visit = [&](auto& self, const GameObject& o) -> void {
    if (!with_inactive && !o.shown_) return;
    for (auto& c : o.components_)
      if (auto* found = CastTo<T>(c.get())) all.push_back(found);
    for (auto& child : o.children_) if (child) self(self, *child);
  };
  visit(visit, *this);
  return all;
}
template <class T> T* Component::Get() const { return object_->Get<T>(); }

}  // namespace engine
