#pragma once
// What footballers wear on the pitch, laid together once per change: one picture for field players and one for keepers,
// in the club's own kit and in that of its guild.
//
//   UniformImage kit = GameStateManager::GetFeildPlayerBodyTexture(false);
//
// Whoever wears a picture keeps it: a change of kit makes a new one.
#include <array>
#include <memory>
#include <string>

#include "engine/render/pixels.h"
#include "game/models/guild_uniform.h"

namespace game {

struct UniformItemSet;
struct UserData;
using UniformImage = std::shared_ptr<const engine::Pixels>;

// The session is one of these: call all of it by the name of GameStateManager.
class UniformTextures {
 public:
  enum class BodyTex { PANTS, SHIRT, SOCKS, SHOES, GLOVE, NUM };
  static constexpr int kParts = static_cast<int>(BodyTex::NUM), kSide = 256;   // pixels of a body's picture
  static constexpr int TEX_POS_X[kParts] = {0, 0, 128, 128, 192};
  static constexpr int TEX_POS_Y[kParts] = {0, 128, 0, 64, 64};   // from the top

  // Clear until the first Update... .
  static UniformImage GetFeildPlayerBodyTexture(bool guild_uniform);
  static UniformImage GetGoalKeeperBodyTexture(bool guild_uniform);

  static void UpdateUserUniform(const UserData* _user = nullptr);   // none: the player's club
  // The guild's shirt, pants and socks with the club's own shoes and gloves. Nothing happens when they are worn.
  static void UpdateGuildUniform(const FieldGuildUniformItems& items);
  static void UpdateGuildUniform(const KeeperGuildUniformItems& items);
  static void ClearGuildUniform();   // the next update lays them together anew
  static const FieldGuildUniformItems* mFieldGuildUniform();   // or none
  static const KeeperGuildUniformItems* mKeeperGuildUniform();

  // Parts in the order of BodyTex, over a base of full size or nothing. Empty pictures and ids below 0 are left out.
  using Parts = std::array<engine::Pixels, kParts>;
  using PartIds = std::array<int, kParts>;
  static engine::Pixels AtlasBodyTex(const Parts& tex, const engine::Pixels& baseImage = {});
  static engine::Pixels AtlasBodyTex(const PartIds& partsId, const engine::Pixels& baseImage = {});
  static engine::Pixels GenerateGuildUniform(const UniformItemSet& item, const GuildUniformItems& guild);
  static engine::Pixels LoadBodyTexture(int itemID);                // empty without such a piece of clothing
  static engine::Pixels LoadGuildBodyTexture(int guild_item_id);
};

}  // namespace game
