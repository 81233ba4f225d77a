#pragma once
// What a desktop computer does in place of the phone.
#include <string>

namespace engine {
// Opens an address with the program that the desktop has for it, as its one argument. False when there is none, or when
// it gives up at once.
bool OpenOnDesktop(const std::string& address);
void ComeToFront();   // the game's window, if there is one; a desktop that doesn't want that marks it
}  // namespace engine
