#include "game/ui/widgets/label_set.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/string_format.h"
#include "game/features.h"

namespace game {

COMPONENT(LabelSet, engine::Component, eParent, eField, eKeeper, eIsOneByte, eFieldPlayerText, eGoalKeeperText)

void LabelSet::OnStart() {
  auto* parent = eParent ? eParent->Get<ParameterLabels>() : nullptr;
  if (!parent) return;
  Fill(eField.Get(), parent->FieldLabels(), parent->SkillLabels(), eFieldPlayerText);
  Fill(eKeeper.Get(), parent->KeeperLabels(), parent->SkillLabels(), eGoalKeeperText);
}
void LabelSet::Fill(engine::GameObject* column, std::vector<int> labels, const std::vector<int>& skills, Texts& texts) {
  if (!column) return;
  labels.insert(labels.end(), skills.begin(), skills.end());
  texts.assign(column->ChildCount(), nullptr);
  for (size_t i = 0; i < texts.size(); ++i) {
    auto* child = column->Find(Utility::StringFormat("Content{0:D2}", i));
    if (!child) continue;
    if (i >= labels.size()) return child->SetActive(false);
    texts[i] = child->Get<engine::Text>();
    if (texts[i]) texts[i]->SetText(ask::footballers.parameter_label(labels[i], eIsOneByte));
  }
}
void LabelSet::SetView(bool keeper) {
  if (eKeeper) eKeeper->SetActive(keeper);
  if (eField) eField->SetActive(!keeper);
}

}  // namespace game
