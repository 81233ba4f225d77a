#pragma once
// What a club wears, by its items: a kit for field players and one for the keeper.
#include <string>
#include <string_view>

#include "engine/core/field_list.h"

namespace game {

struct UniformAvatarInfomation;
enum class PlayerAvatarType : int32_t { FieldPlayer, GoalKeeper, Kind };

struct UniformItemSet {
  int shirt_item_id = 0, pants_item_id = 0, socks_item_id = 0, shoes_item_id = 0, gloves_item_id = 0;   // 0: none
  FIELDS(shirt_item_id, pants_item_id, socks_item_id, shoes_item_id, engine::MayLack(gloves_item_id))
  bool operator==(const UniformItemSet&) const = default;

  PlayerAvatarType GetPlayerType() const;   // whose shirt it is; a field player's when nobody knows the item
  bool IsValid() const;                     // whole, each item in its place, and all for the same player
  bool CheckUse(int item_id) const;         // it is one of the five
  void SetupUniform(UniformAvatarInfomation& worn) const;   // puts it on; items that nobody knows are left out
};

// The form in which the server keeps a uniform. Only the gloves may be missing; any other text that lacks a part, or is
// no such text, reads as an empty set.
UniformItemSet GetUserUniformItemSet(std::string_view text);
std::string GetUserUniformItemSetJsonString(const UniformItemSet& set);


// The kits of other clubs.
struct FieldUniformItems : UniformItemSet {};
struct KeeperUniformItems : UniformItemSet {};

}  // namespace game
