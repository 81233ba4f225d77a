#include "game/data/award_item.h"

#include <nlohmann/json.hpp>
#include <stdexcept>

#include "game/save/json_helper.h"

namespace game {

std::vector<AwardItem> ReadAwardItems(std::string_view json) {
  std::vector<AwardItem> awards;
  if (json.empty()) return awards;
  const Json list = engine::ParseJson(json);
  if (!list.is_array()) throw std::runtime_error("a list of awards is none");
  for (const Json& item : list) {
    AwardItem award;
    if (!JsonHelper::FromJson(item, award)) break;
    awards.push_back(award);
  }
  return awards;
}

}  // namespace game
