#pragma once
// Small things that nearly every screen uses.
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
};

}  // namespace game
