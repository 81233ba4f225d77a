#pragma once
// The tables lack something that the game can't do without: tells the player once, then goes back to the title, where
// they are fetched again.
#include <string>

namespace game {

class DataBaseCheck {
 public:
  static void Failed();     // while one is pending, only renews the message
  static bool IsFailed();   // until the player has closed the message, or a scene runs that must not be interrupted

 private:
  static inline bool failed_ = false;
  static inline std::string m_failedString;
  friend struct DataBaseCheckSteps;
};

}  // namespace game
