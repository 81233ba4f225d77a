/*
 * Looks above a card for an Admission and turns its regulation's verdict into a text, empty if
 * none is found.
 */
#include "game/ui/footballers/admission.h"

#include "engine/core/component.h"
#include "game/data/say.h"

namespace game {

COMPONENT(Admission, engine::Component)

std::string Admission::WhyNot(const engine::GameObject& card, const Player& footballer) {
  const auto* rules = card.GetAbove<Admission>();
  return !rules || rules->regulation.Admits(footballer) ? "" : Say("MSG_FORMATION_T_NOT_ADMITTED");
}

}  // namespace game
