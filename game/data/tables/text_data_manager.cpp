#include "game/data/tables/text_data_manager.h"

#include <optional>

#include "engine/device/files.h"
#include "engine/ui/text.h"
#include "game/data/data_define.h"
#include "game/data/string_format.h"
#include "game/data/string_tag_analyzer.h"
#include "game/data/tables/language_data_manager.h"
#include "game/save/utility.h"

namespace game {

MASTER_TABLE(TextDataManager, .name = "text_resources", .by_language = true, .id_field = "text_key")

std::string TextDataManager::Change(std::string_view key) {
  if (!Instance().CheckDictionary()) Instance().LocalSetup();   // before anything has been fetched
  auto found = Get(key);
  if (!found || found->text.empty()) return std::string(key);
  return StringTagAnalyzer::TagAnalyze(Utility::WithLineBreaks(found->text));
}

void TextDataManager::LocalSetup() {
  auto shipped = engine::ReadContent(DataDefine::ResourceName(GetBaseNamePlus(NAME_IN_APP)));
  Clear();
  LocalDataSetup(std::move(shipped));
}

// ---- line breaks

std::string TextDataManager::HyphenationString(const std::string& text, const engine::GameObject* object, bool always,
                                               bool is_help) {
  if (!always && !LanguageDataManager::IsManualLineBreak()) return text;
  bool ascii = std::all_of(text.begin(), text.end(), [](char c) { return static_cast<unsigned char>(c) < 128; });
  if (is_help && !always && ascii) return text;
  if (!object) return text;
  auto* shown_in = object->Get<engine::Text>();
  if (!shown_in) return {};
  if (is_help) shown_in->overflow = engine::Overflow::Spill;
  return HyphenationString(text, *shown_in);
}

static size_t TagAt(std::string_view text) {
  for (std::string_view tag : {"<b>", "<i>", "</b>", "</i>", "</size>", "</color>"})
    if (text.starts_with(tag)) return tag.size();
  for (std::string_view tag : {"<size=", "<color="}) {
    size_t end = text.find('>', tag.size() + 1);   // at least one character before it
    if (text.starts_with(tag) && end != text.npos) return end + 1;
  }
  return 0;
}

namespace {
// Measures characters alone, each of them once.
class CharacterWidths {
 public:
  explicit CharacterWidths(const engine::Text& shown_in) {
    one_.font = shown_in.font;
    one_.size = shown_in.size;
    one_.weight = shown_in.weight;
    one_.rich = false;
  }
  float Of(std::string_view character) {
    if (character == "\n") return 0;
    auto found = widths_.find(character);
    if (found != widths_.end()) return found->second;
    one_.text = character;
    return widths_[one_.text] = one_.PreferredWidth();
  }

 private:
  engine::Text one_;
  std::map<std::string, float, std::less<>> widths_;
};
}  // namespace

// Tags are copied with the text around them and never measured.
std::string TextDataManager::HyphenationString(const std::string& text, const engine::Text& shown_in) {
  CharacterWidths widths(shown_in);
  const float room = shown_in.object().RectSize().x;
  std::string result;
  float line = 0;
  for (size_t at = 0; at < text.size();) {
    std::string_view rest = std::string_view(text).substr(at);
    size_t size = TagAt(rest);
    if (size == 0) {
      size = Utility::LetterSize(rest);
      std::string_view character = rest.substr(0, size);
      float width = widths.Of(character);
      line = character == "\n" ? 0 : line + width;
      if (line > room) {
        result += '\n';
        line = width;
      }
    }
    result += rest.substr(0, size);
    at += size;
  }
  return result;
}

// ---- ranks

static std::string UnitOf(int rank) {
  int last = rank % 10, last_two = rank % 100;
  bool plain = last < 1 || last > 3 || (last_two > 10 && last_two < 14);
  return TextDataManager::Change("MSG_COMMON_T_RANK0" + std::to_string(plain ? 4 : last) + "_UNIT");
}

std::string TextDataManager::getRankText(int first, int last) {
  return Utility::StringFormat(Change("MSG_CUP_T_PAGER_RANK"), first, UnitOf(first), last, UnitOf(last));
}

}  // namespace game
