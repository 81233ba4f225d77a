#include "game/ui/rewards/reward_sequences.h"

#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/data/tables/item_tables.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/received_footballers.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/guidance/secretary_window.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/rewards/kept_in_box.h"

namespace game {

static void Add(const AwardPanel::ITEM_PARAM& award, AwardDialog::Awards& to) {   // to the same thing, if it is there
  const auto is_same = [&](const AwardItem& other) {
    return !AwardIcon::IsFootballer(award) && other.target_type == award.target_type && other.target_value == award.target_value;
  };
  if (const auto same = std::ranges::find_if(to, is_same); same != to.end()) same->cnt += award.cnt;
  else to.push_back(award);
}
engine::Task<> CallGetItemDialog(std::vector<Gift> gifts, std::string title) {
  std::string words;
  AwardDialog::Awards awards;
  for (const Gift& gift : gifts) {
    if (gift.awards.empty()) continue;
    if (words.find(gift.words) == words.npos) words += (words.empty() ? "" : "\n") + gift.words;   // the same are said once
    for (const auto& award : gift.awards) Add(award, awards);
  }
  if (awards.empty()) co_return;
  AwardDialog::Open(title, words, awards, {});
  co_await Closed(DialogCallType::Award);
}

// ---- where it is

enum class Place { Bag, ClubHouse, PresentBox };
static Place PlaceOf(const Find& find) {
  switch (find.get_result) {
    case 2: return Place::ClubHouse;   // the squad is full
    case 3: case 4: case 6: case 7: return Place::PresentBox;
    default: return Place::Bag;
  }
}
static std::string NamesOf(const std::vector<Find>& finds, Place place) {
  AwardDialog::Awards there;
  for (const Find& find : finds) if (PlaceOf(find) == place) Add(find, there);
  std::vector<std::string> names;
  for (const AwardItem& thing : there) names.push_back(KeptInBox::Tell(thing));
  return ListOf(names);
}
std::string WhereToLook(const std::vector<Find>& finds) {
  const std::string guests = NamesOf(finds, Place::ClubHouse), boxed = NamesOf(finds, Place::PresentBox);
  std::string words = guests.empty() ? "" : Say("MSG_RESULT_D_IN_CLUB_HOUSE", guests);
  if (!boxed.empty()) words += (words.empty() ? "" : "\n") + Say("MSG_RESULT_D_IN_BOX", boxed);
  return words;
}
// One thing needs no name. Of several, those are named that one has to look for.
Gift GiftOf(std::vector<Find> finds, bool has_extras) {
  static constexpr const char* kAlone[] = {"MSG_RESULT_D_GETAWARD1", "MSG_RESULT_D_GETAWARD2", "MSG_RESULT_D_GETAWARD3"};
  std::erase_if(finds, [](const Find& find) { return !find.get_result; });
  if (finds.empty()) return {};
  const int kept = KeptInBox::CountOf(finds[0]);
  const bool is_alone = finds.size() == 1 && (!kept || kept >= finds[0].cnt);   // of several, some may be in the bag
  Gift gift{Say(has_extras ? "MSG_RESULT_D_GETAWARD_CAMPAIGN" : kAlone[is_alone ? int(PlaceOf(finds[0])) : 0]), {}};
  if (const std::string places = WhereToLook(finds); !places.empty() && (has_extras || !is_alone)) gift.words += "\n" + places;
  gift.awards.assign(finds.begin(), finds.end());
  return gift;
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
  constexpr size_t kFit = 3;   // with words of their own: more would leave no room for the button
  if (gifts.size() > kFit) for (Gift& gift : gifts) gift.words = Say("MSG_RESULT_D_GETAWARD1");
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
