#pragma once
// Kits as bodies wear them: what is put on, and its picture.
//
//   Kit ours = Kit::OfClub(is_keeper);
//   Kit theirs = Kit::OfOpponent(opponent.field_uniform_items, is_keeper);   // never in our colours
//   looks.SetInfomation(theirs.uniform, theirs.image);
#include "game/data/tables/avatar_infomation.h"
#include "game/session/uniform_textures.h"

namespace game {

class Team;

struct Kit {
  UniformAvatarInfomation uniform;
  UniformImage image;
  static Kit OfClub(bool is_keeper, bool is_guild = false);
  // So that there is one of the guild, until ClearGuildUniform. False: it has no shirts of its own.
  static bool LayOutGuilds(const std::optional<FieldGuildUniformItems>& field, const std::optional<KeeperGuildUniformItems>& keeper);
  static Kit OfOpponent(const UniformItemSet& items, bool is_keeper);
  static Kit OfTeam(const Team& team, bool is_keeper);               // either; painted once for all who wear it
  static Kit TriedOn(const UniformItemSet& items, bool is_keeper);   // by the player's own club

  // The pictures alone. The first paints only what the club doesn't wear anyway, the second what a rival brings.
  static UniformImage FastCreateUserUniformTexture(const UniformItemSet& uniform, bool isFieldPlayer);
  static UniformImage LoadUniformTextureCommon(const UniformItemSet& uniform, bool isFieldPlayer);
};

}  // namespace game
