// What the rooms below ask of the session.
#include "game/app/scene_changer.h"
#include "game/app/session/game_state_manager.h"
#include "game/app/session/tilk_utility.h"
#include "game/data/table_screens.h"
#include "game/net/surroundings.h"
#include "game/ui/widgets/questions.h"

namespace game {

static void JoinCalls() {
  auto& around = Surroundings::Instance();
  around.GotoTitle = [](bool for_maintenance) { GameStateManager::GotoTitle(false, for_maintenance); };
  around.GotoTop = [] {
    SceneChanger::Instance().DeleteScene(SceneName::CUP);
    SceneChanger::Instance().SceneChange(SceneName::TOP, true);
  };
  around.SetCompulsoryNotice = [](const std::string& notice) { SessionState::mCompulsoryNotice = notice; };
  around.HearOfLoginBonus = [] { SessionState::mUnreceivedLoginBonus = true; };
  around.SetWebsocketJwt = [](const std::string& token) { SessionState::mWebsocketJwt = token; };
  around.UpdateLocation = [] { return GameStateManager::mUpdateLocation(); };
  around.GetUserData = [] { return static_cast<const UserData*>(SessionState::mUserData.mValue().get()); };
  around.SetUserData = [](const UserData& user) {
    SessionState::mUserData.UpdateData(SessionLookups::ToShare(user));
  };
}
static void JoinTables() {
  auto& screens = TableScreens::Present();
  screens.go_to_title = [] { GameStateManager::GotoTitle(false); };
  screens.go_to_top = [] { SceneChanger::Instance().SceneChange(SceneName::TOP, true); };
  GameTime::hometown = [] {
    auto& user = SessionState::mUserData.mValue();
    return user ? user->hometown_id : 0;
  };
}
static void JoinControls() {
  Questions::is_event_area_locked = TilkUtility::IsLockedEventArea;
  Questions::is_arena_locked = TilkUtility::IsLockedArena;
}
static const bool joined = (JoinCalls(), JoinTables(), JoinControls(), true);

}  // namespace game
