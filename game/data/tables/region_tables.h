#pragma once
// Where a club plays: regions and their groups, the editions of the game, and the phases of a hometown's day.
#include "game/data/manager_base.h"

namespace game {

struct RegionData : DataBasis {
  int id = 0;
  std::string name, country_code;
  int time_correction = 0, publisher = 0, language_id = 0, assistant_item_id = 0, use_agreement_version = 0;
  std::string time_zone_name;
  int asset_quality = 0, retry_count = 0, timeout_read_write = 0, timeout_open_stream = 0;
  FIELDS(id, name, country_code, time_correction, publisher, language_id, assistant_item_id, use_agreement_version,
         time_zone_name, asset_quality, retry_count, timeout_read_write, timeout_open_stream)
};
class RegionDataManager : public ManagerBase<RegionDataManager, RegionData> {
 public:
  static constexpr int HIGE_SPEC_ASSET_QUALITY = 1;
  RegionDataManager();
  static std::vector<MasterRow<RegionData>> MakeList();   // those that the game is offered in
  // None at all for an empty code; otherwise those offered there, whatever the letters' case.
  static std::optional<std::vector<MasterRow<RegionData>>> GetArrayFromCountryCode(std::string_view code);
  static bool IsHighSpecResolution(int region_id);
};

struct RegionGroupData : DataBasis {
  int id = 0, region_group = 0, region_id = 0;
  FIELDS(id, region_group, region_id)
};
class RegionGroupDataManager : public ManagerBase<RegionGroupDataManager, RegionGroupData> {
 public:
  RegionGroupDataManager();
  static std::vector<MasterRow<RegionGroupData>> GetFromRegionId(int region_id);
  static std::vector<MasterRow<RegionGroupData>> MakeList() { return AllDataToArray(); }
};

struct ClientEditionGroupsData : DataBasis {
  int id = 0, publisher = 0, client_edition = 0;
  FIELDS(id, publisher, client_edition)
};
class ClientEditionGroupsDataManager : public ManagerBase<ClientEditionGroupsDataManager, ClientEditionGroupsData> {
 public:
  ClientEditionGroupsDataManager();
  static MasterRow<ClientEditionGroupsData> GetFromClientEdition(int edition);
  static bool IsSamePublisher(int edition, int other);   // two unknown ones have the same
};

struct PhaseGroupsData : DataBasis {
  int id = 0, hometown_id = 0, phase_id1 = 0, phase_id2 = 0, phase_id3 = 0, phase_id4 = 0, phase_id5 = 0;
  FIELDS(id, hometown_id, phase_id1, phase_id2, phase_id3, phase_id4, phase_id5)
};
class PhaseGroupsDataManager : public ManagerBase<PhaseGroupsDataManager, PhaseGroupsData> {
 public:
  PhaseGroupsDataManager();
  static std::vector<MasterRow<PhaseGroupsData>> MakeList() { return AllDataToArray(); }
  static MasterRow<PhaseGroupsData> GetData(int hometown_id);
  static int GetPhaseId(int phase_type, int hometown_id);   // type 1 to 5; -1 when there is none
};

struct PhasesData : DataBasis {
  int id = 0, time_correction = 0;
  std::string name;
  FIELDS(id, time_correction, name)
};
class PhasesDataManager : public ManagerBase<PhasesDataManager, PhasesData> {
 public:
  PhasesDataManager();
  static std::vector<MasterRow<PhasesData>> MakeList() { return AllDataToArray(); }
};

}  // namespace game
