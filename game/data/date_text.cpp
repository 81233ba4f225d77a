#include "game/data/date_text.h"

#include <charconv>
#include <chrono>
#include <memory>

#include <unicode/dtptngen.h>
#include <unicode/smpdtfmt.h>
#include <unicode/timezone.h>

#include "engine/device/device.h"
#include "game/data/tables/language_data_manager.h"

namespace game {
namespace {

// Takes a number of at most `most` digits.
bool Take(std::string_view& text, size_t most, int& number) {
  auto [end, error] = std::from_chars(text.data(), text.data() + std::min(most, text.size()), number);
  if (error != std::errc() || number < 0) return false;
  text.remove_prefix(end - text.data());
  return true;
}
bool Take(std::string_view& text, std::string_view any_of) {
  if (text.empty() || any_of.find(text[0]) == any_of.npos) return false;
  text.remove_prefix(1);
  return true;
}
void SkipBlanks(std::string_view& text) { while (Take(text, " ")) {} }

}  // namespace

std::optional<int64_t> ParseDateTime(std::string_view text) {
  using namespace std::chrono;
  int y, m, d, hour = 0, minute = 0, second = 0, fraction = 0;
  SkipBlanks(text);
  size_t length = text.size();
  if (!Take(text, 4, y) || length - text.size() != 4) return std::nullopt;   // a year has four digits
  if (!Take(text, "/-") || !Take(text, 2, m) || !Take(text, "/-") || !Take(text, 2, d)) return std::nullopt;
  if (Take(text, "T ")) SkipBlanks(text);
  if (!text.empty()) {
    if (!Take(text, 2, hour) || !Take(text, ":") || !Take(text, 2, minute)) return std::nullopt;
    if (Take(text, ":") && !Take(text, 2, second)) return std::nullopt;
    if (Take(text, ".") && !Take(text, 9, fraction)) return std::nullopt;
    Take(text, "Z");
    SkipBlanks(text);
  }
  year_month_day date{year(y), month(m), day(d)};
  if (!text.empty() || !date.ok() || y == 0 || hour > 23 || minute > 59 || second > 59) return std::nullopt;
  return sys_days(date).time_since_epoch().count() * int64_t(86400) + hour * 3600 + minute * 60 + second;
}

// The game's language, for names of days and months. Whatever the phone counts in, years and digits are those of the game's
// own texts.
static icu::Locale Language(const char* language) {
  std::string code = language ? language : LanguageDataManager::PresentCode();
  if (code == "all") code = "en";
  return {code.c_str(), nullptr, nullptr, "calendar=gregorian;numbers=latn"};
}
static icu::Locale InCountry(const icu::Locale& language) {   // English in London writes 18:00
  if (*language.getCountry()) return language;
  return {language.getLanguage(), engine::Device::Info().country.c_str(), nullptr, "calendar=gregorian;numbers=latn"};
}
static std::unique_ptr<icu::TimeZone> DeviceZone() {
  return std::unique_ptr<icu::TimeZone>(icu::TimeZone::createTimeZone(engine::Device::Info().time_zone.c_str()));
}

// The letters that stand for a form of the reader's language, and the fields that make it.
static icu::UnicodeString PatternOf(char letter, const icu::Locale& locale) {
  using icu::DateFormat;
  auto style = [&](DateFormat::EStyle date, DateFormat::EStyle time) {
    std::unique_ptr<DateFormat> format(DateFormat::createDateTimeInstance(date, time, locale));
    icu::UnicodeString pattern;
    if (auto* simple = dynamic_cast<icu::SimpleDateFormat*>(format.get())) simple->toPattern(pattern);
    return pattern;
  };
  auto fields = [&](const char* skeleton) {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::DateTimePatternGenerator> patterns(
        icu::DateTimePatternGenerator::createInstance(locale, status));
    return U_SUCCESS(status) ? patterns->getBestPattern(skeleton, status) : icu::UnicodeString();
  };
  switch (letter) {
    case 'd': return style(DateFormat::kShort, DateFormat::kNone);
    case 'D': return style(DateFormat::kFull, DateFormat::kNone);
    case 't': return style(DateFormat::kNone, DateFormat::kShort);
    case 'T': return style(DateFormat::kNone, DateFormat::kMedium);
    case 'f': return style(DateFormat::kFull, DateFormat::kShort);
    case 'F': return style(DateFormat::kFull, DateFormat::kMedium);
    case 'g': return style(DateFormat::kShort, DateFormat::kShort);
    case 'G': return style(DateFormat::kShort, DateFormat::kMedium);
    case 'M': case 'm': return fields("MMMMd");
    case 'Y': case 'y': return fields("yMMMM");
    case 's': return "yyyy-MM-dd'T'HH:mm:ss";
    case 'u': return "yyyy-MM-dd HH:mm:ss'Z'";
    case 'O': case 'o': return "yyyy-MM-dd'T'HH:mm:ss'.0000000'";
    case 'R': case 'r': return "EEE, dd MMM yyyy HH:mm:ss 'GMT'";
    default: return {};
  }
}

// Texts write the names of days and halves of the day with other letters than ICU does: ddd, dddd and tt.
static icu::UnicodeString ReadPattern(std::string_view form) {
  auto pattern = icu::UnicodeString::fromUTF8(icu::StringPiece(form.data(), int32_t(form.size())));
  return pattern.findAndReplace("dddd", "EEEE").findAndReplace("ddd", "EEE").findAndReplace("tt", "a");
}

std::string FormatDate(int64_t seconds, std::string_view form, const char* language) {
  if (form == "U") return FormatDate(LocalTimeZone::ConvertToUtc(seconds), "F", language);   // elsewhere, the same moment
  const icu::Locale locale = Language(language);
  icu::UnicodeString pattern = form.size() == 1 ? PatternOf(form[0], InCountry(locale)) : ReadPattern(form);
  if (pattern.isEmpty()) return {};
  UErrorCode status = U_ZERO_ERROR;
  icu::SimpleDateFormat format(pattern, locale, status);
  if (U_FAILURE(status)) return {};
  format.adoptTimeZone(icu::TimeZone::getGMT()->clone());
  icu::UnicodeString text;
  std::string result;
  return format.format(double(seconds) * 1000, text).toUTF8String(result);
}

// How far the device's clocks are ahead of universal time.
static int SecondsAhead(int64_t time, bool is_local) {
  int32_t raw = 0, summer = 0;
  UErrorCode status = U_ZERO_ERROR;
  DeviceZone()->getOffset(double(time) * 1000, is_local, raw, summer, status);
  return (raw + summer) / 1000;
}
int64_t LocalTimeZone::ConvertToLocalTime(int64_t utc) { return utc + SecondsAhead(utc, false); }
int64_t LocalTimeZone::ConvertToUtc(int64_t local) { return local - SecondsAhead(local, true); }

std::string LocalTimeZone::GetTimeZoneName() {
  auto zone = DeviceZone();
  UErrorCode status = U_ZERO_ERROR;
  icu::UnicodeString name;
  std::string result;
  zone->getDisplayName(zone->inDaylightTime(double(time(nullptr)) * 1000, status), icu::TimeZone::LONG,
                       InCountry(Language(nullptr)), name);
  return name.toUTF8String(result);
}

}  // namespace game
