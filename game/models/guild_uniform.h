#pragma once
// A guild's kit, by its guild items.
#include "engine/core/fields.h"

namespace game {

struct GuildUniformItems {
  int shirt_guild_item_id = 0, pants_guild_item_id = 0, socks_guild_item_id = 0, shoes_guild_item_id = 0;
  int gloves_guild_item_id = 0;
  FIELDS(shirt_guild_item_id, pants_guild_item_id, socks_guild_item_id, shoes_guild_item_id, gloves_guild_item_id)
  bool operator==(const GuildUniformItems&) const = default;
};
struct FieldGuildUniformItems : GuildUniformItems {
  bool operator==(const FieldGuildUniformItems&) const = default;
};
struct KeeperGuildUniformItems : GuildUniformItems {
  bool operator==(const KeeperGuildUniformItems&) const = default;
};
struct GuildKit {
  FieldGuildUniformItems field;
  KeeperGuildUniformItems keeper;
  bool operator==(const GuildKit&) const = default;
};

}  // namespace game
