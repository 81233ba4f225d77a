#pragma once
// Finds out by itself where a new player is from: the phone's country gives nationality and region. It stands in the
// title, hidden:
//
//   if (co_await window->Open()) ...   // else the player has been told that there is no way on
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/step.h"
#include "game/data/tables/region_tables.h"

namespace game {

class NationalityWindow : public engine::Component {
 public:
  static constexpr std::string_view OTHERS_REGION = "OT";   // for countries without a region
  int mSelectNationalityID = 0;   // 0: none

  engine::Task<bool> Open();
  static void AddNationalList(std::string_view country_code, std::vector<int>& candidates);
  static std::vector<MasterRow<RegionData>> GetRegion(std::string_view country_code);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
