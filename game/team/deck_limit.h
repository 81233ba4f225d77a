#pragma once
// Whether a side may play in a competition, told line by line: each rule, and which of them it breaks.
//
//   auto report = GetRegulationResultLog(side, *club, regulation.get(), {});
//   if (report.isLimitOver) Show(report.text);
#include <string>
#include <vector>

#include "game/models/user_data.h"
#include "game/team/regulation_data.h"
#include "game/team/team.h"

namespace game {

struct DeckReport {
  std::string text;
  bool isLimitOver = false;
};

struct DeckReportOptions {
  bool isPreDicision = false;       // the club's level counts as reached
  bool isCheckClubLevel = true;
  int field_effect_group = 0;       // told first; 0: none
};

// Without a regulation, any side may play.
DeckReport GetRegulationResultLog(const Team& side, const UserData& club, const RegulationData* regulation,
                                  const DeckReportOptions& options);

// Why the server has refused a deck. Without a regulation, or for a reason that nobody knows, only that it has.
std::string GetRegulationErrorLog(const std::vector<RegulationCheck>& failures, const RegulationData* regulation);

// What a group of field effects does, a text for each.
std::vector<std::string> GetFieldEffectTextListByGroup(int group);
std::string GetFieldEffectsText(int group, std::string_view title = "MSG_ARENA_D_FORMATION_REGULATION_07");

}  // namespace game
