// What a side is worth with its captain.
#include "game/team/team.h"

namespace game {

void Team::UpdateTheTotal() {
  if (mIsSwitchingTeamList) return;
  SumTheTotal();
  if (on_status) on_status(*this);
}

void Team::SetupAll() {
  DefineTheRole(SelectedFormationIndex());
  SetupPosition();
  SumTheTotal();
}

void Team::SumTheTotal() {
  UpdateCaptaincyBonus();
  UpdateActiveTacticsSkillList();
  mTotalParameter = mTotalBonus = mTotalFieldEffectBonus = 0;
  for (Player* player : PlayersOnThePitch()) {
    const int bonus = player->SumOfBonuses();
    mTotalParameter += player->PlayerPower() + bonus;
    mTotalBonus += bonus;
    mTotalFieldEffectBonus += player->PlayerFieldEffectBoostedPower() - player->OrgPlayerPower();
  }
}

// The captain gets all of his bonus, everybody else a share.
void Team::UpdateCaptaincyBonus() {
  const Player* captain = GetRolePlayerData(Captain);
  const int own = captain ? captain->CalcCaptaincyBonusForCaptain() : 0;
  const int others = int(rules_->CAPTAINCY_FACTOR_FOR_OTHERS * float(own));
  for (Player* player : Players(Player::GK))   // also of whoever has left the goal
    if (auto* keeper = dynamic_cast<GoalKeeper*>(player)) keeper->CancelBonusCaptaincy();
  if (mGoalKeeper && captain) mGoalKeeper->SetBonusCaptaincy(captain == mGoalKeeper.get() ? own : others);
  for (auto& player : mFieldPlayers)
    if (player) player->SetCaptaincyBonus(captain == player.get() ? own : others, captain != nullptr);
}

}  // namespace game
