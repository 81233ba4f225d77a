#include "game/ui/rewards/mission_awards.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/career/career_records.h"
#include "game/app/game_common_manager.h"
#include "game/data/record_list.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/rewards/award_icon.h"

namespace game {

COMPONENT(MissionAwardPanel, engine::Component, stars, won, condition, award_name, icon)
COMPONENT(MissionAwardDialog, Dialog, row, eContentsPanel, eScroll, OnButtonClickOk)
COMPONENT(MissionPanel, engine::Component, lines, won, ticks, eMissionText)

using Param = MissionAwardPanel::MISSION_PARAM;
using Evaluation = MissionAwardPanel::EVALUATION_TYPE;

// ---- what there is to win

static bool IsWon(int stars, int evaluation) { return evaluation >= 1 && stars & 1 << (evaluation - 1); }
static std::vector<Param> InOrder(std::vector<Param> params) {
  std::ranges::stable_sort(params, {}, &Param::evaluation_type);
  return params;
}
std::vector<Param> MissionAwardPanel::OfLeague(const CareerLeaguesData& league, int stars) {
  std::vector<Param> params;
  for (auto& star : ReadRecords<CareerRecords::LeagueAwards>(league.league_awards))
    for (auto& award : star.league_award_items)
      params.push_back({.evaluation_type = static_cast<Evaluation>(star.league_evaluation_type),
                        .is_clear = star.is_clear || IsWon(stars, star.league_evaluation_type),
                        .condition_type = star.condition_type, .condition_value = star.condition_value,
                        .award_item = award});
  params = InOrder(std::move(params));
  for (auto& award : ReadRecords<AwardItem>(league.entry_award_items)) params.push_back({.award_item = award});
  return params;
}
std::vector<Param> MissionAwardPanel::OfArea(const CareerAreasData& area, int stars) {
  std::vector<Param> params;
  for (auto& star : ReadRecords<CareerRecords::AreaAward>(area.area_awards))
    for (auto& award : star.area_award_items)
      params.push_back({.evaluation_type = static_cast<Evaluation>(star.area_evaluation_type),
                        .is_clear = star.is_clear || IsWon(stars, star.area_evaluation_type), .is_area = true,
                        .award_item = award});
  return InOrder(std::move(params));
}

static std::string OfPlace(int place) {
  static constexpr const char* kUnits[] = {"MSG_COMMON_T_RANK01_UNIT", "MSG_COMMON_T_RANK02_UNIT",
                                           "MSG_COMMON_T_RANK03_UNIT", "MSG_COMMON_T_RANK04_UNIT"};
  return std::to_string(place) + (place < 1 ? "" : Say(kUnits[std::min(place, 4) - 1]));
}
std::string MissionAwardPanel::ConditionOf(const Param& param) {
  static constexpr const char* kAreas[] = {"MSG_AREA_T_AWARDCONDITIONS3", "MSG_AREA_T_AWARDCONDITIONS2",
                                           "MSG_AREA_T_AWARDCONDITIONS1"};
  static constexpr const char* kLeagues[] = {"MSG_LEAGUE_T_AWARDCONDITIONS1", "MSG_LEAGUE_T_AWARDCONDITIONS2",
                                             "MSG_LEAGUE_T_AWARDCONDITIONS3", "MSG_LEAGUE_T_AWARDCONDITIONS4",
                                             "MSG_LEAGUE_T_AWARDCONDITIONS5", "MSG_LEAGUE_T_AWARDCONDITIONS6"};
  const int star = static_cast<int>(param.evaluation_type), kind = param.condition_type;
  if (star == 0) return Say("MSG_LEAGUE_T_AWARDCONDITIONS7");
  if (param.is_area) return star <= 3 ? Say(kAreas[star - 1]) : "";
  if (kind < 1 || kind > 6) return "";
  const std::string value = kind == 1 ? OfPlace(param.condition_value) : std::to_string(param.condition_value);
  return Say(kLeagues[kind - 1], value, param.condition_value);
}

// ---- how it is shown

void MissionAwardPanel::SetParam(const Param& param) {
  for (size_t star = 0; star < stars.size(); ++star) {
    stars[star]->SetActive(static_cast<int>(star) < static_cast<int>(param.evaluation_type));
    won[star]->SetActive(param.is_clear);
  }
  const AwardItem award = GameCommonManager::GetSubsutituteAwardItem(param.award_item);
  condition->SetText(ConditionOf(param));
  award_name->SetText(Utility::StringFormat("{0} {1}", AwardIcon::NameOf(award), AwardIcon::CountOf(award)));
  icon->SetParam(award);
}

MissionAwardDialog& MissionAwardDialog::Open(const std::vector<Param>& params, Callback callback) {
  static constexpr size_t kFit = 5;   // without scrolling
  return DialogManager::Instance().Open<MissionAwardDialog>(
      DialogCallType::MissionAward, DialogCanvas::Dialog, "Rewards/MissionAwardDialog", std::move(callback),
      [&](MissionAwardDialog& dialog) {
        for (auto& param : params) {
          auto& line = *dialog.row->object().Clone(dialog.eContentsPanel.Get()).Get<MissionAwardPanel>();
          line.object().SetActive(true);
          line.SetParam(param);
        }
        dialog.eScroll->vertical = params.size() > kFit;
      });
}
void MissionAwardDialog::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickOk(); });
}
void MissionAwardDialog::OnButtonClickOk() {
  Sound::PlayDecideSE();
  Finish(0);
}

// A star may have several prizes, but it is one line.
void MissionPanel::SetMissionData(const std::vector<Param>& missions) {
  for (size_t star = 0; star < lines.size(); ++star) {
    auto mission = std::ranges::find(missions, static_cast<Evaluation>(star + 1), &Param::evaluation_type);
    lines[star]->SetActive(mission != missions.end());
    if (mission == missions.end()) continue;
    won[star]->SetActive(mission->is_clear);
    ticks[star]->SetActive(mission->is_clear);
    eMissionText[star]->SetText(MissionAwardPanel::ConditionOf(*mission));
  }
}

}  // namespace game
