#include "game/scenes/pvp/entry_lists.h"

#include <algorithm>

#include "engine/core/component.h"
#include "game/app/fresh_tables.h"
#include "game/app/press.h"
#include "game/data/say.h"
#include "game/data/tables/scene_tables.h"
#include "game/scenes/pvp/tournament_filter.h"
#include "game/scenes/pvp/tournament_list.h"
#include "game/session/game_state_manager.h"
#include "game/team/regulation_data.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/pvp/tournament_name.h"
#include "game/ui/widgets/label.h"

namespace game {

using Schedules = PvpScheduleDataManager;

COMPONENT(PvpEntryUiPresenter, engine::Component, e_canEntryTournamentListController, e_alreadyEntryTournamentListController)

// ---- the lists

void PvpEntryUiPresenter::Initialize(const std::vector<int>& entered) {
  e_alreadyEntryTournamentListController->Init(entered, {this, [this](auto& chosen) { OnButtonClickTournament(Schedules::Get(chosen.id)); }});
  m_cacheCanEntryList.clear();
  for (auto& open : Schedules::GetHeldPeriodDataList())
    if (std::ranges::find(entered, open->id) == entered.end()) m_cacheCanEntryList.push_back(open->id);
  updateCanEntryTournamentList();
}
void PvpEntryUiPresenter::ChangeMode(EListType mode) {
  m_currentMode = mode;
  GameStateManager::mIsFirstEntry = mode == EListType::CAN_ENTRY_LIST;
  e_canEntryTournamentListController->object().SetActive(mode == EListType::CAN_ENTRY_LIST);
  e_alreadyEntryTournamentListController->object().SetActive(mode == EListType::ALREADY_ENTRY_LIST);
}
void PvpEntryUiPresenter::SetFilterSetting(int regulation, int field_effect) {
  m_regulationCategory = regulation;
  m_fieldEffectCategory = field_effect;
  updateCanEntryTournamentList();
}

// A club never gets younger: what is for smaller ones is no longer offered to it.
static bool HasOutgrown(const PvpScheduleData& schedule) {
  auto regulation = RegulationDataManager::Get(schedule.regulation_id);
  auto& club = GameStateManager::mUserData.mValue();
  return regulation && club && regulation->club_level_max > 0 && club->level > regulation->club_level_max;
}
void PvpEntryUiPresenter::updateCanEntryTournamentList() {
  const PvpTournamentFilterMatching filter(m_regulationCategory, m_fieldEffectCategory);
  std::vector<int> shown;
  for (int id : m_cacheCanEntryList)
    if (auto schedule = Schedules::Get(id); schedule && filter.IsMatching(*schedule) && !HasOutgrown(*schedule)) shown.push_back(id);
  const bool is_filtered = m_regulationCategory || m_fieldEffectCategory;
  Label& none = *e_canEntryTournamentListController->empty->Get<Label>();
  none.textId = is_filtered ? "MSG_PVP_T_NONE_FIT" : "MSG_PVP_T_NONE_OPEN";
  none.UpdateView();
  e_canEntryTournamentListController->Init(shown, {this, [this](auto& chosen) { OnButtonClickTournament(Schedules::Get(chosen.id)); }});
}

// ---- to the line-up

engine::Step<> PvpEntryUiPresenter::OnButtonClickTournament(Schedules::Row schedule) {
  Press press;
  if (!press) co_return;
  const std::string name = TournamentName(schedule->name, schedule->start_at, schedule->end_at).value_or(schedule->name);
  const std::string question = Say("MSG_PVP_TOURNAMENT_DETAILS_DIALOG_TEXT", name);
  if (co_await Answer({.text = question, .buttons = BaseDialog::ButtonType::YesNo}) != BaseDialog::Result::Yes) co_return;
  if (!co_await FetchNewest(SceneDefine::GetFormationSceneMasterCheckList())) co_return;
  PvpTournamentInfo& chosen = GameStateManager::mCurrentPvpTournamentData;
  chosen.mSelectCupType = CUP_TYPE::PVP_CUP;
  chosen.mSelectCupScheId = schedule->id;
  GameStateManager::mIsDeckSignUp = true;
  GameStateManager::mGameMode = GameStateManager::GameMode::PvpTournament;
  press.LeadTo(SceneName::FORMATION);
}

}  // namespace game
