#pragma once
// Trainings: what each costs, how hard its game is, and the prizes of each day of the week.
#include <array>

#include "game/data/award_item.h"
#include "game/data/game_time.h"
#include "game/data/manager_base.h"

namespace game {

// ---- what they cost

struct DailyTrainingStaminaData : DataBasis {
  int id = 0, training_id = 0;   // a DailyTrainingDefine::TrainingId
  int stamina_cost = 0;          // match points
  FIELDS(id, training_id, stamina_cost)
};
class DailyTrainingStaminaDataManager : public ManagerBase<DailyTrainingStaminaDataManager, DailyTrainingStaminaData> {
 public:
  DailyTrainingStaminaDataManager();
  static MasterRow<DailyTrainingStaminaData> GetGameSettingData(int training_id);   // or none
  static std::vector<MasterRow<DailyTrainingStaminaData>> MakeList() { return AllDataToArray(); }
};

// ---- how their games are tuned

// Ten numbers, whose meaning belongs to the game. Each game has settings of its own, by their number.
struct TrainingSetting : DataBasis {
  int id = 0, setting_type = 0;
  int status1 = 0, status2 = 0, status3 = 0, status4 = 0, status5 = 0;
  int status6 = 0, status7 = 0, status8 = 0, status9 = 0, status10 = 0;
  FIELDS(id, setting_type, status1, status2, status3, status4, status5, status6, status7, status8, status9, status10)
  std::array<int, 10> status{};   // the same in a row
  void AfterSetup();
};
struct DailyTrainingGameData : TrainingSetting {
  int daily_training_game_type = 0;   // a game constant DAILY_TRAINING_TYPE_...
  FIELDS_AFTER(TrainingSetting, daily_training_game_type)
};
class DailyTrainingGameDataManager : public ManagerBase<DailyTrainingGameDataManager, DailyTrainingGameData> {
 public:
  DailyTrainingGameDataManager();
  static MasterRow<DailyTrainingGameData> GetGameSettingData(int game_type, int setting_type);   // or none
  static std::vector<MasterRow<DailyTrainingGameData>> MakeList() { return AllDataToArray(); }
};

// ---- the prizes of a day

struct DailyTrainingAward {
  enum AwardType {
    NONE, BRONZE, SILVER, GOLD, HIGHEST_POINT_SCORE_HURDLE, TOTAL_POINT_SCORE_UHRDLE, HIGHEST_POINT_TIE_UP_HURDLE,
    TOTAL_POINT_TIE_UP_HURDLE
  };
  int daily_training_award_type = NONE;
  int point_cnt = 0;   // that it takes
  std::vector<AwardItem> daily_training_items;
  FIELDS(daily_training_award_type, point_cnt, daily_training_items)
};
struct DailyTrainingScheduleData : DataBasis {
  int id = 0, week_num = 0;   // 0: Sunday
  int daily_training_game_type = 0;
  std::string normal_awards, campaign_awards;   // lists as JSON
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS(id, week_num, daily_training_game_type, normal_awards, campaign_awards, time_zone_type, start_at, end_at)
  std::vector<DailyTrainingAward> m_AwardDataList;   // both, the normal ones first
  bool DecodeAwardData();                            // false, and the list stays, when one of them is no such list
  void AfterSetup() { DecodeAwardData(); }
};
class DailyTrainingScheduleDataManager
    : public ManagerBase<DailyTrainingScheduleDataManager, DailyTrainingScheduleData> {
 public:
  DailyTrainingScheduleDataManager();
  static MasterRow<DailyTrainingScheduleData> Today();   // the day begins at four. None: there are no prizes
};

// ---- trainings of one kind of ability

struct IndividualTrainingData : DataBasis {
  int id = 0, individual_training_type = 0, footballer_level = 0, training_point_cost = 0, club_exp = 0;
  int footballer_level_coefficient = 0;   // percent
  FIELDS(id, individual_training_type, footballer_level, training_point_cost, club_exp, footballer_level_coefficient)
};
class IndividualTrainingDataManager : public ManagerBase<IndividualTrainingDataManager, IndividualTrainingData> {
 public:
  IndividualTrainingDataManager();
};
struct IndividualTrainingGameData : TrainingSetting {
  int individual_training_type = 0;
  FIELDS_AFTER(TrainingSetting, individual_training_type)
};
class IndividualTrainingGameDataManager
    : public ManagerBase<IndividualTrainingGameDataManager, IndividualTrainingGameData> {
 public:
  IndividualTrainingGameDataManager();
  static MasterRow<IndividualTrainingGameData> GetGameSettingData(int training_type, int setting_type);   // or none
  static std::vector<MasterRow<IndividualTrainingGameData>> MakeList() { return AllDataToArray(); }
};

}  // namespace game
