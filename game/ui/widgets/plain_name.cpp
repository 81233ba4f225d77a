#include "game/ui/widgets/plain_name.h"

#include <string_view>

namespace game {

// "<b>", "</size>", "<color=#0000ff>"
static bool IsMark(std::string_view text) {
  text.remove_prefix(text.starts_with("</") ? 2 : 1);
  text.remove_suffix(1);
  const std::string_view name = text.substr(0, text.find('='));
  return name == "b" || name == "i" || name == "color" || name == "size";
}

std::string PlainName(const std::string& name) {
  std::string plain;
  for (char c : name) {
    const size_t open = c == '>' ? plain.find_last_of("<>") : plain.npos;
    plain += c;
    const bool is_mark = open != plain.npos && plain[open] == '<' && IsMark(std::string_view(plain).substr(open));
    if (is_mark) plain.resize(open);   // what follows may make another one with what stands before it
  }
  return plain;
}

}  // namespace game
