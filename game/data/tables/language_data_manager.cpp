/*
 * Keeps the table of languages and answers two kinds of question: which language the save points
 * to, and what may stay in text that players type. AfterSetup turns the JSON column of each row
 * into the list of numbers that MakeList filters by. PresentCode goes from the number in the save
 * to a code, through the table once it is set up and through the shipped copy before that. The
 * text checks need no table; Return4byteStringDelete composes the text, splits it with
 * TextElements and judges each element by its bytes.
 */
#include "game/data/tables/language_data_manager.h"

#include <nlohmann/json.hpp>
#include <unicode/brkiter.h>
#include <unicode/bytestream.h>
#include <unicode/normalizer2.h>

#include "engine/core/json_tree.h"
#include "game/save/save_data.h"

namespace game {

MASTER_TABLE(LanguageDataManager, .name = "languages")

void LanguageData::AfterSetup() {
  if (publishers.empty()) return;   // read from the cache, with its list
  // The text "[1,3]" becomes the list {1, 3} and the column is then emptied, so a second run stops
  // at the check above and keeps the list. Text that doesn't parse leaves the list empty, which
  // keeps the language out of MakeList; JSON of another shape throws.
  m_publisherList.clear();
  auto list = engine::ParseJson(publishers);
  publishers.clear();
  if (list.is_discarded()) return;
  if (!list.is_array()) throw std::runtime_error("publishers is no list");
  for (auto& publisher : list) {
    if (!publisher.is_number_integer()) throw std::runtime_error("publishers holds more than whole numbers");
    m_publisherList.push_back(publisher);
  }
}

std::vector<MasterRow<LanguageData>> LanguageDataManager::MakeList() {
  return Where([](const LanguageData& language) {
    auto& publishers = language.m_publisherList;
    return language.language_code != "th" && std::find(publishers.begin(), publishers.end(), 1) != publishers.end();
  });
}

bool LanguageDataManager::IsManualLineBreak() {
  auto language = Get(SaveDataManager::Data().m_languageID);
  return language && language->m_IsManualLineBreak();
}

// Before the table is there, the codes come from the copy that ships with the game.
static std::string ShippedCode(int id) {
  static std::map<int, std::string> codes;
  // Filled on the first call and kept, so later calls don't load the shipped table again.
  if (codes.empty()) {
    LanguageDataManager shipped;
    shipped.LocalSetup();
    for (const LanguageData& language : shipped.HeldRows()) codes[language.id] = language.language_code;
  }
  auto found = codes.find(id);
  return found == codes.end() ? "" : found->second;
}

static std::string CodeOr(std::string code) { return code.empty() ? "all" : code; }

std::string LanguageDataManager::PresentCode() {
  int id = SaveDataManager::Data().m_languageID;
  // Kind has to be replaced before the lookup, as it is a positive number and would pass the next
  // check.
  if (id == DataBase::Kind) id = DataBase::OTHER_LANGUAGE;
  if (id < 1) return "all";
  if (!IsSetup()) return CodeOr(ShippedCode(id));
  auto language = Get(id);
  return CodeOr(language ? language->language_code : "");
}

// ---- what players type

std::vector<std::string> LanguageDataManager::TextElements(std::string_view utf8) {
  // ICU counts break positions in UTF-16 units, hence the conversion there and back. The iterator
  // works on this string, so it must stay alive and unchanged during the loop. The root locale
  // keeps the result independent of the player's language.
  auto text = icu::UnicodeString::fromUTF8(icu::StringPiece(utf8.data(), int32_t(utf8.size())));
  UErrorCode status = U_ZERO_ERROR;
  std::unique_ptr<icu::BreakIterator> breaks(
      icu::BreakIterator::createCharacterInstance(icu::Locale::getRoot(), status));
  std::vector<std::string> elements;
  if (U_FAILURE(status)) return elements;
  breaks->setText(text);
  for (int32_t from = breaks->first(), to = breaks->next(); to != icu::BreakIterator::DONE;
       from = to, to = breaks->next())
    text.tempSubStringBetween(from, to).toUTF8String(elements.emplace_back());
  return elements;
}

bool LanguageDataManager::Is4byteString(std::string_view text) {
  // Only characters above U+FFFF start with a byte from 0xF0 on in UTF-8. Without the cast a
  // signed char would hold that byte as -16 and never match.
  return std::ranges::any_of(text, [](char byte) { return uint8_t(byte) >= 0xF0; });
}

// Letters and their marks become one where they can: an accent that was typed alone is the same name.
static std::string Composed(std::string_view text) {
  UErrorCode status = U_ZERO_ERROR;
  const auto* composing = icu::Normalizer2::getNFCInstance(status);
  std::string composed;
  icu::StringByteSink<std::string> into(&composed);
  if (U_SUCCESS(status)) composing->normalizeUTF8(0, icu::StringPiece(text.data(), int32_t(text.size())), into, nullptr, status);
  return U_SUCCESS(status) ? composed : std::string(text);
}
// Drops whole elements, so an emoji joined from several parts leaves no joiner behind. A heart
// sign followed by U+FE0F goes too, although each of its characters has three bytes, while the
// bare sign stays.
std::string LanguageDataManager::Return4byteStringDelete(std::string_view text) {
  static constexpr std::string_view kAsPicture = "\uFE0F";   // makes an emoji of a sign
  std::string kept;
  for (auto& element : TextElements(Composed(text)))
    if (!Is4byteString(element) && element.find(kAsPicture) == element.npos) kept += element;
  return kept;
}

char32_t LanguageDataManager::Trim4ByteValidateInput(std::string_view, size_t, char32_t typed) {
  return U16_LENGTH(typed) > 1 ? 0 : typed;
}

}  // namespace game
