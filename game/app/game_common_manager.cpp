#include "game/app/game_common_manager.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/loop.h"
#include "game/data/constants.h"
#include "game/data/scene_name.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/language_data_manager.h"
#include "game/models/owned_footballer_data.h"
#include "game/models/received_footballers.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"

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
  return DefaultLanguage();
}
const GameCommonManager::SystemLanguageParam& GameCommonManager::DefaultLanguage() {
  return m_systemLanguageList[OTHER_LANGUAGE];
}

bool GameCommonManager::OpenUpdateURL() {
  return engine::Device::OpenBrowser(GameStateManager::mUpdateLocation()) || engine::Device::OpenStorePage();
}

// ---- rules that many screens share

bool GameCommonManager::IsCanTrade(const OwnedFootballerData* footballer) {
  return footballer && footballer->pcData && IsCanTrade(footballer->IsCanTrade(), footballer->pcData->rarity_id);
}
bool GameCommonManager::IsCanTrade(bool canTrade, int rarityId) {
  const int limit = GameConstantDataManager::GetOrDefault("LIMIT_TRADE_RARLITY", 0);
  return canTrade && (limit <= 0 || rarityId <= limit);
}

static int SubstituteFootballer(int footballer, int otherwise) {
  const int id = SubstituteFootballerDataManager::Substitute(footballer, true);
  return PcFootballerDataManager::Get(id) ? id : otherwise;
}
int GameCommonManager::GetSubsutituteID(int targetType, int targetValue) {
  if (targetType == GameConstantDataManager::Get("TARGET_TYPE_ITEM")->intValue) {
    const int id = SubstituteItemDataManager::Substitute(targetValue, true);
    return ItemDataManager::Get(id) ? id : targetValue;
  }
  const int footballer = FootballerIn({targetType, targetValue});
  return footballer ? SubstituteFootballer(footballer, targetValue) : targetValue;
}
AwardItem GameCommonManager::GetSubsutituteAwardItem(const AwardItem& award) {
  AwardItem shown = award;
  shown.target_value = GetSubsutituteID(award.target_type, award.target_value);
  return shown;
}

// ---- how fast pictures follow each other

void GameCommonManager::SetFrameRate(int rate) { engine::Loop::SetFrameRate(rate); }
void GameCommonManager::SetFrameRateScene(SceneName scene) {
  SetFrameRate(Has(scene, scene_traits::Fast) ? SaveDataManager::Data().m_FrameRate : SAFE_FRAME_RATE_BASE);
}

}  // namespace game
