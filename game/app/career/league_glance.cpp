#include "game/app/career/league_glance.h"

#include <algorithm>

#include "game/app/career/career_data_manager.h"
#include "game/app/scene_changer.h"
#include "game/net/legacy/requests/career.h"
#include "game/save/save_data.h"

namespace game {

using engine::Task;

// Asked by somebody who has gone on to a match, the server would take it for one that its player has left, and end it.
template <class M> struct Glance : M {
  explicit Glance(auto... about) : M(about...) { M::is_in_passing = true; }
  bool Prepare() override {
    const auto& changer = SceneChanger::Instance();
    return changer.GetNowScene() == SceneName::TOP && !changer.IsCovered();
  }
};

// A club may be in two leagues at once: the kind that it has looked at last comes first.
static std::optional<int> AreaOf(const CareerOverview& road) {
  const bool event_first = SaveDataManager::Data().career_select_type == CareerDataManager::EVENT;
  const auto &first = event_first ? road.mCurrentEventAreaId : road.mCurrentNormalAreaId,
             &other = event_first ? road.mCurrentNormalAreaId : road.mCurrentEventAreaId;
  return first ? first : other;
}
static Task<int> FindLeague() {   // 0: none
  auto road = std::make_shared<Glance<MessageGetCareerStats>>();
  const std::optional<int> area = co_await Network::Ask(road) ? AreaOf(*road) : std::nullopt;
  if (!area) co_return 0;
  auto leagues = std::make_shared<Glance<MessageGetAreaStats>>(*area);
  co_return co_await Network::Ask(leagues) ? leagues->mCurrentLeagueId.value_or(0) : 0;
}

static LeagueGlance Seen(const LeagueState& league) {
  LeagueGlance glance{.clubs = static_cast<int>(league.mLeagueRankings.size()), .next_rival = league.mNextMatchUser};
  const UserCareerLeagueResult own = league.mUserCareerLeagueResult.value_or(UserCareerLeagueResult());
  if (own.win.value_or(0) + own.draw.value_or(0) + own.lose.value_or(0) > 0) glance.place = own.ranking.value_or(0);
  glance.is_rival_of_tables = glance.next_rival && std::ranges::any_of(league.mLeagueRankings, [&](auto& row) {
    return row && row->opponent_type == LeagueRanking::NPC && row->opponent_id == glance.next_rival->user_id;
  });
  return glance;
}
Task<std::optional<LeagueGlance>> LeagueGlance::Take() {
  const int id = co_await FindLeague();
  if (!id) co_return std::nullopt;
  auto league = std::make_shared<Glance<MessageGetLeagueStats>>(id);
  co_return co_await Network::Ask(league) ? std::optional(Seen(*league)) : std::nullopt;
}

}  // namespace game
