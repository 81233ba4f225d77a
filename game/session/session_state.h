#pragma once
// What the running game knows: the club with its footballers and decks, and what screens leave for each other. There is
// one per process. GameStateManager fills it after the login and empties it on the way back to the title; everybody
// calls all of it by that name:
//
//   if (auto& club = GameStateManager::mUserData.mValue()) Show(club->club_name);
#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/data/award_item.h"
#include "game/models/cups.h"
#include "game/models/left_match.h"
#include "game/models/owned_footballer_info.h"
#include "game/models/records.h"
#include "game/models/team_data.h"
#include "game/models/user_badges.h"
#include "game/models/user_data.h"
#include "game/session/game_state_param.h"
#include "game/session/item_stack.h"
#include "game/session/pvp_tournament_info.h"

namespace game {

// Records of features, which define them.
struct AdStatus;
struct CupInfoAll;
struct UserAbroad;
struct UserMission;

struct SessionState {
  enum class GameMode {
    None = -1, Top, Career, Cup, Guild, FriendlyMatch, Opening, Arena, ClubInformation, PvpTournament, Pvp1Day
  };
  enum class CareerMatchType { Official, Friend, Raid };
  enum class FriendlyMatchType { Friend, Free };
  enum class ArenaMatchType { None, League, Promotion, Ranking, Practice };
  enum class FriendSceneEntryType { NORMAL, NEWS_FRIEND_PROPOSE, NEWS_FRIEND_ACCEPT };
  enum class CostType { Training, Match, Kind };
  enum class MissionStatus { NotClear, Clear, Received };

  static inline int m_userId = 0;                                 // of the club that has logged in; 0: none

  // The club. Empty until a game has started, and after it has ended.
  static GameStateParam<std::shared_ptr<UserData>> mUserData;
  static GameStateParam<Records<TeamData>> mTeamData;
  static GameStateParam<OwnedFootballers> mOwnedFootballerData;
  static GameStateParam<std::vector<int>> mFomationData;          // the formations that it knows
  static ItemStackParam mItemStack;
  static std::vector<AwardItem> mKeptInBox;                       // the bag had no room for it, and nobody has told the player
  static std::vector<LeftMatch> mLeftMatches;                     // that he hasn't read of, as every reply tells
  static GameStateParam<Records<UserMission>> mUserMissions;
  static std::vector<int> mUserRegionGroup;
  static std::optional<UserBadges> mUserBadge;
  static Records<UserAbroad> mUserAbroads;
  static Records<AdStatus> mAdStatuses;
  static std::string mWebsocketJwt;                               // opens the chat; never in a log

  // What is being played.
  static inline GameMode mGameMode = GameMode::None;
  static inline CareerMatchType mIsCareerMatchType = CareerMatchType::Official;
  static inline FriendlyMatchType mIsFriendlyMatchType = FriendlyMatchType::Friend;
  static inline ArenaMatchType mArenaMatchType = ArenaMatchType::None;
  static inline bool mIsStartGame = false;                        // a match is about to begin
  static inline bool mIsReMatch = false;
  static inline bool mFormationEditIs2ndHalf = false;             // the line-up is changed at half time
  static std::shared_ptr<UserData> mTutorialUserDataPrev;         // the club before its first match; none afterwards
  static CupInfoAll mCurrentCupData;
  static PvpTournamentInfo mCurrentPvpTournamentData;
  static std::map<int, int> mEnteredDecks;                        // by tournament, as the server has told last
  static inline bool mIsFirstEntry = false;                       // into the present tournament
  static inline bool mIsDeckSignUp = false;                       // the line-up is open, to sign up for it

  static constexpr int DAILYTRAINING_HURDLE_MAX = 7;
  static inline int SelectedTrainingId = 0, mDailyTrainingGameId = 0;   // 0: none
  static std::string mDailyTrainingTransactionKey;
  static inline int mDailyTrainingTotalPoint = 0, mDailyTrainingMaxPoint = 0;
  static std::array<bool, DAILYTRAINING_HURDLE_MAX> mDailyTrainingClearFlag;

  // What the next screen is to show.
  static inline bool mIsClubInformation = false;                  // the formation screen is opened from a club's page
  static inline int mOthersButtonIndex = 0;
  static inline int mGachaJumpScheduleId = 0, mGachaScrollScheduleId = 0;
  static inline int mShopDrawType = 1, mShopItemId = 0;
  static inline bool mUnreceivedLoginBonus = false;
  static std::string mCompulsoryNotice;                           // runs through the header
  static inline bool m_advertiseModeTimerEnable = false;          // an idle screen will begin to advertise
  static inline bool m_CanTouchSecretaryWindow = false;

  // Features that this build leaves out.
  static constexpr bool disableRematchFlag = true, disableInviteFlag = false, disableUnionFlag = false;
  static constexpr bool disableOthersFlag = false, disableDivisionFlag = true;

 protected:
  static std::vector<CurrentCup> m_entryCups;
};

}  // namespace game
