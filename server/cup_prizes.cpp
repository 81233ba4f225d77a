#include "server/cup_prizes.h"

#include "game/models/cup_awards.h"
#include "game/models/cup_schedules.h"
#include "server/progress.h"
#include "server/rewards.h"
#include "server/untold.h"

namespace game::server {

std::vector<AwardItem> AwardsFor(const Call& call, const char* table, int group, int place) {
  std::vector<AwardItem> items;
  for (const CupAwardData& row : call.tables.All<CupAwardData>(table))
    if (row.group == group && row.Includes(place)) for (auto& item : row.Items()) items.push_back(item);
  return items;
}

// ---- on the way

namespace {
struct Prizes {
  const char* table = "cup_awards";
  int places = 0, entry = 0, games = 0, wins = 0, all_games = 0;   // groups; 0: none
};
}  // namespace

static Prizes PrizesOf(const Call& call, const Cup& cup) {
  const auto [type, schedule] = cup.Name();
  switch (CUP_TYPE{type}) {
    case CUP_TYPE::BEGINNER_CUP:
      return {.table = "beginner_cup_awards",
              .places = call.tables.Get<BeginnerCupScheduleData>("beginner_cup_schedules", schedule)->beginner_cup_award_group};
    case CUP_TYPE::CHALLENGE_CUP: {
      const auto row = call.tables.Get<ChallengeCupScheduleData>("challenge_cup_schedules", schedule);
      return {"challenge_cup_awards", row->challenge_cup_base_award_group, 0, row->cup_games_campaign_award_group,
              row->cup_wins_campaign_award_group, row->cup_all_games_campaign_award_group};
    }
    default: {
      const auto row = call.tables.Get<CupScheduleData>("cup_schedules", schedule);
      const int round = std::max(cup.round, 1);
      const auto phases = call.tables.All<CupPhaseData>("cup_phases");
      const auto phase = std::ranges::find_if(phases, [&](auto& each) { return each.cup_schedule_id == schedule && each.phase_number == round; });
      return {"cup_awards", row->GetDispAwardGroupId(cup.result.target_rank_group, round), row->cup_entry_campaign_award_group,
              row->cup_games_campaign_award_group, row->cup_wins_campaign_award_group,
              phase == phases.end() ? 0 : phase->cup_all_games_campaign_award_group};
    }
  }
}
static int GroupOf(const Prizes& prizes, CUP_CAMPAIGN_TYPE type) {
  switch (type) {
    case CUP_CAMPAIGN_TYPE::ENTRY: return prizes.entry;
    case CUP_CAMPAIGN_TYPE::MATCH_COUNT: return prizes.games;
    case CUP_CAMPAIGN_TYPE::WIN_COUNT: return prizes.wins;
    case CUP_CAMPAIGN_TYPE::ALL_MATCH: return prizes.all_games;
    default: return 0;
  }
}

void GiveCampaign(Call& call, const Cup& cup, CUP_CAMPAIGN_TYPE type, int reached, std::vector<CupGift>& given) {
  const Prizes prizes = PrizesOf(call, cup);
  const auto items = AwardsFor(call, prizes.table, GroupOf(prizes, type), reached);
  if (items.empty()) return;
  for (auto& item : items) Give(call, item);
  const GetCampaignItem gift{int(type), reached, items};
  given.push_back({gift, KeepUntold(call, gift)});
}

// ---- at the end of a round

static bool HasEnded(const Call& call, const Cup& cup, int round) {
  const auto rounds = RoundsOf(call, cup.Name());
  if (round > int(rounds.size())) return false;   // the tables no longer have it
  return round < cup.round || cup.place || (round == cup.round && cup.day >= rounds.at(round - 1).max_games);
}
bool WaitsForItsPlayer(const Call& call, const Cup& cup) {
  for (int round = 1; round <= cup.round; ++round)
    if (!cup.result.IsResultView(round) && HasEnded(call, cup, round)) return true;
  return false;
}
static std::vector<AwardItem> CountPrizes(const Call& call, Cup& cup) {
  const Prizes prizes = PrizesOf(call, cup);
  const auto rounds = RoundsOf(call, cup.Name());
  std::vector<AwardItem> items;
  const bool has_come = cup.games > 0;
  const auto add = [&](int group, int rank) {
    if (has_come) for (auto& item : AwardsFor(call, prizes.table, group, rank)) items.push_back(item);
  };
  for (int round = 1; round <= cup.round; ++round) {
    if (cup.result.IsResultView(round) || !HasEnded(call, cup, round)) continue;
    add(rounds.at(round - 1).award_group, cup.result.GetRanking(round));
    cup.result.*CupResult::Of(round).result_viewed = 1;
    if (round == cup.round && cup.place) add(prizes.places, cup.place);
  }
  return items;
}
std::vector<AwardItem> WaitingPrizes(const Call& call, Cup cup) { return CountPrizes(call, cup); }
std::vector<AwardItem> TakePrizes(Call& call, Cup& cup) {
  auto items = CountPrizes(call, cup);
  for (auto& item : items) Give(call, item);
  Store(call, Progress::Cup, cup.Name().Key(), cup);
  return items;
}
void SendCupPrize(Call& call, const AwardItem& item) {
  constexpr int kCupPrize = 10;   // among the reasons of presents
  Give(call, Reward{.send_to = 1, .present_reason_id = kCupPrize, .target_type = item.target_type, .target_value = item.target_value, .cnt = item.cnt});
}
void SendPrizes(Call& call, Cup& cup) {
  for (auto& item : CountPrizes(call, cup)) SendCupPrize(call, item);
}

}  // namespace game::server
