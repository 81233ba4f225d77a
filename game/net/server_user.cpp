#include "game/net/server_user.h"

#include <memory>

#include "proto/common.pb.h"

namespace game {

static std::unique_ptr<common::UserData> user;
static UniformItemSet field_uniform, keeper_uniform;

common::UserData* ServerUser::s_User() { return user.get(); }
void ServerUser::Set(const common::UserData& record) { user = std::make_unique<common::UserData>(record); }

void ServerUser::TakeUniforms() {
  if (!user) return;
  field_uniform = GetUserUniformItemSet(user->field_uniform_items());
  keeper_uniform = GetUserUniformItemSet(user->keeper_uniform_items());
}
const UniformItemSet& ServerUser::s_UserFieldUniformItemSet() { return field_uniform; }
void ServerUser::s_UserFieldUniformItemSet(const UniformItemSet& set) {
  if (!user) return;
  field_uniform = set;
  user->set_field_uniform_items(GetUserUniformItemSetJsonString(set));
}
const UniformItemSet& ServerUser::s_UserKeeperUniformItemSet() { return keeper_uniform; }
void ServerUser::s_UserKeeperUniformItemSet(const UniformItemSet& set) {
  if (!user) return;
  keeper_uniform = set;
  user->set_keeper_uniform_items(GetUserUniformItemSetJsonString(set));
}
void ServerUser::SClubEmblemItemIdSetProperty(int item_id) {
  if (user) user->set_emblem_item_id(item_id);
}

}  // namespace game
