// Missions: how far they are, and what they bring.
#include "server/missions.h"

#include "proto/mission.pb.h"
#include "server/rewards.h"

namespace game::server {

void CountDeed(Call& call, Deed deed, int times) {
  call.db.Run("INSERT INTO deeds(user_id, type, cnt) VALUES(?1, ?2, ?3) ON CONFLICT DO UPDATE SET cnt = cnt + ?3",
              call.user, static_cast<int>(deed), times);
}

namespace {

struct Mission {
  int id = 0, type = 0, arg1 = 0, item_id = 0, count = 0;   // arg1: how often it takes
  FIELDS(id, type, arg1, item_id, count)
};
enum Status { Open, Cleared, Received };

int64_t CountOfDeeds(const Call& call, int type) {
  return call.db.Number("SELECT cnt FROM deeds WHERE user_id = ? AND type = ?", call.user, type);
}
// The last mission counts the others that are cleared.
int64_t Progress(const Call& call, const Mission& mission) {
  if (mission.type != static_cast<int>(Deed::Mission)) return CountOfDeeds(call, mission.type);
  int64_t cleared = 0;
  for (const Mission& other : call.tables.All<Mission>("missions"))
    cleared += other.type != mission.type && CountOfDeeds(call, other.type) >= other.arg1;
  return cleared;
}

void Describe(const Call& call, const Mission& mission, mission::UserMission& record) {
  const int64_t progress = Progress(call, mission);
  const int64_t received = call.db.Number("SELECT received_at FROM missions_received WHERE user_id = ? AND mission_id = ?",
                                          call.user, mission.id);
  record.set_id(mission.id);
  record.set_user_id(call.user);
  record.set_mission_id(mission.id);
  record.set_clear_count(static_cast<int>(std::min<int64_t>(progress, mission.arg1)));
  record.set_status(received ? Received : progress >= mission.arg1 ? Cleared : Open);
  if (received) record.set_last_updated(TimeText(received));
}

void GetUserMissions(Call& call, const mission::GetUserMissionsRequest&, mission::GetUserMissionsResponse& reply) {
  for (const Mission& mission : call.tables.All<Mission>("missions")) Describe(call, mission, *reply.add_user_missions());
}

void GetUserMissionPresents(Call& call, const mission::GetUserMissionPresentsRequest& ask,
                            mission::GetUserMissionPresentsResponse& reply) {
  auto mission = call.tables.Get<Mission>("missions", ask.user_mission_id());
  Require(mission != nullptr, ResultCode::UnknownError, "no such mission");
  Describe(call, *mission, *reply.mutable_user_mission());
  Require(reply.user_mission().status() == Cleared, ResultCode::UnknownError, "its reward doesn't wait");
  call.db.Run("INSERT INTO missions_received(user_id, mission_id, received_at) VALUES(?, ?, ?)", call.user, mission->id,
              call.now);
  Give(call, Reward{.target_type = call.tables.Constant("TARGET_TYPE_ITEM"), .target_value = mission->item_id,
                    .cnt = mission->count});
  Describe(call, *mission, *reply.mutable_user_mission());
}

const Service service("mission.MissionService", {{"GetUserMissions", GetUserMissions},
                                                 {"GetUserMissionPresents", GetUserMissionPresents}});

}  // namespace
}  // namespace game::server
