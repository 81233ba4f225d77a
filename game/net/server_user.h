#pragma once
// The club as the server last described it, with all that the client's own UserData leaves out.
#include "game/net/user_data.h"

namespace common { class UserData; }

namespace game {

struct ServerUser {
  static common::UserData* s_User();   // none before the first reply that carried one
  static void Set(const common::UserData& record);

  // What the club wears, once it has logged in. Setting them changes the record too; without one it does nothing.
  static void TakeUniforms();          // from the record
  static const UniformItemSet& FieldUniform();
  static const UniformItemSet& KeeperUniform();
  static void SetFieldUniform(const UniformItemSet& set);
  static void SetKeeperUniform(const UniformItemSet& set);
};

}  // namespace game
