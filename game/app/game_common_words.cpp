// Words, numbers and dates as players read and type them.
#include <cctype>
#include <cmath>

#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/short_words.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/names.h"
#include "game/data/say.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/language_data_manager.h"
#include "game/save/utility.h"
#include "game/session/session_lookups.h"

namespace game {

static bool Write(engine::GameObject* obj, const std::string& words) {
  auto* text = obj ? obj->Get<engine::Text>() : nullptr;
  if (text) text->SetText(words);
  return text != nullptr;
}
std::string GameCommonManager::GetItemName(int itemId) {
  auto item = ItemDataManager::Get(itemId);
  return item ? item->name : "";
}
bool GameCommonManager::SetItemName(engine::GameObject* obj, int itemId) {
  const std::string name = GetItemName(itemId);
  return !name.empty() && Write(obj, name);
}
bool GameCommonManager::SetItemNumText(engine::GameObject* obj, int count) {
  return Write(obj, Say("MSG_COMMON_T_ITEMNUM", count));
}

// ---- numbers

std::string GameCommonManager::GetRankEndString(int rank) {
  const bool is_teen = rank % 100 >= 11 && rank % 100 <= 13;
  switch (is_teen ? 0 : rank % 10) {
    case 1: return Say("MSG_COMMON_T_RANK01_UNIT");
    case 2: return Say("MSG_COMMON_T_RANK02_UNIT");
    case 3: return Say("MSG_COMMON_T_RANK03_UNIT");
    default: return Say("MSG_COMMON_T_RANK04_UNIT");
  }
}

std::string GameCommonManager::GetCommaString(double number) {
  constexpr double kJustBelow = 1 + 1e-15;   // 1.15 is stored as a little less
  return Say("MSG_COMMON_T_COMMA_FORMAT", std::trunc(number * 100 * kJustBelow) / 100);
}
std::string GameCommonManager::Grouped(int64_t number) {
  return Say("MSG_COMMON_T_COMMA_FORMAT", number);
}
std::string GameCommonManager::GetSignedString(int number) {
  return (number > 0 ? "+" : number < 0 ? "−" : "") + Grouped(std::abs(int64_t(number)));
}

GameCommonManager::CounterStopData GameCommonManager::getCounterStopData(CounterType type) {
  auto most = [](const char* constant) { return GameConstantDataManager::GetOrDefault(constant, 1); };
  switch (type) {
    case CounterType::MONEY: return {most("MAX_MONEY"), true};
    case CounterType::GAME_POINT: return {most("MAX_GAME_POINT"), false};
    case CounterType::MEDAL: return {most("MAX_MEDAL"), false};
    case CounterType::GUILD_POINT: return {most("MAX_GUILD_POINT"), false};
    case CounterType::RAID: return {most("MAX_RAID_RESULTS"), true};
    default: return {};
  }
}
std::string GameCommonManager::GetCounterString(CounterType type, int count) {
  const CounterStopData stop = getCounterStopData(type);
  if (count <= stop.mMax) return std::to_string(count);
  return std::to_string(stop.mMax) + (stop.mOverMark ? Say("MSG_COMMON_T_NUMMAX") : "");
}

// ---- dates

static std::string Pattern(const char* key, const char* otherwise) {
  const std::string pattern = Say(key);
  return pattern.empty() || pattern == key ? otherwise : pattern;
}
std::string GameCommonManager::GetYMD(YMDType type) {
  switch (type) {
    case YMDType::NOT_YEAR: return Pattern("MSG_COMMON_DAYS_02", "MM/dd");
    case YMDType::ADD_DAY_OF_WEEK: return Pattern("MSG_COMMON_DAYS_03", "yyyy/MM/dd (ddd)");
    default: return Pattern("MSG_COMMON_DAYS_01", "yyyy/MM/dd");
  }
}
std::string GameCommonManager::GetHMS(bool without_seconds) {
  return without_seconds ? GetAmPm() : Pattern("MSG_COMMON_TIME_01", "hh:mm:ss tt");
}
std::string GameCommonManager::GetAmPm() { return Pattern("MSG_COMMON_TIME_02", "hh:mm tt"); }
std::string GameCommonManager::GetElapsedHMS() { return Pattern("MSG_CUPMENU_T_07", "H:mm:ss"); }
std::string GameCommonManager::Get24HMS() { return Pattern("MSG_COMMON_TIME_03", "HH:mm:ss"); }

std::string GameCommonManager::GetPeriod(std::string_view dateText) {
  const auto utc = ParseDateTime(dateText);
  if (!utc) return "";
  const int64_t local = LocalTimeZone::ConvertToLocalTime(*utc);
  return ShortDay(local, "MSG_COMMON_TIME_06") + " " + FormatDate(local, GetAmPm());
}

// ---- typed by players

bool GameCommonManager::IsStringWordCheck(std::string_view text) { return SaysSomething(text); }

std::string GameCommonManager::ConvertNameString(std::string_view name, int length, bool isByte) {
  std::string kept = LanguageDataManager::Return4byteStringDelete(name);
  std::erase_if(kept, [](char c) { return c == '\n' || c == '\r'; });
  int room = isByte ? length : 2 * length;
  std::string fitting;
  for (auto& letter : LanguageDataManager::TextElements(kept)) {
    if ((room -= Utility::GetCharCount(letter)) < 0) break;   // a letter goes with all its signs
    fitting += letter;
  }
  return fitting;
}
std::string GameCommonManager::ConvertClubNameString(std::string_view name) {
  return ConvertNameString(name, GameConstantDataManager::Get("LENGTH_CLUB_NAME")->intValue, false);
}
std::string GameCommonManager::ConvertFootballerNameString(std::string_view name) {
  return ConvertNameString(name, GameConstantDataManager::Get("LENGTH_FOOTBALLER_NAME")->intValue, true);
}

std::string GameCommonManager::ConvertChatNameString(std::string_view name) {
  constexpr size_t CHAT_NAME_LENGTH = 3;
  std::string letters;
  for (char c : LanguageDataManager::Return4byteStringDelete(name))
    if (letters.size() < CHAT_NAME_LENGTH && static_cast<uint8_t>(c) < 0x80 && std::isalnum(c))
      letters += static_cast<char>(std::toupper(c));
  return letters;
}

std::string GameCommonManager::StringPageConcat(const std::vector<std::string>& texts) {
  std::string pages;
  for (auto& text : texts) pages += (&text == &texts.front() ? "" : "#%$p#") + text;
  return pages;
}
std::string GameCommonManager::SecretaryMessageConcat(const std::vector<std::string>& keys) {
  std::vector<std::string> said;
  for (auto& key : keys) said.push_back(SessionLookups::GetAssistantMessage(key));
  return StringPageConcat(said);
}

}  // namespace game
