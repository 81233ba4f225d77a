/*
 * Makes the root object on first use, or again if its reference has become empty, and keeps it
 * across scenes.
 */
#include "game/platform/singleton.h"

namespace game {

COMPONENT(CommonObject, engine::Component)

CommonObject& CommonObject::Instance() {
  static engine::Ref<CommonObject> root;
  if (!root) {
    root = &engine::GameObject::Make("CommonObject").Add<CommonObject>();
    root->object().KeepAcrossScenes();
  }
  return *root;
}

}  // namespace game
