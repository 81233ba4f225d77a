#pragma once
// Shows what a draw has brought, in three parts: somebody waits in the dark, the first one comes out, and the others
// follow card by card. Whoever draws:
//
//   ScoutDirectorController::Load();                                      // while the server draws
//   director = ScoutDirectorController::Begin(results, {this, [this] { Go(); }}); // behind the cover, each frame until there is one
//   if (director->IsInitEnd()) HideScreens();                             // it uncovers the screen by itself
//   ScoutDirectorController::Unload();                                    // after the call, which comes covered; or to give up
//
// A tap anywhere skips: first to the face, then all of it.
#include "engine/core/callback.h"
#include "game/data/scene_name.h"
#include "game/scenes/scout/reveal/part_scenes.h"

namespace game {

class ScoutDirectorController : public RevealScene {
 public:
  enum class Target { FOOTBALLER, ITEM, COACH, TRAINER, NUM };   // what the first one is
  enum class State { IDLE, INIT, A_PART, B_PART, C_PART, OUT, TERM };
  using Callback = engine::Callback<void()>;
  static constexpr float SKIP_WAIT_TIME = 1, EXTENDED_TIME_AT_POST_TRIGGER = 2;   // seconds
  static constexpr int HIDE_SKIP_BUTTON_PARTB_CAMERA_INDEX = 3;

  static void Load();
  static ScoutDirectorController* Begin(std::vector<GachaResult> results, Callback callback);
  static void Unload();

  void Init(std::vector<GachaResult> results, Callback callback);
  bool IsInitEnd() const;            // all scenes that it needs have come
  void End();                        // skips or stops, whatever is next
  void ClickSkipButton();            // the same, once the player has had time to see anything
  State m_state = State::IDLE;

  engine::Ref<engine::GameObject> eSkip;
  void SetActive(bool active) override;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  engine::Step<> Play();
  engine::Task<> PrepareA();
  engine::Task<> PrepareB();
  engine::Task<> PrepareC();
  void ShowB();
  void ShowC();
  engine::Step<> Leave();
  void endScene();
  void ExtendBy(bool laid_out);
  bool HasOthers() const { return m_results.size() > 1; }
  std::vector<SceneName> Scenes() const;

  std::vector<GachaResult> m_results;
  Callback m_callback;
  SceneName m_partBScene = SceneName::INVALID, m_partCScene = SceneName::INVALID;
  engine::Ref<ScoutDirectorPartAScene> m_scoutPartA;
  engine::Ref<ScoutDirectorPartBScene> m_scoutPartB;
  engine::Ref<ScoutDirectorPartCScene> m_scoutPartC;
};

}  // namespace game
