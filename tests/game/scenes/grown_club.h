#pragma once
// A club that has its first steps behind it: everything is open to it, and nobody talks to it. Tests of screens begin
// here:
//
//   struct Shop : GrownClub {};
//   TEST_F(Shop, SellsBoots) {
//     GoHome();
//     Enter(SceneName::ITEM_SHOP);
//     Look("shop");   // saved with PICTURES=/some/folder
//   }
//
// What else it has, or who else is there: change_club.h.
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/features.h"
#include "game/net/login_api_requester.h"
#include "game/net/rpc.h"
#include "game/net/tutorial_event_data.h"
#include "game/render/avatar/render_player.h"
#include "game/save/local_login_data.h"
#include "game/scenes/top/login_bonus_manager.h"
#include "game/scenes/top/top_scene.h"
#include "game/session/unlock_content_stage.h"
#include "game/ui/menu/menu_common.h"
#include "tests/game/scenes/title/stage.h"
#include "tests/support/pictures.h"

namespace game {

struct GrownClub : TitleTest {
  GrownClub() : TitleTest(testing_support::DrawnForPictures()) {}

  void GoHome() {
    OpenGame();
    tour.GoToClub();
    ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));   // she greets every new club
    OpenAll();
    DialogManager::Instance().AllClose();
    player.RunSeconds(1);
    ASSERT_TRUE(Comes([calm = 0]() mutable {   // until nothing more is coming: today's card, and then the news
      LoginBonusManager::Close();
      DialogManager::Instance().AllClose();
      calm = RestsAtHome() ? calm + 1 : 0;
      return calm > 30;
    }));
  }
  static bool RestsAtHome() {   // with all that it has asked for
    const auto* home = engine::FindComponent<TopScene>();
    return home && home->HasLookedAround() && !RpcCall::UnderWay();
  }
  static bool WaitsForPlayer() {   // home, with a new day's card, or behind whoever tells what has opened, or grown without him
    auto& dialogs = DialogManager::Instance();
    const bool is_told = dialogs.IsExist(DialogCallType::Secretary) || dialogs.IsExist(DialogCallType::Level);
    return LoginBonusManager::IsOpen() || (!RpcCall::UnderWay() && is_told);
  }
  void Enter(SceneName scene) {
    SceneChanger::Instance().SceneChange(scene, true);
    ASSERT_TRUE(IsAt(scene)) << Told();
  }
  bool IsAt(SceneName scene) {
    auto& changer = SceneChanger::Instance();
    const bool is_there = Comes([&] {
      const bool is_open = changer.GetNowScene() == scene && !changer.IsSceneChanging() && !ask::waiting.is_busy();
      return is_open && (scene != SceneName::TOP || RestsAtHome() || WaitsForPlayer());
    });
    player.Run();   // in which the cover goes
    return is_there;
  }
  template <class T> void Await(const engine::Task<T>& task) {
    ASSERT_TRUE(Comes([&] { return task.finished(); })) << Told();
  }
  // The reply to a call that no screen sends.
  template <class Call> std::shared_ptr<Call> Sent(std::shared_ptr<Call> call) {
    Await(Ask(call));
    EXPECT_TRUE(call->mIsSuccess) << Told();
    return call;
  }
  void EnterLeague(int league = 3000001) {
    CareerDataManager::Forget();
    Await(CareerRoad::EnterLeague(CareerLists::League(league)));
  }
  void GoToMatch() {   // of that league, from the logo on
    GoHome();
    EnterLeague();
    CareerRoad::GetLeagueInfo();
    ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  }
  void Look(const std::string& name) {
    player.RunSeconds(0.6);
    if (std::getenv("PICTURES")) WaitForFaces();
    testing_support::SavePicture(player, name);
  }

 private:
  // They are painted in real time, of which a test's frames take less than a player's.
  void WaitForFaces() {
    const auto* stage = engine::FindComponent<RenderPlayer>();
    for (const double end = engine::Clock::Real() + 2; stage && stage->RequestCount() > 0 && engine::Clock::Real() < end;) player.Run();
  }
  void StampToday() {   // so that home has nothing to show
    auto login = Sent(std::make_shared<LoginApiRequester>(NetworkManager::Instance().mUUID, LocalLoginDataManager::Data().m_WayfarerUiid,
                                                          LocalLoginDataManager::Data().m_AccessToken));
    NetworkManager::Instance().StartSession(login->m_SessionId);
    GameStateManager::mUnreceivedLoginBonus = false;   // earlier replies may have told of it
  }
  void OpenAll() {
    auto& tutorial = SaveDataManager::Data().m_TutorialEventData;
    tutorial.EventFlagSetAll();
    tutorial.FirstFlagSetAll();
    tutorial.SetEventFlag(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE);
    ASSERT_TRUE(Comes([save = TutorialData::SendUserSaveData(tutorial)] { return save.finished(); }));
    StampToday();
    UnlockContentStageManager::mAnnounced = GameStateManager::mUserData.mValue()->content_status;
    MenuCommon::Instance().SetActive(true);
  }
};

}  // namespace game
