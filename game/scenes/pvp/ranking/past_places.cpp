#include "game/scenes/pvp/ranking/past_places.h"

#include "engine/core/component.h"
#include "game/net/pvp_ranking_requesters.h"
#include "game/session/game_state_manager.h"

namespace game {

COMPONENT(PastPlaces, engine::Component)

std::optional<int> PastPlaces::Of(int schedule_id) const {
  const auto found = places_.find(schedule_id);
  return found == places_.end() ? std::nullopt : std::optional(found->second);
}
void PastPlaces::Find(const std::vector<int>& schedule_ids) {
  if (std::exchange(user_, GameStateManager::mUserId()) != user_) places_.clear();
  AskFor(schedule_ids);
}

static int OwnPlace(const std::vector<std::shared_ptr<PvpRankingData>>& table) {
  for (auto& club : table) if (club->other_user && club->other_user->user_id == GameStateManager::mUserId()) return club->ranking;
  return 0;
}
engine::Step<> PastPlaces::AskFor(std::vector<int> schedule_ids) {
  for (int id : schedule_ids) {
    if (places_.contains(id)) continue;
    auto table = std::make_shared<GetPvpRankingDetailHistoriesApiRequester>(id);
    if (!co_await AskQuietly(table, false)) co_return;   // the list does without
    places_[id] = OwnPlace(table->mCurrentPvpRanking);
    found_.Emit(id);
  }
}

}  // namespace game
