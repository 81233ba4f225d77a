#include "game/app/scene_changer.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"
#include "engine/ui/keys.h"
#include "engine/ui/touch.h"
#include "game/app/back_button.h"
#include "game/app/expected.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_base.h"
#include "game/data/data_base_check.h"
#include "game/features.h"
#include "game/render/fader.h"
#include "game/session/session_state.h"

namespace game {

COMPONENT(SceneChanger, engine::Component)

using enum SceneName;
using engine::NextFrame;
using engine::Scenes;
using engine::Step;
using engine::Task;
using engine::Until;

static constexpr SceneName REMOVE_SCENE_START = TOP;

static bool NeverEntersKeepList(SceneName scene) {
  return Has(scene, scene_traits::NotKept | scene_traits::CutScene | scene_traits::ScoutEffect);
}

void SceneChanger::OnCreate() {
  TilkSingletonComponent::OnCreate();
  object().name = "SceneChangerObject";
  Initialize();
}

void SceneChanger::Initialize() {
  m_prevSceneList.clear();
  m_keepSceneList.clear();
  m_nowScene = static_cast<SceneName>(Scenes::Active());
}

// Loading

bool SceneChanger::SceneObject::IsLoadSceneEnd() const {
  return IsLoading && Async && Async->progress >= LOAD_END_PROGRESS;
}

bool SceneChanger::SceneLoad(SceneName name) {
  if (name <= APP_ROOT || name >= TERM) return false;
  SceneObject& record = Record(name);
  record.IsLoadingCancel = false;
  if (record.IsLoading || record.IsLoaded) return false;
  if (record.root) {
    record.IsLoaded = true;
    return false;
  }
  record.IsLoading = true;
  Load(name);
  return true;
}

Step<> SceneChanger::Load(SceneName name) {
  SceneObject& record = Record(name);
  auto load = record.Async = Scenes::Load(static_cast<int>(name));
  load->allow_activation = false;
  while (!load->done) {
    if (record.IsLoadSceneEnd()) load->allow_activation = true;
    co_await NextFrame();
  }
  if (record.Async != load) co_return;   // deleted as soon as it was there
  if (!record.root) {
    if (!load->failed()) engine::LogError("scene " + GetSceneString(name), "has no root");
    Scenes::Unload(static_cast<int>(name));
    record.Reset();
    co_return;
  }
  record.IsLoading = false;
  record.IsLoaded = true;
  if (record.IsLoadingCancel) DeleteScene(name);
}

bool SceneChanger::LoadingCancel(SceneName name) {
  SceneObject& record = Record(name);
  if (record.IsLoading) record.IsLoadingCancel = true;
  return record.IsLoading;
}

float SceneChanger::LoadingProgress(SceneName name) const {
  auto& load = Record(name).Async;
  return load ? load->progress * 100 : 0;
}

void SceneChanger::SetSceneObject(SceneName name, SceneBase& root) {
  SceneObject& record = Record(name);
  if (record.root && record.root.Get() != &root) throw std::logic_error("SetSceneObject different SceneBase");
  record.root = &root;
  if (record.IsLoadingCancel) root.Show(false);
}

bool SceneChanger::DeleteScene(SceneName name) {
  SceneObject& record = Record(name);
  if (!record.root) return false;
  if (record.root->IsActiveScene()) record.root->Show(false);
  if (!record.root) return true;   // a cut scene's root answers to being hidden by having itself deleted
  record.root->DestroyScene();
  record.Reset();
  Scenes::Unload(static_cast<int>(name));
  return true;
}

void SceneChanger::SceneReset() {
  for (int n = static_cast<int>(REMOVE_SCENE_START); n < SCENE_NAME_MAX; ++n) DeleteScene(static_cast<SceneName>(n));
  Initialize();
}

// Looking and showing

engine::GameObject* SceneChanger::GetScene(SceneName name) const {
  auto& root = Record(name).root;
  return root ? &root->object() : nullptr;
}
bool SceneChanger::IsActive(SceneName name) const {
  auto& root = Record(name).root;
  return root && root->IsActiveScene();
}
void SceneChanger::SceneSetActive(SceneName name, bool active) {
  SceneObject& record = Record(name);
  if (record.IsLoaded && record.root) record.root->Show(active);
}
std::string SceneChanger::GetSceneString(SceneName name) {
  return std::string(SCENE_NAME_TBL.at(static_cast<int>(name)));
}
int SceneChanger::SceneNameIndexOf(std::string_view file_name) {
  auto at = std::ranges::find(SCENE_NAME_TBL, file_name);
  return at == SCENE_NAME_TBL.end() ? -1 : at - SCENE_NAME_TBL.begin();
}

// Changing

bool SceneChanger::SceneChange(SceneName name, bool is_prev_set, double fade_out_time, double fade_in_time,
                               bool is_fade) {
  if (m_isSceneChanging || name <= APP_ROOT || name >= TERM) return false;
  GameCommonManager::SetFrameRateScene(name);
  if (name != TITLE && name != RETURN_TO_TITLE && DataBaseCheck::IsFailed()) return false;
  m_isSceneChanging = true;
  has_arrived_ = false;
  diversion_ = INVALID;
  Leave({name, is_prev_set, is_fade, fade_out_time, fade_in_time});
  return true;
}
bool SceneChanger::SceneChangeSelfFade(SceneName name, bool is_prev_set) {
  return SceneChange(name, is_prev_set, DEFAULT_FADE_TIME, DEFAULT_FADE_TIME, false);
}

bool SceneChanger::Divert(SceneName name) {
  if (!m_isSceneChanging || has_arrived_) return false;
  diversion_ = name;
  return true;
}
// From behind the cover, so that nothing is seen of a scene that was half entered.
void SceneChanger::TakeDiversion(const Change& change) {
  const SceneName name = std::exchange(diversion_, INVALID);
  GameCommonManager::SetFrameRateScene(name);
  Leave({name, change.is_prev_set, true, 0, change.fade_in_time});
}

// A scene that was left has lost its pictures. Read in the frame that shows it again, they would halt the game.
static void PreparePictures(const engine::GameObject& object) {
  object.EachChild([](engine::GameObject& child) {
    if (!child.active_self()) return;
    if (auto* image = child.Get<engine::Image>()) image->Prepare();
    PreparePictures(child);
  });
}

static void TellExpected(SceneBase& root) {
  if (auto* expected = dynamic_cast<Expected*>(&root)) expected->OnExpected();
}

Step<> SceneChanger::Leave(Change change) {
  SceneObject& target = Record(change.name);
  if (target.root) target.IsLoading = false, target.IsLoaded = true;
  if (target.root && change.name != m_nowScene) PreparePictures(target.root->object());
  SceneLoad(change.name);
  const Fader::State cover = Fader::Instance().GetState();
  if (change.is_fade)
    Fader::Instance().FadeStart(Fader::Type::FADE_OUT, cover == Fader::State::FADE_OUT_END ? 0 : change.fade_out_time,
                                cover == Fader::State::FADE_IN);
  co_await Until([&target, is_told = false]() mutable {
    if (!is_told && target.root) is_told = true, TellExpected(*target.root);
    return !Fader::Instance().IsFade();
  });
  LeaveShownScenes();
  co_await Until([this, &target] { return target.IsLoaded || !target.IsLoading || diversion_ != INVALID; });
  if (diversion_ != INVALID) co_return TakeDiversion(change);
  if (!target.IsLoaded) {
    engine::LogError("SceneChange", GetSceneString(change.name) + " could not be loaded");
    change.name = m_nowScene;
    change.is_fade |= Fader::Instance().GetState() == Fader::State::FADE_OUT_END;   // it would have uncovered itself
    GameCommonManager::SetFrameRateScene(m_nowScene);
  }
  Enter(change);
}

void SceneChanger::LeaveShownScenes() {
  for (SceneObject& record : m_sceneObject)
    if (record.root && record.root->IsActiveScene()) record.root->ActivateScene(false, true);
}

// A finger or the back key: whoever knows his way needs no more of the fade, and what he presses may lead on.
static bool HasPress() {
  const auto touches = engine::Touches::Now();
  return (!touches.empty() && touches.front().began) || engine::Keys::BackDown();
}

Step<> SceneChanger::Enter(Change change) {
  SceneName name = change.name;
  engine::Ref<SceneBase> root = name == INVALID ? nullptr : Record(name).root;
  auto& back = BackButtonManager::Instance();
  const bool lies_below = back.GetActiveObjectCount() > 0;   // a window has stayed open, and its turn comes first
  back.mIsAddBackButton = !lies_below;
  if (root) root->ActivateScene(true, true);
  if (root && lies_below && back.mIsAddBackButton) back.AddBelow(&root->object());
  back.mIsAddBackButton = true;   // a scene without the menu doesn't ask, and the next one is to add itself
  co_await Until([this, &root] { return diversion_ != INVALID || !root || root->InitWaitProc(); });
  if (diversion_ != INVALID) co_return TakeDiversion(change);
  has_arrived_ = true;

  if (change.is_prev_set && m_nowScene != name) Remember(m_nowScene);
  UnloadOrKeep(name);
  if (Has(name, scene_traits::MenuPoses)) ask::avatars.take_menu_poses();
  Scenes::ReleaseUnused();
  if (root) root->EndLoad();
  if (name == CUP || name == CAREER_BLANK) co_return EndChange();   // one uncovers itself, the other leads on unseen

  if (change.is_fade) Fader::Instance().FadeStart(Fader::Type::FADE_IN, change.fade_in_time, false);
  co_await Until([] { return !Fader::Instance().IsFade() || HasPress(); });
  if (Fader::Instance().IsFade()) Fader::Instance().FadeStart(Fader::Type::FADE_IN, 0, true);
  EndChange();
}

void SceneChanger::EndChange() {
  m_isSceneChanging = false;
  if (Has(m_nowScene, scene_traits::PvpNotice)) ask::pvp.offer_notice();
}

// What stays loaded, and the way back

void SceneChanger::Remember(SceneName left) {
  if (left <= APP_ROOT) return;   // all was unloaded on the way, and nothing leads back there
  if (m_prevSceneList.size() >= PREV_SCENE_LIST_NUM) m_prevSceneList.erase(m_prevSceneList.begin());
  m_prevSceneList.push_back(left);
}

void SceneChanger::UnloadOrKeep(SceneName next) {
  SceneName left = m_nowScene;
  bool is_delete = IsDeleteScene(next, left);
  if (is_delete) DeleteScene(left);
  m_nowScene = next;
  if (!is_delete) KeepSceneCheck(next);
}

bool SceneChanger::IsDeleteScene(SceneName next, SceneName now) const {
  if (next == now || next == INVALID || now == INVALID) return false;
  if (next == FORMATION && SessionState::mIsClubInformation) return false;
  if (Has(now, scene_traits::Unloaded)) return true;
  if (Has(now, scene_traits::Held) && Has(next, scene_traits::Sweeps | scene_traits::Unloaded)) return true;
  return m_nowScene == TITLE && (next == TOP || next == SCOUT);
}

void SceneChanger::KeepSceneCheck(SceneName name) {
  if (NeverEntersKeepList(name)) return;
  std::erase(m_keepSceneList, name);
  if (m_keepSceneList.size() >= KEEP_SCENE_LIST_NUM) {
    DeleteScene(m_keepSceneList.front());
    m_keepSceneList.erase(m_keepSceneList.begin());
  }
  m_keepSceneList.push_back(name);
}

void SceneChanger::KeepSceneClear() {
  for (SceneName name : std::exchange(m_keepSceneList, {})) DeleteScene(name);
}

SceneName SceneChanger::PrevSceneName() const { return m_prevSceneList.empty() ? INVALID : m_prevSceneList.back(); }

Task<> SceneChanger::GotoPrevScene(bool is_prev_set) {
  SceneName prev = PrevSceneName();
  if (prev == INVALID || m_isSceneChanging) co_return;   // a fade would show what that change still covers
  const bool fades_itself = Has(prev, scene_traits::FadesItself);
  if (fades_itself) co_await Fader::Instance().FadeOutAsync();
  if (PrevSceneName() != prev) co_return;   // another change was faster
  // Taken away first: the change may be over, and have added to the list, when it returns.
  m_prevSceneList.pop_back();
  if (fades_itself ? SceneChangeSelfFade(prev, is_prev_set) : SceneChange(prev, is_prev_set)) co_return;
  m_prevSceneList.push_back(prev);
  if (fades_itself && !m_isSceneChanging) Fader::Instance().FadeStart(Fader::Type::FADE_IN, DEFAULT_FADE_TIME, false);
}

}  // namespace game
