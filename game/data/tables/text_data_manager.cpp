/*
 * Turns a text key into the words to show. Change asks the main table first, then a second manager
 * filled from the texts in the app, and finally gives back the key. What it finds gets its line
 * breaks and then has its tags resolved.
 */
#include "game/data/tables/text_data_manager.h"

#include <optional>

#include "engine/device/files.h"
#include "game/data/data_define.h"
#include "game/data/string_format.h"
#include "game/data/string_tag_analyzer.h"
#include "game/data/tables/language_data_manager.h"
#include "game/save/utility.h"

namespace game {

MASTER_TABLE(TextDataManager, .name = "text_resources", .by_language = true, .id_field = "text_key")

// After an update, the game says what the texts on this phone, or even the server's, don't know yet.
static MasterRow<TextData> InApp(std::string_view key) {
  // Kept apart from Instance(), so loading it leaves the main table alone.
  static TextDataManager shipped;
  static std::string language;
  // Loads at first use and again when the language changes, not for each missing key.
  if (std::string present = LanguageDataManager::PresentCode(); present != language) {
    language = std::move(present);
    shipped.LocalSetup();
  }
  const auto texts = shipped.CheckDictionary();
  const int at = texts ? texts->Find(key) : -1;
  return at < 0 ? nullptr : MasterRows<TextData>(texts).Share(at);
}

std::string TextDataManager::Change(std::string_view key) {
  if (!Instance().CheckDictionary()) Instance().LocalSetup();   // before anything has been fetched
  auto found = Get(key);
  if (!found) found = InApp(key);
  // A row with an empty text shows the key too; being found, it isn't looked up in the app's
  // texts.
  if (!found || found->text.empty()) return std::string(key);
  return StringTagAnalyzer::TagAnalyze(Utility::WithLineBreaks(found->text));
}

void TextDataManager::LocalSetup() {
  auto shipped = engine::ReadContent(DataDefine::ResourceName(GetBaseNamePlus(NAME_IN_APP)));
  Clear();
  LocalDataSetup(std::move(shipped));
}

static std::string UnitOf(int rank) {
  int last = rank % 10, last_two = rank % 100;
  // 1, 2, 3, 21 and 102 use the unit of their last digit; 4, 10, 11 to 13 and 112 share unit 4.
  bool plain = last < 1 || last > 3 || (last_two > 10 && last_two < 14);
  return TextDataManager::Change("MSG_COMMON_T_RANK0" + std::to_string(plain ? 4 : last) + "_UNIT");
}

std::string TextDataManager::getRankText(int first, int last) {
  return Utility::StringFormat(Change("MSG_CUP_T_PAGER_RANK"), first, UnitOf(first), last, UnitOf(last));
}

}  // namespace game
