#pragma once
// Names that players give, amid the game's own words. Within a quote no mark counts, "<b>" is three letters, and names that
// run from right to left leave the words around them in their order. Nobody sees where it begins or ends.
#include <string>
#include <string_view>

namespace engine {

std::string Quote(std::string name);   // itself when nothing in it needs that
std::string Unquote(std::string text);   // for fields: whoever goes on writing there begins with letters alone

// Where the quote ends that begins here, or `at` itself when none does. Text that is cut within one ends with it.
size_t EndOfQuote(std::string_view text, size_t at);
inline constexpr std::string_view kBeginQuote = "\u2068", kEndQuote = "\u2069";

bool RunsLeftwards(std::string_view text);   // some letter does, as Arabic and Hebrew

}  // namespace engine
