/*
 * Builds the choices by which footballers can be filtered and decides who passes one. All makes
 * the full list of a genre from constants, texts and tables. getLiveFilters drops the cups that
 * are out of their time, while Find searches the full list, so that a setting that names such a
 * cup is still found. An element is recognised by its type and ID; for skills and cups, Passes
 * reads the row instead of the ID.
 */
#include "game/ui/footballers/filter.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/club_tables.h"
#include "game/data/tables/skill_tables.h"
#include "game/models/cup_schedules.h"
#include "game/team/player.h"
#include "game/team/regulation_data.h"

namespace game {

using UniqueFilter = PlayerSort::Define::UniqueFilter;
using Element = Filter::FilterElement;

// ---- the choices

static Filter::FilterList Kinds() {
  return {{UniqueFilter::Nft, GameConstantDataManager::Get("NON_NFT_FOOTBALLER")->intValue, Say("MSG_SORTWINDOW_B_SORT_NFT_01")},
          {UniqueFilter::Nft, GameConstantDataManager::Get("NFT_FOOTBALLER")->intValue, Say("MSG_SORTWINDOW_B_SORT_NFT_02")}};
}
static Filter::FilterList Rarities() {
  Filter::FilterList all;
  // The key has a fixed 0 before the number, so rarity 3 gives ..._03; this holds for single
  // digits only.
  for (int rarity = 1; rarity <= 7; ++rarity)
    all.push_back({UniqueFilter::Rare, rarity, Say("MSG_SORTWINDOW_B_SORT_RARITY_0" + std::to_string(rarity))});
  return all;
}
template <class Table> static auto BySeq() {
  auto rows = Table::AllDataToArray();
  // Stable, so rows with the same seq keep the table's order.
  std::ranges::stable_sort(rows, {}, [](auto& row) { return row->seq; });
  return rows;
}
static Filter::FilterList Skills() {
  Filter::FilterList all;
  // The seq serves as the ID that a setting is compared with, the logic's id as the row that
  // Passes needs. Rows with a seq of 0 or less aren't offered.
  for (auto& logic : BySeq<SkillLogicIdDataManager>())
    if (logic->seq > 0) all.push_back({UniqueFilter::Skill, logic->seq, logic->name, logic->id});
  all.push_back({UniqueFilter::SpecialSkill, 0, Say("MSG_SORTWINDOW_B_SORT_SKILL_30")});
  // Counts from SELF = 0 to GK = 4. Helps uses this number as an index, so both orders must stay
  // the same.
  int who = 0;
  for (const char* helped : {"SELF", "FW", "MF", "DF", "GK"})
    all.push_back({UniqueFilter::BoostSkill, who++, Say("MSG_SORTWINDOW_B_SORT_SKILL_" + std::string(helped) + "_BOOST")});
  return all;
}
static Filter::FilterList Nationalities() {
  Filter::FilterList all;
  auto cups = CupScheduleDataManager::AllDataToArray();
  // By start of entry; the id settles ties, so that equal times give a fixed order.
  std::ranges::sort(cups, {}, [](auto& cup) { return std::pair(cup->EntryStartTime(), cup->id); });
  for (auto& cup : cups) all.push_back({UniqueFilter::Regulation, cup->id, cup->name, cup->regulation_id});
  for (auto& country : BySeq<NationalityDataManager>())
    if (country->sort_flag) all.push_back({UniqueFilter::Country, country->id, country->name});
  return all;
}
Filter::FilterList Filter::All(int genre) {
  switch (genre) {
    case Nft: return Kinds();
    case Rarity: return Rarities();
    case Skill: return Skills();
    case Nationality: return Nationalities();
  }
  return {};
}

static bool IsOver(const Element& filter) {
  if (filter.Type != UniqueFilter::Regulation) return false;
  constexpr double kAppendTime = 14 * 24 * 60 * 60;   // so long before its entry a cup is offered
  auto cup = CupScheduleDataManager::Get(filter.ID);
  const double now = GameTime::GetCurrentTime();
  // A cup that no longer exists counts as over. The lead is 1,209,600 seconds: with entry at
  // 2,000,000 a cup is offered from 790,400 on, up to and including its end time.
  return !cup || now + kAppendTime < cup->EntryStartTime() || now > cup->EndTime();
}
Filter::FilterList Filter::getLiveFilters(int genre) {
  FilterList live = All(genre);
  std::erase_if(live, IsOver);
  return live;
}
std::optional<Element> Filter::Find(const PlayerSort::SettingData& setting) {
  // A negative type means that no filter is set.
  if (setting.mFilterType < 0) return std::nullopt;
  for (Element& filter : All(setting.DisplayFilter()))
    if (filter.Type == setting.mUniqueFilter && filter.ID == setting.mFilterType) return std::move(filter);
  return std::nullopt;
}

// ---- who passes

static bool HasSpecialSkill(const Player& player) {
  // A skill counts as special when its own id differs from that of its logic. Empty slots are
  // passed over.
  for (int slot = 0; slot < Player::SKILL_NUM; ++slot)
    if (auto* skill = player.GetSkillByIndex(slot); skill && skill->skill_id != skill->skill_logic_id) return true;
  return false;
}
static bool Helps(const Player& player, int whom) {
  auto* habit = player.mPassiveSkill.GetData();
  auto pattern = habit ? PassiveSkillPatternDataManager::Get(habit->passive_skill_pattern_id) : nullptr;
  if (!pattern) return false;
  // In the order in which Skills numbers its boosts; `whom` must lie between 0 and 4. For MF it is
  // 2, which reads apply_mf.
  const int flags[] = {pattern->apply_oneself, pattern->apply_fw, pattern->apply_mf, pattern->apply_df, pattern->apply_gk};
  return flags[whom] != 0;
}
// Whom the cup names may play whatever the limits say.
static bool MayPlay(const Player& player, int regulation) {
  auto rules = RegulationDataManager::Get(regulation);
  if (!rules) return true;
  const auto& countries = rules->GetTotalNationalitiesList();
  const auto& named = rules->GetNeedTotalPcFootballerList();
  const int least = rules->pitch_limit_rarity_min, most = rules->pitch_limit_rarity_max;
  // Without limits everybody fits, so this tells "no limits" from "within them": if there are
  // names but no limits, the names alone decide. A limit of 0 or less is none. With least 3 and
  // most 0, rarity 5 passes, and rarity 2 does so only when named.
  const bool has_limits = !countries.empty() || least > 0 || most > 0;
  const bool fits = (countries.empty() || std::ranges::count(countries, player.mNationalityID)) &&
                    (least <= 0 || player.mRarityCount >= least) && (most <= 0 || player.mRarityCount <= most);
  if ((has_limits && fits) || named.empty()) return fits;
  return std::ranges::count(named, player.m_PcFootballerID, &PitchNeedTotalPcFootballer::pc_footballer_id) > 0;
}
bool Filter::Passes(const Player& player, const Element& filter) {
  const int unique = GameConstantDataManager::Get("NFT_FOOTBALLER")->intValue;
  switch (filter.Type) {
    // Compares two yes-or-no answers, so every nftType other than the unique one falls under the
    // other choice.
    case UniqueFilter::Nft: return (player.mOwnedFootballerInfo.nftType == unique) == (filter.ID == unique);
    case UniqueFilter::Rare: return player.mRarityCount == filter.ID;
    case UniqueFilter::Skill: return player.GetSkillDataIDByLogicID(filter.row) > 0;
    case UniqueFilter::SpecialSkill: return HasSpecialSkill(player);
    case UniqueFilter::BoostSkill: return Helps(player, filter.ID);
    case UniqueFilter::Country: return player.mNationalityID == filter.ID;
    case UniqueFilter::Regulation: return MayPlay(player, filter.row);
    default: return true;
  }
}

}  // namespace game
