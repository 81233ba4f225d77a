#include "game/scenes/career/career_ranking_scene.h"

#include <algorithm>

#include "engine/ui/text.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/game_common_manager.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/net/tutorial_event_data.h"
#include "game/platform/sound.h"
#include "game/scenes/career/career_mode_scene.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

using GameCommon = GameCommonManager;
using Menu = MenuCommon;

COMPONENT(CareerRankingPanel, engine::Component, eRankText, eUserName, eWin, eDraw, eLose, eScore, ePts, eRankingIcon,
          eEmblem, eNationality, own, OnClick)
COMPONENT(CareerRankingScene, engine::Component, eLeftTitle, eScrollRect, eButton, eTapHere, row,
          mPlayerScorePanelRanking, OnButtonClickOk)

static CareerDataManager& Career() { return CareerDataManager::Instance(); }

// ---- a row

static void Say(const engine::Ref<engine::Text>& text, const char* format, int number) {
  text->SetText(Say(format, number));
}
// The first three have their number on the rosette.
void CareerRankingPanel::ShowPlace(int place) {
  GameCommon::SetRankingIconImage(eRankingIcon.Get(), place);
  if (place == 0) eRankText->SetText(Say("MSG_COMMON_T_HYPHEN"));
  else if (place <= 3) eRankText->SetText("");
  else Say(eRankText, "MSG_RANKING_T_RANKINGNUMBER", place);
}
void CareerRankingPanel::SetParam(const LeagueRanking& club, bool has_places, bool is_own) {
  club_ = club.opponent_id;
  ShowPlace(has_places ? club.ranking : 0);
  GameCommon::SetEmblemItemImage(eEmblem.Get(), club.emblem_item_id);
  eNationality->SetActive(GameCommon::SetNationalityImage(eNationality.Get(), club.nationality_id));
  eUserName->SetText(club.club_name);
  Say(ePts, "MSG_RANKING_T_POINTSNUMBER", club.point);
  Say(eWin, "MSG_RANKING_T_WINNUMBER", club.win);
  Say(eDraw, "MSG_RANKING_T_DRAWNUMBER", club.draw);
  Say(eLose, "MSG_RANKING_T_LOSENUMBER", club.lose);
  eScore->SetText(Say("MSG_RANKING_T_GOALNUMBER", GameCommon::GetSignedString(club.goal_diff)));
  own->SetActive(is_own);
}
void CareerRankingPanel::OnClick() {
  Sound::PlayDecideSE();
  ask::club.open_other(club_);
}

// ---- the table

static bool IsFirstLeague() { return !HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE); }
void CareerRankingScene::OnEnable() {
  const bool is_back = GameStateManager::mIsClubInformation;   // from a rival's line-up: the table is as it was
  const bool is_final = is_final_ = std::exchange(Career().mIsResultRanking, false) || (is_back && is_final_);
  eButton->SetActive(is_final);
  eTapHere->SetActive(is_final && IsFirstLeague());
  Menu::Instance().ChangeMenuType(is_final ? Menu::MENU_TYPE::NORETURN_NOFOOTER : Menu::MENU_TYPE::OTHER_NOFOOTER);
  Menu::Instance().SetOnButtonClickReturnCallback({this, [this, is_final] { if (!is_final) OnButtonClickBack(); }});
  const int played = Career().GetCareerLeagueOfficalGameNum() - 1;
  eLeftTitle->SetText(Say("MSG_MATCH_BEFORE_T_MATCHCLASS_01", Career().GetAreaName(), Career().GetLeagueName(),
                          std::max(played, 1), Career().GetCareerLeagueOfficalGameNumMax()));   // after which it stands so
  ShowRows();
}

void CareerRankingScene::ShowRows() {
  eScrollRect->ClearList();
  const LeagueRanking* mine = Career().GetMyRankingData();
  mPlayerScorePanelRanking->object().SetActive(mine && !eButton->active_self());
  if (!mine) return;
  auto& club = GameStateManager::mUserData.mValue();
  std::vector<LeagueRanking> table = Career().mLeagueRanking;
  if (club) table.front().emblem_item_id = club->emblem_item_id.value_or(table.front().emblem_item_id);
  const LeagueRanking own = table.front();
  const bool has_places = own.ranking != 0 && Career().PlayedGames() > 0;
  if (has_places) std::ranges::stable_sort(table, {}, &LeagueRanking::ranking);
  for (const LeagueRanking& each : table) {
    auto& made = eScrollRect->AddObjectFromTemplate(*row);
    made.object().name = each.club_name;
    made.SetParam(each, has_places, each.opponent_type == own.opponent_type && each.opponent_id == own.opponent_id);
  }
  mPlayerScorePanelRanking->SetParam(own, has_places, true);
}

void CareerRankingScene::OnButtonClickBack() { CareerModeScene::Instance()->OpenSituation(); }
void CareerRankingScene::OnButtonClickOk() {
  Sound::PlayDecideSE();
  SceneChanger::Instance().SceneChange(SceneName::TOP, true);
}

}  // namespace game
