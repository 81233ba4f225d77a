#include "engine/ui/rich_text.h"

#include <charconv>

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

RichText::RichText(std::string_view marked, bool rich) : spans(1) {
  if (!rich || marked.find('<') == marked.npos) {
    plain = marked;
    return;
  }
  std::vector<std::pair<std::string_view, Span>> open;   // with the style outside of each
  for (size_t at = 0; at < marked.size();) {
    size_t end = marked[at] == '<' ? marked.find('>', at) : marked.npos;
    if (end != marked.npos) {
      std::string_view mark = marked.substr(at + 1, end - at - 1);
      Span next = spans.back();
      bool closes = !open.empty() && mark.starts_with('/') && mark.substr(1) == open.back().first;
      std::string_view name = closes ? mark : Open(mark, next);
      if (closes) {
        next = open.back().second;
        open.pop_back();
      } else if (!name.empty() && ClosesLater(name, marked.substr(end))) {
        open.emplace_back(name, spans.back());
      } else {
        name = {};
      }
      if (!name.empty()) {
        next.begin = plain.size();
        if (spans.back().begin == next.begin) spans.back() = next;
        else spans.push_back(next);
        at = end + 1;
        continue;
      }
    }
    plain += marked[at];
    origin.push_back(at++);
  }
  origin.push_back(marked.size());
}

}  // namespace engine
