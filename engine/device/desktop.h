#pragma once
// What a desktop computer does in place of the phone.
#include <string>

namespace engine {
// Opens an address with the program that the desktop has for it, as its one argument. False when there is none.
bool OpenOnDesktop(const std::string& address);
}  // namespace engine
