#pragma once
// The numbered scenes: loading them beside each other, and unloading.
#include <memory>
#include <string>
#include <vector>

#include "engine/core/step.h"

namespace engine {

// One scene on its way. Its files are read in the background up to 0.9; then, when allowed, its objects are made and
// every creation callback of the active ones has run before `done`.
struct SceneLoad {
  int number = -1;
  float progress = 0;
  bool allow_activation = true;
  bool done = false;      // also after a failure
  std::string error;      // what failed
  bool failed() const { return !error.empty(); }
};

class Scenes {
 public:
  static void SetNames(std::vector<std::string> names);   // by number; each is a file content/scenes/<name>.xml
  static std::string Name(int number);
  static int Count();

  static std::shared_ptr<SceneLoad> Load(int number);     // beside those already there
  static void Unload(int number);                         // at once; one that is on its way never arrives
  static void UnloadAll();
  static bool IsLoaded(int number);
  static std::vector<int> Loaded();
  static GameObject* Root(int number);   // the parent of all its objects; empty while it is not loaded
  static int Active();                   // where new objects without a parent go; -1: none
  static void SetActive(int number);
  static int NumberOf(const GameObject& object);   // -1: it belongs to none

  static Task<> ReleaseUnused();         // forgets templates, pictures and sounds that nothing uses
  static void OnRelease(void (*release)());   // what else has a cache adds itself here

  static void Frame();                   // once per frame, before the updates
};

}  // namespace engine
