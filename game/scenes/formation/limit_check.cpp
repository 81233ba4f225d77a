#include "game/scenes/formation/limit_check.h"

#include "game/data/say.h"
#include "game/models/pvp_tables.h"
#include "game/session/session_state.h"
#include "game/session/team_manager.h"
#include "game/team/deck_limit.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

bool IsLimitCheck(const LimitCheck& check, engine::Callback<void()> when_read) {
  auto schedule = check.pvp_schedule_id ? PvpScheduleDataManager::Get(*check.pvp_schedule_id) : nullptr;
  auto regulation = schedule ? RegulationDataManager::Get(schedule->regulation_id) : nullptr;
  auto& club = SessionState::mUserData.mValue();
  auto& side = TeamManager::GetInstance().mPlayerTeam;
  if (!regulation || !club || !side) return true;
  const DeckReport report = GetRegulationResultLog(
      *side, *club, regulation.get(),
      {.isCheckClubLevel = check.is_club_level_checked, .field_effect_group = schedule->GetFieldEffectGroup()});
  if (!report.isLimitOver) return true;
  const char* title = check.is_entry ? "MSG_FORMATION_D_MATCH_ENTRY_01" : "MSG_FORMATION_D_DECKCHECK_04";
  DialogManager::Instance().CallAppliDialogBase(
      Say(title) + report.text, BaseDialog::ButtonType::Ok, std::move(when_read),
      {.align = engine::Align::Left, .vertical = engine::VerticalAlign::Top});
  return false;
}

}  // namespace game
