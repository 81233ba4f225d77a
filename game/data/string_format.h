#pragma once
// Texts that take values: "{0} of {1}", "{0:D2}" for 07, "{0:N0}" for 12,000, "{0:F2}" for 1.50, "{0:d MMM}" for 3 May,
// "{0:day|days}" for the word that fits the number.
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

namespace game::Utility {

struct DateValue {
  int64_t seconds;   // since 1970, as it is to be read
};
class FormatValue {
 public:
  FormatValue(std::string_view text) : value_(std::string(text)) {}
  FormatValue(const std::string& text) : value_(text) {}
  FormatValue(const char* text) : value_(std::string(text)) {}
  FormatValue(DateValue date) : value_(date) {}
  template <class T> requires std::is_arithmetic_v<T> FormatValue(T number) {
    if constexpr (std::is_integral_v<T>) value_ = static_cast<int64_t>(number);
    else value_ = static_cast<double>(number);
  }
  // Nothing for a form that the value doesn't have.
  bool Append(std::string& to, std::string_view form) const;

 private:
  std::variant<std::string, int64_t, double, DateValue> value_;
};

// The text as it is when it doesn't fit: a place without a value, an unknown form, a brace without the other.
std::string StringFormat(std::string_view format, const std::vector<FormatValue>& values);
template <class... T> requires(std::is_constructible_v<FormatValue, const T&> && ...)
std::string StringFormat(std::string_view format, const T&... values) {
  return StringFormat(format, std::vector<FormatValue>{FormatValue(values)...});
}

std::string WithLineBreaks(std::string_view text);   // tables write a line break as "\\n"

}  // namespace game::Utility
