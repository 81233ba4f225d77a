#include "game/net/legacy/status_code.h"

#include <algorithm>

#include "engine/core/fields.h"

namespace engine {
template <> constexpr int kLastOf<game::Network::StatusCode> = 317;   // the last of the server's own
}

namespace game::Network {

static bool IsFoundOutByUs(int code) {
  static constexpr std::pair<int, int> kRows[] = {   // the first and the last of each row without gaps
      {10000, 10000}, {11000, 11000}, {11010, 11010}, {11100, 11101}, {11110, 11111}, {12000, 12000}, {12010, 12010},
      {13000, 13000}, {13100, 13100}, {13200, 13200}, {13300, 13305}, {13400, 13406}, {13500, 13504}, {13600, 13606},
      {13700, 13700}, {13800, 13800}, {22000, 22000}, {23000, 23000}, {24000, 24002}, {25000, 25000}, {26000, 26000},
  };
  return std::ranges::any_of(kRows, [code](auto& row) { return row.first <= code && code <= row.second; });
}

std::string StatusCodeUtil::Name(int data) {
  const std::string name(engine::EnumName(StatusCode{data}));
  return name.empty() ? std::to_string(data) : name;
}
int StatusCodeUtil::Change(int data) {
  const bool is_known = !engine::EnumName(StatusCode{data}).empty() || IsFoundOutByUs(data);
  return is_known ? data : static_cast<int>(StatusCode::UNKNOWN_ERROR);
}

}  // namespace game::Network
