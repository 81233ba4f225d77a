#include "game/ui/rewards/reward_sequences.h"

#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/item_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/received_footballers.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/guidance/secretary_window.h"

namespace game {

engine::Task<> CallGetItemDialog(std::vector<Gift> gifts, std::string title) {
  std::string words;
  AwardDialog::Awards awards;
  for (const Gift& gift : gifts) {
    if (gift.awards.empty()) continue;
    if (words.find(gift.words) == words.npos) words += (words.empty() ? "" : " ") + gift.words;   // the same are said once
    awards.insert(awards.end(), gift.awards.begin(), gift.awards.end());
  }
  if (awards.empty()) co_return;
  AwardDialog::Open(title, words, awards, {});
  co_await Closed(DialogCallType::Award);
}

// ---- what cups bring besides

Gift GiftOf(const GetCampaignItem& item) {
  static constexpr const char* kWords[] = {"MSG_RESULT_D_GETAWARD1", "MSG_CUP_D_GIFT_ENTRY", "MSG_CUP_D_GIFT_WINS",
                                           "MSG_CUP_D_GIFT_MATCHES", "MSG_CUP_D_GIFT_ALL", "MSG_CUP_D_GIFT_ALL"};
  const bool is_known = item.cup_campaign_type > 0 && item.cup_campaign_type < int(std::size(kWords));
  const std::string words = Say(kWords[is_known ? item.cup_campaign_type : 0]);
  Gift gift{Utility::StringFormat(words, item.achieve_hurdle), {}};
  for (auto& award : item.award_items) gift.awards.push_back({award});
  return gift;
}
engine::Task<> CallCampaignItemDialog(Records<GetCampaignItem> items) {
  std::vector<Gift> gifts;
  for (auto& item : items) if (item) gifts.push_back(GiftOf(*item));
  co_await CallGetItemDialog(std::move(gifts), Say("MSG_RESULT_T_TITLE"));
}

// ---- prizes of the week

static std::string WordsOn(const AwardItem& award) {
  auto say = [](const char* key) { return GameStateManager::GetAssistantMessage(key); };
  if (const auto footballer = PcFootballerDataManager::Get(FootballerIn(award)))
    return Utility::StringFormat(say("MSG_GUILDCUP_S_GUILDCUPREWORDPLAYER"), footballer->name, footballer->playing_year);
  const auto item = ItemDataManager::Get(award.target_value);
  return item ? Utility::StringFormat(say("MSG_GUILDCUP_S_GUILDCUPREWORDITEM"), item->name, award.cnt) : "";
}
engine::Task<> CallWeekTotalPointAwardDialog(Records<WeekTotalPointAward> awards) {
  for (auto& award : awards) {
    if (!award) continue;
    SecretaryWindow::Open(Say("MSG_GUILDCUP_T_RESULT_TITLE_INDIVIDUAL_ACHIEVEMENT"), WordsOn(*award),
                          SecretaryWindow::ButtonType::OK, {*award}, {});
    co_await Closed(DialogCallType::SecretaryWindow);
  }
}

}  // namespace game
