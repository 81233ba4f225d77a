#pragma once
// What a desktop computer does in place of the phone.
#include <optional>
#include <string>

namespace engine {

// Opens an address with the program that the desktop has for it, as its one argument. False when there is none, or when
// it gives up at once.
bool OpenOnDesktop(const std::string& address);

// The game's window, as far as the phone has to do with it: engine/ui/window.cpp.
struct DesktopWindow {
  static inline DesktopWindow* open = nullptr;   // none: nobody looks on
  virtual void KeepAwake(bool on) = 0;
  virtual void CopyText(const std::string& text) = 0;
  virtual void ShowMessage(const std::string& text, const std::string& button) = 0;   // until it is pressed
  virtual std::optional<int> Battery() = 0;
  virtual void ComeToFront() = 0;                // a desktop that doesn't want that marks it
};

}  // namespace engine
