/*
 * Answers questions about regions, editions and the phases of a hometown by searching small tables
 * row by row. Regions pass through IsOffered in each query here, so one with another publisher is
 * treated as if it weren't there.
 */
#include "game/data/tables/region_tables.h"

#include <algorithm>
#include <strings.h>

namespace game {

MASTER_TABLE(RegionDataManager, .name = "regions", .by_language = true)
MASTER_TABLE(RegionGroupDataManager, .name = "region_groups")
MASTER_TABLE(ClientEditionGroupsDataManager, .name = "client_edition_groups")
MASTER_TABLE(PhaseGroupsDataManager, .name = "phase_groups")
MASTER_TABLE(PhasesDataManager, .name = "phases", .by_language = true)

static bool IsOffered(const RegionData& region) { return region.publisher == 1; }

std::vector<MasterRow<RegionData>> RegionDataManager::MakeList() { return Where(IsOffered); }

std::optional<std::vector<MasterRow<RegionData>>> RegionDataManager::GetArrayFromCountryCode(std::string_view code) {
  // No value means that no code was given; an empty list means that a code was given but no
  // offered region has it.
  if (code.empty()) return std::nullopt;
  return Where([&](const RegionData& region) {
    // The sizes are compared first so that "J" doesn't match "JP", and so that strncasecmp stays
    // within both texts.
    return IsOffered(region) && region.country_code.size() == code.size() &&
           strncasecmp(region.country_code.data(), code.data(), code.size()) == 0;
  });
}

bool RegionDataManager::IsHighSpecResolution(int region_id) {
  if (region_id < 1) return false;
  auto region = First([&](const RegionData& r) { return IsOffered(r) && r.id == region_id; });
  return region && region->asset_quality == HIGE_SPEC_ASSET_QUALITY;
}

std::vector<MasterRow<RegionGroupData>> RegionGroupDataManager::GetFromRegionId(int region_id) {
  return Where([&](const RegionGroupData& group) { return group.region_id == region_id; });
}

MasterRow<ClientEditionGroupsData> ClientEditionGroupsDataManager::GetFromClientEdition(int edition) {
  return First([&](const ClientEditionGroupsData& group) { return group.client_edition == edition; });
}

bool ClientEditionGroupsDataManager::IsSamePublisher(int edition, int other) {
  int publisher = -1, others = -1;
  auto rows = AllData();
  for (auto& row : rows) {
    // Two separate checks, as both numbers may name the same edition and one row must then fill
    // both.
    if (row.client_edition == edition) publisher = row.publisher;
    if (row.client_edition == other) others = row.publisher;
  }
  return publisher == others;
}

MasterRow<PhaseGroupsData> PhaseGroupsDataManager::GetData(int hometown_id) {
  return First([&](const PhaseGroupsData& group) { return group.hometown_id == hometown_id; });
}

int PhaseGroupsDataManager::GetPhaseId(int phase_type, int hometown_id) {
  // Maps the type to a column: type 2 takes kPhases[1], which is phase_id2. The range check below
  // has to come before that index is used.
  static constexpr int PhaseGroupsData::*kPhases[] = {&PhaseGroupsData::phase_id1, &PhaseGroupsData::phase_id2,
      &PhaseGroupsData::phase_id3, &PhaseGroupsData::phase_id4, &PhaseGroupsData::phase_id5};
  int phase = -1;
  if (phase_type < 1 || phase_type > 5) return phase;
  auto rows = AllData();
  // The search runs through to the end, so the last row of a hometown decides, whereas GetData
  // returns the first.
  for (auto& group : rows) if (group.hometown_id == hometown_id) phase = group.*kPhases[phase_type - 1];
  return phase;
}

}  // namespace game
