#include "game/team/deck_limit.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/models/field_effect_tables.h"
#include "game/team/own_strength.h"
#include "game/team/pvp_regulation_data.h"

namespace game {
namespace {

using Utility::StringFormat;

std::string Rule(std::string_view number) { return Say("MSG_FORMATION_D_REGULATION_" + std::string(number)); }
std::string Warning(const std::string& line) { return Say("MSG_COMMON_FONTCOLOR_YELLOW", line); }
std::string Plain(int value) { return std::to_string(value); }

// The texts of a rule that has a lowest and a highest value.
struct RuleTexts {
  const char *max, *min, *exact, *range;
};

class Report {
 public:
  DeckReport result;

  void Add(const std::string& line, bool is_met) {
    result.isLimitOver |= !is_met;
    result.text += is_met ? line : Warning(line);
  }
  static std::string Verdict(bool is_met) { return is_met ? Say("MSG_COMMON_B_OK") : Rule("24"); }

  // A rule with both limits is told only when it is broken.
  template <class Name>
  void AddRange(int min, int max, int lowest, int highest, const RuleTexts& texts, const Name& name) {
    if (min < 1 && max < 1) return;
    const bool is_met = (min < 1 || lowest >= min) && (max < 1 || highest <= max);
    const std::string verdict = Verdict(is_met);
    if (min < 1) Add(StringFormat(Rule(texts.max), name(max), verdict), is_met);
    else if (max < 1) Add(StringFormat(Rule(texts.min), name(min), verdict), is_met);
    else if (is_met) return;
    else if (min == max) Add(StringFormat(Rule(texts.exact), name(max), verdict), is_met);
    else Add(StringFormat(Rule(texts.range), name(min), name(max), verdict), is_met);
  }
};

constexpr int kEleven = 11;
int MaxWeight() { return kEleven * GameConstantDataManager::Get("REGULATION_MAX_WEIGHT")->intValue; }

void AddClubLevel(Report& report, const RegulationData& r, const UserData& club, bool is_reached) {
  const int level = !is_reached ? club.level : r.club_level_max > 0 ? r.club_level_max : r.club_level_min;
  report.AddRange(r.club_level_min, r.club_level_max, level, level, {"06", "05", "08", "07"}, Plain);
}
void AddWeight(Report& report, const RegulationData& r, const Team& side) {
  const int weight = side.GetMaxTotalWeight(), most = MaxWeight();
  const int max = r.pitch_limit_total_weight_max > 0 ? r.pitch_limit_total_weight_max : most;
  if (max == most && r.pitch_limit_total_weight_min < 1) return;   // nobody can be heavier
  report.AddRange(r.pitch_limit_total_weight_min, max, weight, weight, {"14", "13", "16", "15"}, Plain);
}
void AddFormations(Report& report, const RegulationData& r, const Team& side) {
  if (!r.IsFormationRegulation()) return;
  const bool is_met = std::ranges::count(r.GetFormationList(), side.mFormationID) > 0;
  report.Add(StringFormat(Rule("31"), ListFormations(r), Report::Verdict(is_met)), is_met);
}
void AddNationalities(Report& report, const RegulationData& r, int count) {
  if (r.pitch_limit_total_nationality < 1) return;
  const bool is_met = count >= r.pitch_limit_total_nationality;
  report.Add(StringFormat(Rule("17"), r.pitch_limit_total_nationality, Report::Verdict(is_met)) + ListNationalities(r),
             is_met);
}
void AddCountries(Report& report, const RegulationData& r, bool is_met) {
  if (const std::string line = DescribeCountries(r); !line.empty()) report.Add(line + "\n", is_met);
}
void AddNeededFootballers(Report& report, const RegulationData& r, const Team& side) {
  if (r.pitch_need_total_pc_footballer < 1) return;
  const bool is_met = CountNeededFootballers(side, r) >= r.pitch_need_total_pc_footballer;
  report.Add(StringFormat(Rule("27"), r.pitch_need_total_pc_footballer, Report::Verdict(is_met)) +
                 ListNeededFootballers(r), is_met);
}

DeckReport CheckRegulation(const Team& side, const UserData& club, const RegulationData& r,
                           const DeckReportOptions& options) {
  Report report;
  if (options.isCheckClubLevel) AddClubLevel(report, r, club, options.isPreDicision);
  report.AddRange(r.pitch_limit_rarity_min, r.pitch_limit_rarity_max, side.GetMinRearity(), side.GetMaxRearity(),
                  {"10", "09", "12", "11"}, NameOfRarity);
  AddWeight(report, r, side);
  AddFormations(report, r, side);
  AddNationalities(report, r, CountNationalities(side, r));
  AddCountries(report, r, HasAllowedCountries(side, r));
  AddNeededFootballers(report, r, side);
  const int nfts = side.GetNftPlayersNum(), strength = StrengthByItself(side);
  report.AddRange(r.pitch_limit_nft_min, r.pitch_limit_nft_max, nfts, nfts, {"33", "34", "35", "32"}, Plain);
  report.AddRange(r.team_strength_min, r.team_strength_max, strength, strength, {"37", "38", "39", "36"}, Plain);
  return report.result;
}

}  // namespace

DeckReport GetRegulationResultLog(const Team& side, const UserData& club, const RegulationData* regulation,
                                  const DeckReportOptions& options) {
  std::string head;
  if (options.field_effect_group > 0)
    head = GetFieldEffectsText(options.field_effect_group) + Say("MSG_ARENA_D_FORMATION_REGULATION_03");
  DeckReport report = regulation ? CheckRegulation(side, club, *regulation, options) : DeckReport();
  if (report.isLimitOver) head += Warning(Rule("22"));
  else if (regulation) head += Rule("21");
  report.text = head + report.text + Say("MSG_FORMATION_D_REGULATION_BLANK_LINE");
  return report;
}

// ---- what the server says

static std::string LimitedValue(const std::string& which, const char* max_text, int max, const char* min_text, int min) {
  return which == "max" ? StringFormat(Rule(max_text), max) : StringFormat(Rule(min_text), min);
}
static std::string Explain(const RegulationCheck& failure, const RegulationData* r) {
  const auto is = [&](const char* type) {
    return failure.regulationCheckType == GameConstantDataManager::GetOrDefault(type, -1);
  };
  if (is("REGULATION_TYPE_HAVE_RARITY_LIMIT")) return failure.data;
  if (is("REGULATION_TYPE_HAVE_LIMIT")) {
    auto who = PcFootballerDataManager::Get(failure.data);
    return who ? Rule("01") + Say("MSG_COMMON_T_PLAYERNAME", who->name, who->playing_year) : "";
  }
  if (!r) return "";
  if (is("REGULATION_TYPE_LEVEL_LIMIT"))
    return LimitedValue(failure.data, "06", r->club_level_max, "05", r->club_level_min);
  if (is("REGULATION_TYPE_RARITY_LIMIT"))
    return failure.data == "max" ? StringFormat(Rule("10"), NameOfRarity(r->pitch_limit_rarity_max))
                                 : StringFormat(Rule("09"), NameOfRarity(r->pitch_limit_rarity_min));
  if (is("REGULATION_TYPE_TOTAL_WEIGHT_LIMIT"))
    return LimitedValue(failure.data, "14", r->pitch_limit_total_weight_max, "13", r->pitch_limit_total_weight_min);
  if (!is("REGULATION_TYPE_NATIONALITY_LIMIT")) return "";
  Report report;
  AddNationalities(report, *r, 0);
  AddCountries(report, *r, false);
  return report.result.text;
}
std::string GetRegulationErrorLog(const std::vector<RegulationCheck>& failures, const RegulationData* regulation) {
  std::string told;   // the last one counts
  for (auto& failure : failures)
    if (auto text = Explain(failure, regulation); !text.empty()) told = text;
  return told.empty() && !failures.empty() ? Rule("22") : told;
}

// ---- field effects

std::vector<std::string> GetFieldEffectTextListByGroup(int group) {
  FieldEffectConditionsDataManager::LoadIfEmpty();
  std::vector<std::string> texts;
  for (auto& effect : FieldEffectsDataManager::GetFieldEffectsByGroup(group)) texts.push_back(effect->GetDescription());
  return texts;
}
std::string GetFieldEffectsText(int group, std::string_view title) {
  auto effects = GetFieldEffectTextListByGroup(group);
  if (effects.empty()) effects = {Say("MSG_ARENA_T_NO_FIELD_EFFECT")};
  std::string text = Say(title);
  for (auto& effect : effects) text += Say("MSG_ARENA_D_FORMATION_REGULATION_08", effect);
  return text;
}

}  // namespace game
