#pragma once
// What others have done that a club should know: it finds a line about it when it looks.
#include <string>
#include <string_view>

#include "server/call.h"

namespace game::server {

struct News {
  std::string_view type;        // a game constant: "NOTICE_TYPE_GUILD_JOIN"
  int value = 0;                // whom or what it is about
  std::string club, guild;      // their names
  int round = 0;                // of a cup, whose CupName::Key() is the value
};
void Notify(const Call& call, int user, const News& news);

}  // namespace game::server
