#include "game/ui/profile/field_effect_view.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/platform/sound.h"
#include "game/save/utility.h"
#include "game/ui/widgets/date_views.h"

namespace game {

COMPONENT(FieldEffectUiPresenter, engine::Component, e_schedule, e_description, size, OnClickDescription)

void FieldEffectUiPresenter::Setup(MasterRow<FieldEffectScheduleData> schedule) {
  schedule_ = std::move(schedule);
  std::vector<MasterRow<FieldEffectsData>> effects;
  if (schedule_) effects = FieldEffectsDataManager::GetFieldEffectsByGroup(schedule_->field_effect_group);
  object().SetActive(!effects.empty());
  if (effects.empty()) return;
  FieldEffectConditionsDataManager::LoadIfEmpty();
  auto first = std::ranges::min_element(effects, {}, [](auto& effect) { return effect->id; });
  e_description->SetText(size ? (*first)->GetConditionText() : (*first)->GetDescription());
  if (size) size->SetText((*first)->GetSizeText());
  if (e_schedule) e_schedule->SetTime(schedule_->start_at, Utility::DateText(schedule_->EndAt() - 1));   // then the next begins
}
void FieldEffectUiPresenter::OnClickDescription() {
  Sound::PlayDecideSE();
  pressed_.Emit(*schedule_);
}

}  // namespace game
