#pragma once
// What waits for the player at home: missions, the mailbox, and the bonus of the day.
#include "game/data/award_item.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/user_progress.h"
#include "game/net/api_requester.h"

namespace jqx_login_bonus { class JqxLoginBonusRequest; class JqxLoginBonusResponse; }
namespace mission {
class GetUserMissionPresentsRequest;
class GetUserMissionPresentsResponse;
class GetUserMissionsRequest;
class GetUserMissionsResponse;
}
namespace notice {
class GetUserNoticesRequest;
class GetUserNoticesResponse;
class SaveUserAllNoticeRequest;
class SaveUserAllNoticeResponse;
class SaveUserNoticesRequest;
class SaveUserNoticesResponse;
}

namespace game {

// Both hand what they bring to the session: GameStateManager::mUserMissions.
class GetUserMissionsApiRequester
    : public ApiRequesterGateway<mission::GetUserMissionsRequest, mission::GetUserMissionsResponse> {
 public:
  GetUserMissionsApiRequester();

 private:
  void onSuccess(const mission::GetUserMissionsResponse& reply) override;
};
class GetUserMissionPresentsApiRequester
    : public ApiRequesterGateway<mission::GetUserMissionPresentsRequest, mission::GetUserMissionPresentsResponse> {
 public:
  explicit GetUserMissionPresentsApiRequester(int user_mission_id);   // receives the reward of one that is done
  UserMission ReceivedMission;

 private:
  void onSuccess(const mission::GetUserMissionPresentsResponse& reply) override;
};

struct UserNotice {
  int Id = 0, UserId = 0, NoticeType = 0, NoticeValue1 = 0, NoticeValue2 = 0, TargetType = 0, TargetValue = 0, Cnt = 0;
  int PresentReasonId = 0, ReadFlag = 0;                 // 1: the present is received
  std::string ReceiveEndTime, LastUpdated, Created;      // UTC; without an end it waits for ever
};
enum class NoticeFilterType { ALL, NOTREAD, READ };

class GetUserNoticesApiRequester
    : public ApiRequesterGateway<notice::GetUserNoticesRequest, notice::GetUserNoticesResponse> {
 public:
  GetUserNoticesApiRequester(int limit, int offset, NoticeFilterType filter);
  const int mLimit, mOffset;
  const NoticeFilterType mFilterType;
  std::vector<UserNotice> mUserNotices;   // a page of them
  int mTotalCount = 0;                    // of the filter, on all pages

 private:
  void onSuccess(const notice::GetUserNoticesResponse& reply) override;
};
// Receives what one of them brings: an item, a footballer or neither.
class SaveUserNoticesApiRequester
    : public ApiRequesterGateway<notice::SaveUserNoticesRequest, notice::SaveUserNoticesResponse> {
 public:
  explicit SaveUserNoticesApiRequester(int id);
  const int mId;
  int mLeft = 0;                        // of what it brings: the bag has no room for it, so that it still waits
  OwnedFootballerData mUserFootballer;
  bool mIsInClubHouse = false;          // he is: the squad has no place for him

 private:
  void onSuccess(const notice::SaveUserNoticesResponse& reply) override;
};
// All of them.
class SaveUserAllNoticeApiRequester
    : public ApiRequesterGateway<notice::SaveUserAllNoticeRequest, notice::SaveUserAllNoticeResponse> {
 public:
  SaveUserAllNoticeApiRequester();
  std::vector<AwardItem> mPresents;   // what they brought: items, then footballers
  std::vector<AwardItem> mGuests;     // those of them for whom the squad has no place

 private:
  void onSuccess(const notice::SaveUserAllNoticeResponse& reply) override;
};

// A day of a schedule.
struct LoginBonuses {
  int schedule_id = 0, day = 0;
  std::string status;          // "yet", "now": stamped by this login, or "done"
  int64_t received_date = 0;   // seconds since 1970, UTC
  int sort_number = 0;         // of the schedule
  FIELDS(schedule_id, day, status, received_date, sort_number)
};
class GetJqxLoginBonusApiRequester
    : public ApiRequesterGateway<jqx_login_bonus::JqxLoginBonusRequest, jqx_login_bonus::JqxLoginBonusResponse> {
 public:
  GetJqxLoginBonusApiRequester();
  std::vector<LoginBonuses> Bonuses;

 private:
  void onSuccess(const jqx_login_bonus::JqxLoginBonusResponse& reply) override;
};

}  // namespace game
