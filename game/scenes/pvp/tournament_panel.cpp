#include "game/scenes/pvp/tournament_panel.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/ui/profile/field_effect_view.h"
#include "game/ui/regulation/regulation_window.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/widgets/date_views.h"

namespace game {

using Type = PvpTournamentListController::PanelType;

COMPONENT(PvpEntryTournamentInfoPanel, PvpTournamentPanelBase, e_badgeView, e_timeView, e_tournamentName, e_conventionScaleText,
          e_entryFeeText, entry_days, e_entryLimit, e_regulationDetailButton, e_regulationDescription, rule, pitch, m_prizeParents,
          e_entryButton, e_panelButton, e_buttonText, OpenPrizes, OpenRules)

void PvpEntryTournamentInfoPanel::UpdatePanel(const PvpScheduleData& schedule) {
  const Type type = list().e_panelType;
  e_badgeView->Setup(&schedule);
  e_tournamentName->SetText(schedule.name);
  setTournamentDetailText(schedule);
  setEntryDays(schedule);
  setRegulation(schedule);
  e_entryButton->SetActive(type == Type::PVP_ENTRY || type == Type::PVP_PLAY);
  e_panelButton->SetActive(type == Type::PVP_ALREADY_ENTRY);
  e_buttonText->SetText(Say(type == Type::PVP_PLAY ? "MSG_PVP_TOURNAMENT_DETAILS_PLAY_BUTTON" : "MSG_PVP_TOURNAMENT_DETAILS_ENTRY_BUTTON"));
}

// Tokens in words, all else as pictures.
static void ShowPrizes(const PvpScheduleData& schedule, int place, engine::GameObject& shown) {
  const int token = GameConstantDataManager::Get("GOAL_TOKEN_ITEM_ID")->intValue;
  const auto pictures = shown.AllBelow<AwardIcon>();
  size_t used = 0;
  int tokens = 0;
  for (auto& award : PvpAwardsDataManager::GetPvpAwardsDataByPatternId(schedule.pvp_award_pattern_id, place)) {
    if (award->item_id == token) tokens += award->cnt;
    else if (used < pictures.size()) pictures[used++]->SetParam({static_cast<int>(TARGET_TYPE::ITEM), award->item_id, award->cnt});
  }
  for (size_t i = 0; i < pictures.size(); ++i) pictures[i]->SetEnable(i < used);
  shown.SetActive(tokens > 0);
  shown.Find("Tokens")->Get<engine::Text>()->SetText(Say("MSG_COMMON_TOKEN", tokens));
}
void PvpEntryTournamentInfoPanel::setTournamentDetailText(const PvpScheduleData& schedule) {
  e_timeView->SetTime(schedule.start_at, schedule.end_at);
  e_conventionScaleText->SetText(Say("MSG_COMMON_PERSONS_COUNT", GameCommonManager::GetCommaString(schedule.group_user_count)));
  e_entryFeeText->SetText(Say("MSG_COMMON_TOKEN", GameCommonManager::GetCommaString(schedule.entry_token_cost)));
  for (size_t i = 0; i < m_prizeParents.size(); ++i) ShowPrizes(schedule, static_cast<int>(i) + 1, *m_prizeParents[i]);
}
void PvpEntryTournamentInfoPanel::setEntryDays(const PvpScheduleData& schedule) {
  const Type type = list().e_panelType;
  const std::string start = GameCommonManager::GetPeriod(schedule.entry_start_at), end = GameCommonManager::GetPeriod(schedule.entry_end_at);
  entry_days->SetActive(type != Type::PVP_PLAY);
  e_entryLimit->SetText(type == Type::PVP_SCHEDULE ? Say("MSG_PVP_T_ENTRY_DAYS", start, end) : Say("MSG_PVP_T_ENTRY_UNTIL", end));
}
void PvpEntryTournamentInfoPanel::setRegulation(const PvpScheduleData& schedule) {
  auto regulation = schedule.regulation_id > 0 ? RegulationDataManager::Get(schedule.regulation_id) : nullptr;
  rule->SetActive(regulation != nullptr);
  if (regulation) e_regulationDescription->SetText(regulation->name);
  pitch->Setup(FieldEffectScheduleDataManager::Instance().GetCurrent(schedule.EntryStartAt()));   // it stays so for all matches
  e_regulationDetailButton->SetActive(regulation || pitch->object().active_self());
}

void PvpEntryTournamentInfoPanel::OpenPrizes() {
  Sound::PlayDecideSE();
  list().OpenAwardDescription(*m_pvpScheduleData);
}
void PvpEntryTournamentInfoPanel::OpenRules() {
  Sound::PlayDecideSE();
  list().rules->CallRegulationWindow(PvpRegulationData(RegulationDataManager::Get(m_pvpScheduleData->regulation_id)),
                                     m_pvpScheduleData->GetFieldEffectGroup(), {});
}

}  // namespace game
