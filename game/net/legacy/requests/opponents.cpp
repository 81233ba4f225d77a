#include "game/net/legacy/requests/opponents.h"

#include "game/session/game_state_manager.h"

namespace game {

using Network::Reply;

std::optional<Opponent> ReadOpponent(const Reply& reply) {
  std::optional<Opponent> opponent;
  reply.Get("opponent", opponent);
  if (!opponent) return opponent;
  for (auto& footballer : opponent->user_footballers) SetOwner(footballer, OwnerOf(opponent->other_user));
  return opponent;
}

static void ForgetName(std::optional<OwnedFootballerData>& footballer) {
  if (footballer) footballer->other_user_footballer_name.clear();
}
static void SetUp(LentFootballer& helper, int language) {
  if (helper.other_user && helper.other_user->language_id != language) {
    ForgetName(helper.other_user->helper_user_footballer);
    ForgetName(helper.user_footballer);
  }
  if (helper.user_footballer) SetOwner(*helper.user_footballer, OwnerOf(helper.other_user));
}
void ReadHelpers(const Reply& reply, Records<LentFootballer>& helpers) {
  const auto& player = GameStateManager::mUserData.mValue();
  if (!player) throw std::runtime_error("nobody is logged in");
  reply.Plain("helpers", helpers);
  for (auto& helper : helpers) if (helper) SetUp(*helper, player->language_id);
}

HelperSetting HelperSetting::Read(const Reply& reply) {
  HelperSetting setting;
  reply.Get("manual_mode", setting.manual_mode);
  reply.Get("cup_helper_user_id_1", setting.cup_helper_user_id_1);
  reply.Get("cup_helper_user_id_2", setting.cup_helper_user_id_2);
  reply.Get("cup_helper_user_id_3", setting.cup_helper_user_id_3);
  reply.Get("cup_helper_user_id_4", setting.cup_helper_user_id_4);
  reply.Get("cup_helper_user_id_5", setting.cup_helper_user_id_5);
  return setting;
}
Network::Body HelperSetting::ToBody() const {
  return {{"manual_mode", manual_mode}, {"cup_helper_user_id_1", cup_helper_user_id_1},
          {"cup_helper_user_id_2", cup_helper_user_id_2}, {"cup_helper_user_id_3", cup_helper_user_id_3},
          {"cup_helper_user_id_4", cup_helper_user_id_4}, {"cup_helper_user_id_5", cup_helper_user_id_5}};
}

}  // namespace game
