#pragma once
// The page of tournaments to enter: those that are open, as the filter wants them, and those that the club has entered.
// A press on one leads to the line-up that goes there.
#include "engine/core/step.h"
#include "game/models/pvp_tables.h"

namespace game {

class PvpTournamentListController;

class PvpEntryUiPresenter : public engine::Component {
 public:
  enum class EListType { CAN_ENTRY_LIST, ALREADY_ENTRY_LIST };
  void Initialize(const std::vector<int>& entered);   // by the club, and not begun
  void ChangeMode(EListType mode);
  EListType CurrentMode() const { return m_currentMode; }
  void SetFilterSetting(int regulation, int field_effect);   // sets of PvpTournamentFilterMatching's flags

  engine::Ref<PvpTournamentListController> e_canEntryTournamentListController, e_alreadyEntryTournamentListController;
  void Describe(engine::Fields& fields) override;

 private:
  void updateCanEntryTournamentList();
  engine::Step<> OnButtonClickTournament(PvpScheduleDataManager::Row schedule);
  std::vector<int> m_cacheCanEntryList;   // before the filter
  int m_regulationCategory = 0, m_fieldEffectCategory = 0;
  EListType m_currentMode = EListType::CAN_ENTRY_LIST;
};

}  // namespace game
