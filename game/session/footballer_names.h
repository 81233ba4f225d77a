#pragma once
// How the club calls its footballers. Only the older replies tell it; it is written on what the others bring.
#include <string>

#include "game/models/owned_footballer_data.h"

namespace game {

class FootballerNames {
 public:
  static void Learn(const OwnedFootballers& told);          // the squad has them at once
  static std::string Of(const OwnedFootballerInfo& who);    // empty: he goes by his own
  static void Forget();
};

}  // namespace game
