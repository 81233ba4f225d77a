#pragma once
// What a competition asks of the eleven on the pitch. A limit of 0 is none.
#include "game/data/manager_base.h"
#include "game/models/match_rules.h"
#include "game/models/owned_footballer_info.h"

namespace game {

struct RegulationData : DataBasis {
  int id = 0;
  std::string name;
  int club_level_min = 0, club_level_max = 0;
  int pitch_limit_rarity_min = 0, pitch_limit_rarity_max = 0;               // of each
  int pitch_limit_total_weight_min = 0, pitch_limit_total_weight_max = 0;   // of all together
  int pitch_limit_nationality = 0;         // countries: at most so many, or below 0 at least
  int pitch_limit_total_nationality = 0;   // at least so many come from one of these
  std::string pitch_limit_total_nationalities;
  int pitch_limit_total_specialty = 0;
  std::string pitch_limit_total_specialties, pitch_limit_specialties;
  int pitch_need_total_pc_footballer = 0;   // at least so many are among these
  std::string pitch_need_total_pc_footballer_ids;
  std::string available_formations;
  int pitch_limit_nft_min = 0, pitch_limit_nft_max = 0;
  int team_strength_min = 0, team_strength_max = 0;
  FIELDS(id, name, club_level_min, club_level_max, pitch_limit_rarity_min, pitch_limit_rarity_max,
         pitch_limit_total_weight_min, pitch_limit_total_weight_max, pitch_limit_nationality,
         pitch_limit_total_nationality, pitch_limit_total_nationalities, pitch_limit_total_specialty,
         pitch_limit_total_specialties, pitch_limit_specialties, pitch_need_total_pc_footballer,
         pitch_need_total_pc_footballer_ids, available_formations, pitch_limit_nft_min, pitch_limit_nft_max,
         team_strength_min, team_strength_max)

  // The lists, which the table holds as JSON. One that can't be read is empty.
  const std::vector<int>& GetTotalNationalitiesList() const { return nationalities_; }
  const std::vector<int>& GetFormationList() const { return formations_; }   // empty: any formation
  const std::vector<PitchNeedTotalPcFootballer>& GetNeedTotalPcFootballerList() const { return needed_; }
  std::vector<PitchLimitTotalSpecialties> GetTotalSpecialtiesList() const;
  std::vector<PitchLimitSpecialties> GetIndividualSpecialtiesList() const;
  bool IsFormationRegulation() const { return !formations_.empty(); }
  void AfterSetup();

 private:
  std::vector<int> nationalities_, formations_;
  std::vector<PitchNeedTotalPcFootballer> needed_;
};
class RegulationDataManager : public ManagerBase<RegulationDataManager, RegulationData> {
 public:
  RegulationDataManager();
};

}  // namespace game
