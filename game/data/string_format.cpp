/*
 * Puts values into the places of a text. StringFormat finds the places and hands the form of each
 * to FormatValue::Append, which goes by the type the value holds. A false from any step below
 * makes StringFormat return the format untouched, so no half-filled text gets out.
 */
#include "game/data/string_format.h"

#include <charconv>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/quote.h"
#include "game/data/date_text.h"

namespace game::Utility {
namespace {

// "D2", "N0", "F1": a letter and how many digits.
struct NumberForm {
  // 0 stands for no form at all, and -1 below for a letter without digits.
  char letter = 0;
  int digits = -1;
};
bool ReadForm(std::string_view text, NumberForm& form) {
  if (text.empty()) return true;
  // Clearing this bit makes a small letter a capital, so "d2" reads as "D2".
  form.letter = text[0] & ~0x20;
  text.remove_prefix(1);
  if (text.empty()) return true;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), form.digits);
  // The digits must take up the whole rest, so "F2x" is refused, and they go from 0 to 19.
  return error == std::errc() && end == text.data() + text.size() && form.digits >= 0 && form.digits < 20;
}

std::string Fixed(double number, int digits) {
  // Enough for the longest result: 309 digits before the point, 19 after it, the point and a sign.
  char text[400];
  auto [end, error] = std::to_chars(text, text + sizeof text, number, std::chars_format::fixed, digits);
  return {text, end};
}
void Group(std::string& number) {
  size_t first = number.starts_with('-');
  for (size_t at = std::min(number.find('.'), number.size()); at > first + 3;) number.insert(at -= 3, ",");
}

// `whole` is null for a real number. Integers are written from it and not from `real`, as a double
// can't hold all 64-bit values exactly.
bool AppendNumber(std::string& to, double real, const int64_t* whole, NumberForm form) {
  std::string text;
  switch (form.letter) {
    case 0: text = whole ? std::to_string(*whole) : engine::WriteText(&real, engine::ValueOf<double>()); break;
    case 'D': {
      // Only integers have this form. Zeros go in behind the sign: -7 with D2 gives -07.
      if (!whole) return false;
      text = std::to_string(*whole);
      size_t sign = text.starts_with('-');
      while (int(text.size() - sign) < form.digits) text.insert(sign, "0");
      break;
    }
    case 'F': text = Fixed(real, form.digits < 0 ? 2 : form.digits); break;
    // Without digits an integer gets no decimals but a real number two; 12000 with N2 gives
    // 12,000.00.
    case 'N':
      text = whole ? std::to_string(*whole) + (form.digits > 0 ? "." + std::string(form.digits, '0') : "")
                   : Fixed(real, form.digits < 0 ? 2 : form.digits);
      Group(text);
      break;
    default: return false;
  }
  to += text;
  return true;
}

}  // namespace

// "{0} {0:day|days}": 1 day, 2 days. Texts that hold a number count as well.
static bool AppendWord(std::string& to, const FormatValue& count, std::string_view one, std::string_view many) {
  std::string number;
  if (!count.Append(number, "")) return false;
  return to += number == "1" ? one : many, true;
}
bool FormatValue::Append(std::string& to, std::string_view form) const {
  // Comes before the types are told apart, so any value can choose between two words.
  if (size_t bar = form.find('|'); bar != form.npos) return AppendWord(to, *this, form.substr(0, bar), form.substr(bar + 1));
  if (auto* text = std::get_if<std::string>(&value_)) return to += engine::Quote(*text), true;
  if (auto* date = std::get_if<DateValue>(&value_))
    return to += FormatDate(date->seconds, form.empty() ? "G" : form), true;
  NumberForm number;
  if (!ReadForm(form, number)) return false;
  if (auto* whole = std::get_if<int64_t>(&value_)) return AppendNumber(to, double(*whole), whole, number);
  return AppendNumber(to, std::get<double>(value_), nullptr, number);
}

std::string StringFormat(std::string_view format, const std::vector<FormatValue>& values) {
  std::string text;
  for (size_t at = 0; at < format.size(); ++at) {
    char c = format[at];
    if (c != '{' && c != '}') {
      text += c;
      continue;
    }
    // Also turns "}}" into one brace. It has to come before the search for a place.
    if (format.substr(at + 1).starts_with(c)) {   // "{{" is a brace
      text += c;
      ++at;
      continue;
    }
    size_t end = format.find('}', at);
    if (c == '}' || end == format.npos) return std::string(format);
    std::string_view place = format.substr(at + 1, end - at - 1), form;
    // Only the first colon divides, so a form may hold more of them, as in "{0:HH:mm}".
    if (size_t colon = place.find(':'); colon != place.npos)
      form = place.substr(colon + 1), place = place.substr(0, colon);
    size_t index = 0;
    auto [stop, error] = std::from_chars(place.data(), place.data() + place.size(), index);
    bool whole = error == std::errc() && stop == place.data() + place.size();
    if (!whole || index >= values.size() || !values[index].Append(text, form)) return std::string(format);
    at = end;
  }
  return text;
}

std::string WithLineBreaks(std::string_view text) {
  std::string broken;
  broken.reserve(text.size());
  while (!text.empty()) {
    const size_t end = std::min(text.find("\\n"), text.size());
    broken += text.substr(0, end);
    if (end < text.size()) broken += '\n';
    // Skips both characters of the mark; at the end of the text there is none to skip.
    text.remove_prefix(std::min(end + 2, text.size()));
  }
  return broken;
}

}  // namespace game::Utility
