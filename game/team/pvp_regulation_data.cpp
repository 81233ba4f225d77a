/*
 * Holds one table entry per regulation category, with three functions: whether the regulation sets
 * it, how it is worded, and whether a club or side meets it. The public methods index that table
 * by the enum's value, so the entries and the enum must keep the same order. IsExist is the gate
 * for the rest: a category that isn't set has an empty description and passes. The full check
 * walks the categories in order and collects the descriptions of those that fail, while Admits
 * works from the row directly, without the table.
 */
#include "game/team/pvp_regulation_data.h"

#include <algorithm>
#include <set>

#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/team/own_strength.h"

namespace game {
namespace {

using Regulation = RegulationData;
using Utility::StringFormat;

std::string PvpText(std::string_view end) {
  return Say("MSG_PVP_TOURNAMENT_DETAIL_D_REGULATION_" + std::string(end));
}
std::string Line(const std::string& name) { return Say("MSG_FORMATION_D_REGULATION_INDENT") + name + "\n"; }
std::string List(const std::string& lines) {
  return Say("MSG_FORMATION_D_REGULATION_NEED_FOOTBALLER_LIST", lines);
}

// From one value to another; 0 is no limit.
struct Range {
  int min, max;
  bool IsExist() const { return min > 0 || max > 0; }
  // Takes the two extremes of a group, so everyone between them is covered. With limits 3 to 5, a
  // side running from 2 to 4 fails because 2 is below 3; with 0 to 5 it passes, as the lower test
  // is skipped.
  bool Has(int lowest, int highest) const { return (min < 1 || lowest >= min) && (max < 1 || highest <= max); }
  bool Has(int value) const { return Has(value, value); }
};
struct RangeTexts {
  const char *one, *both, *max, *min;
  // Needs at least one bound set: max is tested first, so an empty range would be worded as a
  // minimum of 0. For example, 3 and 0 picks min, 0 and 5 picks max, 4 and 4 picks one, 3 and 5
  // picks both.
  template <class Name> std::string Describe(const Range& range, const Name& name) const {
    if (range.max < 1) return StringFormat(PvpText(min), name(range.min));
    if (range.min < 1) return StringFormat(PvpText(max), name(range.max));
    if (range.min == range.max) return StringFormat(PvpText(one), name(range.max));
    return StringFormat(PvpText(both), name(range.min), name(range.max));
  }
  std::string Describe(const Range& range) const { return Describe(range, [](int value) { return value; }); }
};

Range Levels(const Regulation& r) { return {r.club_level_min, r.club_level_max}; }
Range Rarities(const Regulation& r) { return {r.pitch_limit_rarity_min, r.pitch_limit_rarity_max}; }
Range Nfts(const Regulation& r) { return {r.pitch_limit_nft_min, r.pitch_limit_nft_max}; }
Range Strengths(const Regulation& r) { return {r.team_strength_min, r.team_strength_max}; }
Range Weights(const Regulation& r) { return {r.pitch_limit_total_weight_min, r.pitch_limit_total_weight_max}; }

// The last two functions run only after is_exist has answered true, so they needn't handle an
// unset limit. Club and side may be null, and is_pass must then answer false, hence the pointer
// test that opens each one.
struct Category {
  bool (*is_exist)(const Regulation&);
  std::string (*describe)(const Regulation&);
  bool (*is_pass)(const Regulation&, const UserData* club, const Team* side);
};

// In the order of PvpRegulationDefine::RegulationCategory.
const Category kCategories[] = {
    {[](auto& r) { return Levels(r).IsExist(); },
     [](auto& r) {
       // The ends fill one, both, max and min by position. Their numbering differs between
       // categories: a single value is 01 here but 04 for NFT, so a row of ends can't be copied to
       // another entry.
       return RangeTexts{"CLUB_LEVEL_01", "CLUB_LEVEL_02", "CLUB_LEVEL_03", "CLUB_LEVEL_04"}.Describe(Levels(r));
     },
     [](auto& r, auto* club, auto*) { return club && Levels(r).Has(club->level); }},
    {[](auto& r) { return Rarities(r).IsExist(); },
     [](auto& r) {
       // NameOfRarity turns each bound into a name before it enters the text; the check below
       // still compares the numbers.
       return RangeTexts{"RARITY_01", "RARITY_02", "RARITY_03", "RARITY_04"}.Describe(Rarities(r), NameOfRarity);
     },
     [](auto& r, auto*, auto* side) { return side && Rarities(r).Has(side->GetMinRearity(), side->GetMaxRearity()); }},
    {[](auto& r) { return r.IsFormationRegulation(); },
     [](auto& r) { return PvpText("FORMATION") + ListFormations(r); },
     [](auto& r, auto*, auto* side) {
       return side && std::ranges::count(r.GetFormationList(), side->mFormationID) > 0;
     }},
    {[](auto& r) { return r.pitch_limit_total_nationality > 0 && !r.GetTotalNationalitiesList().empty(); },
     [](auto& r) {
       // A number without a list, or a list without a number, leaves this category unset, so both
       // are present here.
       return StringFormat(PvpText("NATIONALITY"), r.pitch_limit_total_nationality) + ListNationalities(r);
     },
     [](auto& r, auto*, auto* side) {
       return side && CountNationalities(*side, r) >= r.pitch_limit_total_nationality;
     }},
    {[](auto& r) { return Nfts(r).IsExist(); },
     [](auto& r) { return RangeTexts{"NFT_04", "NFT_03", "NFT_02", "NFT_01"}.Describe(Nfts(r)); },
     [](auto& r, auto*, auto* side) { return side && Nfts(r).Has(side->GetNftPlayersNum()); }},
    {[](auto& r) { return r.pitch_need_total_pc_footballer > 0 && !r.GetNeedTotalPcFootballerList().empty(); },
     [](auto& r) {
       return StringFormat(PvpText("NEED_FOOTBALLER"), r.pitch_need_total_pc_footballer) + ListNeededFootballers(r);
     },
     [](auto& r, auto*, auto* side) {
       return side && CountNeededFootballers(*side, r) >= r.pitch_need_total_pc_footballer;
     }},
    {[](auto& r) { return Strengths(r).IsExist(); },
     [](auto& r) {
       return RangeTexts{"TEAM_STRENGTH_04", "TEAM_STRENGTH_01", "TEAM_STRENGTH_02", "TEAM_STRENGTH_03"}.Describe(
           Strengths(r));
     },
     [](auto& r, auto*, auto* side) { return side && Strengths(r).Has(StrengthByItself(*side)); }},
    {[](auto& r) { return r.pitch_limit_nationality != 0; }, DescribeCountries,
     [](auto& r, auto*, auto* side) { return side && HasAllowedCountries(*side, r); }},
    {[](auto& r) { return Weights(r).IsExist(); },
     [](auto& r) { return RangeTexts{"TOTAL_COST_04", "TOTAL_COST_01", "TOTAL_COST_02", "TOTAL_COST_03"}.Describe(Weights(r)); },
     [](auto& r, auto*, auto* side) { return side && Weights(r).Has(side->GetMaxTotalWeight()); }},
};
// Catches a category added to the enum without an entry here, or the reverse. It compares lengths
// only, so two swapped entries would still compile.
static_assert(std::size(kCategories) == size_t(PvpRegulationData::Category::LENGTH));

}  // namespace

bool PvpRegulationData::IsExist(Category category) const {
  // The order matters: the row may be absent, and LENGTH must be turned away before it is used as
  // an index.
  return m_regulationData && category < Category::LENGTH && kCategories[int(category)].is_exist(*m_regulationData);
}
bool PvpRegulationData::IsExist() const {
  for (int i = 0; i < int(Category::LENGTH); ++i) if (IsExist(Category(i))) return true;
  return false;
}
std::string PvpRegulationData::GetRegulationDescription(Category category) const {
  return IsExist(category) ? kCategories[int(category)].describe(*m_regulationData) : "";
}
bool PvpRegulationData::CheckRegulation(Category category, const UserData* club, const Team* side) const {
  // An unset category passes even with a null club and side, since is_pass is then not called.
  return !IsExist(category) || kCategories[int(category)].is_pass(*m_regulationData, club, side);
}
// Ignored categories are skipped before they are checked, so they add no text. Without a
// regulation nothing is set and the result passes.
PvpRegulationData::RegulationResult PvpRegulationData::CheckRegulation(const UserData* club, const Team* side,
                                                                       const std::vector<Category>& ignored) const {
  RegulationResult result;
  for (int i = 0; i < int(Category::LENGTH); ++i)
    if (std::ranges::count(ignored, Category(i)) == 0 && !CheckRegulation(Category(i), club, side))
      result.ErrorTextList.push_back(GetRegulationDescription(Category(i)));
  return result;
}

// A required number shuts him out only when it fills the whole eleven. If 10 must come from the
// list, one place is left for an outsider; if 11 must, he has to be listed himself.
bool PvpRegulationData::Admits(const Player& footballer) const {
  if (!m_regulationData) return true;
  constexpr int kEleven = 11;
  const Regulation& r = *m_regulationData;
  const bool is_needed = std::ranges::count(r.GetNeedTotalPcFootballerList(), footballer.m_PcFootballerID,
                                            &PitchNeedTotalPcFootballer::pc_footballer_id) > 0;
  const bool is_from_there = std::ranges::count(r.GetTotalNationalitiesList(), footballer.mNationalityID) > 0;
  return Rarities(r).Has(footballer.mRarityCount) && (is_needed || r.pitch_need_total_pc_footballer < kEleven) &&
         (is_from_there || r.pitch_limit_total_nationality < kEleven);
}

// ---- counting and naming

int CountNationalities(const Team& side, const RegulationData& regulation) {
  int count = 0;
  for (int nationality : regulation.GetTotalNationalitiesList()) count += side.GetNationalityNum(nationality);
  return count;
}
int CountNeededFootballers(const Team& side, const RegulationData& regulation) {
  // Counts entries of the list that are on the pitch, rather than walking the side's players.
  return std::ranges::count_if(regulation.GetNeedTotalPcFootballerList(),
                               [&](auto& needed) { return side.IsInPitchFootballerId(needed.pc_footballer_id); });
}
// At most so many; below 0, at least.
bool HasAllowedCountries(const Team& side, const RegulationData& regulation) {
  const int limit = regulation.pitch_limit_nationality;
  std::set<int> countries;
  // The set keeps each country once, however many players share it.
  for (const Player* player : side.PlayersOnThePitch()) countries.insert(player->mNationalityID);
  // A limit of 3 accepts up to three countries, while -5 becomes 5 and demands five or more.
  return !limit || (limit > 0 ? int(countries.size()) <= limit : int(countries.size()) >= -limit);
}

std::string DescribeCountries(const RegulationData& regulation) {
  const int limit = regulation.pitch_limit_nationality;
  return !limit ? "" : limit > 0 ? StringFormat(PvpText("COUNTRIES_01"), limit) : StringFormat(PvpText("COUNTRIES_02"), -limit);
}
std::string NameOfRarity(int id) {
  auto rarity = RarityDataManager::Get(id);
  return rarity ? Say(rarity->name) : std::to_string(id);
}
std::string ListNationalities(const RegulationData& regulation) {
  std::string lines;
  // An id that the table lacks is left out of the text, though the count above still asks the side
  // about it.
  for (int id : regulation.GetTotalNationalitiesList())
    if (auto nationality = NationalityDataManager::Get(id)) lines += Line(nationality->name);
  return List(lines);
}
std::string ListNeededFootballers(const RegulationData& regulation) {
  std::string lines;
  for (auto& needed : regulation.GetNeedTotalPcFootballerList())
    if (auto row = PcFootballerDataManager::Get(needed.pc_footballer_id))
      lines += Line(Say("MSG_COMMON_T_PLAYERNAME_04", NameOfRarity(row->rarity_id), row->name));
  return List(lines);
}
std::string ListFormations(const RegulationData& regulation) {
  std::string lines;
  for (int id : regulation.GetFormationList())
    if (auto formation = FormationDataManager::Get(id)) lines += Line(formation->name);
  // Returned bare, without the surrounding text that List gives the other two.
  return lines;
}

}  // namespace game
