#pragma once
// What a tournament asks for, in a few lines of a screen; a button opens the whole of it.
//
//   rules->Setup(RegulationDataManager::Get(tournament.regulation_id), &windows);
#include "engine/core/object.h"
#include "game/team/regulation_data.h"

namespace engine { class Text; }

namespace game {

class RegulationWindow;
class UiButton;

class PvpRegulationUiPresenter : public engine::Component {
 public:
  void Setup(MasterRow<RegulationData> regulation, engine::GameObject* windows);   // `windows`: below which it opens
  void Disable();            // nothing is asked
  void OnClickOpenDialog();
  engine::Ref<engine::Text> m_regulations;
  engine::Ref<UiButton> m_openDialogButton;
  engine::Ref<engine::GameObject> any_team;   // shown while nothing is asked
  void Describe(engine::Fields& fields) override;

 private:
  MasterRow<RegulationData> regulation_;
  engine::Ref<engine::GameObject> windows_;
  engine::Ref<RegulationWindow> window_;
};

}  // namespace game
