#include "game/ui/news/belongings.h"

#include <algorithm>
#include <utility>

#include "game/app/own_squad.h"
#include "game/net/club_news.h"
#include "game/net/item_requesters.h"
#include "game/net/team_requesters.h"
#include "game/session/game_state_manager.h"
#include "game/session/growth_watch.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

static bool HasLeft() { return !GameStateManager::mUserData.mValue(); }
static bool IsOfSquad(const AwardItem& award) {
  return AwardIcon::IsFootballer(award) || award.target_type == static_cast<int>(TARGET_TYPE::FORMATIONS);
}

engine::Task<> RenewBelongings(std::vector<AwardItem> received) {
  auto bag = std::make_shared<GetUserItemStacksApiRequester>();
  if (!co_await Ask(bag) || HasLeft()) co_return;
  GameStateManager::mItemStack.Refresh(bag->mItems);
  if (!received.empty() && std::ranges::none_of(received, IsOfSquad)) co_return;
  const bool has_played_on = std::exchange(ClubNews::has_played_on, false);
  auto squad = std::make_shared<GetUserTeamApiRequester>();
  if (!co_await Ask(squad) || HasLeft()) co_return;
  TakeOverSquad(*squad);
  if (has_played_on) GrowthWatch::TakeStock();
}
engine::Task<> RenewAfterLeftMatch() {
  if (ClubNews::has_played_on) co_await RenewBelongings({});
}

}  // namespace game
