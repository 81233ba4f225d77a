#include "game/scenes/pvp/one_day/field_effects.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/models/field_effect_tables.h"
#include "game/platform/sound.h"
#include "game/ui/regulation/regulation_window.h"

namespace game {

COMPONENT(Pvp1DayFieldEffectCell, engine::Component, m_target, m_effectValue)
COMPONENT(Pvp1DayFieldEffectUiPresenter, engine::Component, m_cell, m_scroll, OnClickOpenDialog)

void Pvp1DayFieldEffectCell::Setup(const FieldEffectsData& effect) {
  m_target->SetText(effect.GetConditionText());
  m_effectValue->SetText(Say("MSG_PVP1DAY_FIELD_EFFECT_SIZE", effect.effect_size));
}

void Pvp1DayFieldEffectUiPresenter::Setup(const BigPvpScheduleData& edition, engine::GameObject* windows) {
  group_ = edition.field_effect_group;
  windows_ = windows;
  for (auto& effect : edition.FieldEffects()) {
    engine::GameObject& row = m_cell->object().Clone(m_scroll.Get());
    row.SetActive(true);
    row.Get<Pvp1DayFieldEffectCell>()->Setup(*effect);
  }
}
void Pvp1DayFieldEffectUiPresenter::OnClickOpenDialog() {
  Sound::PlayDecideSE();
  if (!window_) window_ = engine::Create<RegulationWindow>("Regulation/Window", windows_.Get());
  window_->CallRegulationWindow(PvpRegulationData(nullptr), group_, {});
}

}  // namespace game
