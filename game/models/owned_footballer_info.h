#pragma once
// The key by which everything finds a club's footballer, and small records that name one.
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/core/field_list.h"
#include "game/save/utility.h"

namespace game {

// Two keys are the same when id and kind are: the partner's id only travels along.
struct OwnedFootballerInfo {
  int64_t userFootballerId = 0;   // 0: nobody
  int nftType = 0;
  std::string UserFootballerZqId;
  FIELDS(userFootballerId, nftType, UserFootballerZqId)

  bool IsNft() const { return nftType == 3; }
  std::string ToString() const { return std::to_string(userFootballerId) + ":" + std::to_string(nftType); }
  int GetHashCode() const { return int(userFootballerId) ^ int(userFootballerId >> 32) ^ nftType; }
  bool operator==(const OwnedFootballerInfo& other) const {
    return userFootballerId == other.userFootballerId && nftType == other.nftType;
  }
  bool operator<(const OwnedFootballerInfo& other) const {
    return userFootballerId != other.userFootballerId ? userFootballerId < other.userFootballerId
                                                      : nftType < other.nftType;
  }
};

enum class OwnedFootballerType : int32_t { Pc = 1, Npc };   // the second plays for the computer

// Lists, screens and the session share the footballers of a club. Who they are: owned_footballer_data.h.
struct OwnedFootballerData;
using OwnedFootballers = std::map<OwnedFootballerInfo, std::shared_ptr<OwnedFootballerData>>;

struct OwnedFootballerExperienceData {   // what one of them has gained
  int64_t user_footballer_id = 0;
  int experience = 0;
  FIELDS(user_footballer_id, experience)
  std::string ToString() const { return Utility::ToDefaultString(*this); }
};

struct PitchNeedTotalPcFootballer {   // somebody whom a regulation counts
  int pc_footballer_id = 0;
  FIELDS(pc_footballer_id)
};

}  // namespace game

template <> struct std::hash<game::OwnedFootballerInfo> {
  size_t operator()(const game::OwnedFootballerInfo& key) const { return key.GetHashCode(); }
};
