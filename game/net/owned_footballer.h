#pragma once
// A club's footballers as the server knows them, and the key by which everything finds them.
#include <cstdint>
#include <map>
#include <string>

#include "engine/core/fields.h"

namespace footballer { class UserFootballer; class UserFootballerInfo; }
namespace google::protobuf { template <class T> class RepeatedPtrField; }

namespace game {

// Two keys are the same when id and kind are: the partner's id only travels along.
struct OwnedFootballerInfo {
  int64_t userFootballerId = 0;   // 0: nobody
  int nftType = 0;
  std::string UserFootballerZqId;
  FIELDS(userFootballerId, nftType, UserFootballerZqId)

  bool IsNft() const { return nftType == 3; }
  std::string ToString() const { return std::to_string(userFootballerId) + ":" + std::to_string(nftType); }
  bool operator==(const OwnedFootballerInfo& other) const {
    return userFootballerId == other.userFootballerId && nftType == other.nftType;
  }
  bool operator<(const OwnedFootballerInfo& other) const {
    return userFootballerId != other.userFootballerId ? userFootballerId < other.userFootballerId
                                                      : nftType < other.nftType;
  }
};
OwnedFootballerInfo FromReply(const footballer::UserFootballerInfo& key);
void GetUserFootballerInfo(const OwnedFootballerInfo& key, footballer::UserFootballerInfo& message);

enum class OwnedFootballerType : int { Pc = 1, Npc = 2 };

struct OwnedFootballerData {
  int64_t id = 0;
  std::string zq_id;
  int nft_type = 0;
  int user_id = 0;
  OwnedFootballerType footballer_type = OwnedFootballerType::Pc;
  int footballer_id = 0;   // the card
  int level = 0, level_experience = 0;
  int64_t experience = 0;
  int limit_break = 0, is_trade = 0;
  int ability_bonus_point = 0;   // not yet allocated
  // The points that the player has allocated, not the abilities themselves.
  int ability_finish = 0, ability_heading = 0, ability_control = 0, ability_assist = 0, ability_vision = 0;
  int ability_deffense = 0, ability_tackle = 0, ability_kick_power = 0, ability_kick_accuracy = 0, ability_speed = 0;
  int ability_toughness = 0, ability_stamina = 0, ability_saving = 0, ability_jump = 0, ability_positioning = 0;
  int ability_reaction = 0, ability_coaching = 0;
  int skill_id1 = 0, skill_id2 = 0, skill_id3 = 0, setplay_skill_id = 0, passive_skill_id = 0;   // 0: a free slot
  int skill_ball_item_id1 = 0, skill_ball_item_id2 = 0, skill_ball_item_id3 = 0;
  int setplay_skill_ball_item_id = 0, passive_skill_ball_item_id = 0;
  int other_uniform_number = 0, other_trade = 0, other_is_cup_helper = 0, other_protect = 0, other_abroad = 0;
  int other_can_present = 0, other_can_trade = 0;
  std::string other_user_footballer_name;
  int awake_level = 0;
  FIELDS(id, zq_id, nft_type, footballer_type, footballer_id, level, level_experience, experience, limit_break,
         is_trade, ability_bonus_point, ability_finish, ability_heading, ability_control, ability_assist,
         ability_vision, ability_deffense, ability_tackle, ability_kick_power, ability_kick_accuracy, ability_speed,
         ability_toughness, ability_stamina, ability_saving, ability_jump, ability_positioning, ability_reaction,
         ability_coaching, skill_id1, skill_id2, skill_id3, setplay_skill_id, passive_skill_id, skill_ball_item_id1,
         skill_ball_item_id2, skill_ball_item_id3, setplay_skill_ball_item_id, passive_skill_ball_item_id,
         other_uniform_number, other_trade, other_is_cup_helper, other_protect, other_abroad, other_can_present,
         other_can_trade, other_user_footballer_name, awake_level)

  game::OwnedFootballerInfo OwnedFootballerInfo() const { return {id, nft_type, zq_id}; }
  // After it was filled. Throws std::runtime_error for a footballer_type that isn't one.
  void AfterSetup() const;
};
OwnedFootballerData FromReply(const footballer::UserFootballer& message);

// The footballers of the club that has logged in, by their keys; those without an id are left out.
// Throws std::runtime_error when one can't be set up or comes twice.
using OwnedFootballers = std::map<OwnedFootballerInfo, OwnedFootballerData>;
OwnedFootballers GetOwnedFootballerData(const google::protobuf::RepeatedPtrField<footballer::UserFootballer>& messages);

}  // namespace game
