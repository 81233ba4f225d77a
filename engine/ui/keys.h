#pragma once
// The back key, and what is typed: on a keyboard, on the phone's own one on the screen, or through an input method.
#include <string>

#include "engine/core/object.h"

namespace engine {

enum class Key { Left, Right, Up, Down, Home, End, Backspace, Delete, Enter, SelectAll, Copy, Cut, Paste };
enum class Keyboard { Text, Number, Decimal, Phone, Email, Address, Password };   // which one the phone shows

// Whoever is typed into; one at a time.
class TypeHandler {
 public:
  virtual void OnKey(Key key, bool shift) = 0;
  virtual void OnType(const std::string& text) = 0;
  virtual void OnCompose(const std::string& text) = 0;   // an input method's word so far, not yet part of the text
  virtual void OnTypingEnds() = 0;                       // the keyboard was closed, or somebody else is typed into
 protected:
  ~TypeHandler() = default;
};

struct Keys {
  static bool BackDown();   // the back key, or Escape, went down in this frame

  // Where keys come from. They are heard of in the next Frame, in this order.
  static void Back();       // closes the keyboard while one is open, and is then not reported
  static void Press(Key key, bool shift = false);
  static void Type(std::string text);
  static void Compose(std::string text);
  static void Frame();      // before World::Frame, after Touches::Frame

  static void Open(Component& by, Keyboard kind = Keyboard::Text);   // `by` is a TypeHandler
  static void Close(Component& by);                                  // does nothing when another one is typed into
  static Component* TypedInto();
  static Keyboard keyboard();                                        // the kind asked for last
  static std::string Clipboard();
  static void SetClipboard(const std::string& text);
  static void Clear();
};

}  // namespace engine
