#pragma once
// Everything that the client can ask of the game server, by number.
#include "game/save/enum_values.h"

namespace game::Network {

enum class Command : int {
  GetURLRedirect = 0, GetIpCountry = 1, GetApplicationStatus = 2, GetMasterVersions = 3, Login = 4,
  CreateDummyUser = 5, SaveUser = 6, SaveUseAgreement = 7, SignUp = 8, GetUser = 9, GetUserList = 10, GetBadge = 11,
  GetUserNotices = 12, SaveUserNotices = 13, GetUserBoxItems = 14, ReceiveUserBoxItem = 15, SellUserBoxItem = 16,
  GetUserBoxHistories = 17, GetUserTeam = 18, SaveUserTeam = 19, SaveUserFootballer = 20, AssignBonusPoints = 21,
  GetUserFootballerStocks = 22, SendUserFootballerStocks = 23, ReceiveUserFootballerStocks = 24, GetCareerStats = 25,
  GetAreaStats = 26, GetLeagueStats = 27, SaveEntryLeague = 28, RetireLeague = 29, GetCareerMatchOpponent = 30,
  GetLeagueMatchOpponent = 31, StartCareerMatch = 32, StartLeagueMatch = 33, StartCareerMatchServer = 34,
  SaveDummyCareerMatch = 35, SaveDummyLeagueMatch = 36, SaveDummyCareerMatchServer = 37, UseRematchCareerMatch = 38,
  SaveCareerMatch = 39, SaveLeagueMatch = 40, GetCareerRaidMatchOpponent = 41, RetireRaid = 42,
  StartCareerRaidMatch = 43, StartCareerRaidMatchServer = 44, SaveDummyRaidMatch = 45, SaveDummyRaidMatchServer = 46,
  UseRematchRaidMatch = 47, SaveCareerRaidMatch = 48, GetUserCareerRaidResults = 49, GetDailyTraining = 50,
  StartDailyTraining = 51, SaveDailyTraining = 52, UseCoach = 53, GetAbroadTraining = 54, UseAbroadTicket = 55,
  GetAbroadFootballer = 56, GetPossibilityCup = 57, SaveEntryCup = 58, GetCupInfo = 59, SaveCupResultViewed = 60,
  GetCupMatchOpponent = 61, GetCupHelpers = 62, StartCupMatch = 63, StartCupMatchServer = 64, SaveCupMatch = 65,
  SaveCupMatchServer = 66, GiveUpCupMatch = 67, GetCupRankUsers = 68, GetUserCupResults = 69, GetUserCupStats = 70,
  GetUserCupHelperSetting = 71, SaveUserCupHelperSetting = 72, SaveUserCupHelperFootballer = 73, CancelCupEntry = 74,
  GetGuildCupInfo = 75, GetGuildCupMatchOpponent = 76, GetGuildCupHelpers = 77, StartGuildCupMatch = 78,
  StartGuildCupMatchServer = 79, SaveGuildCupMatch = 80, SaveGuildCupMatchServer = 81, UseRematchGuildCup = 82,
  ChangeGuildCupMatchOpponent = 83, GetGuildCupRanks = 84, GetGuildCupResults = 85,
  GetUserGuildCupHelperSetting = 86, SaveUserGuildCupHelperSetting = 87, GetFriendMatchOpponents = 88,
  StartFriendMatch = 89, StartFriendMatchServer = 90, SaveFriendMatch = 91, SaveFriendMatchServer = 92,
  GetFriendCandidates = 93, GetFriendships = 94, ProposeFriendships = 95, WithdrawFriendshipProposals = 96,
  AcceptFriendshipProposals = 97, DeclineFriendshipProposals = 98, CancelFriendships = 99, SaveFriendChat = 100,
  GetTeacherCandidates = 101, GetTeacherDisciples = 102, ProposeDisciples = 103, CancelDisciples = 104,
  TeacherDiscipleSpreadResult = 105, Cheering = 106, GetChatMember = 107, GetFriendChatRooms = 108,
  GetCheeringHistories = 109, GuildSignUp = 110, GetGuild = 111, SaveGuild = 112, GetGuildUsers = 113,
  GetGuildCandidates = 114, ProposeGuildJoins = 115, WithdrawGuildJoinProposals = 116,
  AcceptGuildJoinProposals = 117, DeclineGuildJoinProposals = 118, CancelGuildUsers = 119,
  GetGuildUserProposals = 120, GuildScoutConditionSetting = 121, WithdrawGuildScoutConditionSetting = 122,
  GetGuildScoutCandidates = 123, ProposeGuildScouts = 124, WithdrawGuildScoutProposals = 125,
  AcceptGuildScoutProposals = 126, DeclineGuildScoutProposals = 127, ForcedWithdrawGuilds = 128,
  GetGuildItemStacks = 129, SendGuildBoxes = 130, GetGuildBoxItems = 131, ReceiveGuildBoxItem = 132,
  GetGuildBoxHistories = 133, GetGuildAchievements = 134, GetGuildNotices = 135, GetUserNicknames = 136,
  SaveUserNicknames = 137, GetUserAchievements = 138, ReceiveAchievementAward = 139, GetPlayGachas = 140,
  PlayGacha = 141, CancelRetryGacha = 142, ResetBoxGacha = 143, GetGachaHistories = 144, GetDeviceModelInfo = 145,
  GetUserItemStacks = 146, UseItem = 147, SellItem = 148, UseItemFootballerStatusReset = 149,
  GetUseItemFootballerGiveSkill = 150, GetUseItemFootballerDelSkill = 151, PurchaseShopItem = 155,
  GetUserShops = 158, GetShopHistories = 159, GetUserExchanges = 160, ExchangeMedalItem = 161,
  GetExchangeHistories = 162, SendGift = 163, GetTrade = 164, ProposeTrade = 165, AcceptTrade = 166,
  CancelTrade = 167, SpreadResult = 168, SaveUserPassword = 169, ChangeUserTerminal = 170,
  SaveUserActiveDivision = 171, GetArenaInfo = 172, StartArenaLeagueMatch = 173, SaveArenaLeagueMatch = 174,
  GetArenaMatchOpponents = 175, SelectArenaMatchOpponent = 176, DeleteArenaMatchOpponents = 177,
  RetireArenaMatch = 178, GetArenaRanking = 179, SaveArenaInfoAlreadyRead = 180,
  GetArenaPracticeMatchOpponents = 181, GetArenaGachaInfo = 182, PlayArenaGacha = 183,
  GetArenaMatchResultHistories = 184, SocialLogin = 185, SocialUserLoginCheck = 186, SocialChangeUserTerminal = 187,
  SocialUserInfo = 188, GetMasterPacks = 189, GetSocialFriendShips = 190, SetDispSocialFriends = 191,
  ProposeSocialFriendships = 192, GetUserSnsFriendAwards = 193, GetUserExchangeTickets = 194,
  ExchangeTicketItem = 195, UseItemLimitBreak = 196, SaveUserContentStatus = 197, AddUserFootballer = 198,
  Awakening = 199, SaveUserAdStatus = 200, SaveUserAtiveDomain = 202, UseItemFootballerDelSkill = 203,
  GetPvPInfo = 204, GetUserPvpTeam = 205, SaveUserPvpTeam = 206, SavePvpEntry = 207, GetPvpRanking = 208,
  GetPvpMatchOpponent = 209, StartPvpMatch = 210, SavePvpMatch = 211, GetPvpRankingHistories = 212,
  GetPvpRankingDetailHistories = 213, GetUserPvpNotices = 214, SaveUserPvpNotices = 215, CheckUserPvpTeam = 216,
  AccountDelete = 217, GetWeeklyRanking = 218, GetTotalRanking = 219, GetBeforeWeeklyRanking = 220,
  GetZQUserProfile = 221, CheckPvpRegulation = 222, UseItemExpGain = 223, GetUserMissions = 224,
  GetJqxLoginBonus = 225, GetUserMissionPresents = 226, SaveUserAllNotices = 227, UseItemResetStatus = 228,
  UseItemOverwriteSkill = 229, PlayItemGacha = 230, StartPvp1DayStart = 231, SavePvp1DayEntry = 232,
  SavePvp1DayMatch = 233, GetBigPvpMatchOpponent = 234, GetUserPvp1DayResult = 235, GetUserPvp1DayLogs = 236,
  GetPvp1DayRanking = 237, GetPvp1DayEntry = 238, Kind = 239,   // closes the list
};

}  // namespace game::Network

namespace game {

struct UrlAttribute : LabelAttributeBase {};   // the end of an address
struct UrlAttributeExtensions {
  // "get_user_item_stacks" for GetUserItemStacks. Throws std::out_of_range for a member without one.
  template <class E> static const std::string& GetUrl(E member) {
    return LabelAttributeBase::Get<UrlAttribute>(member);
  }
};
template <> struct Carried<UrlAttribute, Network::Command> {
  static const Listed<UrlAttribute, Network::Command> list;
};

// What a call has to do with the club.
enum class CallKind {
  Report,   // tells what the club has now, and can be sent again at any time
  Look,     // at something else, whose answer may come only once: some end a match that the player has left, say
  Change,
};
CallKind KindOfCall(Network::Command command);

// After the others, the menu still shows the values from before the match.
bool IsUpdateMenuUserParam(Network::Command command);

}  // namespace game
