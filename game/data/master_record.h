#pragma once
// The base of every master record, and the two columns by which a row is meant for some players only.
#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"

namespace game {

enum class ClientType : int32_t { ALL, IOS, ANDROID, STANDALONE, Editor };

struct RegionGroupData;

struct DataBasis {
  static ClientType GetOsType() { return ClientType::ANDROID; }
  static ClientType GetOsTypeOld() { return ClientType::ANDROID; }   // in web addresses and older requests
  static int GetRegion();   // the player's, from the save
  static std::vector<std::shared_ptr<const RegionGroupData>> GetRegionGroup();   // those that this region belongs to
};

struct DataBasisOsType : DataBasis {
  ClientType client_type = ClientType::ALL;
  FIELDS(client_type)
  bool IsOkOsType() const { return client_type == ClientType::ALL || client_type == GetOsType(); }
};

struct DataBasisRegionGroup : DataBasis {
  int region_group = 0;   // 0: every one
  FIELDS(region_group)
  bool IsOkRegionGroup() const;
};

struct DataBasisOsTypeRegionGroup : DataBasisRegionGroup {
  ClientType client_type = ClientType::ALL;
  FIELDS_AFTER(DataBasisRegionGroup, client_type)
  bool IsOkOsType() const { return client_type == ClientType::ALL || client_type == GetOsType(); }
  bool IsOkOsRegionGroup() const { return IsOkRegionGroup() && IsOkOsType(); }
};

// A date column, kept as text and parsed once: seconds since 1970, as written there, or kNoDateTime.
constexpr int64_t kNoDateTime = -62135596800;   // the first second of the year 1
int64_t GetCachedDateTime(std::optional<int64_t>& slot, std::string_view text);

}  // namespace game
