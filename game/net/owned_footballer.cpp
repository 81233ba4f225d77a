/*
 * Translates footballers and their keys between protobuf messages and the game's records. Most
 * fields have the same name on both sides, so two macros copy them from lists of names; what needs
 * a cast or a calculation stands apart. The two directions are not mirror images: a record read
 * from a reply holds allocated ability points, while a request gets the abilities worked out from
 * them.
 */
#include "game/net/owned_footballer.h"

#include <stdexcept>

#include "engine/core/each.h"
#include "proto/footballer.pb.h"

namespace game {

void CopyFrom(OwnedFootballerInfo& key, const footballer::UserFootballerInfo& message) {
  key = {message.user_footballer_id(), message.nft_type(), message.zq_id()};
}
void GetUserFootballerInfo(const OwnedFootballerInfo& key, footballer::UserFootballerInfo& message) {
  // An id fits if it survives the trip through 32 bits. 4294967301 is 2^32 + 5 and would come out
  // as 5, another footballer, so it throws. The test comes before the first setter, which leaves
  // the message untouched on failure.
  if (key.userFootballerId != int32_t(key.userFootballerId))
    throw std::out_of_range("no request can name the footballer " + key.ToString());
  message.set_user_footballer_id(int32_t(key.userFootballerId));
  message.set_nft_type(key.nftType);
  message.set_zq_id(key.UserFootballerZqId);
}

// Needs the same name in record and message, and takes `record` from the function around it: that
// parameter can't be renamed alone.
#define TAKE(message, name) record.name = message.name();
void CopyFrom(OwnedFootballerData& record, const footballer::UserFootballer& message) {
  // Outside the list because the message has a plain number where the record has an enum.
  record.footballer_type = static_cast<OwnedFootballerType>(message.footballer_type());
  // The ability_ fields get the raw points of the reply. A new field of the message reaches the
  // game only once it is named here, and goes back only if it is handled in the function below
  // too.
  EACH(TAKE, message, id, zq_id, nft_type, footballer_id, level, level_experience, experience, limit_break, is_trade,
       ability_bonus_point, ability_finish, ability_heading, ability_control, ability_assist, ability_vision,
       ability_deffense, ability_tackle, ability_kick_power, ability_kick_accuracy, ability_speed, ability_toughness,
       ability_stamina, ability_saving, ability_jump, ability_positioning, ability_reaction, ability_coaching,
       skill_id1, skill_id2, skill_id3, setplay_skill_id, passive_skill_id, skill_ball_item_id1, skill_ball_item_id2,
       skill_ball_item_id3, setplay_skill_ball_item_id, passive_skill_ball_item_id, other_uniform_number, other_trade,
       other_is_cup_helper, other_protect, other_abroad, other_can_present, other_can_trade, awake_level)
}

// Pastes the name onto set_, and takes `message` from the function around it.
#define GIVE(record, name) message.set_##name(record.name);
void CopyFrom(footballer::UserFootballer& message, const OwnedFootballerData& record) {
  message.set_id(static_cast<int32_t>(record.id));
  message.set_footballer_type(static_cast<int32_t>(record.footballer_type));
  // The seventeen abilities are left out of this list: GIVE would send the raw points. The calls
  // below send what the record's methods work out instead, so a record that has gone out and come
  // back would not be the same.
  EACH(GIVE, record, zq_id, nft_type, footballer_id, level, level_experience, limit_break, is_trade,
       ability_bonus_point, skill_id1, skill_id2, skill_id3, setplay_skill_id, passive_skill_id, skill_ball_item_id1,
       skill_ball_item_id2, skill_ball_item_id3, setplay_skill_ball_item_id, passive_skill_ball_item_id,
       other_uniform_number, other_trade, other_is_cup_helper, other_protect, other_abroad, other_can_present,
       other_can_trade, awake_level)
  message.set_ability_finish(record.AbilityFinish());
  message.set_ability_heading(record.AbilityHeading());
  message.set_ability_control(record.AbilityControl());
  message.set_ability_assist(record.AbilityAssist());
  message.set_ability_vision(record.AbilityVision());
  message.set_ability_deffense(record.AbilityDeffense());
  message.set_ability_tackle(record.AbilityTackle());
  message.set_ability_kick_power(record.AbilityKickPower());
  message.set_ability_kick_accuracy(record.AbilityKickAccuracy());
  message.set_ability_speed(record.AbilitySpeed());
  message.set_ability_toughness(record.AbilityToughness());
  message.set_ability_stamina(record.AbilityStamina());
  message.set_ability_saving(record.AbilitySaving());
  message.set_ability_jump(record.AbilityJump());
  message.set_ability_positioning(record.AbilityPositioning());
  message.set_ability_reaction(record.AbilityReaction());
  message.set_ability_coaching(record.AbilityCoaching());
}

}  // namespace game
