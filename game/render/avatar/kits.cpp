#include "game/render/avatar/kits.h"

#include "game/data/constants.h"
#include "game/data/tables/item_tables.h"
#include "game/models/guild_item_tables.h"
#include "game/models/npc_clubs.h"
#include "game/models/opponent_data.h"
#include "game/render/avatar/shirt_colors.h"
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

static Kit WithNumberOf(const GuildUniformItems* guild, Kit kit) {
  const auto shirt = guild ? GuildItemsDataManager::Get(guild->shirt_guild_item_id) : nullptr;
  if (shirt) kit.uniform.number_id = shirt->avatar_number_id;
  return kit;
}

Kit Kit::OfClub(bool is_keeper, bool is_guild) {
  const Kit kit{is_keeper ? Club().keeper_uniform : Club().field_uniform, ClubImage(is_keeper, is_guild)};
  if (!is_guild) return kit;
  return is_keeper ? WithNumberOf(GameStateManager::mKeeperGuildUniform(), kit) : WithNumberOf(GameStateManager::mFieldGuildUniform(), kit);
}

bool Kit::LayOutGuilds(const std::optional<FieldGuildUniformItems>& field, const std::optional<KeeperGuildUniformItems>& keeper) {
  if (!field || !keeper) return false;
  GameStateManager::UpdateGuildUniform(*field);
  GameStateManager::UpdateGuildUniform(*keeper);
  const bool has_shirts = ShirtColors::Of(*ClubImage(false, true)) && ShirtColors::Of(*ClubImage(true, true));
  if (!has_shirts) GameStateManager::ClearGuildUniform();
  return has_shirts;
}

// ---- two sides that can be told apart

using Shirts = std::vector<ShirtColors>;

static Shirts ShirtsOf(std::initializer_list<UniformImage> kits) {
  Shirts shirts;
  for (auto& kit : kits)
    if (const auto colors = kit ? ShirtColors::Of(*kit) : std::nullopt) shirts.push_back(*colors);
  return shirts;
}
// As the own side stands on the pitch.
static UniformImage OurImage(bool is_keeper) { return ClubImage(is_keeper, GameStateManager::mFieldGuildUniform() != nullptr); }
static Shirts OurShirts() { return ShirtsOf({OurImage(false), OurImage(true)}); }

static UniformImage Paint(const UniformTextures::PartIds& parts, const engine::Pixels& base = {}) {
  return std::make_shared<const engine::Pixels>(UniformTextures::AtlasBodyTex(parts, base));
}
static bool StandsOut(const ShirtColors& own, const Shirts& worn) {
  return std::ranges::none_of(worn, [&](auto& other) { return own.LooksLike(other); });
}
static bool StandsOut(int shirt, const Shirts& worn) {
  const Shirts own = ShirtsOf({Paint({-1, shirt, -1, -1, -1})});
  return own.empty() || StandsOut(own.front(), worn);
}
static int FindShirt(bool is_keeper, const Shirts& worn, int usual) {
  if (usual && StandsOut(usual, worn)) return usual;
  const auto whose = is_keeper ? PlayerAvatarType::GoalKeeper : PlayerAvatarType::FieldPlayer;
  for (const ItemData& item : ItemDataManager::AllData())
    if (item.avatar_part_type == ItemAvatarPartType::SHIRT && item.avatar_player_type == whose && StandsOut(item.id, worn)) return item.id;
  return usual;   // there are more colours than sides
}
// A rival who can't be told from those who are there already brings another shirt, as guests do.
static UniformItemSet ChangeFor(const Shirts& worn, UniformItemSet items, bool is_keeper) {
  if (StandsOut(items.shirt_item_id, worn)) return items;
  if (!is_keeper) items.pants_item_id = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_PANTS")->intValue;
  const int usual = is_keeper ? 0 : GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_SHIRT")->intValue;
  if (const int shirt = FindShirt(is_keeper, worn, usual)) items.shirt_item_id = shirt;
  return items;
}
static UniformImage PaintWhole(const UniformItemSet& items, bool is_keeper) {
  return Paint({items.pants_item_id, items.shirt_item_id, items.socks_item_id, items.shoes_item_id, is_keeper ? items.gloves_item_id : -1});
}
static Kit Against(const Shirts& worn, const UniformItemSet& items, bool is_keeper) {
  const UniformItemSet brought = ChangeFor(worn, items, is_keeper);
  return {PutOn(brought, is_keeper), PaintWhole(brought, is_keeper)};
}
// For its guild, as long as its colours can be told from the rest.
static Kit Against(const Shirts& worn, const UniformItemSet& items, const GuildUniformItems* guild, bool is_keeper) {
  if (!guild) return Against(worn, items, is_keeper);
  const Kit kit{PutOn(items, is_keeper), std::make_shared<const engine::Pixels>(UniformTextures::GenerateGuildUniform(items, *guild))};
  const auto shirt = ShirtColors::Of(*kit.image);
  return shirt && StandsOut(*shirt, worn) ? WithNumberOf(guild, kit) : Against(worn, items, is_keeper);
}
Kit Kit::OfOpponent(const UniformItemSet& items, bool is_keeper) {
  return {PutOn(ChangeFor(OurShirts(), items, is_keeper), is_keeper), LoadUniformTextureCommon(items, !is_keeper)};
}
UniformImage Kit::LoadUniformTextureCommon(const UniformItemSet& uniform, bool isFieldPlayer) {
  return PaintWhole(ChangeFor(OurShirts(), uniform, !isFieldPlayer), !isFieldPlayer);
}

// ---- whole sides

static UniformItemSet ItemsOf(const Team& team, bool is_keeper) {
  if (auto& opponent = team.mTeamSource)
    return opponent->user.UniformItemSetFor(is_keeper ? FootballerPositionType::GK : FootballerPositionType::FW);
  auto& club = team.mNpcTeamSource;
  auto uniform = club ? (is_keeper ? club->keeper_uniform : club->field_uniform) : std::nullopt;
  return uniform.value_or(UniformAvatarInfomation()).ToItemSet();
}
// Their keeper looks like nobody, not even like his own side.
Kit Kit::OfTeam(const Team& team, bool is_keeper) {
  if (team.mTeamType == TeamDefine::PLAYER) return OfClub(is_keeper, team.mIsUseGuildUniform);
  struct Painted {
    UniformItemSet field, keeper;
    std::optional<GuildKit> guild;
    UniformImage ours, our_keeper;
    bool is_rival = false;
    Kit kits[2];
  };
  static Painted last;
  const UniformItemSet field = ItemsOf(team, false), keeper = ItemsOf(team, true);
  const auto& guild = team.mGuildKit;
  const UniformImage ours = OurImage(false), our_keeper = OurImage(true);
  const bool is_rival = team.mTeamType == TeamDefine::OPPOSE;   // a club that is only looked at wears its own
  const bool is_known = last.kits[0].image && last.field == field && last.keeper == keeper && last.guild == guild &&
                        last.ours == ours && last.our_keeper == our_keeper && last.is_rival == is_rival;
  if (is_known) return last.kits[is_keeper];
  const Kit theirs = Against(is_rival ? OurShirts() : Shirts(), field, guild ? &guild->field : nullptr, false);
  const Shirts worn = is_rival ? ShirtsOf({ours, our_keeper, theirs.image}) : Shirts();
  last = {field, keeper, guild, ours, our_keeper, is_rival, {theirs, Against(worn, keeper, guild ? &guild->keeper : nullptr, true)}};
  return last.kits[is_keeper];
}
Kit Kit::TriedOn(const UniformItemSet& items, bool is_keeper) {
  return {PutOn(items, is_keeper), FastCreateUserUniformTexture(items, !is_keeper)};
}

UniformImage Kit::FastCreateUserUniformTexture(const UniformItemSet& uniform, bool isFieldPlayer) {
  const UniformItemSet& worn = isFieldPlayer ? Club().field_uniform_items : Club().keeper_uniform_items;
  auto changed = [&](int UniformItemSet::*part) { return uniform.*part == worn.*part ? -1 : uniform.*part; };
  return Paint({changed(&UniformItemSet::pants_item_id), changed(&UniformItemSet::shirt_item_id),
                changed(&UniformItemSet::socks_item_id), changed(&UniformItemSet::shoes_item_id),
                isFieldPlayer ? -1 : changed(&UniformItemSet::gloves_item_id)},
               *ClubImage(!isFieldPlayer, false));
}

}  // namespace game
