#include "game/stage/boards/success_rate.h"

#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/ui/kit/ex_gauge.h"

namespace game {

COMPONENT(DegreesOfSuccess, engine::Component, label, gauge, number)
COMPONENT(SuccessRateController, engine::Component, eSuccessRateBase, eDegreeOfSuccessLabel, eDegreeOfSuccessRate)

constexpr float kWidest = 200;   // an edge that fills the gauge; half of it is full when both are even

void DegreesOfSuccess::UpdateTheNumber(int next) {
  rolling_.Stop();
  rolling_ = engine::TweenValue(object(), float(number), float(next), [this](float value) { ShowValueChanging(value); },
                                {.seconds = 0.45});
  number = next;
}
static std::string WithSign(int number) { return (number > 0 ? "+" : number < 0 ? "−" : "") + std::to_string(std::abs(number)); }
void DegreesOfSuccess::ShowValueChanging(float value) {
  if (label) label->SetText(Say("MSG_MATCH_NOW_T_SUCCESS_01", WithSign(value)));
  if (gauge) gauge->SetPoint(kWidest + value, 2 * kWidest, true);
}

void SuccessRateController::Activate() {
  if (eSuccessRateBase) eSuccessRateBase->SetActive(true);
  if (eDegreeOfSuccessRate) {
    eDegreeOfSuccessRate->object().SetActive(true);
    eDegreeOfSuccessRate->ShowValueChanging(0);   // until the first duel
  }
  if (!eDegreeOfSuccessLabel) return;
  eDegreeOfSuccessLabel->object().SetActive(true);
  eDegreeOfSuccessLabel->SetText(Say("MSG_MATCH_NOW_T_SUCCESS"));
}
void SuccessRateController::UpdateTheNumber(int rate) {
  if (eDegreeOfSuccessRate && eDegreeOfSuccessRate->object().active()) eDegreeOfSuccessRate->UpdateTheNumber(rate);
}

}  // namespace game
