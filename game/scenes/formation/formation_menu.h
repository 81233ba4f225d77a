#pragma once
// What the formation screen is open for, where it can lead, and what all that stands on it asks of it: the buttons that
// start a match or enter a tournament, and the guide of a new club.
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "game/data/scene_name.h"

namespace game {

class FormationMenu {
 public:
  enum class Type {
    EDIT, SELECT, REMATCH, BRIEFING, ENTRY, SCORE, SURVEY, PVP_ENTRY, PVP_SELECT, PVP_SCORE, PVP_1DAY_ENTRY,
    PVP_1DAY_FIRST_HALF, PVP_1DAY_SECOND_HALF, ALL
  };
  enum class State { INVALID = -1, FORMATION, END, GAMEEND, GAMESTOPEND, GIVEUPEND, CLUBHOUSEEND };
  static constexpr bool IsHalfTime(Type type) {
    return type == Type::SCORE || type == Type::PVP_SCORE || type == Type::PVP_1DAY_SECOND_HALF;
  }

  virtual ~FormationMenu() = default;
  virtual void ForceEnd(State state) = 0;                    // GAMEEND: a half has begun
  // After a match that could not begin. `leaves`: it is forgotten, and the screen leads to `next`, or to the mode's own.
  virtual void UpdateScene(bool leaves, SceneName next = SceneName::INVALID) = 0;
  virtual bool CheckDuplicateFootballer() const = 0;         // somebody is in the team twice
  virtual void ShowRegulationErrorDialog(const std::vector<std::string>& errors, engine::Callback<void()> closed) = 0;
  virtual void TakeInput(bool takes) = 0;                    // presses and drags of its footballers
};

}  // namespace game
