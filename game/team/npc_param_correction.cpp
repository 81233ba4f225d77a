/*
 * Closes the gap between what eleven footballers are worth at level 1 and the power asked for.
 * RaiseLevels works in whole levels and can overshoot, so CorrectAbilities then moves single
 * points up or down. Between the two, Grow turns the final levels into additions per ability,
 * which Correct goes on changing. For a given seed, the order of members and draws is part of the
 * result.
 */
#include "game/team/npc_param_correction.h"

#include <algorithm>
#include <numeric>

#include "game/models/ability_growth.h"
#include "game/team/game_random.h"

namespace game {
namespace {

// Two separate limits, though equal: RANDOM_MAX has to be the sum of every row below, and
// NPC_PARAMETER_MAX is where Correct stops raising an ability.
constexpr int RANDOM_MAX = 200, NPC_PARAMETER_MAX = 200;
// By how many abilities there are to choose from, the most wanted first: how often of 200 each is chosen.
constexpr int PARAM_CORRECT_DIRECTION[12][12] = {
    {200},
    {125, 75},
    {100, 60, 40},
    {80, 60, 40, 20},
    {65, 55, 40, 20, 20},
    {55, 50, 40, 25, 20, 10},
    {45, 40, 35, 25, 20, 20, 15},
    {40, 40, 35, 25, 20, 20, 10, 10},
    {35, 30, 30, 25, 25, 20, 15, 10, 10},
    {30, 25, 25, 25, 20, 20, 15, 15, 15, 10},
    {25, 25, 25, 25, 20, 15, 15, 15, 15, 10, 10},
    {20, 20, 20, 20, 20, 20, 15, 15, 15, 15, 10, 10},
};

struct Member {
  const Rules& rules;
  const PcFootballerData* row;        // none: nobody, who counts nothing
  std::vector<int> columns;           // of his abilities among all seventeen
  std::vector<int> wanted;            // of those, by what his place asks for
  std::optional<AbilityGrowth> growth{};
  int cap = 1, level = 1, total = 0;
  std::vector<int> more{};            // on top of the table's abilities

  // Where growth has nothing for the level, the row's own sum serves as the total. Cap has to be
  // set first: its default of 1 would hold him at level 1.
  void SetLevel(int to) {
    if (!row) return;
    level = std::min(to, cap);
    const auto gained = growth->At(level);
    const AbilityArray first = row->GetAbilityArray();
    total = gained ? std::accumulate(first.begin(), first.end(), std::accumulate(gained->begin(), gained->end(), 0))
            : row->IsGoalKeeper() ? row->GetNpcGoalKeeperTotalParam()
                                  : row->GetNpcFieldPlayerTotalParam();
  }
  void Grow() {
    more.assign(columns.size(), 0);
    if (const auto gained = row ? growth->At(level) : std::nullopt)
      for (size_t i = 0; i < columns.size(); ++i) more[i] = (*gained)[columns[i]];
  }
  // One point up or down. False when no ability bears it.
  bool Correct(GameRandom& random, int by) {
    const int count = wanted.size();
    if (count == 0 || !row) return false;
    // With two abilities, a draw of 130 leaves 5 after the first share of 125 and so falls into
    // the second.
    int drawn = random.RandomInt(0, RANDOM_MAX), chosen = 0;
    for (int i = 0; i < count; ++i)
      if ((drawn -= PARAM_CORRECT_DIRECTION[count - 1][i]) < 0) {
        chosen = i;
        break;
      }
    const AbilityArray first = row->GetAbilityArray();
    for (int tried = 0; tried < count; ++tried) {
      // From the chosen ability it goes on to the more wanted ones, then round to the least
      // wanted: of three, starting at 1, the order is 1, 0, 2.
      const int ability = wanted[(chosen - tried + count) % count], now = first[columns[ability]] + more[ability];
      if (by > 0 ? now >= NPC_PARAMETER_MAX : now <= 1) continue;
      more[ability] += by;
      return true;
    }
    return false;
  }
};

std::vector<int> Wanted(const Rules& rules, int formation_id, int slot) {
  auto* formation = rules.formations.Find(formation_id);
  auto place = std::ranges::find(rules.position_bonuses, formation ? formation->position_bonus[slot] : -1,
                                 &PositionBonusData::position_id);
  if (place == rules.position_bonuses.end()) return {};
  const float rates[] = {place->finish, place->heading, place->control, place->assist, place->vision, place->defense,
                         place->tackle, place->kick_power, place->kick_accuracy, place->speed, place->toughness,
                         place->stamina};
  std::vector<int> wanted;
  for (int i = 0; i < int(std::size(rates)); ++i) if (rates[i] > 0) wanted.push_back(i);
  // Stable, so that equal rates keep the order above and a seed repeats its result: rates 0, 1.5,
  // 0.5, 1.5 give 1, 3, 2.
  std::ranges::stable_sort(wanted, std::greater(), [&](int i) { return rates[i]; });
  return wanted;
}

Member MakeMember(const Rules& rules, int footballer_id, std::vector<int> columns, std::vector<int> wanted) {
  Member member{rules, rules.pc_footballers.Find(footballer_id), std::move(columns), std::move(wanted)};
  if (!member.row) return member;
  member.cap = rules.Growth().UnlimitedLevelMax(member.row->rarity_id);
  member.growth.emplace(rules.Growth(), *member.row);
  member.SetLevel(1);
  return member;
}

// One level after the other, as long as that brings the eleven nearer. What is still missing then.
int RaiseLevels(std::vector<Member>& eleven, int missing) {
  auto is_grown = [](const Member& member) { return member.level >= member.cap; };
  while (!std::ranges::all_of(eleven, is_grown))
    for (auto& member : eleven) {
      const int before = member.total;
      member.SetLevel(member.level + 1);
      const int left = missing - (member.total - before);
      // With 30 missing, a level worth 50 leaves -20 and is kept; another would leave -70, so it
      // is taken back and the raising ends for everybody. Someone at his cap changes no total and
      // can't get here, so level - 1 is where he was.
      if (std::abs(left) > std::abs(missing)) {
        member.SetLevel(member.level - 1);
        return missing;
      }
      missing = left;
    }
  return missing;
}

void CorrectAbilities(std::vector<Member>& eleven, GameRandom& random, int missing) {
  const int by = missing < 0 ? -1 : 1;
  // One point per member and round; a round that moves nothing ends it. With 25 missing and
  // everybody able, two rounds give 22 and the first three members get the rest.
  for (int left = std::abs(missing), before = left + 1; left > 0 && left < before;) {
    before = left;
    for (auto& member : eleven) if (left > 0 && member.Correct(random, by)) --left;
  }
}

}  // namespace

void SetNpcParamCorrection(const Rules& rules, NpcParamCorrectionData& data, int formation_id, int seed) {
  if (data.m_clubPower < 1) return;
  using All = PcFootballerData::AbilityData;
  std::vector<Member> eleven;
  for (int slot = 0; slot < FormationData::kFieldSlots; ++slot)
    eleven.push_back(MakeMember(rules, data.m_footballerID[slot], {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11},
                                Wanted(rules, formation_id, slot)));
  // The keeper goes last, so that eleven[slot] fits the field slots and back() is him. The order
  // of his columns is also his order of preference.
  eleven.push_back(MakeMember(rules, data.m_footballerIDKeeper,
                              {All::TOUGHNESS, All::SAVING, All::JUMP, All::POSITIONING, All::REACTION, All::COACHING},
                              {0, 1, 2, 3, 4, 5}));

  int missing = data.m_clubPower;
  for (auto& member : eleven) missing -= member.total;
  missing = RaiseLevels(eleven, missing);
  for (auto& member : eleven) member.Grow();
  GameRandom random = seed >= 1 ? GameRandom(seed) : GameRandom();
  CorrectAbilities(eleven, random, missing);

  for (int slot = 0; slot < FormationData::kFieldSlots; ++slot) {
    data.m_fieldPlayerLevel[slot] = eleven[slot].level;
    // SetNPCParameter adds these by index, so the columns given above must be in the order of the
    // player's own.
    data.m_fieldPlayerParam[slot] = std::move(eleven[slot].more);
  }
  data.m_goalKeeperLevel = eleven.back().level;
  data.m_goalkeeperParam = std::move(eleven.back().more);
}

}  // namespace game
