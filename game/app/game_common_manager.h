#pragma once
// Small things that nearly every screen uses.
#include <string>
#include <string_view>

#include "game/app/scene_name.h"

namespace game {

class GameCommonManager {
 public:
  static void SetFrameRate(int rate);
  // The player's own rate where the game moves fast, a saving one elsewhere.
  static void SetFrameRateScene(SceneName scene);

  struct SystemLanguageParam {
    std::string_view m_language;       // as the phone calls it
    int m_saveLanguage;                // a DataBase::Language
    std::string_view m_languageCode;   // as our files call it
  };
  static const SystemLanguageParam& GetOsLanguageParam();   // English for those that the game does not speak

  // What a player wrote, as it may be sent: on one line, without characters that need four bytes, and cut to `length`
  // wide characters. Plain Latin ones count half.
  static std::string ConvertDialogInputString(std::string_view text, int length);
};

}  // namespace game
