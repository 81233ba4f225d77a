#include "game/ui/news/belongings.h"

#include <algorithm>

#include "game/app/own_squad.h"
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
  auto squad = std::make_shared<GetUserTeamApiRequester>();
  if (!co_await Ask(squad) || HasLeft()) co_return;
  TakeOverSquad(*squad);
  GrowthWatch::TakeStock();
}
engine::Task<> RenewAfterLeftMatch() {
  if (!GameStateManager::mLeftMatches.empty()) co_await RenewBelongings({});
}

}  // namespace game
