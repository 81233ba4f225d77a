#pragma once
// All that has grown between two moments, and what the club's new levels bring. It is told thing after thing:
//
//   LevelUpReportList grown;
//   grown.AutoAddClubLevelUp(club_before, club_now);
//   grown.AutoAddFootballerLevelUp(before, now, true);
//   co_await grown.StartReport();
#include "engine/core/step.h"
#include "game/models/owned_footballer_data.h"
#include "game/ui/result/level_up_report_data.h"

namespace game {

struct UserData;

class LevelUpReportList {
 public:
  std::string mTitle;                      // above the footballers
  std::vector<LevelUpReportData> list;
  void SetTitle(std::string title) { mTitle = std::move(title); }
  void Add(LevelUpReportData report) { list.push_back(std::move(report)); }
  bool IsExistLvUpTeam() const;            // the club itself has risen

  // Both are false when there is nothing to tell. `has_risen`: only those who have reached another level. There is room for
  // few: whoever stands in `first` comes before all others, in that order.
  bool AutoAddFootballerLevelUp(const OwnedFootballers& before, const OwnedFootballers& after, bool has_risen,
                                const std::vector<OwnedFootballerInfo>& first = {});
  bool AutoAddClubLevelUp(const UserData* before, const UserData* after);

  engine::Task<> StartReport() const;      // ends when the player has seen the last of it
};

}  // namespace game
