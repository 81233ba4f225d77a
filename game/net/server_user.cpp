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
  field_uniform = ReadUniformText(user->field_uniform_items());
  keeper_uniform = ReadUniformText(user->keeper_uniform_items());
}
const UniformItemSet& ServerUser::FieldUniform() { return field_uniform; }
const UniformItemSet& ServerUser::KeeperUniform() { return keeper_uniform; }
void ServerUser::SetFieldUniform(const UniformItemSet& set) {
  if (!user) return;
  field_uniform = set;
  user->set_field_uniform_items(UniformText(set));
}
void ServerUser::SetKeeperUniform(const UniformItemSet& set) {
  if (!user) return;
  keeper_uniform = set;
  user->set_keeper_uniform_items(UniformText(set));
}

}  // namespace game
