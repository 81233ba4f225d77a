#pragma once
// The attack that a cut scene shows when it is opened without a match.
#include "engine/core/component.h"
#include "game/match/finish_pattern.h"

namespace game {

struct PreviewChance : engine::Component, FinishPattern {
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
