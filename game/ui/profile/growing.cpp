#include "game/ui/profile/growing.h"

#include "game/models/stockyard_data_manager.h"
#include "game/team/team_manager.h"

namespace game {

static void Complete(OwnedFootballerData& now, bool with_name) {
  auto known = TeamManager::GetOwnedFootballer(now.OwnedFootballerInfo());
  if (!known) return;
  if (!with_name) now.other_user_footballer_name = known->other_user_footballer_name;
  if (!now.user_id) now.user_id = known->user_id;
}

void TakeOver(Player& player, OwnedFootballerData now, bool with_name) {
  Complete(now, with_name);
  auto& stock = StockyardDataManager::mInstance();
  if (stock.Get(now.OwnedFootballerInfo())) stock.Add(std::make_shared<OwnedFootballerData>(now));
  TeamManager::UpdateOwnedFootballer(now);
  player.SetParameter(now);
  if (TeamManager::IsExistInstance()) {
    auto& teams = TeamManager::GetInstance();
    teams.ReloadPlayerTeamParameter();
    teams.ApplyEffects();
  }
  if (!player.mHisTeam) player.Positioning();
}

bool IsOwnedPlayer(const Player& player) {
  if (player.IsHelper()) return false;
  return !player.mHisTeam || player.mHisTeam->mTeamType == TeamDefine::PLAYER;
}

}  // namespace game
