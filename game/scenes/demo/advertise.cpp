#include "game/scenes/demo/advertise.h"

#include <algorithm>
#include <random>

#include "engine/scene/templates.h"
#include "game/app/scene_changer.h"
#include "game/render/fader.h"
#include "game/session/team_manager.h"

namespace game {

using Loading = Advertise::LOAD_SCENE_STATE;
static constexpr double kFadeSeconds = 0.25;

Advertise::Advertise() = default;
Advertise::~Advertise() { Stop(); }

// ---- what it shows

bool Advertise::SceneObjectSettup(const AdvertiseDemoData& demo) {
  const int scene = SceneChanger::SceneNameIndexOf(demo.demo_scene_name);
  if (!IsCutScene(SceneName(scene))) return false;
  m_sceneObjectList.push_back({.m_name = SceneName(scene), .m_seq = demo.seq, .m_player = demo.pc_footballers});
  return true;
}
void Advertise::SceneObjectListSettupForOneShot(SceneName scene) {
  m_sceneObjectList = {{.m_name = scene}};
  for (auto& footballers : m_sceneObjectList[0].m_player) footballers.emplace_back();
}
void Advertise::ScenePlayListSetting() {
  m_scenePlayList.clear();
  for (size_t i = 0; i < m_sceneObjectList.size(); ++i) m_scenePlayList.push_back(i);
  static std::mt19937 random{std::random_device{}()};
  std::ranges::shuffle(m_scenePlayList, random);
  std::ranges::stable_sort(m_scenePlayList, {}, [this](size_t i) {
    const int seq = m_sceneObjectList[i].m_seq;
    return std::pair(seq == AdvertiseDemoData::SEQ_RANDOM_PLAY, seq);
  });
}

// ---- one scene

bool Advertise::SceneLoadSetting(SceneObject& scene) {
  if (scene.m_state == Loading::FINISH) return true;
  scene.m_advertiseBase = nullptr;
  scene.m_state = SceneChanger::Instance().SceneLoad(scene.m_name) ? Loading::BASE : Loading::NONE;
  return scene.m_state == Loading::BASE;
}
AdvertiseBase::Cast Advertise::NextFootballers(SceneObject& scene) {
  AdvertiseBase::Cast cast;
  for (size_t i = 0; i < cast.size(); ++i) {
    const auto& footballers = scene.m_player[i];
    if (footballers.empty()) continue;
    cast[i] = footballers[scene.m_playerIndex[i]++];
    scene.m_playerIndex[i] %= footballers.size();
  }
  return cast;
}
void Advertise::UpdateSceneLoad(SceneObject& scene) {
  const auto& changer = SceneChanger::Instance();
  if (scene.m_state == Loading::BASE && changer.IsLoaded(scene.m_name)) {
    scene.m_advertiseBase = AdvertiseBase::Make(*changer.GetScene(scene.m_name));
    if (scene.m_advertiseBase) scene.m_advertiseBase->Init(NextFootballers(scene));
    scene.m_state = scene.m_advertiseBase ? Loading::OBJECTS : Loading::NONE;
  } else if (scene.m_state == Loading::BASE && !changer.IsLoading(scene.m_name)) {
    scene.m_state = Loading::NONE;   // it couldn't be read
  } else if (scene.m_state == Loading::OBJECTS && scene.m_advertiseBase && scene.m_advertiseBase->m_IsLoadFinish()) {
    scene.m_state = Loading::FINISH;
  }
}
void Advertise::DeleteScene(SceneObject& scene) {
  auto& changer = SceneChanger::Instance();
  if (scene.m_state != Loading::NONE && !changer.DeleteScene(scene.m_name)) changer.LoadingCancel(scene.m_name);
  scene.m_advertiseBase = nullptr;
  scene.m_state = Loading::NONE;
}

// ---- one after the other

void Advertise::Load() {
  Stop();
  ScenePlayListSetting();
  m_index = 0;
  if (m_scenePlayList.empty()) return;
  m_advertiseFader = engine::Create<FaderBase>("Common/Fader", &engine::GameObject::Root());
  if (m_advertiseFader && SceneLoadSetting(At(0))) m_state = STATE::LOADING_SCENE_1ST;
  else Stop();
}
void Advertise::Uncover() { m_advertiseFader->FadeStart(FaderBase::Type::FADE_IN, kFadeSeconds, true); }
bool Advertise::Show(SceneObject& scene) {
  const bool is_ready = scene.m_state == Loading::FINISH && scene.m_advertiseBase && scene.m_advertiseBase->StartSceneAnimation();
  if (!is_ready) return false;
  Uncover();
  m_state = STATE::PLAYING;
  return true;
}
void Advertise::Start() {
  if (Is1stLoaded()) Show(At(m_index));
}
// One that can't be shown is left out; when that is true of all of them, the demo is over.
void Advertise::LoadNext() {
  do {
    m_next_index = NextIndex(m_next_index);
    if (SceneLoadSetting(At(m_next_index))) return (void)(m_state = STATE::NEXT_SCENE_LOAD);
  } while (m_next_index != m_index);
  Stop();
}

void Advertise::Update() {
  switch (m_state) {
    case STATE::LOADING_SCENE_1ST:
      if (!TeamManager::GetInstance().IsTeamManagerSettingFinish()) return;
      UpdateSceneLoad(At(m_index));
      if (At(m_index).m_state == Loading::NONE) return Stop();
      if (At(m_index).m_state == Loading::FINISH && !m_advertiseFader->IsFade()) m_state = STATE::LOAD_END_SCENE_1ST;
      return;
    case STATE::PLAYING:
      if (!At(m_index).m_advertiseBase->IsChangeSceneTiming()) return;
      m_advertiseFader->FadeStart(FaderBase::Type::FADE_OUT, kFadeSeconds, true);
      m_state = STATE::WAIT_FADE_OUT;
      return;
    case STATE::WAIT_FADE_OUT:
      if (!At(m_index).m_advertiseBase->IsEndAnimation() || m_advertiseFader->IsFade()) return;
      DeleteScene(At(m_index));
      m_next_index = m_index;
      return LoadNext();
    case STATE::NEXT_SCENE_LOAD:
      UpdateSceneLoad(At(m_next_index));
      if (At(m_next_index).m_state == Loading::NONE) return m_next_index == m_index ? Stop() : LoadNext();
      if (Show(At(m_next_index))) m_index = m_next_index;
      return;
    default: return;
  }
}

void Advertise::Stop() {
  for (SceneObject& scene : m_sceneObjectList) DeleteScene(scene);
  if (m_advertiseFader) m_advertiseFader->object().Destroy();
  m_state = STATE::NONE;
}
SceneName Advertise::Shown() const {
  const bool is_shown = m_state == STATE::PLAYING || m_state == STATE::WAIT_FADE_OUT;
  return is_shown ? m_sceneObjectList[m_scenePlayList[m_index]].m_name : SceneName::INVALID;
}

}  // namespace game
