/*
 * Finds what a place in a cup earns. Each row belongs to a group and covers a range of places, and
 * one template holds the queries for three tables that differ in manager type and table name. A
 * caller picks a group, narrows it by place and has the chosen row parse its prizes.
 */
#pragma once
// What places in cups bring.
//
//   for (auto& award : CupAwardDataManager::GetAwards(cup->GetMainAwardGroupId(), 1)) Show(award->Items());
#include "game/data/award_item.h"
#include "game/data/manager_base.h"

namespace game {

struct CupAwardData : DataBasis {   // of a group, for some places
  enum class SHOW_TOP { NONE, LEFT, RIGHT };
  // Both ends of the range count: rank_min 2 and rank_max 4 cover places 2, 3 and 4.
  int id = 0, group = 0, rank_min = 0, rank_max = 0;
  std::string cup_award_items;      // JSON
  SHOW_TOP show_top{};
  FIELDS(id, group, rank_min, rank_max, cup_award_items, show_top)
  bool Includes(int rank) const { return rank_min <= rank && rank <= rank_max; }
  std::vector<AwardItem> Items() const;
};
using BeginnerCupAwardData = CupAwardData;
using ChallengeCupAwardsData = CupAwardData;

template <class TManager> struct CupAwards : ManagerBase<TManager, CupAwardData> {
  using Base = ManagerBase<TManager, CupAwardData>;
  using Row = MasterRow<CupAwardData>;
  using Base::Base;
  static std::vector<Row> GetGroup(int group) {
    return Base::Where([=](auto& award) { return award.group == group; });
  }
  static std::vector<Row> GetAwards(int group, int rank) {
    return Base::Where([=](auto& award) { return award.group == group && award.Includes(rank); });
  }
  static Row GetMainAward(int group) {   // the first that stands at the left, after the group's first row; or that
    const auto all = GetGroup(group);
    // The search skips the first row because that is the fallback anyway: NONE, RIGHT, LEFT gives
    // the third row, and NONE, RIGHT gives the first. An empty group gives null.
    for (size_t i = 1; i < all.size(); ++i) if (all[i]->show_top == CupAwardData::SHOW_TOP::LEFT) return all[i];
    return all.empty() ? nullptr : all.front();
  }
  static bool IsShowAwards(int group, int rank) {
    // One covering row with a side set is enough; a place that no row covers gives false.
    for (auto& award : GetAwards(group, rank)) if (award->show_top != CupAwardData::SHOW_TOP::NONE) return true;
    return false;
  }
};
struct CupAwardDataManager : CupAwards<CupAwardDataManager> {
  CupAwardDataManager() : CupAwards({.name = "cup_awards"}) {}
};
struct BeginnerCupAwardDataManager : CupAwards<BeginnerCupAwardDataManager> {
  BeginnerCupAwardDataManager() : CupAwards({.name = "beginner_cup_awards"}) {}
};
struct ChallengeCupAwardsDataManager : CupAwards<ChallengeCupAwardsDataManager> {
  ChallengeCupAwardsDataManager() : CupAwards({.name = "challenge_cup_awards"}) {}
};

}  // namespace game
