#pragma once
// What whoever comes back each day is given: schedules, their days, and the things of each day.
#include "game/data/manager_base.h"

namespace game {

struct JqxLoginBonusSchedule : DataBasis {
  enum class ELoginBonusType { None, Flat7, Flat14, Flat30, Pickup7, Pickup14, Pickup30, Other };
  int id = 0;
  std::string title;
  ELoginBonusType login_bonus_type = ELoginBonusType::None;
  int period = 0;                 // in days
  std::string start_at, end_at;   // empty: always
  int beginner_flag = 0;          // 1: for new clubs
  int sort_number = 0;
  FIELDS(id, title, login_bonus_type, period, start_at, end_at, beginner_flag, sort_number)
  bool IsBeginner() const { return beginner_flag == 1; }
  bool IsPickedUp(int day) const;   // shown large: the last day, or each tenth one
};
class JqxLoginBonusSchedulesDataManager : public ManagerBase<JqxLoginBonusSchedulesDataManager, JqxLoginBonusSchedule> {
 public:
  JqxLoginBonusSchedulesDataManager();
  static MasterRow<JqxLoginBonusSchedule> GetSchedule(int id) { return Get(id); }
};

struct JqxLoginBonusPresent : DataBasis {
  int id = 0, jqx_login_bonus_schedule_id = 0;
  std::string name, asset_bundle_name, image;   // a picture of the day's own; none: that of its first thing
  int day = 0;
  FIELDS(id, jqx_login_bonus_schedule_id, name, asset_bundle_name, image, day)
};
class JqxLoginBonusPresentsDataManager : public ManagerBase<JqxLoginBonusPresentsDataManager, JqxLoginBonusPresent> {
 public:
  JqxLoginBonusPresentsDataManager();
  static std::vector<MasterRow<JqxLoginBonusPresent>> GetBonusPresents(int schedule_id);
};

struct JqxLoginBonusItem : DataBasis {
  int id = 0, jqx_login_bonus_present_id = 0, item_id = 0, count = 0;
  FIELDS(id, jqx_login_bonus_present_id, item_id, count)
};
class JqxLoginBonusItemsDataManager : public ManagerBase<JqxLoginBonusItemsDataManager, JqxLoginBonusItem> {
 public:
  JqxLoginBonusItemsDataManager();
  static MasterRow<JqxLoginBonusItem> GetItem(int present_id);   // the first; none: there is none
  static std::vector<MasterRow<JqxLoginBonusItem>> GetItems(int present_id);
};

}  // namespace game
