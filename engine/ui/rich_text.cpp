#include "engine/ui/rich_text.h"

#include <charconv>

#include "engine/core/quote.h"

namespace engine {

// Changes the style as an opening mark asks; the name of the mark, or nothing when it is none.
static std::string_view Open(std::string_view mark, RichText::Span& span) {
  if (mark == "b") return span.bold = true, mark;
  if (mark == "i") return span.italic = true, mark;
  if (mark.starts_with("color=") && Color::Parse(mark.substr(6), span.color)) return span.colored = true, mark.substr(0, 5);
  if (mark.starts_with("size=")) {
    float size = 0;
    auto [end, error] = std::from_chars(mark.data() + 5, mark.data() + mark.size(), size);
    if (error == std::errc() && end == mark.data() + mark.size() && size > 0 && size <= 500) return span.size = size, mark.substr(0, 4);
  }
  return {};
}
static bool ClosesLater(std::string_view name, std::string_view rest) {
  return rest.find("</" + std::string(name) + ">") != rest.npos;
}

// Walks along a marked text; each open mark remembers the style outside of it.
struct MarkReader {
  std::string_view text;
  size_t at = 0;
  RichText::Span style;
  std::vector<std::pair<std::string_view, RichText::Span>> open;

  // Whether a mark stood here; then the style is the one after it.
  bool TakeMark() {
    size_t end = text[at] == '<' ? text.find('>', at) : text.npos;
    if (end == text.npos) return false;
    std::string_view mark = text.substr(at + 1, end - at - 1);
    if (!open.empty() && mark.starts_with('/') && mark.substr(1) == open.back().first) {
      style = open.back().second;
      open.pop_back();
    } else {
      RichText::Span inside = style;
      std::string_view name = Open(mark, inside);
      if (name.empty() || !ClosesLater(name, text.substr(end))) return false;
      open.emplace_back(name, std::exchange(style, inside));
    }
    at = end + 1;
    return true;
  }
};

RichText::RichText(std::string_view marked, bool rich) : spans(1) {
  if (!rich || marked.find('<') == marked.npos) {
    plain = marked;
    return;
  }
  MarkReader reader{marked};
  for (size_t quoted = 0; reader.at < marked.size();) {
    if (reader.at >= quoted) quoted = EndOfQuote(marked, reader.at);
    if (reader.at < quoted || !reader.TakeMark()) {
      plain += marked[reader.at];
      origin.push_back(reader.at++);
      continue;
    }
    reader.style.begin = plain.size();
    if (spans.back().begin == plain.size()) spans.pop_back();
    spans.push_back(reader.style);
  }
  origin.push_back(marked.size());
}

}  // namespace engine
