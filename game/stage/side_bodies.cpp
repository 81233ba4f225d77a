/*
 * Gives a team's players their bodies below a parent object, and puts the bodies of both teams
 * back to rest. MakeBodies first removes bodies whose player is no longer in the team, then passes
 * each player to a Dresser, which either renews the kit and number of an existing body or makes a
 * hidden one. RestBodies skips players who have no body.
 */
#include "game/stage/side_bodies.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "game/render/avatar/kits.h"
#include "game/session/team_manager.h"
#include "game/stage/player_body.h"
#include "game/team/team.h"

namespace game {
namespace {

// Holds references to the team and the parent, so it must not outlive them. Both kits are worked
// out once and serve every player.
class Dresser {
 public:
  Dresser(const Team& team, engine::GameObject& parent)
      : team_(team), parent_(parent), field_(Kit::OfTeam(team, false)), keeper_(Kit::OfTeam(team, true)) {}

  void Dress(const std::shared_ptr<Player>& player, PlayerBody::Build build) {
    if (!player) return;
    const Kit& kit = player->IsKeeper() ? keeper_ : field_;
    // A body that exists keeps its looks, its place and whether it is shown; the build asked for
    // doesn't matter then.
    if (PlayerBody* body = PlayerBody::Of(player.get())) {
      body->AvatarCtrl()->UpdateUniform(kit.uniform, kit.image);
      body->AvatarCtrl()->UpdateUniformNumber(player->mUniformNumber);
      return;
    }
    auto* row = team_.rules().pc_footballers.Find(player->FootballerID());
    PlayerAvatar::AvatarInfomation looks;
    looks.SetInfomation({row ? row->GetPersonAvatarInfomation() : PersonAvatarInfomation(), kit.uniform,
                         player->mUniformNumber, player->FootballerID()}, kit.image);
    looks.playerType = player->IsKeeper() ? PlayerAvatarType::GoalKeeper : PlayerAvatarType::FieldPlayer;
    PlayerBody& body = PlayerBody::Make(looks, parent_, build);
    body.object().name = player->mName;
    body.Belong(player);
    body.ShowOrHide(false);
  }

 private:
  const Team& team_;
  engine::GameObject& parent_;
  const Kit field_, keeper_;
};

// Players are compared by address, so a new Player object with the same data counts as a stranger.
// Children without a PlayerBody are left alone.
void RemoveStrangers(const Team& team, engine::GameObject& parent) {
  const auto players = team.Players();
  for (engine::GameObject* child : parent.Children()) {
    auto* body = child->Get<PlayerBody>();
    if (body && std::ranges::count(players, body->GetPlayer().get()) == 0) child->Destroy();
  }
}

}  // namespace

void MakeBodies(const Team& team, engine::GameObject& parent) {
  RemoveStrangers(team, parent);
  Dresser dresser(team, parent);
  dresser.Dress(team.mGoalKeeper, PlayerBody::Build::Soon);
  for (auto& player : team.mFieldPlayers) dresser.Dress(player, PlayerBody::Build::Soon);
  for (auto& player : team.mSubPlayers) dresser.Dress(player, PlayerBody::Build::Later);
  for (auto& player : team.mReserves) dresser.Dress(player, PlayerBody::Build::Later);
}

void RestBodies() {
  if (!TeamManager::IsExistInstance()) return;
  auto& teams = TeamManager::GetInstance();
  for (auto& team : {teams.mPlayerTeam, teams.mOpposingTeam})
    for (Player* player : team ? team->Players() : Team::PlayerList())
      if (PlayerBody* body = PlayerBody::Of(player)) {
        // Undoes what Install in the triggers did, the fixed flag as well as the machine.
        if (auto* animator = body->GetAnimation()) animator->fixed = false, animator->SetFile("Common/Footballer");
        body->ReadyForNormalScene();
      }
}

}  // namespace game
