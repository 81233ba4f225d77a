#pragma once
// Tells what has grown, thing after thing: footballers in their dialog, all else in the assistant's words.
#include "engine/core/step.h"
#include "game/ui/result/level_up_report_data.h"

namespace game {

struct LevelUpReport {
  static engine::Task<> StartReport(std::vector<LevelUpReportData> reports, std::string title);
};

}  // namespace game
