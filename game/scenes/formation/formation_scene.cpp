#include "game/scenes/formation/formation_scene.h"

#include "engine/core/component.h"
#include "engine/core/step.h"
#include "game/app/button_exclusive_control.h"
#include "game/app/match/the_game.h"
#include "game/app/scene_changer.h"
#include "game/models/stockyard_data_manager.h"
#include "game/net/tutorial_event_data.h"
#include "game/platform/sound.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/guidance/simple_tutorial_manager.h"
#include "game/ui/loading/now_loading_image.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(FormationScene, SceneBaseInMenuCommon, e_formationMenu)

void FormationScene::init() {
  SceneBaseInMenuCommon::init();
  Sound::Play(Sound::BGM::ID_004, true);
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  m_hasTheGame = TheGame::Current() != nullptr;
}
void FormationScene::afterInit() {
  SceneBaseInMenuCommon::afterInit();
  e_formationMenu->Init();   // its steps run only while it is shown
}
bool FormationScene::waitInit() { return e_formationMenu->GetReady(); }
// What is new to the player explains itself once, as soon as he sees it: after a slow answer, and what that had to tell.
// A new club's first match has a guide of its own.
static engine::Step<> Explain(engine::Component&, FormationMenu::Type type) {
  co_await engine::Until([] { return !NowLoadingImage::IsEnable() && !DialogManager::Instance().IsExistDialogAll(); });
  using Guide = SimpleTutorialManager::Mode;
  const auto game = TheGame::Current();
  const bool is_alone = GameStateManager::mUserData.mValue() && HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE);
  if (game && game->mMatchType == TheGame::MatchType::GuildMatch) SimpleTutorialManager::CheckShow(Guide::GuildCup);
  else if (type == FormationMenu::Type::EDIT && is_alone) SimpleTutorialManager::CheckShow(Guide::StartingMember);
}
void FormationScene::EndLoadScene() {
  SceneBaseInMenuCommon::EndLoadScene();
  e_formationMenu->ShowTitle();
  Explain(*this, e_formationMenu->type());
}
void FormationScene::exit() {
  e_formationMenu->Exit();
  SceneBaseInMenuCommon::exit();
}

void FormationScene::OnFrame() {
  SceneBaseInMenuCommon::OnFrame();
  if (!SceneChanger::Instance().IsSceneChanging()) Lead(e_formationMenu->TakeNextState());
}
void FormationScene::Lead(FormationMenu::State next) {
  using enum FormationMenu::State;
  auto& changer = SceneChanger::Instance();
  switch (next) {
    case END: return End();
    case GAMESTOPEND: changer.SceneChange(SceneName::TOP, true); return;
    case GIVEUPEND: changer.SceneChange(FormationEditMenu::sSuspendNextScene, true); return;
    case CLUBHOUSEEND:
      StockyardDataManager::mType = StockyardDataManager::StockyardType::FORMATION_EDIT;
      return BeginAnew();
    case INVALID: case FORMATION: case GAMEEND: return;   // the match goes on over this screen
  }
}
void FormationScene::End() {
  using enum GameStateManager::GameMode;
  auto& changer = SceneChanger::Instance();
  const auto mode = GameStateManager::mGameMode;
  const bool is_from_home = mode == None || mode == Top || changer.PrevSceneName() == SceneName::INVALID;
  if (GameStateManager::mIsClubInformation) changer.GotoPrevScene(true);
  else if (is_from_home) changer.SceneChange(SceneName::TOP, true);
  else if (mode != Arena || m_hasTheGame) changer.GotoPrevScene(true);
  else BeginAnew();
}
void FormationScene::BeginAnew() {
  ButtonExclusiveControl::GetInstance().Unlock(ButtonExclusiveControl::Layer::Global);   // who wanted to leave has it
  e_formationMenu->Exit();
  e_formationMenu->Init();
}

}  // namespace game
