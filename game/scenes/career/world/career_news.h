#pragma once
// What is new on the road: areas and leagues that are open to the club and that it hasn't tried yet. A new league stays
// one after a restart.
#include "game/app/career/career_data_manager.h"

namespace game {

struct CareerNews {
  static bool IsNewAddedArea(int area_id);       // itself, or one of its leagues
  static bool IsNewAddedLeague(int league_id);
  static bool IsExistNewAddedArea(CareerDataManager::Type type);
  static void SaveNewAddedLeague(int area_id);   // after each look at an area's leagues

  // What a list has to reveal of its entries, by their ids. Once it has, they are taken.
  using Panels = std::vector<CareerRecords::PanelData>;
  static std::vector<int> Newcomers(const Panels& known, const std::vector<AreaParam>& shown);
  static std::vector<int> TakeNewcomers(Panels& known, const std::vector<AreaParam>& shown);
};

}  // namespace game
