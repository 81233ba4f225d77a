#pragma once
// Puts footballers into the order that a setting asks for, without those whom it filters out.
//
//   auto setting = SaveDataManager::Data().m_PlayerSortSettingFormation.Copy();
//   list->SetSortList(PlayerSort::Sort::Get(team.ReservePlayers(), setting));
#include <vector>

#include "game/save/settings_of_screens.h"

namespace game {

class Player;

namespace PlayerSort {

struct Sort {
  using List = std::vector<Player*>;
  // A choice that the tables no longer have is taken out of the setting.
  static List Get(List players, SettingData& setting);
  static List GetFiltering(List players, SettingData& setting);
  static const char* WhyEmpty(const SettingData& setting);   // a list is that shows nobody; a text's key
  static int ComparePlayer(const Player& a, const Player& b, const SettingData& setting);   // below 0: `a` comes first
};

}  // namespace PlayerSort
}  // namespace game
