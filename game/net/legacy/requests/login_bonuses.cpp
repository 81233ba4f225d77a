#include "game/net/legacy/requests/login_bonuses.h"

#include <nlohmann/json.hpp>

#include "game/data/string_format.h"
#include "game/save/json_helper.h"

namespace game {

template <class T> static std::optional<T> Part(const engine::Json& reply, const char* key) {
  T part;
  const auto found = reply.find(key);
  if (found == reply.end() || found->is_null() || !JsonHelper::FromJson(reply, part, key)) return {};
  return part;
}

LoginBonusParts LoginBonusParts::Read(const engine::Json& reply) {
  LoginBonusParts all;
  if (!reply.is_object()) return all;
  const auto days = reply.find("login_bonuses");
  all.mTodayFirstPlay = days != reply.end() && !days->is_null();
  all.mNormal = Part<LoginFiveDays>(reply, "login_bonuses");
  all.mSpecial = Part<std::vector<LoginBonusSpecial>>(reply, "login_specials");
  all.mContinue = Part<std::vector<LoginBonusContinue>>(reply, "login_continues");
  all.mComeback = Part<LoginComebacks>(reply, "login_comebacks");
  if (all.mSpecial)
    for (auto& special : *all.mSpecial) special.description = Utility::WithLineBreaks(special.description);
  return all;
}

}  // namespace game
