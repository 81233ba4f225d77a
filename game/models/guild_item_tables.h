#pragma once
// What guilds have of their own: clothing and emblems, and the stacks that a new guild begins with.
#include "game/data/manager_base.h"
#include "game/data/tables/item_tables.h"
#include "game/models/guild.h"

namespace game {

struct GuildItemsData : DataBasis {
  enum Category { CLOTHING = 1, EMBLEM };   // others have no picture
  int id = 0;
  std::string name;
  int category = 0;
  std::string description, image;
  int seq = 0;
  ItemAvatarPartType avatar_part_type = ItemAvatarPartType::NONE;
  PlayerAvatarType avatar_player_type = PlayerAvatarType::FieldPlayer;
  int avatar_number_id = 0, assetbundle_no = 0;
  std::string texture_name, texture_assetbundle_no;
  FIELDS(id, name, category, description, image, seq, avatar_part_type, avatar_player_type, avatar_number_id,
         assetbundle_no, texture_name, texture_assetbundle_no)

  // Pictures, by the names of sprites; empty without one.
  std::string LoadImage() const;
  std::string LoadIcon() const { return LoadImage(); }
  std::string LoadTexture() const;   // of clothing: the cloth itself
};

// Which guild items to list, in their order of display. A part of 0 means all parts; the player matters for clothing
// alone.
struct GuildItemFilter {
  static constexpr int ALL = -1;
  int category = ALL, part = 0, player = 0;
  bool Takes(const GuildItemsData& item) const;
};
class GuildItemsDataManager : public ManagerBase<GuildItemsDataManager, GuildItemsData> {
 public:
  GuildItemsDataManager();
  static std::vector<MasterRow<GuildItemsData>> MakeList(const GuildItemFilter& filter);
};

struct GuildInitialItemStacksData : DataBasis {
  int id = 0, guild_item_id = 0, cnt = 0;
  FIELDS(id, guild_item_id, cnt)
};
class GuildInitialItemStacksDataManager
    : public ManagerBase<GuildInitialItemStacksDataManager, GuildInitialItemStacksData> {
 public:
  GuildInitialItemStacksDataManager();
  static std::vector<GuildItemStack> MakeListForGuildItemStack(const GuildItemFilter& filter);
};

}  // namespace game
