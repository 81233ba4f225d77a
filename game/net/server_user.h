#pragma once
// The club as the server last described it, with all that the client's own UserData leaves out.
#include "game/data/tables/uniform_item_set.h"

namespace common { class UserData; }

namespace game {

struct ServerUser {
  static common::UserData* s_User();   // none before the first reply that carried one
  static void Set(const common::UserData& record);

  // What the club wears, once it has logged in. Setting them changes the record too; without one it does nothing.
  static void TakeUniforms();          // from the record
  static const UniformItemSet& s_UserFieldUniformItemSet();
  static void s_UserFieldUniformItemSet(const UniformItemSet& set);
  static const UniformItemSet& s_UserKeeperUniformItemSet();
  static void s_UserKeeperUniformItemSet(const UniformItemSet& set);
  static void SClubEmblemItemIdSetProperty(int item_id);
};

}  // namespace game
