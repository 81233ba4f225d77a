#include "game/net/command.h"

#include <cctype>

#include "engine/core/fields.h"

namespace engine {
template <> constexpr int kLastOf<game::Network::Command> = static_cast<int>(game::Network::Command::Kind);
}

namespace game {

using Network::Command;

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

// Some are only called in the form of the schemas.
static bool HasUrl(Command command) {
  const bool is_newer = command > Command::GetBigPvpMatchOpponent && command <= Command::GetPvp1DayEntry;
  return command != Command::SavePvp1DayMatch && !is_newer && command != Command::Kind;
}

static Listed<UrlAttribute, Command> Urls() {
  Listed<UrlAttribute, Command> urls{
      {Command::GetUseItemFootballerGiveSkill, {"use_item_footballer_give_skill"}},
      {Command::GetUseItemFootballerDelSkill, {"use_item_footballer_del_skill"}},
      {Command::StartArenaLeagueMatch, {"start_arena_match"}},
      {Command::SaveArenaLeagueMatch, {"save_arena_match"}},
      {Command::GetSocialFriendShips, {"get_social_friendships"}},
      {Command::SetDispSocialFriends, {"set_disp_social_friend"}},
      {Command::SaveUserAtiveDomain, {"save_user_active_domain"}},
      {Command::GetPvPInfo, {"get_pvp_info"}},
      {Command::GetJqxLoginBonus, {"jqx_login_bonus"}},
      {Command::SaveUserAllNotices, {"save_user_all_notice"}},
      {Command::StartPvp1DayStart, {"start_pvp1day_start"}},
      {Command::SavePvp1DayEntry, {"save_pvp1day_entry"}},
  };
  for (auto& [number, name] : engine::EnumNames<Command>()) {
    const Command command{number};
    if (HasUrl(command)) urls.try_emplace(command, UrlAttribute{InSmallLetters(name)});
  }
  return urls;
}
const Listed<UrlAttribute, Command> Carried<UrlAttribute, Command>::list = Urls();

CallKind KindOfCall(Command command) {
  switch (command) {
    case Command::GetUser:
    case Command::GetBadge:
    case Command::GetUserNotices:
    case Command::GetUserTeam:
    case Command::GetUserFootballerStocks:
    case Command::GetUserNicknames:
    case Command::GetPlayGachas:
    case Command::GetUserItemStacks:
    case Command::GetUserShops:
    case Command::GetUserExchanges:
    case Command::GetUserExchangeTickets:
    case Command::GetUserMissions:
    case Command::GetPvp1DayEntry: return CallKind::Report;
    case Command::GetUserMissionPresents:   // they give something, or use it up
    case Command::GetUseItemFootballerGiveSkill:
    case Command::GetUseItemFootballerDelSkill: return CallKind::Change;
    case Command::CheckPvpRegulation:
    case Command::CheckUserPvpTeam: return CallKind::Look;
    default: return engine::EnumName(command).starts_with("Get") ? CallKind::Look : CallKind::Change;
  }
}

bool IsUpdateMenuUserParam(Command command) {
  switch (command) {
    case Command::SaveCupMatch:
    case Command::SaveFriendMatch:
    case Command::SaveDummyCareerMatch:
    case Command::SaveDummyRaidMatch:
    case Command::SaveGuildCupMatch: return false;
    default: return true;
  }
}

}  // namespace game
