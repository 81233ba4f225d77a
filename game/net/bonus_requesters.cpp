#include "game/net/bonus_requesters.h"

#include "engine/core/each.h"
#include "game/data/constants.h"
#include "game/net/owned_footballer.h"
#include "game/session/session_state.h"
#include "proto/jqx_login_bonus.pb.h"
#include "proto/mission.pb.h"
#include "proto/notice.pb.h"

namespace game {

using Network::Command;

#define TAKE(message, name) record.name = message.name();

// ---- missions

static UserMission ToRecord(const mission::UserMission& message) {
  UserMission record;
  EACH(TAKE, message, id, user_id, mission_id, clear_count, status, last_updated, created)
  return record;
}
GetUserMissionsApiRequester::GetUserMissionsApiRequester()
    : ApiRequesterGateway(Command::GetUserMissions, "mission.MissionService.GetUserMissions") {}
void GetUserMissionsApiRequester::onSuccess(const mission::GetUserMissionsResponse& reply) {
  Records<UserMission> missions;
  for (auto& message : reply.user_missions()) missions.push_back(std::make_shared<UserMission>(ToRecord(message)));
  SessionState::mUserMissions.UpdateData(std::move(missions));
}

GetUserMissionPresentsApiRequester::GetUserMissionPresentsApiRequester(int user_mission_id)
    : ApiRequesterGateway(Command::GetUserMissionPresents, "mission.MissionService.GetUserMissionPresents") {
  request.set_user_mission_id(user_mission_id);
}
void GetUserMissionPresentsApiRequester::onSuccess(const mission::GetUserMissionPresentsResponse& reply) {
  if (!reply.has_user_mission()) throw std::runtime_error("a reward without its mission");
  ReceivedMission = ToRecord(reply.user_mission());
  auto missions = SessionState::mUserMissions.mValue();
  for (auto& known : missions)
    if (known->id == ReceivedMission.id) known = std::make_shared<UserMission>(ReceivedMission);
  SessionState::mUserMissions.UpdateData(std::move(missions));
}

// ---- the mailbox

static UserNotice ToRecord(const notice::UserNotice& message) {
  return {.Id = message.id(),
          .UserId = message.user_id(),
          .NoticeType = message.notice_type(),
          .NoticeValue1 = message.notice_value1(),
          .NoticeValue2 = message.notice_value2(),
          .TargetType = message.target_type(),
          .TargetValue = message.target_value(),
          .Cnt = message.cnt(),
          .PresentReasonId = message.present_reason_id(),
          .ReadFlag = message.read_flag(),
          .ReceiveEndTime = message.receive_end_time(),
          .LastUpdated = message.last_updated(),
          .Created = message.created()};
}
GetUserNoticesApiRequester::GetUserNoticesApiRequester(int limit, int offset, NoticeFilterType filter)
    : ApiRequesterGateway(Command::GetUserNotices, "notice.NoticeService.GetUserNotices"), mLimit(limit),
      mOffset(offset), mFilterType(filter) {
  request.set_limit(limit);
  request.set_offset(offset);
  request.set_filter_type(static_cast<notice::NoticeFilterType>(filter));
}
void GetUserNoticesApiRequester::onSuccess(const notice::GetUserNoticesResponse& reply) {
  for (auto& message : reply.user_notices()) mUserNotices.push_back(ToRecord(message));
  mTotalCount = reply.total_count();
}

SaveUserNoticesApiRequester::SaveUserNoticesApiRequester(int id)
    : ApiRequesterGateway(Command::SaveUserNotices, "notice.NoticeService.SaveUserNotices"), mId(id) {
  request.set_id(id);
}
void SaveUserNoticesApiRequester::onSuccess(const notice::SaveUserNoticesResponse& reply) {
  mLeft = reply.left();
  if (reply.has_user_footballer()) CopyFrom(mUserFootballer, reply.user_footballer());
  mIsInClubHouse = reply.in_club_house();
}

SaveUserAllNoticeApiRequester::SaveUserAllNoticeApiRequester()
    : ApiRequesterGateway(Command::SaveUserAllNotices, "notice.NoticeService.SaveUserAllNotice") {}
void SaveUserAllNoticeApiRequester::onSuccess(const notice::SaveUserAllNoticeResponse& reply) {
  const int item = GameConstantDataManager::Get("TARGET_TYPE_ITEM")->intValue;
  const int footballer = GameConstantDataManager::Get("TARGET_TYPE_PC_FOOTBALLER")->intValue;
  for (auto& got : reply.item()) mPresents.push_back({item, got.item_id(), got.cnt()});
  for (auto& got : reply.footballers()) {
    mPresents.push_back({footballer, got.footballer_id(), got.level()});
    if (got.in_club_house()) mGuests.push_back(mPresents.back());
  }
}

// ---- the bonus of the day

GetJqxLoginBonusApiRequester::GetJqxLoginBonusApiRequester()
    : ApiRequesterGateway(Command::GetJqxLoginBonus, "jqx_login_bonus.JqxLoginBonusService.JqxLoginBonus") {}
void GetJqxLoginBonusApiRequester::onSuccess(const jqx_login_bonus::JqxLoginBonusResponse& reply) {
  for (auto& message : reply.login_bonuses()) {
    LoginBonuses& record = Bonuses.emplace_back();
    EACH(TAKE, message, schedule_id, day, status, received_date, sort_number)
  }
}

}  // namespace game
