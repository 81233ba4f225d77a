#include "game/ui/profile/growing.h"

#include "game/session/footballer_names.h"
#include "game/session/game_state_manager.h"
#include "game/session/team_manager.h"
#include "game/ui/footballers/player_list_view.h"

namespace game {

// His profile may have been opened in a window over other lists of the squad.
static void ShowAnew(const Player& player) {
  const engine::GameObject& all = engine::GameObject::Root();
  for (auto* panel : all.AllBelow<PlayerPanelBase>(false))
    if (panel->player() && panel->player()->mOwnedFootballerInfo == player.mOwnedFootballerInfo) panel->UpdateParam();
  for (auto* list : all.AllBelow<PlayerPanelSelectionManager>(false))
    if (list->containsPlayer(player)) list->Choose(list->SelectPlayer());
}

void TakeOver(Player& player, OwnedFootballerData now) {
  now.other_user_footballer_name = FootballerNames::Of(now.OwnedFootballerInfo());
  if (!now.user_id) now.user_id = GameStateManager::mUserId();
  TeamManager::UpdateOwnedFootballer(now);
  player.SetParameter(now);
  if (TeamManager::IsExistInstance()) {
    auto& teams = TeamManager::GetInstance();
    teams.ReloadPlayerTeamParameter();
    teams.ApplyEffects();
  }
  if (!player.mHisTeam) player.Positioning();
  ShowAnew(player);
}

bool IsOwnedPlayer(const Player& player) {
  if (player.IsHelper()) return false;
  return !player.mHisTeam || player.mHisTeam->mTeamType == TeamDefine::PLAYER;
}

}  // namespace game
