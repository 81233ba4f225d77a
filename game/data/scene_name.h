#pragma once
// The scenes by name and number. All that is known of each stands in its row of scene_list.h.
#include <array>
#include <cstdint>
#include <string_view>

namespace game {

#define SCENE(name, file, tables, traits) name,
enum class SceneName : int {
  INVALID = -1,
#include "game/data/scene_list.h"
  TERM,   // closes the list
};
#undef SCENE
inline constexpr int SCENE_NAME_MAX = static_cast<int>(SceneName::TERM);

namespace scene_traits {
enum : uint32_t {
  CutScene = 1,          // of a match
  ScoutEffect = 2,       // of the scout's presentation
  Fast = 4,              // drawn at the player's own frame rate, others at a saving one
  Preloaded = 8,         // while the home screen is shown
  // What becomes of it once it is left. Others stay loaded until four newer ones do.
  Unloaded = 16,
  Held = 32,             // stays, until a scene that sweeps or an unloaded one comes
  NotKept = 64,          // isn't counted among those that stay
  Sweeps = 128,
  MenuPoses = 256,       // footballers leave the poses of a match
  PvpNotice = 512,       // offers the notice of one-day tournaments
  FadesItself = 1024,
};
struct Row {
  std::string_view file;
  uint32_t traits;
};
#define SCENE(name, file, tables, traits) Row{file, traits},
inline constexpr Row kRows[SCENE_NAME_MAX] = {
#include "game/data/scene_list.h"
};
#undef SCENE
}  // namespace scene_traits

// The file of each, by number.
inline constexpr auto SCENE_NAME_TBL = [] {
  std::array<std::string_view, SCENE_NAME_MAX> files;
  for (int i = 0; i < SCENE_NAME_MAX; ++i) files[i] = scene_traits::kRows[i].file;
  return files;
}();

// Has(scene, scene_traits::Fast). INVALID has none.
constexpr bool Has(SceneName scene, uint32_t trait) {
  return scene > SceneName::INVALID && scene < SceneName::TERM &&
         (scene_traits::kRows[static_cast<int>(scene)].traits & trait);
}
constexpr bool IsCutScene(SceneName scene) { return Has(scene, scene_traits::CutScene); }

}  // namespace game
