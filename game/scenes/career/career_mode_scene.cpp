#include "game/scenes/career/career_mode_scene.h"

#include "engine/core/component.h"
#include "engine/device/device.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/platform/debug.h"
#include "game/platform/sound.h"
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(CareerModeScene, SceneBaseInMenuCommon, areas, situation, ranking, raid, result)

void CareerModeScene::OnCreate() {
  m_instance = this;
  ClosePages();
  SceneBaseInMenuCommon::OnCreate();
}
void CareerModeScene::init() {
  SceneBaseInMenuCommon::init();
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetFooterLastScene(MenuCommon::FOOTER_MENUS::GAME);
  Sound::Play(Sound::BGM::ID_005, true);
  if (GameStateManager::mIsClubInformation) return;   // he has looked at a club of the page that is open
  const bool comes_from_line_up = SceneChanger::Instance().GetNowScene() == SceneName::FORMATION;
  if (std::exchange(CareerDataManager::Instance().mIsSituation, false) && comes_from_line_up) return OpenSituation();
  if (CareerDataManager::Instance().mIsLeagueResult) return OpenResult();
  if (CareerDataManager::Instance().mIsResultRanking) return OpenRanking();
  kDevelopment && engine::Preferences::GetInt("debug_raid") ? Open(raid) : OpenAreas();
}
void CareerModeScene::OpenResult() {
  auto& career = CareerDataManager::Instance();
  career.mIsLeagueResult = false;
  career.mIsResultRanking = !career.mNextMatchUser;
  Open(result);
}
static void ShowCeremony() {
  const int place = kDevelopment ? engine::Preferences::GetInt("debug_ceremony") : 0;
  if (place <= 0) return;
  ChampionshipController::Open({.place = place, .stadium_id = 8, .cup_name = Say("MSG_MATCH_BEFORE_T_EXPLAIN_06")}, {});
}
void CareerModeScene::EndLoadScene() {
  SceneBaseInMenuCommon::EndLoadScene();
  if (raid->active_self()) MenuCommon::Instance().UpdateSceneName("MSG_MATCH_BEFORE_T_MATCHCLASS_02");
  ShowCeremony();
}
void CareerModeScene::exit() {
  SceneBaseInMenuCommon::exit();
  if (!GameStateManager::mIsClubInformation) ClosePages();
}
void CareerModeScene::ClosePages() {
  for (auto& page : {areas, situation, ranking, raid, result}) page->SetActive(false);
}
void CareerModeScene::Open(const engine::Ref<engine::GameObject>& page) {
  ClosePages();
  page->SetActive(true);
}

}  // namespace game
