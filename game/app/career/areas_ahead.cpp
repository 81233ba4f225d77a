#include "game/app/career/areas_ahead.h"

#include "game/app/ahead.h"
#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_road.h"
#include "game/app/career/last_match.h"
#include "game/app/match/the_game.h"
#include "game/net/network_manager.h"
#include "game/save/save_data.h"

namespace game {

using engine::Task;
using Type = CareerDataManager::Type;

static CareerDataManager& Career() { return CareerDataManager::Instance(); }
static Ahead<bool> areas, leagues;
static int area_of_leagues = 0;

static Task<bool> AskForLeagues(int area_id) {
  if (!co_await CareerRoad::AskForLeagues(area_id)) co_return false;
  const std::optional<int> under_way = Career().mAreaStatusResponse.current_league_id;
  if (under_way) Career().m_nowPlayingLeagueId = *under_way, co_await CareerRoad::AskForStandings(*under_way);
  co_return true;
}
// Of the kind that he has looked at last, if the club is in a league of that.
static int AreaUnderWay() {
  const bool is_event = SaveDataManager::Data().career_select_type == Type::EVENT;
  const Type last = is_event ? Type::EVENT : Type::NORMAL, other = is_event ? Type::NORMAL : Type::EVENT;
  return Career().EntriedAreaId(last).value_or(Career().EntriedAreaId(other).value_or(0));
}
static Task<bool> AskForAreas() {
  if (!NetworkManager::Instance().IsSession()) co_return false;   // he is on his way to the title
  if (!co_await CareerRoad::AskForAreas()) co_return false;
  const bool is_calm = !TheGame::Current() && !LastMatch::IsUntold();   // else its league stays as that match knows it
  area_of_leagues = is_calm ? AreaUnderWay() : 0;
  if (area_of_leagues) leagues.Keep(AskForLeagues(area_of_leagues));
  co_return true;
}

void AreasAhead::Ask() { areas.Keep(AskForAreas()); }
Task<bool> AreasAhead::Take() {
  const Task<bool> asked = areas.Take();
  co_return co_await (asked.run() ? asked : AskForAreas());
}
Task<bool> AreasAhead::TakeLeagues(int area_id) {
  const Task<bool> asked = leagues.Take();
  const bool is_of_it = asked.run() && std::exchange(area_of_leagues, 0) == area_id;
  co_return co_await (is_of_it ? asked : AskForLeagues(area_id));
}

}  // namespace game
