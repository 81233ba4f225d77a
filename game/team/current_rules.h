#pragma once
// The rules by the tables that the game has at this moment. For the main thread.
#include "game/team/rules.h"

namespace game {

RulesPtr CurrentRules();   // the same object until one of the tables is replaced

}  // namespace game
