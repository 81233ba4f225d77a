#include "game/session/uniform_textures.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/render/texture.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/tables/item_tables.h"
#include "game/features.h"
#include "game/models/guild_item_tables.h"
#include "game/session/session_state.h"

namespace game {

using engine::Pixels;

static constexpr int kSide = UniformTextures::kSide;

// ---- laying together

// What would stand out over an edge is cut off.
static void Put(Pixels& atlas, int x, int y, const Pixels& part) {
  const int width = std::min(part.width, kSide - x), height = std::min(part.height, kSide - y);
  for (int row = 0; row < height; ++row) std::copy_n(part.At(0, row), size_t(width) * 4, atlas.At(x, y + row));
}
Pixels UniformTextures::AtlasBodyTex(const Parts& tex, const Pixels& baseImage) {
  Pixels atlas(kSide, kSide);
  if (baseImage) Put(atlas, 0, 0, baseImage);
  for (int i = 0; i < kParts; ++i)
    if (tex[i]) Put(atlas, TEX_POS_X[i], TEX_POS_Y[i], tex[i]);
  return atlas;
}
Pixels UniformTextures::AtlasBodyTex(const PartIds& partsId, const Pixels& baseImage) {
  Parts parts;
  for (int i = 0; i < kParts; ++i)
    if (partsId[i] >= 0) parts[i] = LoadBodyTexture(partsId[i]);
  return AtlasBodyTex(parts, baseImage);
}

static Pixels ReadPixels(const std::string& name) {
  auto texture = LoadPicture(name);
  return texture ? texture->Read() : Pixels();
}
Pixels UniformTextures::LoadBodyTexture(int itemID) {
  auto item = ItemDataManager::Get(itemID);
  return item ? ReadPixels(item->LoadTexture()) : Pixels();
}
Pixels UniformTextures::LoadGuildBodyTexture(int guild_item_id) {
  auto item = GuildItemsDataManager::Get(guild_item_id);
  return item ? ReadPixels(item->LoadTexture()) : Pixels();
}

// ---- the club's own kit

static UniformImage Share(Pixels pixels) { return std::make_shared<const Pixels>(std::move(pixels)); }
namespace {
struct Kit {
  UniformImage field = Share(Pixels(kSide, kSide)), keeper = field;
};
}  // namespace
static Kit& Own() {
  static Kit kit;
  return kit;
}
static Kit& OfGuild() {
  static Kit kit;
  return kit;
}
UniformImage UniformTextures::GetFeildPlayerBodyTexture(bool guild_uniform) {
  return (guild_uniform ? OfGuild() : Own()).field;
}
UniformImage UniformTextures::GetGoalKeeperBodyTexture(bool guild_uniform) {
  return (guild_uniform ? OfGuild() : Own()).keeper;
}

static std::optional<FieldGuildUniformItems> m_field_guild_uniform;
static std::optional<KeeperGuildUniformItems> m_keeper_guild_uniform;

static Pixels Wear(const UniformItemSet& items) {
  return UniformTextures::AtlasBodyTex(UniformTextures::PartIds{
      items.pants_item_id, items.shirt_item_id, items.socks_item_id, items.shoes_item_id, items.gloves_item_id});
}
void UniformTextures::UpdateUserUniform(const UserData* _user) {
  const UserData* user = _user ? _user : SessionState::mUserData.mValue().get();
  if (!user) return;
  Own() = {Share(Wear(user->field_uniform_items)), Share(Wear(user->keeper_uniform_items))};
  const auto field = std::exchange(m_field_guild_uniform, {});
  const auto keeper = std::exchange(m_keeper_guild_uniform, {});
  if (field) UpdateGuildUniform(*field);   // it has the club's shoes and gloves
  if (keeper) UpdateGuildUniform(*keeper);
  ask::avatars.wear_new_kit();
}

// ---- the guild's

Pixels UniformTextures::GenerateGuildUniform(const UniformItemSet& item, const GuildUniformItems& guild) {
  return AtlasBodyTex({LoadGuildBodyTexture(guild.pants_guild_item_id), LoadGuildBodyTexture(guild.shirt_guild_item_id),
                       LoadGuildBodyTexture(guild.socks_guild_item_id), LoadBodyTexture(item.shoes_item_id),
                       LoadBodyTexture(item.gloves_item_id)});
}

template <class Items>
static void WearOfGuild(const Items& items, std::optional<Items>& worn, UniformImage& texture,
                        UniformItemSet UserData::*own) {
  const auto& user = SessionState::mUserData.mValue();
  if (!user || worn == items) return;
  texture = Share(UniformTextures::GenerateGuildUniform((*user).*own, items));
  worn = items;
}
void UniformTextures::UpdateGuildUniform(const FieldGuildUniformItems& items) {
  WearOfGuild(items, m_field_guild_uniform, OfGuild().field, &UserData::field_uniform_items);
}
void UniformTextures::UpdateGuildUniform(const KeeperGuildUniformItems& items) {
  WearOfGuild(items, m_keeper_guild_uniform, OfGuild().keeper, &UserData::keeper_uniform_items);
}
void UniformTextures::ClearGuildUniform() {
  m_field_guild_uniform.reset();
  m_keeper_guild_uniform.reset();
}
const FieldGuildUniformItems* UniformTextures::mFieldGuildUniform() {
  return m_field_guild_uniform ? &*m_field_guild_uniform : nullptr;
}
const KeeperGuildUniformItems* UniformTextures::mKeeperGuildUniform() {
  return m_keeper_guild_uniform ? &*m_keeper_guild_uniform : nullptr;
}

}  // namespace game
