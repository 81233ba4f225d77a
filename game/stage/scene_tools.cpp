/*
 * Searches object trees, switches layers, visibility and colliders over whole subtrees, drives
 * animators and fits cameras. The functions keep no state between calls. Every animator function
 * ends in Animate, which makes one change and then advances the animator a little.
 */
#include "game/stage/scene_tools.h"

#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/ui/screen.h"

namespace game::Utility {

engine::GameObject* SearchSceneObjectInChildren(engine::GameObject* root, std::string_view name, int generations) {
  if (!root || root->name == name) return root;
  // A negative count is passed on unchanged and never reaches 0, so -1 searches the whole tree,
  // while 1 covers only the root and its children.
  if (generations == 0) return nullptr;
  for (auto* child : root->Children())
    if (auto* found = SearchSceneObjectInChildren(child, name, generations - (generations > 0))) return found;
  return nullptr;
}

void SetParent(engine::GameObject& parent, engine::GameObject& child) {
  child.SetParent(&parent, engine::Keep::Local);
}
void SetLayerRecursively(engine::GameObject& root, int layer) { root.SetLayerBelow(layer); }
static void SetActiveBelow(engine::GameObject& root, bool active) {
  // Children come before their root, so when a hidden tree is shown the root's own switch comes
  // last.
  for (auto* child : root.Children()) SetActiveBelow(*child, active);
  root.SetActive(active);
}
void SetActiveAndLayerRecursively(engine::GameObject& root, const engine::GameObject& reference) {
  root.SetLayerBelow(reference.layer());
  SetActiveBelow(root, reference.active_self());
}
// Only drawing and touching are switched; the objects themselves stay as active as they were.
void SetRendererAndColliderRecursively(engine::GameObject& root, bool visible) {
  for (auto* shape : root.AllBelow<engine::WorldGraphic>()) shape->Enable(visible);
  for (auto* collider : root.AllBelow<engine::Collider>()) collider->Enable(visible);
}

constexpr double ANIMATOR_UPDATE_DELTA_TIME = 0.0001;
template <class Change> static bool Animate(AnimatorOf target, Change change) {
  if (!target.animator) return false;
  change(*target.animator);
  // The step is tiny because it adds up: ten changes in one frame advance the animator by 0.001.
  target.animator->Advance(ANIMATOR_UPDATE_DELTA_TIME);
  return true;
}
bool AnimatorPlay(AnimatorOf target, engine::NameId state, double from) {
  return Animate(target, [&](auto& animator) { animator.Play(state, from); });
}
bool AnimatorSetBool(AnimatorOf target, engine::NameId parameter, bool value) {
  return Animate(target, [&](auto& animator) { animator.SetBool(parameter, value); });
}
bool AnimatorSetInteger(AnimatorOf target, engine::NameId parameter, int value) {
  // A float holds whole numbers exactly only up to 16777216.
  return AnimatorSetFloat(target, parameter, float(value));
}
bool AnimatorSetFloat(AnimatorOf target, engine::NameId parameter, float value) {
  return Animate(target, [&](auto& animator) { animator.SetFloat(parameter, value); });
}
bool AnimatorSetTrigger(AnimatorOf target, engine::NameId parameter) {
  return Animate(target, [&](auto& animator) { animator.SetTrigger(parameter); });
}

engine::Rect calcAspect(float width, float height) {
  const engine::Vec2 screen = engine::Screen::size();
  const float share = (screen.x / screen.y) / (width / height);
  // For 4:3 on a square screen the share is 0.75: full width, height 0.75, starting at 0.125. On
  // 16:9 it is 1.333: full height, width 0.75, again starting at 0.125.
  if (share < 1) return {0, (1 - share) / 2, 1, share};
  return {(1 - 1 / share) / 2, 0, 1 / share, 1};
}
void SetUpAspectCamera() {
  for (auto* camera : engine::GameObject::Root().AllBelow<engine::Camera>()) camera->viewport = calcAspect(4, 3);
}
void SetUpCameraSize() {
  // The factor applies to the present value, so a second call enlarges again: 10, 11.25, 12.66.
  for (auto* camera : engine::GameObject::Root().AllBelow<engine::Camera>()) camera->view_height *= 1.125f;
}

}  // namespace game::Utility
