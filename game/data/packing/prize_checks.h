#pragma once
// What the tables give away, in whichever table: the kind of a thing has to fit its number, and no place may get less of
// anything than the place below it.
#include <functional>

#include "game/data/packing/sheet.h"

namespace game {

using Complain = std::function<void(const Sheet& sheet, int row, std::string_view column, const std::string& what)>;
void CheckPrizes(const Sheets& sheets, const Complain& complain);

}  // namespace game
