#include "game/net/command.h"

#include <cctype>

#include "engine/core/fields.h"

namespace engine {
template <> constexpr int kLastOf<game::Network::Command> = static_cast<int>(game::Network::Command::Kind);
}

namespace game::Network {

// "GetURLRedirect" is "get_url_redirect": a word begins at a capital after a small letter, and at a run's last capital.
static std::string InSmallLetters(std::string_view name) {
  std::string url;
  for (size_t i = 0; i < name.size(); ++i) {
    bool capital = std::isupper(name[i]);
    bool after_small = i > 0 && !std::isupper(name[i - 1]);
    bool before_small = i > 0 && i + 1 < name.size() && std::islower(name[i + 1]);
    if (capital && (after_small || before_small)) url += '_';
    url += static_cast<char>(std::tolower(name[i]));
  }
  return url;
}

std::string GetUrl(Command command) {
  switch (command) {
    case Command::GetUseItemFootballerGiveSkill: return "use_item_footballer_give_skill";
    case Command::GetUseItemFootballerDelSkill: return "use_item_footballer_del_skill";
    case Command::StartArenaLeagueMatch: return "start_arena_match";
    case Command::SaveArenaLeagueMatch: return "save_arena_match";
    case Command::GetSocialFriendShips: return "get_social_friendships";
    case Command::SetDispSocialFriends: return "set_disp_social_friend";
    case Command::SaveUserAtiveDomain: return "save_user_active_domain";
    case Command::GetPvPInfo: return "get_pvp_info";
    case Command::GetJqxLoginBonus: return "jqx_login_bonus";
    case Command::SaveUserAllNotices: return "save_user_all_notice";
    case Command::StartPvp1DayStart: return "start_pvp1day_start";
    case Command::SavePvp1DayEntry: return "save_pvp1day_entry";
    default: break;
  }
  std::string_view name = engine::EnumName(command);
  if (name.empty() || command == Command::SavePvp1DayMatch || command > Command::GetBigPvpMatchOpponent)
    throw std::out_of_range("no address for command " + std::to_string(static_cast<int>(command)));
  return InSmallLetters(name);
}

}  // namespace game::Network
