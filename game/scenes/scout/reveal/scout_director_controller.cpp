/*
 * Runs the presentation from the loading of its scenes to the callback at its end. Begin keeps the
 * results, chooses the scenes by the first of them and starts Play, which prepares the parts,
 * uncovers the screen and then shows one part after the other. Once a part is on stage, a skip
 * either hurries the parts that Play waits for, or stops Play and fades out. Both ways end in
 * endScene, which deletes the scenes and calls back. m_state tells how far it has come; its values
 * are compared by order.
 */
#include "game/scenes/scout/reveal/scout_director_controller.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "game/app/back_button.h"
#include "game/app/scene_changer.h"
#include "game/data/constants.h"
#include "game/data/tables/item_tables.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/scenes/scout/reveal/scout_director_2d.h"
#include "game/team/game_random.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(ScoutDirectorController, RevealScene, eSkip, ClickSkipButton)

using enum SceneName;
using engine::Until;

static SceneChanger& Changer() { return SceneChanger::Instance(); }
static bool HasCome(SceneName scene) { return !Changer().IsLoading(scene); }   // or never will
static bool IsFadeOver() { return !Fader::Instance().IsFade(); }

// ---- which scenes

static ScoutDirectorController::Target TargetOf(const GachaResult& found) {
  using enum ScoutDirectorController::Target;
  if (!IsItem(found)) return FOOTBALLER;
  const auto item = ItemDataManager::Get(found.TargetValue);
  switch (item ? item->category : ItemCategoryId::NONE) {
    case ItemCategoryId::COACH: return COACH;
    case ItemCategoryId::STATUS_RESET:
    case ItemCategoryId::STATUS_RESET6:
    case ItemCategoryId::STATUS_RESET5:
    case ItemCategoryId::STATUS_RESET4: return TRAINER;
    default: return ITEM;
  }
}
static bool IsRare(const GachaResult& found) {
  if (!IsItem(found)) return SelectScoutEffectBg(found) == ScoutBackground::RARE;
  const auto item = ItemDataManager::Get(found.TargetValue);
  return item && item->rarity_id >= GameConstantDataManager::Get("SCOUT_ITEM_DEMO_RARITY_THRESHOLD")->intValue;
}

// The row is the rarity, the column the Target, so the columns must keep the order of that enum. A
// rare coach reads [1][2], SCOUT_DIRECTOR_B_01_03, the same scene as a common one; only
// footballers have one of their own for rare finds.
static constexpr SceneName PART_B_TABLE[2][static_cast<int>(ScoutDirectorController::Target::NUM)] = {
    {SCOUT_DIRECTOR_B_01_01, SCOUT_DIRECTOR_B_01_02, SCOUT_DIRECTOR_B_01_03, SCOUT_DIRECTOR_B_01_04},
    {SCOUT_DIRECTOR_B_02_01, SCOUT_DIRECTOR_B_01_02, SCOUT_DIRECTOR_B_01_03, SCOUT_DIRECTOR_B_01_04}};   // for a rare one
static constexpr SceneName PART_C_TABLE[2] = {SCOUT_DIRECTOR_C_01_01, SCOUT_DIRECTOR_C_02_01};

// One list for loading, waiting and deleting, so that what Init loads is what endScene deletes.
std::vector<SceneName> ScoutDirectorController::Scenes() const {
  std::vector scenes{SCOUT_DIRECTOR_A, m_partBScene, SCOUT_DIRECTOR_2D};
  if (HasOthers()) scenes.push_back(m_partCScene);
  std::erase(scenes, SceneName::INVALID);   // nobody has said yet what to show
  return scenes;
}

// ---- for whoever draws

void ScoutDirectorController::Load() {
  for (SceneName scene : {SCOUT_DIRECTOR_CONTROLLER, SCOUT_DIRECTOR_A, SCOUT_DIRECTOR_2D}) Changer().SceneLoad(scene);
}
ScoutDirectorController* ScoutDirectorController::Begin(std::vector<GachaResult> results, Callback callback) {
  if (!HasCome(SCOUT_DIRECTOR_CONTROLLER)) return nullptr;
  auto* director = Find<ScoutDirectorController>(SCOUT_DIRECTOR_CONTROLLER);
  if (!director || results.empty()) {
    callback();
    return director;
  }
  director->Init(std::move(results), std::move(callback));
  Changer().SceneSetActive(SCOUT_DIRECTOR_CONTROLLER, true);
  director->Play();
  return director;
}
void ScoutDirectorController::Unload() {
  // Dropping the callback first keeps endScene from calling it.
  if (auto* director = Find<ScoutDirectorController>(SCOUT_DIRECTOR_CONTROLLER)) director->m_callback = {}, director->endScene();
  for (SceneName scene : {SCOUT_DIRECTOR_CONTROLLER, SCOUT_DIRECTOR_A, SCOUT_DIRECTOR_2D})
    if (!Changer().LoadingCancel(scene)) Changer().DeleteScene(scene);
  engine::Scenes::ReleaseUnused();
}

void ScoutDirectorController::Init(std::vector<GachaResult> results, Callback callback) {
  m_results = std::move(results);
  m_callback = std::move(callback);
  const bool is_rare = IsRare(m_results[0]);
  m_partBScene = PART_B_TABLE[is_rare][static_cast<int>(TargetOf(m_results[0]))];
  m_partCScene = PART_C_TABLE[is_rare];
  for (SceneName scene : Scenes()) Changer().SceneLoad(scene);
}
bool ScoutDirectorController::IsInitEnd() const { return std::ranges::all_of(Scenes(), HasCome); }

void ScoutDirectorController::SetActive(bool active) {
  if (active) {
    BackButtonManager::Instance().AddList(&object(), false);
    MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::HIDE);
    Sound::StopBgm();
  } else if (object().active_self() && m_state != State::IDLE) {
    // Only a director that was visible and had begun comes here; hiding one that was merely loaded
    // leaves sound and back button alone.
    BackButtonManager::Instance().DeleteList(&object());
    Sound::StopJingle();
    Sound::Play(Sound::BGM::ID_000, true);
  }
  // Last, because the test above must see the object before it is hidden, and hiding may delete
  // the scene.
  RevealScene::SetActive(active);
}

// ---- the three parts

engine::Task<> ScoutDirectorController::PrepareA() {
  co_await Until([] { return HasCome(SCOUT_DIRECTOR_A); });
  m_scoutPartA = Find<ScoutDirectorPartAScene>(SCOUT_DIRECTOR_A);
  GameRandom random;
  // The first one stands there, but the effect is chosen from the whole draw, so a good find
  // further back shows here too.
  if (m_scoutPartA) co_await m_scoutPartA->Init(m_results[0], selectScoutEffect(m_results, random));
}
engine::Task<> ScoutDirectorController::PrepareB() {
  co_await Until([this] { return HasCome(m_partBScene); });
  m_scoutPartB = Find<ScoutDirectorPartBScene>(m_partBScene);
  if (!m_scoutPartB) co_return;
  // Part B's last camera takes the button away; ShowC brings it back. The back button doesn't
  // depend on it.
  m_scoutPartB->SetSwitchCameraEvent(HIDE_SKIP_BUTTON_PARTB_CAMERA_INDEX, {this, [this] { eSkip->SetActive(false); }});
  co_await m_scoutPartB->Init(m_results[0]);
}
engine::Task<> ScoutDirectorController::PrepareC() {
  if (!HasOthers()) co_return;
  co_await Until([this] { return HasCome(m_partCScene); });
  m_scoutPartC = Find<ScoutDirectorPartCScene>(m_partCScene);
  if (m_scoutPartC) m_scoutPartC->Init({m_results.begin() + 1, m_results.end()});
}

// A part whose scene is missing is left out.
template <class Part> static auto HasEnded(const engine::Ref<Part>& part) {
  return Until([&part] { return !part || part->IsEnd(); });
}
engine::Step<> ScoutDirectorController::Play() {
  m_state = State::INIT;
  const engine::Task<> parts[] = {PrepareA(), PrepareB(), PrepareC()};
  for (auto& part : parts) co_await engine::Ended(part);   // whoever fails costs his part alone
  co_await Until([] { return HasCome(SCOUT_DIRECTOR_2D); });
  if (auto* cards = Find<ScoutDirector2DScene>(SCOUT_DIRECTOR_2D))
    cards->ePlayer->SetLayoutedCallback({this, [this](bool laid_out) { ExtendBy(laid_out); }});
  m_state = State::A_PART;
  m_time = 0;   // from here on there is something to skip
  eSkip->SetActive(true);
  Changer().SceneSetActive(SCOUT_DIRECTOR_A, true);
  co_await Fader::Instance().FadeInAsync();
  Sound::Play(Sound::JINGLE::ID_000);
  co_await HasEnded(m_scoutPartA);

  ShowB();
  // With others to follow, part B gives way at its change time: by the defaults after 3.5 seconds,
  // or 5.5 once ExtendBy has added its 2. Alone, it plays to its end.
  co_await Until([this] { return !m_scoutPartB || (HasOthers() ? m_scoutPartB->IsChangeTiming() : m_scoutPartB->IsEnd()); });
  if (HasOthers()) {
    ShowC();
    co_await HasEnded(m_scoutPartC);
  }
  Leave();
}
// What comes is there before what was goes: no frame is empty.
void ScoutDirectorController::ShowB() {
  m_state = State::B_PART;
  Changer().SceneSetActive(m_partBScene, true);
  Changer().SceneSetActive(SCOUT_DIRECTOR_A, false);
}
void ScoutDirectorController::ShowC() {
  m_state = State::C_PART;
  eSkip->SetActive(true);
  Changer().SceneSetActive(m_partCScene, true);
  Changer().SceneSetActive(m_partBScene, false);
}
// A name that has come is to be read.
void ScoutDirectorController::ExtendBy(bool laid_out) {
  const float seconds = laid_out ? EXTENDED_TIME_AT_POST_TRIGGER : 0;
  if (m_scoutPartB) m_scoutPartB->SetLoopExtendedTime(seconds);
  if (m_scoutPartC) m_scoutPartC->SetLoopExtendedTime(seconds);
}

engine::Step<> ScoutDirectorController::Leave() {
  // From OUT on ClickSkipButton does nothing, so a tap can't start a second fade.
  m_state = State::OUT;
  co_await Fader::Instance().FadeOutAsync();
  endScene();
}
void ScoutDirectorController::endScene() {
  // Later calls stop here, so the callback runs at most once for each Play.
  if (m_state == State::TERM) return;
  m_state = State::TERM;
  StopSteps();
  for (SceneName scene : Scenes())
    if (!Changer().LoadingCancel(scene)) Changer().DeleteScene(scene);
  // Moved out before the call, because the callback may call Unload, which goes for this
  // director's own scene.
  if (auto callback = std::exchange(m_callback, {})) callback();
}

// ---- skipping

void ScoutDirectorController::OnFrame() {
  RevealScene::OnFrame();
  if (IsFadeOver()) BackButtonManager::Instance().BackButtonProc(&object(), [this] { ClickSkipButton(); });
}
void ScoutDirectorController::ClickSkipButton() {
  // Once part A has begun, m_time counts from its start: a tap after 0.4 seconds is ignored, one
  // after 1 second counts if no fade is running.
  if (m_time >= SKIP_WAIT_TIME && IsFadeOver() && m_state < State::OUT) End();
}
void ScoutDirectorController::End() {
  if (m_state <= State::INIT) return endScene();
  // To the face: both parts are skipped, B even before it is shown, and Play goes on by itself
  // from part A to part B. Once the last camera is on, or if part B is missing, a tap takes the
  // other branch and leaves.
  const bool is_face_to_come = m_scoutPartB && !m_scoutPartB->mIsLastCameraTiming;
  if (m_state <= State::B_PART && is_face_to_come) {
    if (m_scoutPartA) m_scoutPartA->Skip();
    m_scoutPartB->Skip();
    Sound::Play(Sound::JINGLE::ID_001);
  } else if (m_state < State::OUT) {
    // Otherwise Play would go on waiting and show the next part during the fade.
    StopSteps();
    Leave();
  }
}

}  // namespace game
