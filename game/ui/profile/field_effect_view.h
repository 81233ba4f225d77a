#pragma once
// What the field does to some footballers for some weeks, and for how long: Pvp/FieldEffect. Hidden where there is
// nothing to tell.
//
//   view->Setup(FieldEffectScheduleDataManager::Instance().GetCurrent());
//   view->OnClickDescriptionAsObservable().Subscribe(this, [this](auto& schedule) { ShowAll(schedule); });
#include "engine/core/stream.h"
#include "game/models/field_effect_tables.h"

namespace engine { class Text; }

namespace game {

class PeriodView;

class FieldEffectUiPresenter : public engine::Component {
 public:
  engine::Ref<PeriodView> e_schedule;
  engine::Ref<engine::Text> e_description;
  engine::Ref<engine::Text> size;   // "+8%"; none: the description tells that, too
  void Setup(MasterRow<FieldEffectScheduleData> schedule);   // none: there is none
  engine::Stream<FieldEffectScheduleData>& OnClickDescriptionAsObservable() { return pressed_; }
  void OnClickDescription();
  void Describe(engine::Fields& fields) override;

 private:
  MasterRow<FieldEffectScheduleData> schedule_;
  engine::Stream<FieldEffectScheduleData> pressed_;
};

}  // namespace game
