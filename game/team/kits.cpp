#include "game/team/kits.h"

#include "game/app/session/game_state_manager.h"
#include "game/data/constants.h"

namespace game {

using Parts = GameStateManager::PartIds;   // pants, shirt, socks, shoes, gloves
static constexpr int kNoPart = -1;

static Parts PartsOf(const UniformItemSet& uniform, bool isFieldPlayer) {
  return {uniform.pants_item_id, uniform.shirt_item_id, uniform.socks_item_id, uniform.shoes_item_id,
          isFieldPlayer ? kNoPart : uniform.gloves_item_id};
}

static UniformImage Share(engine::Pixels picture) { return std::make_shared<const engine::Pixels>(std::move(picture)); }

UniformImage LoadUniformTextureCommon(const UniformItemSet& uniform, bool isFieldPlayer) {
  UniformItemSet worn = uniform;
  auto& club = GameStateManager::mUserData.mValue();
  if (isFieldPlayer && club && club->field_uniform_items.shirt_item_id == uniform.shirt_item_id) {
    worn.shirt_item_id = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_SHIRT")->intValue;
    worn.pants_item_id = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_PANTS")->intValue;
  }
  return Share(GameStateManager::AtlasBodyTex(PartsOf(worn, isFieldPlayer)));
}

UniformImage FastCreateUserUniformTexture(const UniformItemSet& uniform, bool isFieldPlayer) {
  Parts parts = PartsOf(uniform, isFieldPlayer);
  auto& club = GameStateManager::mUserData.mValue();
  if (club) {
    const Parts own = PartsOf(isFieldPlayer ? club->field_uniform_items : club->keeper_uniform_items, isFieldPlayer);
    for (size_t i = 0; i < parts.size(); ++i) if (parts[i] == own[i]) parts[i] = kNoPart;
  }
  const UniformImage base = isFieldPlayer ? GameStateManager::GetFeildPlayerBodyTexture(false)
                                          : GameStateManager::GetGoalKeeperBodyTexture(false);
  return Share(GameStateManager::AtlasBodyTex(parts, *base));
}

}  // namespace game
