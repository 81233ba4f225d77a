#pragma once
// The demo: match scenes that play by themselves, one after the other, each time with the next footballers of its row. It
// begins once both the first scene and the club's own side are there. Whoever shows it hides his own screen:
//
//   for (auto& row : AdvertiseDemoDataManager::Instance().GetDataList(club->division_id)) demo.SceneObjectSettup(*row);
//   demo.Load();
//   demo.Update();                                   // each frame, and with Is1stLoaded():
//   demo.Start();
//   demo.Stop();                                     // from wherever it is
#include <memory>
#include <vector>

#include "game/data/scene_name.h"
#include "game/data/tables/advertise_tables.h"
#include "game/scenes/demo/advertise_base.h"

namespace game {

class FaderBase;

class Advertise {
 public:
  enum class STATE { NONE, LOADING_SCENE_1ST, LOAD_END_SCENE_1ST, PLAYING, WAIT_FADE_OUT, NEXT_SCENE_LOAD };
  enum class LOAD_SCENE_STATE { NONE, BASE, OBJECTS, FINISH };   // OBJECTS: its footballers are being made
  Advertise();
  ~Advertise();

  bool SceneObjectSettup(const AdvertiseDemoData& demo);         // adds it; false: there is no such scene
  void SceneObjectListSettupForOneShot(SceneName scene);         // that one alone, with the club's own footballers
  void Load();
  void Update();
  bool Is1stLoaded() const { return m_state == STATE::LOAD_END_SCENE_1ST; }
  void Start();
  void Stop();
  STATE State() const { return m_state; }
  SceneName Shown() const;                                       // INVALID: none

 private:
  struct SceneObject {
    SceneName m_name = SceneName::INVALID;
    int m_seq = 0;                                               // 0: after the others, in any order
    std::array<std::vector<Footballers>, AdvertiseBase::PLAYER_NUM> m_player;
    std::array<size_t, AdvertiseBase::PLAYER_NUM> m_playerIndex{};   // whose turn it is
    engine::Ref<AdvertiseBase> m_advertiseBase;                  // once it is loaded
    LOAD_SCENE_STATE m_state = LOAD_SCENE_STATE::NONE;
  };
  void ScenePlayListSetting();
  size_t NextIndex(size_t index) const { return index + 1 < m_scenePlayList.size() ? index + 1 : 0; }
  SceneObject& At(size_t index) { return m_sceneObjectList.at(m_scenePlayList.at(index)); }
  static bool SceneLoadSetting(SceneObject& scene);
  static void UpdateSceneLoad(SceneObject& scene);
  static AdvertiseBase::Cast NextFootballers(SceneObject& scene);
  static void DeleteScene(SceneObject& scene);
  void LoadNext();
  bool Show(SceneObject& scene);
  void Uncover();

  STATE m_state = STATE::NONE;
  std::vector<SceneObject> m_sceneObjectList;
  std::vector<size_t> m_scenePlayList;                           // in the order in which they are shown
  size_t m_index = 0, m_next_index = 0;
  engine::Ref<FaderBase> m_advertiseFader;
};

}  // namespace game
