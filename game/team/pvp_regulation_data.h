#pragma once
// A tournament's regulation: what it asks for, in words, and whether a club and its side fulfil it.
//
//   PvpRegulationData regulation(RegulationDataManager::Get(schedule->regulation_id));
//   auto result = regulation.CheckRegulation(club, side);
//   if (!result.IsPass()) Refuse(result.ErrorTextList);
#include "game/models/user_data.h"
#include "game/team/regulation_data.h"
#include "game/team/team.h"

namespace game {

struct PvpRegulationDefine {
  enum class RegulationCategory {
    CLUB_LEVEL, RARITY, FORMATION, NATIONALITY, NFT, NEED_PLAYERS, TEAM_STRENGTH, COUNTRIES, TOTAL_WEIGHT, LENGTH
  };
};

class PvpRegulationData {
 public:
  using Category = PvpRegulationDefine::RegulationCategory;
  struct RegulationResult {
    std::vector<std::string> ErrorTextList;   // a text for each category that is broken
    bool IsPass() const { return ErrorTextList.empty(); }
  };

  explicit PvpRegulationData(MasterRow<RegulationData> regulation)   // or none
      : m_regulationData(std::move(regulation)) {}

  bool IsExist() const;                                          // it asks for anything at all
  bool IsExist(Category category) const;
  std::string GetRegulationDescription(Category category) const; // empty when it asks for nothing of that kind
  // Without a club or a side, whatever is asked of them is broken.
  bool CheckRegulation(Category category, const UserData* club, const Team* side) const;
  RegulationResult CheckRegulation(const UserData* club, const Team* side,
                                   const std::vector<Category>& ignored = {}) const;
  // False: whatever the others are like, an eleven with him breaks it.
  bool Admits(const Player& footballer) const;

 private:
  MasterRow<RegulationData> m_regulationData;
};

// What regulations count on the pitch.
int CountNationalities(const Team& side, const RegulationData& regulation);      // who comes from one of its countries
int CountNeededFootballers(const Team& side, const RegulationData& regulation);  // who is among its footballers
bool HasAllowedCountries(const Team& side, const RegulationData& regulation);    // so many different ones

// Its lists, a line for each name.
std::string ListNationalities(const RegulationData& regulation);
std::string ListNeededFootballers(const RegulationData& regulation);
std::string ListFormations(const RegulationData& regulation);
std::string DescribeCountries(const RegulationData& regulation);   // empty: they may come from any number
std::string NameOfRarity(int id);   // its number when the tables lack it

}  // namespace game
