/*
 * Finds the settings for training games, unpacks the prizes of a scheduled training and chooses
 * the training for today. Settings are matched by a game or training type plus a setting type, and
 * the first match counts. Today judges each schedule row by the clock of its own time zone. Prizes
 * aren't decoded there: DecodeAwardData has to be called on a row before its award list is used.
 */
#include "game/data/tables/training_tables.h"

#include "engine/core/json.h"
#include "game/data/calendar.h"
#include "game/data/game_time.h"

namespace game {

MASTER_TABLE(DailyTrainingStaminaDataManager, .name = "training_stamina")
MASTER_TABLE(DailyTrainingGameDataManager, .name = "daily_training_games")
MASTER_TABLE(DailyTrainingScheduleDataManager, .name = "daily_training_schedules")
MASTER_TABLE(IndividualTrainingDataManager, .name = "individual_trainings")
MASTER_TABLE(IndividualTrainingGameDataManager, .name = "individual_training_games")

MasterRow<DailyTrainingStaminaData> DailyTrainingStaminaDataManager::GetGameSettingData(int training_id) {
  return First([=](auto& row) { return row.training_id == training_id; });
}

void TrainingSetting::AfterSetup() {
  // Puts the numbered columns in an array so they can be reached by index: status[0] is status1.
  status = {status1, status2, status3, status4, status5, status6, status7, status8, status9, status10};
}
MasterRow<DailyTrainingGameData> DailyTrainingGameDataManager::GetGameSettingData(int game_type, int setting_type) {
  return First([=](auto& row) { return row.daily_training_game_type == game_type && row.setting_type == setting_type; });
}
MasterRow<IndividualTrainingGameData> IndividualTrainingGameDataManager::GetGameSettingData(int training_type,
                                                                                            int setting_type) {
  return First([=](auto& row) { return row.individual_training_type == training_type && row.setting_type == setting_type; });
}

// ---- prizes

bool DailyTrainingScheduleData::DecodeAwardData() {
  // Collected aside, so that a failure in either column leaves the earlier m_AwardDataList whole.
  // Normal prizes come before campaign ones.
  std::vector<DailyTrainingAward> all;
  for (const std::string* json : {&normal_awards, &campaign_awards}) {
    std::vector<DailyTrainingAward> some;
    // An empty column means no prizes of that kind and isn't a failure.
    if (json->empty()) continue;
    if (!engine::FromJson(*json, some)) return false;
    all.insert(all.end(), some.begin(), some.end());
  }
  m_AwardDataList = std::move(all);
  return true;
}

static int WeekdayIn(GameTime::TimeZoneType zone) {   // of the training day
  return Calendar::WeekdayOf(Calendar::DayOf(GameTime::GetTimeZoneTypeTime(zone), GameTime::LOGIN_HOUR));
}
static double StartOf(const DailyTrainingScheduleData& row) {
  // A start that gives no moment counts as 0, so a row with a later start is preferred.
  return GameTime::MomentOf(row.time_zone_type, row.start_at).value_or(0);
}
MasterRow<DailyTrainingScheduleData> DailyTrainingScheduleDataManager::Today() {
  MasterRow<DailyTrainingScheduleData> today;
  for (auto& row : AllDataToArray()) {
    const bool counts = row->week_num == WeekdayIn(row->time_zone_type) &&
                        GameTime::IsWithinTheTime(row->time_zone_type, row->start_at, row->end_at);
    // Among rows that count, the latest start wins: one begun on the 10th replaces one running
    // since the 1st. Equal starts keep the earlier row in the table, and with no match the result
    // is null.
    if (counts && (!today || StartOf(*row) > StartOf(*today))) today = row;
  }
  return today;
}

}  // namespace game
