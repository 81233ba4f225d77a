// From a club's page to its line-up and back. Another club's is only looked at.
#include "game/app/back_button.h"
#include "game/app/fresh_tables.h"
#include "game/app/scene_changer.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/scene_tables.h"
#include "game/features.h"
#include "game/models/npc_clubs.h"
#include "game/models/opponent_data.h"
#include "game/net/legacy/requests/footballers.h"
#include "game/platform/sound.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/club/club_information.h"
#include "game/ui/kit/toasts.h"
#include "game/ui/menu/menu_common.h"

namespace game {

using engine::Step;
using engine::Until;
using Network::StatusCode;

static void TakeTeam(std::shared_ptr<const OpponentData> club) {
  auto& teams = TeamManager::GetInstance();
  TeamManager::mOtherClubInfo = true;
  teams.InstantiateOpposingTeam(std::move(club), OpponentType::UserTeam);
  teams.mEditTeam.m_isEditing = false;
}
static void LetGoOfTeam() {
  if (std::exchange(TeamManager::mOtherClubInfo, false)) TeamManager::GetInstance().DestroyOpposingTeam();
}
Step<bool> ClubInformation::TakeTheirTeam() {
  if (const auto club = NpcClubDataManager::Get(m_otherUser->user_id)) {
    TeamManager::mOtherClubInfo = true;
    TeamManager::GetInstance().InstantiateNPCTeam(club, {}, club->formation_id);
    co_return true;
  }
  auto reply = std::make_shared<MessageGetUserTeam>(m_otherUser->user_id,
                                                    GameConstantDataManager::Get("DECK_TYPE_MAIN")->intValue);
  const std::vector quiet{StatusCode::UNKNOWN_ERROR, StatusCode::USER_NOT_FOUND, StatusCode::USER_CLUB_NOT_FOUND};
  const bool is_there = co_await Ask(reply, quiet) && reply->mUserTeams && !reply->mUserTeams->empty() && reply->mUserFootballers;
  if (is_there)
    TakeTeam(std::make_shared<OpponentData>(m_otherUser->GetConvertUserData(), reply->mUserTeams->front(), *reply->mUserFootballers));
  co_return is_there;
}

namespace {
struct Place {   // where the page lies over
  SceneName scene = SceneChanger::Instance().GetNowScene();
  MenuCommon::MENU_TYPE menu = MenuCommon::Instance().GetMenuType();
};
}  // namespace
static bool HasLeft(SceneName place) {   // from the line-up one may look through the footballers, too
  const SceneName now = SceneChanger::Instance().GetNowScene();
  return now == place || (now != SceneName::FORMATION && now != SceneName::PLAYER_LIST);
}

Step<> ClubInformation::ShowFormation() {
  Sound::PlayDecideSE();
  if (SceneChanger::Instance().GetNowScene() == SceneName::FORMATION) {   // it may be half time there
    m_otherUser ? Toasts::Say(Say("MSG_CLUBINFO_T_ONE_VISIT")) : Close();
    co_return;
  }
  if (!co_await FetchNewest(SceneDefine::m_MasterCheckList[static_cast<int>(SceneName::FORMATION)])) co_return;
  if (m_otherUser && !co_await TakeTheirTeam()) co_return TellOfGone();
  const Place place;
  auto& changer = SceneChanger::Instance();
  auto& back = BackButtonManager::Instance();
  if (changer.SceneChange(SceneName::FORMATION, true)) {
    co_await Until([&] { return changer.GetNowScene() == SceneName::FORMATION || !changer.IsSceneChanging(); });
    e_ClubInfoWindow->SetActive(false);
    back.DeleteList(&object());
    co_await Until([&] { return HasLeft(place.scene); });
  }
  LetGoOfTeam();
  if (changer.GetNowScene() != place.scene) {   // he has gone home from there, and nothing waits any more
    ask::match.destroy();
    if (Has(place.scene, scene_traits::Unloaded)) changer.DeleteScene(place.scene);   // it has stayed for his way back
    co_return Close();
  }
  MenuCommon::Instance().ChangeMenuType(place.menu);
  e_ClubInfoWindow->SetActive(true);
  back.AddList(&object(), false);
  updateClubInfoArea();
}

}  // namespace game
