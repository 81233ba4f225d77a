#pragma once
// Marks within a text: <b>, <i>, <color=#rrggbb>, <size=30>, each closed by its </...>. None counts within a quote, see
// engine/core/quote.h.
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace engine {

struct RichText {
  struct Span {               // from `begin` to the next span
    size_t begin = 0;
    bool bold = false, italic = false, colored = false;
    float size = 0;           // 0: the text's own
    Color color;
  };
  std::string plain;
  std::vector<Span> spans;
  std::vector<uint32_t> origin;   // of each byte of `plain` and its end, in the marked text; empty: the same

  RichText(std::string_view marked, bool rich);
  size_t Origin(size_t at) const { return origin.empty() ? at : origin[at]; }
};

}  // namespace engine
