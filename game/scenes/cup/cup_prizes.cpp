// What a cup brings: for its places, round by round, and on the way.
#include "game/app/game_common_manager.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/text_data_manager.h"
#include "game/models/cup_awards.h"
#include "game/models/cup_schedules.h"
#include "game/models/guild_cups.h"
#include "game/scenes/cup/cup_offer.h"

namespace game {

std::string PlacesText(int first, int last) {
  constexpr int kEverybody = 999;
  const std::string place = GameCommonManager::GetRankString(first);
  if (first == last) return place;
  if (last < kEverybody) return TextDataManager::getRankText(first, last);
  return Say("MSG_CUP_T_PLACES_FROM", place);
}

namespace {

using Prize = CupOffer::Prize;

class PrizeList {
 public:
  template <class Awards> void AddPlaces(int group) {
    for (auto& award : Awards::GetGroup(group)) Add({PlacesText(award->rank_min, award->rank_max), award->Items()});
  }
  template <class Awards> void AddCounts(int group, const char* text_key, int most = 1) {   // for so many matches, or wins
    for (auto& award : Awards::GetGroup(group))
      if (award->rank_min <= most) Add({Say(text_key, award->rank_min), award->Items()});
  }
  void Add(Prize prize) {
    if (prize.items.empty()) return;
    if (!heading_.empty()) prizes.push_back({std::exchange(heading_, ""), {}});
    prizes.push_back(std::move(prize));
  }
  void Tell(std::string text) { prizes.push_back({std::move(text), {}}); }
  void Head(std::string heading) { heading_ = std::move(heading); }   // nothing, unless prizes follow

  std::vector<Prize> prizes;

 private:
  std::string heading_;
};

struct Gifts {   // groups of prizes that come before the last match; 0: none
  int entry = 0, games = 0, wins = 0, all_games = 0;
};
template <class Awards> void AddGifts(PrizeList& list, const Gifts& gifts, const std::vector<CupRound>& rounds) {
  int matches = 0;   // no cup is longer because a table has more
  for (const CupRound& round : rounds) matches += round.max_games;
  list.Head(Say("MSG_CUP_T_ON_THE_WAY"));
  list.AddCounts<Awards>(gifts.entry, "MSG_CUP_T_FOR_ENTRY");
  list.AddCounts<Awards>(gifts.games, "MSG_CUP_T_FOR_MATCHES", matches);
  list.AddCounts<Awards>(gifts.wins, "MSG_CUP_T_FOR_WINS", matches);
  list.AddCounts<Awards>(gifts.all_games, "MSG_CUP_T_FOR_ALL_MATCHES");
}
template <class Awards> void AddRounds(PrizeList& list, const std::vector<CupRound>& rounds) {
  for (const CupRound& round : rounds) {
    if (round.EndTime() < GameTime::GetCurrentTime()) continue;
    list.Head(round.GetShortName());
    list.AddPlaces<Awards>(round.award_group);
  }
}

AwardItem Of(const char* item, int count) {
  return {GameConstantDataManager::Get("TARGET_TYPE_ITEM")->intValue, GameConstantDataManager::Get(item)->intValue, count};
}
void AddMatches(PrizeList& list, const GuildCupSchedulesData& week) {
  list.Head(Say("MSG_CUP_T_EACH_MATCH"));
  const std::pair<const char*, int> results[] = {{"MSG_GUILDCUP_T_WIN", week.award_win_club_money},
                                                 {"MSG_COMMON_T_DRAW01", week.award_draw_club_money},
                                                 {"MSG_GUILDCUP_T_LOSE", week.award_lose_club_money}};
  for (auto& [result, money] : results) if (money > 0) list.Add({Say(result), {Of("GAME_POINT_ITEM_ID", money)}});
  std::vector<AwardItem> finds;
  if (week.drop_medal_rate > 0 && !week.mDropMedalList.empty()) finds.push_back(Of("MEDAL_ITEM_ID", week.mDropMedalList.front().cnt));
  if (week.drop_campaign_rate > 0) finds.insert(finds.end(), week.mDropCampaignItems.begin(), week.mDropCampaignItems.end());
  list.Add({Say("MSG_CUP_T_SOMETIMES"), finds});
}
// Only those who are best within their guild count in full for it.
void AddShares(PrizeList& list, const GuildCupSchedulesData& week) {
  const int most = GameConstantDataManager::Get("MAX_GUILD_USER")->intValue;
  for (int first = 1, last = 1; first <= most; first = ++last) {
    const int share = week.GetCorrection(first);
    while (last < most && week.GetCorrection(last + 1) == share) ++last;
    if (share < 100) list.Tell(Say("MSG_CUP_T_GUILD_SHARE", PlacesText(first, last), share));
  }
}
void AddWeek(PrizeList& list, const GuildCupSchedulesData& week) {
  list.Head(Say("MSG_CUP_T_GUILD_OWN_POINTS"));
  for (auto& award : week.mWeekTotalPointAwardItems) list.Add({Say("MSG_GUILD_T_GUILDCUPPOIN", award.week_total_point), {award}});
  list.Add({Say("MSG_CUP_T_FOR_MATCHES", week.condition_join_award), week.mJoinAwads});
  list.Head(Say("MSG_CUP_T_GUILD_PLACE"));
  list.AddPlaces<CupAwardDataManager>(week.guild_cup_ranking_award_group);
  list.Head(Say("MSG_CUP_T_GUILD_OWN_PLACE"));
  list.AddPlaces<CupAwardDataManager>(week.guild_cup_individual_award_group);
  AddShares(list, week);
  AddMatches(list, week);
}
void AddCup(PrizeList& list, const CupOffer& cup) {
  const auto row = CupScheduleDataManager::Get(cup.id);
  const auto phase = CupPhaseDataManager::Get(cup.rounds.front().id);
  list.AddPlaces<CupAwardDataManager>(row->GetDispAwardGroupId(cup.grade, 1));
  if (const auto next = CupScheduleDataManager::GetNextCup(row.get())) list.Tell(Say("MSG_CUP_T_LEADS_TO", next->name));
  AddRounds<CupAwardDataManager>(list, cup.rounds);
  AddGifts<CupAwardDataManager>(list, {cup.entry ? 0 : row->cup_entry_campaign_award_group, row->cup_games_campaign_award_group,
                                       row->cup_wins_campaign_award_group, phase ? phase->cup_all_games_campaign_award_group : 0},
                                cup.rounds);
}
void AddChallenge(PrizeList& list, const CupOffer& cup) {   // a place brings what it is worth, and what all bring
  const auto row = ChallengeCupScheduleDataManager::Get(cup.id);
  list.AddPlaces<ChallengeCupAwardsDataManager>(row->challenge_cup_award_group);
  list.Head(Say("MSG_CUP_T_FOR_TAKING_PART"));
  list.AddPlaces<ChallengeCupAwardsDataManager>(row->challenge_cup_base_award_group);
  AddGifts<ChallengeCupAwardsDataManager>(list, {0, row->cup_games_campaign_award_group, row->cup_wins_campaign_award_group,
                                                 row->cup_all_games_campaign_award_group}, cup.rounds);
}
void AddDaily(PrizeList& list, const CupOffer& cup) {
  list.AddPlaces<BeginnerCupAwardDataManager>(BeginnerCupScheduleDataManager::Get(cup.id)->beginner_cup_award_group);
  AddRounds<BeginnerCupAwardDataManager>(list, cup.rounds);
}

}  // namespace

std::vector<CupOffer::Prize> CupOffer::Prizes() const {
  PrizeList list;
  if (IsGuilds()) AddWeek(list, *GuildCupSchedulesDataManager::Get(id));
  else if (type == CUP_TYPE::BEGINNER_CUP) AddDaily(list, *this);
  else if (type == CUP_TYPE::CHALLENGE_CUP) AddChallenge(list, *this);
  else AddCup(list, *this);
  return std::move(list.prizes);
}

}  // namespace game
