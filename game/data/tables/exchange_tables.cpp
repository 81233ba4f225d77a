/*
 * Prepares what medals, tickets and advertisements give, and tells whether the exchanges offer
 * something new. The reward texts are turned into lists when a row is set up, so later readers
 * need no parsing. Ticket rows build on medal rows and share their IsNewSince; each manager hands
 * it the time its own list was last opened.
 */
#include "game/data/tables/exchange_tables.h"

#include <algorithm>

#include "engine/core/log.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/features.h"
#include "game/save/save_data.h"

namespace game {

MASTER_TABLE(ExchangeMedalDataManager, .name = "exchange_medals", .by_language = true)
MASTER_TABLE(ExchangeTicketsDataManager, .name = "exchange_tickets", .by_language = true)
MASTER_TABLE(AdRewardsDataManager, .name = "ad_rewards")

// A list that can't be read costs its row the rewards, and not all players the table.
static std::vector<AwardItem> Rewards(const std::string& json, int id) {
  try {
    return ReadAwardItems(json);
  } catch (const std::exception& e) {
    engine::LogWarning("row " + std::to_string(id) + " gives nothing: " + e.what());
    return {};
  }
}

void ExchangeMedalData::AfterSetup() {
  exchange_item = Rewards(exchange_items, id);
  description = Utility::WithLineBreaks(description);
}
std::string ExchangeMedalData::PeriodMessageId() const {
  if (exchange_type == 1) return Say("MSG_MEDAL_T_DAILY");
  // Types other than 1 and 2 have no period and give an empty text.
  return exchange_type == 2 ? Say("MSG_MEDAL_T_MONTHLY") : "";
}
bool ExchangeMedalData::IsNewSince(int64_t last_opened) const {
  // A start that can't be read gives no moment, and the product then never counts as new. Opening
  // the list at the very second of the start also counts as having seen it.
  const auto start = GameTime::MomentOf(time_zone_type, start_at);
  return start && last_opened < *start && ParseDateTime(end_at) &&
         GameTime::IsWithinTheTime(time_zone_type, start_at, end_at) &&
         (limit_level == 0 || limit_level >= ask::session.club_level());
}

bool ExchangeMedalDataManager::IsNewProductExists() {
  const int64_t last_opened = SaveDataManager::Data().m_MedalTradeLastOpenedUtcTimeStr.seconds;
  return std::ranges::any_of(AllData(), [=](auto& product) { return product.IsNewSince(last_opened); });
}
bool ExchangeTicketsDataManager::IsNewProductExists() {
  // Kept apart from the time for medals, so looking at those doesn't make new tickets old.
  const int64_t last_opened = SaveDataManager::Data().m_ExchangeTicketLastOpenedUtcTimeStr.seconds;
  return std::ranges::any_of(AllData(), [=](auto& product) { return product.IsNewSince(last_opened); });
}

void AdRewardData::AfterSetup() { award_item_list = Rewards(rewards, id); }
MasterRow<AdRewardData> AdRewardsDataManager::GetAdRewardData(int ad_type) {
  return First([=](auto& reward) { return reward.ad_type == ad_type; });
}

}  // namespace game
