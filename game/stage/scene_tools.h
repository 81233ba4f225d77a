#pragma once
// Finding things in a scene, and setting up its animators and cameras.
#include <string_view>

#include "engine/core/object.h"
#include "engine/motion/animator.h"

namespace game::Utility {

// The root itself or the first below it of that name, depth first; so many levels down, any number if negative.
engine::GameObject* SearchSceneObjectInChildren(engine::GameObject* root, std::string_view name, int generations = -1);
inline engine::GameObject* SearchTransformInChildren(engine::GameObject* root, std::string_view name) {
  return SearchSceneObjectInChildren(root, name);
}
template <class T> T* SearchComponentInChildren(engine::GameObject& root, std::string_view name) {
  for (T* found : root.AllBelow<T>()) if (found->name() == name) return found;
  return nullptr;
}

template <class T> T* SetObj(const engine::GameObject* object) { return object ? object->Get<T>() : nullptr; }

void SetParent(engine::GameObject& parent, engine::GameObject& child);   // keeps its place within the new parent
void SetLayerRecursively(engine::GameObject& root, int layer);
// The layer of `reference` for all, and whether they are shown, too.
void SetActiveAndLayerRecursively(engine::GameObject& root, const engine::GameObject& reference);
void SetRendererAndColliderRecursively(engine::GameObject& root, bool visible);   // all that cameras see and bodies touch

// An animator, or the one of an object; or none.
struct AnimatorOf {
  engine::Animator* animator;
  AnimatorOf(engine::Animator* animator) : animator(animator) {}
  AnimatorOf(engine::GameObject* object) : animator(object ? object->Get<engine::Animator>() : nullptr) {}
};
// Each shows in this same frame. False without an animator.
bool AnimatorPlay(AnimatorOf target, engine::NameId state, double from = 0);
bool AnimatorSetBool(AnimatorOf target, engine::NameId parameter, bool value);
bool AnimatorSetInteger(AnimatorOf target, engine::NameId parameter, int value);
bool AnimatorSetFloat(AnimatorOf target, engine::NameId parameter, float value);
bool AnimatorSetTrigger(AnimatorOf target, engine::NameId parameter);

// The largest part of the screen, in shares of it, that has the proportions of this size.
engine::Rect calcAspect(float width, float height);
void SetUpAspectCamera();   // every camera shows 4:3
void SetUpCameraSize();     // orthographic cameras show an eighth more

}  // namespace game::Utility
