/*
 * Runs the screen as a small state machine. It begins in MANUAL; ClickStartButton moves it to
 * START, where OnFrame asks for the game's scene until the change is granted, and then to GAMES.
 * The state also decides in exit whether the chosen footballer is kept. Beside this, CatchUp waits
 * for the server and puts the day's points into GameStateManager.
 */
#include "game/scenes/training/daily_training_scene.h"

#include "game/app/button_exclusive_control.h"
#include "game/app/scene_changer.h"
#include "game/data/constants.h"
#include "game/data/tables/training_tables.h"
#include "game/net/legacy/requests/training.h"
#include "game/save/save_data.h"
#include "game/save/utility.h"
#include "game/scenes/training/frame/played_training.h"
#include "game/scenes/training/training_content_ui.h"
#include "game/scenes/training/training_description_dialog.h"
#include "game/session/game_state_manager.h"
#include "game/session/training_choice.h"
#include "game/ui/footballers/sort_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(DailyTrainingScene, SceneBaseInMenuCommon, e_contentUi, ClickDescription)

using Define = DailyTrainingDefine;

// The caller names the date by a pointer to its member, so one function serves both the visit and
// the play. It writes to storage at once.
static void Remember(std::string SaveData::*when) {
  SaveDataManager::Data().*when = Utility::DateText(GameTime::GetCurrentTime());
  SaveDataManager::Save();
}

void DailyTrainingScene::init() {
  SceneBaseInMenuCommon::init();
  auto& menu = MenuCommon::Instance();
  menu.ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  menu.SetFooterLastScene(MenuCommon::FOOTER_MENUS::TRAINING);
  menu.SetOnButtonClickReturnCallback({this, [this] { OnButtonClickBack(); }});
  Sound::Play(Sound::BGM::ID_001, true);
  m_state = State::MANUAL;
  GameStateManager::mDailyTrainingGameId = GameConstantDataManager::Get(Define::m_DailyGameList[Define::FREE_KICK])->intValue;
  Remember(&SaveData::m_DailTrainingLastVisited);
  e_contentUi->Setup();
  CatchUp();
}
// init does not await this, so the scene may be gone after either wait. That is why self is tested
// before a member is touched.
engine::Task<> DailyTrainingScene::CatchUp() {
  engine::Ref self = this;
  // What was put off goes out first, so that the points asked for below can include it.
  if (co_await PlayedTraining::SaveKept(false) && self) e_contentUi->ShowSquad();
  const auto today = std::make_shared<MessageGetDailyTraining>();
  today->is_in_passing = true;
  // Without an answer the points in GameStateManager stay as they were.
  if (!co_await Ask(today) || !self) co_return;
  TrainingChoice::BeginsNewDay();   // these points are today's
  GameStateManager::mDailyTrainingTotalPoint = today->mDailyTotalPoint;
  GameStateManager::mDailyTrainingMaxPoint = today->mDailyMaxPoint;
}
void DailyTrainingScene::exit() {
  DailyTrainingScheduleDataManager::Instance().Reset();
  // Only a scene that left for the game keeps the choice. Leaving from MANUAL or START forgets
  // both footballers.
  if (m_state != State::GAMES) TrainingChoice::sSelectPlayerInfo = TrainingChoice::sPreviousPlayerInfo = {};
  SceneBaseInMenuCommon::exit();
}
void DailyTrainingScene::OnButtonClickBack() {
  if (PlayerSort::SortManager::CloseOpen()) return;
  if (SceneChanger::Instance().IsSceneChanging()) return;   // it would be refused, and nobody would give the lock back
  if (!ButtonExclusiveControl::GetInstance().Lock(ButtonExclusiveControl::Layer::Global)) return;
  SceneChanger::Instance().SceneChange(SceneName::TOP, true);
}

void DailyTrainingScene::ClickStartButton(Define::TrainingId training) {
  // A second tap finds START and ends here, so one start gives one sound and one saved date.
  if (m_state != State::MANUAL) return;
  Sound::PlayDecideSE();
  Remember(&SaveData::m_DailyTrainingLastPlayed);
  GameStateManager::SelectedTrainingId = training;
  m_state = State::START;
}
void DailyTrainingScene::OnFrame() {
  if (m_state == State::MANUAL) SceneBaseInMenuCommon::OnFrame();
  // A refused change leaves the state at START, and the next frame asks again.
  if (m_state == State::START && SceneChanger::Instance().SceneChange(SceneName::FREE_KICK, true)) m_state = State::GAMES;
}

void DailyTrainingScene::ClickDescription() {
  Sound::PlayDecideSE();
  TrainingDescriptionDialog::Open(Define::FREE_KICK);
}

}  // namespace game
