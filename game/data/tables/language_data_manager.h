#pragma once
// The languages that the game is offered in, and checks for what players type in any of them.
#include "game/data/manager_base.h"

namespace game {

struct DataBase {
  enum Language : int32_t {
    INVALID = -1, Start = 1, JA = 1, EN, ZH_HK, ZH_TW, TH, TR, PL, FR, AR, RU, DE, ID, MS, VI, IT, ES, PT, ZH_CN,
    Kind   // how many there are; in the save: none has been chosen
  };
  static constexpr Language OTHER_LANGUAGE = EN;   // until one has been chosen
};

struct LanguageData : DataBasis {
  int id = 0;
  std::string name, language_code;   // "ja"; in the names of files and texts
  int seq = 0;                       // place in the lists
  std::string publishers;            // JSON list of those who offer it; empty after the set-up
  std::string asset_language_group, web_language_group, manual_line_break;
  std::vector<int> m_publisherList;
  FIELDS(id, name, language_code, seq, publishers, asset_language_group, web_language_group, manual_line_break,
         m_publisherList)

  bool m_IsManualLineBreak() const { return manual_line_break == "1"; }
  void AfterSetup();
};

class LanguageDataManager : public ManagerBase<LanguageDataManager, LanguageData> {
 public:
  LanguageDataManager();

  static std::vector<MasterRow<LanguageData>> MakeList();   // what players may choose, in table order
  static bool IsManualLineBreak();                          // the game breaks the lines of the present language itself

  // The present language in the names of files: "en", or "all" when the game doesn't know it.
  static std::string PresentCode();

  // Letters as people count them: with their accents, vowel signs and tones.
  static std::vector<std::string> TextElements(std::string_view text);

  // Names and chat take the letters of all languages, but no emoji: nothing of more than one UTF-16 unit.
  static bool Is4byteString(std::string_view text);   // holds such a thing
  static std::string Return4byteStringDelete(std::string_view text);   // without them
  static char32_t Trim4ByteValidateInput(std::string_view input, size_t at, char32_t typed);   // for input fields
};

}  // namespace game
