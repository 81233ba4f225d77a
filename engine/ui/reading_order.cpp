#include "engine/ui/reading_order.h"

#include <unicode/ubidi.h>
#include <unicode/unistr.h>
#include <unicode/utf8.h>

#include "engine/core/quote.h"

namespace engine {

ReadingOrder::ReadingOrder(std::string_view paragraph) {
  if (!RunsLeftwards(paragraph)) return;
  std::u16string letters;
  std::vector<uint32_t> begins;   // the byte of each unit
  for (int32_t at = 0, end = paragraph.size(); at < end;) {
    const uint32_t begin = at;
    UChar32 c;
    U8_NEXT(paragraph.data(), at, end, c);
    const icu::UnicodeString letter(c < 0 ? 0xFFFD : c);
    letters.append(letter.getBuffer(), letter.length());
    begins.resize(letters.size(), begin);
  }
  UErrorCode error = U_ZERO_ERROR;
  UBiDi* order = ubidi_open();
  ubidi_setPara(order, letters.data(), letters.size(), UBIDI_DEFAULT_LTR, nullptr, &error);
  const UBiDiLevel* found = ubidi_getLevels(order, &error);
  if (U_SUCCESS(error)) {
    leftwards = ubidi_getParaLevel(order) & 1;
    levels.resize(paragraph.size());
    begins.push_back(paragraph.size());
    for (size_t i = 0; i < letters.size(); ++i) std::fill(&levels[begins[i]], levels.data() + begins[i + 1], found[i]);
  }
  ubidi_close(order);
}

std::vector<int32_t> FromLeftToRight(const std::vector<uint8_t>& levels) {
  std::vector<int32_t> order(levels.size());
  ubidi_reorderVisual(levels.data(), levels.size(), order.data());
  return order;
}

}  // namespace engine
