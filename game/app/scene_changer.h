#pragma once
// The only road from one screen to another.
//
//   SceneChanger::Instance().SceneChange(SceneName::PLAYER_LIST, true);   // false: refused, as while one runs
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/scene_name.h"
#include "game/platform/singleton.h"

namespace engine { struct SceneLoad; }

namespace game {

class SceneBase;

class SceneChanger : public TilkSingletonComponent<SceneChanger> {
 public:
  using SceneName = game::SceneName;
  static constexpr size_t PREV_SCENE_LIST_NUM = 10, KEEP_SCENE_LIST_NUM = 4;
  static constexpr float LOAD_END_PROGRESS = 0.9f;
  static constexpr double DEFAULT_FADE_TIME = 0.25;

  // Covers the screen, leaves what is shown, enters the scene and uncovers it. Refused while another change runs, and
  // for all but the title while the master data are broken. Without a fade, and to a scene that is loaded and ready,
  // the change is over when this returns. A scene that can't be loaded is logged, and the one that was left comes back.
  bool SceneChange(SceneName name, bool is_prev_set, double fade_out_time = DEFAULT_FADE_TIME,
                   double fade_in_time = DEFAULT_FADE_TIME, bool is_fade = true);
  bool SceneChangeSelfFade(SceneName name, bool is_prev_set);   // for scenes that fade themselves
  bool IsSceneChanging() const { return m_isSceneChanging; }
  bool IsCovered() const { return m_isSceneChanging && !has_arrived_; }   // a change runs, and its scene isn't seen yet
  // The running change leads there instead, and its own scene stays closed. False: none runs, or it has arrived and is
  // just being uncovered.
  bool Divert(SceneName name);

  engine::Task<> GotoPrevScene(bool is_prev_set);   // ends once the change has been requested
  SceneName PrevSceneName() const;                  // INVALID: there is no way back
  SceneName GetNowScene() const { return m_nowScene; }

  // For scenes that stand beside each other: cut scenes and the scout's presentation.
  bool SceneLoad(SceneName name);                   // false: nothing to do, or no such scene
  void SceneSetActive(SceneName name, bool active); // without the hooks
  bool LoadingCancel(SceneName name);               // unloaded as soon as it arrives, unless it is asked for again
  bool DeleteScene(SceneName name);
  bool IsActive(SceneName name) const;
  bool IsLoaded(SceneName name) const { return Record(name).IsLoaded; }
  bool IsLoading(SceneName name) const { return Record(name).IsLoading; }
  bool IsLoadingCancel(SceneName name) const { return Record(name).IsLoadingCancel; }
  float LoadingProgress(SceneName name) const;      // 0 to 100
  engine::GameObject* GetScene(SceneName name) const;

  void Initialize();       // forgets the way back, and starts from the engine's active scene
  void SceneReset();       // unloads everything but the title
  void KeepSceneInit() { m_keepSceneList.clear(); }
  void KeepSceneClear();   // unloads what is kept
  void SetSceneObject(SceneName name, SceneBase& root);   // each root registers itself

  static std::string GetSceneString(SceneName name);
  static int SceneNameIndexOf(std::string_view file_name);   // -1: there is none

  void Describe(engine::Fields& fields) override;

 private:
  struct SceneObject {
    std::shared_ptr<engine::SceneLoad> Async;
    bool IsLoading = false, IsLoadingCancel = false, IsLoaded = false;
    engine::Ref<SceneBase> root;
    void Reset() { *this = {}; }
    bool IsLoadSceneEnd() const;
  };
  struct Change {
    SceneName name;
    bool is_prev_set, is_fade;
    double fade_out_time, fade_in_time;
  };

  void OnCreate() override;
  SceneObject& Record(SceneName name) { return m_sceneObject.at(static_cast<int>(name)); }
  const SceneObject& Record(SceneName name) const { return m_sceneObject.at(static_cast<int>(name)); }
  engine::Step<> Load(SceneName name);
  engine::Step<> Leave(Change change);
  engine::Step<> Enter(Change change);
  void LeaveShownScenes();
  void TakeDiversion(const Change& change);
  void Remember(SceneName left);
  void UnloadOrKeep(SceneName next);
  bool IsDeleteScene(SceneName next, SceneName now) const;
  void KeepSceneCheck(SceneName name);
  void EndChange();

  std::array<SceneObject, SCENE_NAME_MAX> m_sceneObject;
  SceneName m_nowScene = SceneName::INVALID;
  bool m_isSceneChanging = false, has_arrived_ = false;
  SceneName diversion_ = SceneName::INVALID;
  std::vector<SceneName> m_prevSceneList, m_keepSceneList;
};

}  // namespace game
