#include "game/ui/debug/debug_trainings.h"

#include <algorithm>

#include "engine/scene/templates.h"
#include "game/app/scene_base.h"
#include "game/app/scene_changer.h"
#include "game/app/session/game_state_manager.h"
#include "game/app/session/training_choice.h"
#include "game/data/constants.h"
#include "game/models/owned_footballer_data.h"

namespace game {

COMPONENT(DebugTrainingMenu, engine::Component, OpenJustMeet, OpenHardChaser, OpenChaseBench)

void DebugTrainingMenu::OpenJustMeet() { Open(SceneName::JUST_MEET, "DAILY_TRAINING_TYPE_JUST_MEET"); }
void DebugTrainingMenu::OpenHardChaser() { Open(SceneName::HARD_CHASER, "DAILY_TRAINING_TYPE_HARD_CHASER"); }
void DebugTrainingMenu::OpenChaseBench() {
  if (bench_) bench_->Destroy();
  else bench_ = engine::Create("Debug/ChaseBench");
}

// Whoever was chosen stays so; else somebody of the club trains, rather no keeper.
void DebugTrainingMenu::Open(SceneName scene, const char* game) {
  constexpr int kForOne = 1;
  const auto& footballers = GameStateManager::mOwnedFootballerData.mValue();
  auto& changer = SceneChanger::Instance();
  if (footballers.empty() || changer.IsSceneChanging()) return;   // nobody has logged in yet
  if (changer.IsActive(SceneName::DAILY_TRAINING))                // it forgets the choice when it is left: that comes first
    changer.GetScene(SceneName::DAILY_TRAINING)->Get<SceneBase>()->ActivateScene(false, true);
  auto& chosen = TrainingChoice::sSelectPlayerInfo;
  const auto plays_out = [](auto& each) { return each.second->commonData && !each.second->commonData->IsGoalKeeper(); };
  if (!footballers.contains(chosen)) {
    const auto found = std::ranges::find_if(footballers, plays_out);
    chosen = (found == footballers.end() ? footballers.begin() : found)->first;
  }
  GameStateManager::SelectedTrainingId = kForOne;
  GameStateManager::mDailyTrainingGameId = GameConstantDataManager::Get(game)->intValue;
  changer.SceneChange(scene, true);
}

}  // namespace game
