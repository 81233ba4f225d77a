/*
 * Shows choices through recycled cells and reports the one that is pressed. ChoiceList owns the
 * choices, while its cells keep pointers into that vector, so the scroll is reset before the
 * vector is replaced. A press goes from ChoiceCell to the list above it, which moves the mark,
 * sets up the shown cells again and then calls on_choose.
 */
#include "game/ui/footballers/choice_list.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/platform/sound.h"

namespace game {

COMPONENT(ChoiceList, engine::Component, cell, scroll)
COMPONENT(ChoiceCell, engine::Component, text, all, rarity, flag, chosen, OnPress)

void ChoiceList::Show(std::vector<Choice> choices, int chosen) {
  scroll->Reset();   // no cell may look at those that go
  choices_ = std::move(choices);
  if (chosen >= 0) choices_.at(chosen).is_chosen = true;
  RecycleScrollViewController<ChoiceCell, Choice>(*scroll, *cell).Setup(choices_);
}
void ChoiceList::Press(const Choice& choice) {
  if (choice.is_chosen) return;
  // The index comes from the address, so `choice` must be an element of choices_, not a copy: the
  // third one gives 2.
  const int index = &choice - choices_.data();
  for (Choice& each : choices_) each.is_chosen = &each == &choice;
  for (auto& shown : scroll->mViewObjectList())
    shown.mViewObject->Get<ChoiceCell>()->Setup(shown.mDataObject.As<Choice>());
  on_choose(index);
}

void ChoiceCell::Setup(const Choice* choice) {
  shown_ = choice;
  object().SetActive(choice != nullptr);
  if (!choice) return;
  text->SetText(choice->text);
  chosen->SetActive(choice->is_chosen);
  if (all) all->SetActive(choice->is_all);
  if (rarity) rarity->SetActive(choice->rarity && GameCommonManager::SetRarityImage(rarity.Get(), choice->rarity));
  if (flag) flag->SetActive(choice->nationality && GameCommonManager::SetNationalityImage(flag.Get(), choice->nationality));
}
void ChoiceCell::OnPress() {
  auto* list = object().GetAbove<ChoiceList>();
  if (!list || !shown_) return;
  Sound::PlayDecideSE();
  list->Press(*shown_);
}

}  // namespace game
