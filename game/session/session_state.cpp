#include "game/session/session_state.h"

#include "game/models/cup_info.h"

namespace game {

GameStateParam<std::shared_ptr<UserData>> SessionState::mUserData;
GameStateParam<Records<TeamData>> SessionState::mTeamData;
GameStateParam<OwnedFootballers> SessionState::mOwnedFootballerData;
GameStateParam<std::vector<int>> SessionState::mFomationData;
ItemStackParam SessionState::mItemStack;
std::vector<AwardItem> SessionState::mKeptInBox;
std::vector<LeftMatch> SessionState::mLeftMatches;
GameStateParam<Records<UserMission>> SessionState::mUserMissions;
std::vector<int> SessionState::mUserRegionGroup;
std::optional<UserBadges> SessionState::mUserBadge;
Records<UserAbroad> SessionState::mUserAbroads;
Records<AdStatus> SessionState::mAdStatuses;
std::string SessionState::mWebsocketJwt;
std::shared_ptr<UserData> SessionState::mTutorialUserDataPrev;
CupInfoAll SessionState::mCurrentCupData;
PvpTournamentInfo SessionState::mCurrentPvpTournamentData;
std::map<int, int> SessionState::mEnteredDecks;
std::string SessionState::mDailyTrainingTransactionKey;
std::array<bool, SessionState::DAILYTRAINING_HURDLE_MAX> SessionState::mDailyTrainingClearFlag;
std::string SessionState::mCompulsoryNotice;
std::vector<CurrentCup> SessionState::m_entryCups;

}  // namespace game
