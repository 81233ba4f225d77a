// What the partner tells about an account.
#include "proto/zqhttp.pb.h"
#include "server/call.h"

namespace game::server {
namespace {

void GetZQUserProfile(Call& call, const zqhttp::GetZQUserProfileRequest& ask, zqhttp::GetZQUserProfileResponse& reply) {
  Rows rows = call.db.Ask("SELECT accounts.id, email FROM users JOIN owners ON owners.id = owner_id "
                          "JOIN accounts ON accounts.id = account_id WHERE users.id = ?", call.user);
  if (!rows.Next()) return;   // a device without an account
  Require(ask.zqid() == rows.Text(0), ResultCode::ZqProfileApiErrInvalidUser, "somebody else's account");
  reply.mutable_profile_data()->set_display_name(rows.Text(0));
  reply.mutable_profile_data()->set_email(rows.Text(1));
}

const Service service("zqhttp.ZqhttpService", {{"GetZQUserProfile", GetZQUserProfile}});

}  // namespace
}  // namespace game::server
