#include "game/app/game_common_manager.h"

#include "engine/device/device.h"
#include "engine/loop.h"
#include "game/data/tables/language_data_manager.h"
#include "game/save/save_data.h"

namespace game {

static constexpr int SAFE_FRAME_RATE_BASE = 20;

static constexpr GameCommonManager::SystemLanguageParam m_systemLanguageList[] = {
    {"ja", DataBase::JA, "ja"},
    {"zh", DataBase::ZH_HK, "zh_hk"},
    {"en", DataBase::EN, "en"},
    {"fr", DataBase::FR, "fr"},
    {"de", DataBase::DE, "de"},
    {"it", DataBase::IT, "it"},
    {"es", DataBase::ES, "es"},
    {"pt", DataBase::PT, "pt"},
    {"tr", DataBase::TR, "tr"},
    {"pl", DataBase::PL, "pl"},
};
static constexpr int OTHER_LANGUAGE = 2;

const GameCommonManager::SystemLanguageParam& GameCommonManager::GetOsLanguageParam() {
  auto& languages = engine::Device::Info().languages;
  const std::string first = languages.empty() ? "" : languages[0].substr(0, languages[0].find('-'));
  for (auto& known : m_systemLanguageList) if (known.m_language == first) return known;
  return m_systemLanguageList[OTHER_LANGUAGE];
}

static size_t EndOfCharacter(std::string_view text, size_t from) {
  do ++from;
  while (from < text.size() && (text[from] & 0xC0) == 0x80);
  return from;
}
std::string GameCommonManager::ConvertDialogInputString(std::string_view text, int length) {
  std::string kept = LanguageDataManager::Return4byteStringDelete(text);
  std::erase_if(kept, [](char c) { return c == '\n' || c == '\r'; });
  int room = 2 * length;
  for (size_t at = 0, next; at < kept.size(); at = next) {
    next = EndOfCharacter(kept, at);
    room -= next - at == 1 ? 1 : 2;
    if (room < 0) return kept.substr(0, at);
  }
  return kept;
}

static bool MovesFast(SceneName scene) {
  return IsWithin(scene, SceneName::CTOC_COUNTER, SceneName::PERFORMANCE_OVERLAP) || scene == SceneName::FREE_KICK ||
         scene == SceneName::INITIAL_REGISTRATION;
}

void GameCommonManager::SetFrameRate(int rate) { engine::Loop::SetFrameRate(rate); }
void GameCommonManager::SetFrameRateScene(SceneName scene) {
  SetFrameRate(MovesFast(scene) ? SaveDataManager::Data().m_FrameRate : SAFE_FRAME_RATE_BASE);
}

}  // namespace game
