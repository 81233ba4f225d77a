#include "game/render/avatar/kits.h"

#include "game/data/constants.h"
#include "game/models/npc_clubs.h"
#include "game/models/opponent_data.h"
#include "game/session/game_state_manager.h"
#include "game/team/team.h"

namespace game {

static UniformAvatarInfomation PutOn(const UniformItemSet& items, bool is_keeper) {
  UniformAvatarInfomation uniform{.player_type = is_keeper ? PlayerAvatarType::GoalKeeper : PlayerAvatarType::FieldPlayer};
  items.SetupUniform(uniform);
  return uniform;
}
static const UserData& Club() {
  static const UserData nobody;
  const auto& club = GameStateManager::mUserData.mValue();
  return club ? *club : nobody;
}
static UniformImage ClubImage(bool is_keeper, bool is_guild) {
  return is_keeper ? GameStateManager::GetGoalKeeperBodyTexture(is_guild) : GameStateManager::GetFeildPlayerBodyTexture(is_guild);
}

Kit Kit::OfClub(bool is_keeper, bool is_guild) {
  return {is_keeper ? Club().keeper_uniform : Club().field_uniform, ClubImage(is_keeper, is_guild)};
}
Kit Kit::OfOpponent(const UniformItemSet& items, bool is_keeper) {
  return {PutOn(items, is_keeper), LoadUniformTextureCommon(items, !is_keeper)};
}
static UniformItemSet ItemsOf(const Team& team, bool is_keeper) {
  if (auto& opponent = team.mTeamSource)
    return opponent->user.UniformItemSetFor(is_keeper ? FootballerPositionType::GK : FootballerPositionType::FW);
  auto& club = team.mNpcTeamSource;
  auto uniform = club ? (is_keeper ? club->keeper_uniform : club->field_uniform) : std::nullopt;
  return uniform.value_or(UniformAvatarInfomation()).ToItemSet();
}
Kit Kit::OfTeam(const Team& team, bool is_keeper) {
  if (team.mTeamType == TeamDefine::PLAYER) return OfClub(is_keeper, team.mIsUseGuildUniform);
  struct Painted {
    UniformItemSet theirs, ours;
    Kit kit;
  };
  static std::array<Painted, 2> last;
  Painted& painted = last[is_keeper];
  const UniformItemSet theirs = ItemsOf(team, is_keeper), ours = Club().field_uniform_items;
  if (!painted.kit.image || !(painted.theirs == theirs) || !(painted.ours == ours))
    painted = {theirs, ours, OfOpponent(theirs, is_keeper)};
  return painted.kit;
}
Kit Kit::TriedOn(const UniformItemSet& items, bool is_keeper) {
  return {PutOn(items, is_keeper), FastCreateUserUniformTexture(items, !is_keeper)};
}

static UniformImage Paint(const UniformTextures::PartIds& parts, const engine::Pixels& base = {}) {
  return std::make_shared<const engine::Pixels>(UniformTextures::AtlasBodyTex(parts, base));
}
UniformImage Kit::FastCreateUserUniformTexture(const UniformItemSet& uniform, bool isFieldPlayer) {
  const UniformItemSet& worn = isFieldPlayer ? Club().field_uniform_items : Club().keeper_uniform_items;
  auto changed = [&](int UniformItemSet::*part) { return uniform.*part == worn.*part ? -1 : uniform.*part; };
  return Paint({changed(&UniformItemSet::pants_item_id), changed(&UniformItemSet::shirt_item_id),
                changed(&UniformItemSet::socks_item_id), changed(&UniformItemSet::shoes_item_id),
                isFieldPlayer ? -1 : changed(&UniformItemSet::gloves_item_id)},
               *ClubImage(!isFieldPlayer, false));
}
UniformImage Kit::LoadUniformTextureCommon(const UniformItemSet& uniform, bool isFieldPlayer) {
  int shirt = uniform.shirt_item_id, pants = uniform.pants_item_id;
  if (isFieldPlayer && shirt == Club().field_uniform_items.shirt_item_id) {
    shirt = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_SHIRT")->intValue;
    pants = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_PANTS")->intValue;
  }
  return Paint({pants, shirt, uniform.socks_item_id, uniform.shoes_item_id, isFieldPlayer ? -1 : uniform.gloves_item_id});
}

}  // namespace game
