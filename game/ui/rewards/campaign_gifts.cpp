#include "game/ui/rewards/campaign_gifts.h"

#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"
#include "game/ui/rewards/gift_box.h"

namespace game {

std::string CampaignWords(const GetCampaignItem& gift) {
  static constexpr const char* kWords[] = {"MSG_RESULT_D_GETAWARD1", "MSG_CUP_D_GIFT_ENTRY", "MSG_CUP_D_GIFT_WINS",
                                           "MSG_CUP_D_GIFT_MATCHES", "MSG_CUP_D_GIFT_ALL", "MSG_CUP_D_GIFT_ALL"};
  const bool is_known = gift.cup_campaign_type > 0 && gift.cup_campaign_type < int(std::size(kWords));
  return Utility::StringFormat(TextDataManager::Change(kWords[is_known ? gift.cup_campaign_type : 0]), gift.achieve_hurdle);
}
engine::Task<> HandOverCampaign(Records<GetCampaignItem> gifts) {
  GiftBox box;
  for (auto& gift : gifts) {
    if (!gift) continue;
    AwardDialog::Awards awards;
    for (auto& award : gift->award_items) awards.push_back({award});
    box.Add(CampaignWords(*gift), awards);
  }
  co_await box.HandOver(TextDataManager::Change("MSG_CUP_T_GIFT"));
}

}  // namespace game
