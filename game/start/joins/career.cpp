#include "game/app/career/areas_ahead.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/scene_changer.h"
#include "game/data/tables/scene_tables.h"
#include "game/features.h"
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/ui/dialogs/on_the_way.h"
#include "game/ui/menu/menu_common.h"

namespace game {

static engine::Task<> Enter() {
  static bool is_coming = false;
  if (SceneChanger::Instance().GetNowScene() == SceneName::CAREER) co_return (void)ask::menu.close_sub_menu();
  const OnTheWay way(is_coming);
  if (!way) co_return;
  const bool has_risen = CareerDataManager::Instance().m_isPromoted;   // he went home before he could hear of it
  if (!has_risen) AreasAhead::Ask();
  const SceneName next = has_risen ? SceneName::LEAGUE_PROMOTION_RESULT : SceneName::CAREER;
  co_await MenuCommon::Instance().FetchAndChange(next, SceneDefine::GetCareerSceneMasterCheckList());
}

void JoinCareer() {
  ask::career.forget = CareerDataManager::Forget;
  ask::career.enter = [] { Enter(); };
  ask::career.is_event_open = CareerAreasDataManager::IsCareerAreaEventOpen;
  ask::career.celebrate = [](const ask::Medals& medals, ask::Closed closed) {
    ChampionshipController::Open({.place = medals.place, .stadium_id = medals.stadium, .cup_name = medals.cup, .is_guild = medals.is_guild},
                                 std::move(closed));
  };
}

}  // namespace game
