#include "game/scenes/career/result/league_result_scene.h"

#include "engine/core/component.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/career/last_match.h"
#include "game/app/scene_changer.h"
#include "game/data/record_list.h"
#include "game/data/say.h"
#include "game/net/tutorial_event_data.h"
#include "game/platform/sound.h"
#include "game/scenes/career/career_mode_scene.h"
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/scenes/career/result/league_drop_item.h"
#include "game/scenes/career/result/league_result_wait.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/rewards/mission_awards.h"

namespace game {

using engine::Step;

COMPONENT(LeagueResultScene, engine::Component, eLeagueResultWait)

static CareerDataManager& Career() { return CareerDataManager::Instance(); }

void LeagueResultScene::OnEnable() {
  MenuCommon::Instance().ChangeMenuType(MenuCommon::MENU_TYPE::HIDE);
  eLeagueResultWait->object().SetActive(false);
  if (!std::exchange(is_celebrated_, false) && Celebrate()) return;
  Sound::Play(Sound::BGM::ID_005, true);
  eLeagueResultWait->object().SetActive(true);
  Tell();
}
// Whoever has won the league lifts a trophy first. The ceremony hides this page, and shows it again.
bool LeagueResultScene::Celebrate() {
  const auto league = CareerLeaguesDataManager::Get(Career().GetLeagueId());
  if (Career().mNextMatchUser || Career().GetMyRanking() != 1 || !league) return false;
  return is_celebrated_ = ChampionshipController::Open({.place = 1, .stadium_id = league->stadium_type, .cup_name = league->name}, {}) != nullptr;
}
Step<> LeagueResultScene::Tell() {
  const bool has_ended = !Career().mNextMatchUser;
  if (has_ended || !Career().mResultLeagueAwards.empty()) co_await TellOfLeague();
  if (!Career().mResultAreaAwards.empty()) co_await TellOfArea();
  Leave();
}

// ---- stars and prizes

// A star that isn't one of the three lights none.
static int StarsIn(const std::vector<ResultCareerAward>& awards) {
  int stars = 0;
  for (auto& award : awards)
    if (award.evaluation_type >= 1 && award.evaluation_type <= LeagueResultWait::STAR_NUM) stars |= 1 << (award.evaluation_type - 1);
  return stars;
}
static LeagueResultWait::Stars StarsOf(const char* title, int all, const std::vector<ResultCareerAward>& awards,
                                       const std::vector<MissionAwardPanel::MISSION_PARAM>& missions) {
  LeagueResultWait::Stars stars{.title = Say(title), .won = StarsIn(awards)};
  stars.before = all & ~stars.won;
  for (auto& mission : missions)
    if (const int star = static_cast<int>(mission.evaluation_type); star > 0) stars.conditions.at(star - 1) = MissionAwardPanel::ConditionOf(mission);
  return stars;
}

Step<> LeagueResultScene::TellOfLeague() {
  const auto league = CareerLeaguesDataManager::Get(Career().GetLeagueId());
  if (!league) co_return;
  const auto* known = Career().GetResponseLeagueData(league->id);
  const std::vector<ResultCareerAward> awards = std::exchange(Career().mResultLeagueAwards, {});
  const int stars = known ? known->clear : 0;
  co_await eLeagueResultWait->Show(StarsOf("MSG_RESULT_T_LEAGUERESULT", stars, awards, MissionAwardPanel::OfLeague(*league, stars)));
  const bool has_ended = !Career().mNextMatchUser;
  std::vector<AwardItem> for_taking_part;
  if (has_ended) for_taking_part = ReadRecords<AwardItem>(league->entry_award_items);
  if (!awards.empty() || !for_taking_part.empty()) co_await LeagueDropItem::GiveLeaguePrizes(awards, for_taking_part);
}
Step<> LeagueResultScene::TellOfArea() {
  const auto league = CareerLeaguesDataManager::Get(Career().GetLeagueId());
  const auto area = CareerAreasDataManager::Get(league ? league->career_area_id : 0);
  const std::vector<ResultCareerAward> awards = std::exchange(Career().mResultAreaAwards, {});
  if (!area) co_return;
  const int stars = Career().StarsOfArea(area->id);
  co_await eLeagueResultWait->Show(StarsOf("MSG_RESULT_T_AREARESULT", stars, awards, MissionAwardPanel::OfArea(*area, stars)));
  co_await LeagueDropItem::GiveAreaPrizes(awards);
}

// ---- on

void LeagueResultScene::Leave() {
  LastMatch::End();
  if (!HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_COMPLETE))
    return (void)SceneChanger::Instance().SceneChange(SceneName::TOP, true);
  if (Career().mNextMatchUser) GoToNextMatch();
  else if (auto* career = CareerModeScene::Instance()) career->OpenRanking();
}
// Where there is none, career begins with its list.
engine::Task<> LeagueResultScene::GoToNextMatch() {
  co_await CareerRoad::GetLeagueInfo();
  auto* career = CareerModeScene::Instance();
  if (career && object().active() && !SceneChanger::Instance().IsSceneChanging()) career->OpenAreas();
}

}  // namespace game
