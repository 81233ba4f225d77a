#pragma once
// What medals and tickets are exchanged for, and what watching an advertisement earns.
#include <functional>

#include "game/data/award_item.h"
#include "game/data/game_time.h"
#include "game/data/manager_base.h"

namespace engine { class Texture; }

namespace game {

using ExchangeItem = AwardItem;
using ShopItemContents = AwardItem;

struct ExchangeMedalData : DataBasis {
  static constexpr std::string_view EXCHANGE_BUNDLE_NAME = "item_medal{0}";
  int id = 0;
  std::string name;
  int exchange_num = 0;         // its price
  std::string exchange_items;   // what one gets, as JSON
  std::string description;
  int seq = 0;
  std::string image;
  int assetbundle_no = 0;
  int limit_level = 0;          // clubs above this level aren't told of it; 0: all are
  int limit_number = 0;
  int exchange_type = 0;        // the limit is 1: for a day, 2: for a month
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS(id, name, exchange_num, exchange_items, description, seq, image, assetbundle_no, limit_level, limit_number,
         exchange_type, time_zone_type, start_at, end_at)

  std::vector<ExchangeItem> exchange_item;
  void AfterSetup();
  std::shared_ptr<engine::Texture> LoadIcon() const;   // none when its bundle isn't on this device
  std::string PeriodMessageId() const;             // "Daily"; empty without a period
  bool IsNewSince(int64_t last_opened) const;      // on offer, and since then; seconds since 1970
};
class ExchangeMedalDataManager : public ManagerBase<ExchangeMedalDataManager, ExchangeMedalData> {
 public:
  ExchangeMedalDataManager();
  static std::vector<MasterRow<ExchangeMedalData>> MakeList() { return AllDataToArray(); }
  static bool IsNewProductExists();   // since the player last looked
};

struct ExchangeTicketsData : ExchangeMedalData {
  static constexpr std::string_view EXCHANGE_BUNDLE_NAME = "item_exchange_ticket{0}";
  int exchange_ticket_item_id = 0, exchange_ticket_item_seq = 0;   // the ticket that pays
  FIELDS_AFTER(ExchangeMedalData, exchange_ticket_item_id, exchange_ticket_item_seq)
  std::shared_ptr<engine::Texture> LoadIcon() const;
};
class ExchangeTicketsDataManager : public ManagerBase<ExchangeTicketsDataManager, ExchangeTicketsData> {
 public:
  ExchangeTicketsDataManager();
  static std::vector<MasterRow<ExchangeTicketsData>> MakeList() { return AllDataToArray(); }
  static bool IsNewProductExists();
};

struct AdRewardData : DataBasis {
  int id = 0, ad_type = 0;
  std::string rewards;   // JSON
  int reward_limit = 0, interval = 0, publisher_flag = 0;
  FIELDS(id, ad_type, rewards, reward_limit, interval, publisher_flag)
  std::vector<ShopItemContents> award_item_list;
  void AfterSetup();
};
class AdRewardsDataManager : public ManagerBase<AdRewardsDataManager, AdRewardData> {
 public:
  AdRewardsDataManager();
  static MasterRow<AdRewardData> GetAdRewardData(int ad_type);
};

}  // namespace game
