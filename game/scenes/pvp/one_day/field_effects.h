#pragma once
// What the pitch does to some footballers on the day, on the screen; a button opens it as a page.
#include "engine/core/object.h"
#include "game/models/pvp_tables.h"

namespace engine { class Text; }

namespace game {

class RegulationWindow;
struct FieldEffectsData;

class Pvp1DayFieldEffectCell : public engine::Component {
 public:
  void Setup(const FieldEffectsData& effect);
  engine::Ref<engine::Text> m_target, m_effectValue;   // whom it is for, and how much it gives
  void Describe(engine::Fields& fields) override;
};

class Pvp1DayFieldEffectUiPresenter : public engine::Component {
 public:
  void Setup(const BigPvpScheduleData& edition, engine::GameObject* windows);   // `windows`: below which it opens
  void OnClickOpenDialog();
  engine::Ref<Pvp1DayFieldEffectCell> m_cell;
  engine::Ref<engine::GameObject> m_scroll;            // where the rows go
  void Describe(engine::Fields& fields) override;

 private:
  int group_ = 0;
  engine::Ref<engine::GameObject> windows_;
  engine::Ref<RegulationWindow> window_;
};

}  // namespace game
