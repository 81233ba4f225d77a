#pragma once
// What else but places and feet a list of footballers can be filtered by: one choice out of four kinds.
//
//   for (auto& choice : Filter::getLiveFilters(kGenreSkill)) Offer(choice.Label);
//   if (Filter::Passes(player, *Filter::Find(setting))) Show(player);
#include <optional>
#include <string>
#include <vector>

#include "game/save/settings_of_screens.h"

namespace game {

class Player;

struct Filter {
  // The kinds, as SettingData::DisplayFilter counts them.
  enum Genre : int { Nft, Rarity, Skill, Nationality };
  struct FilterElement {
    PlayerSort::Define::UniqueFilter Type{};
    int ID = -1;                          // what a setting keeps of it
    std::string Label;
    int row = 0;                          // of a skill's logic, or the rules of a cup
  };
  using FilterList = std::vector<FilterElement>;

  static FilterList All(int genre);       // out of the tables, in the player's language
  static FilterList getLiveFilters(int genre);   // without cups that are over, or far away
  static std::optional<FilterElement> Find(const PlayerSort::SettingData& setting);   // none: it has no choice, or a lost one
  static bool Passes(const Player& player, const FilterElement& filter);
};

}  // namespace game
