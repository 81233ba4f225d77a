// Clubs that come by on the road and want a match. With each defeat they come back stronger.
#include "game/team/game_random.h"
#include "proto/team.pb.h"
#include "server/campaigns.h"
#include "server/clocks.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/finds.h"
#include "server/opponents.h"
#include "server/played_halves.h"
#include "server/progress.h"
#include "server/regulations.h"
#include "server/road_records.h"
#include "server/rules.h"
#include "server/sides.h"

namespace game::server {
namespace {

constexpr int kStays = 3600, kCost = 1;   // seconds; match points

struct Raid {
  int id = 0, nationality_id = 0, pc_footballer_id = 0, raid_first_level = 0, raid_max_level = 0;
  std::string win_count_award_items, level_count_award_items, drop_award_items;
  GameTime::TimeZoneType time_zone_type{};
  std::string start_at, end_at;
  FIELDS(id, nationality_id, pc_footballer_id, raid_first_level, raid_max_level, win_count_award_items,
         level_count_award_items, drop_award_items, time_zone_type, start_at, end_at)
};
struct RaidRecord {
  int level = 0, win = 0, lose = 0, draw = 0, league_id = 0;
  int64_t stays_until = 0;
  std::string drops;
  FIELDS(level, win, lose, draw, league_id, stays_until, drops)
};
struct Count : AwardItem {   // given once so much is reached
  int win_count = 0, level_count = 0;
  FIELDS_AFTER(AwardItem, win_count, level_count)
};
struct Country {
  int id = 0, nationality_id = 0;
  FIELDS(id, nationality_id)
};

UserCareerRaidResult ToResult(int raid_id, const RaidRecord& record) {
  return {raid_id, record.level, record.win, record.lose, record.draw, TimeText(record.stays_until), kCost, record.drops};
}
MasterRow<Raid> FindRaid(const Call& call, int raid_id) {
  auto raid = call.tables.Get<Raid>("career_raids", raid_id);
  Require(raid != nullptr, StatusCode::CAREER_RAID_EXPIRED, "no such club");
  return raid;
}
RaidRecord Waiting(const Call& call, int raid_id) {
  RaidRecord record = Load<RaidRecord>(call, Progress::Raid, raid_id);
  Require(record.stays_until > call.now, StatusCode::CAREER_RAID_STAY_TIME_OVER, "it has gone");
  return record;
}

// ---- their matches

struct WhichRaid {
  int career_raid_id = 0;
  FIELDS(career_raid_id)
};
struct RaidOpponent {
  std::optional<TeamData> user_team;
  std::string transaction_key;
  int club_power = 0, skill1_level = 0, skill2_level = 0, skill3_level = 0, setplay_skill_level = 0;
  int param_correction_seed = 0;
  FIELDS(user_team, transaction_key, club_power, skill1_level, skill2_level, skill3_level, setplay_skill_level,
         param_correction_seed)
};
int ClubOfCountry(const Call& call, int nationality_id) {   // whose eleven plays
  const auto clubs = call.tables.All<Country>("npc_clubs");
  for (const Country& club : clubs) if (club.nationality_id == nationality_id) return club.id;
  return clubs[0].id;
}
RivalStrength StrengthAt(int level) {
  const int skills = 1 + std::min(level / 8, 4);
  return {4000 + 300 * level, skills, skills, skills, skills};
}
void GetOpponent(Call& call, const WhichRaid& ask, RaidOpponent& reply) {
  EndForgottenRaid(call);   // nobody replays a half, nor an end that he doesn't like
  const int level = Waiting(call, ask.career_raid_id).level;
  Require(MatchPoints(call) >= kCost, StatusCode::NOT_ENOUGH_MATCH_POINT, "too few match points");
  const int club = ClubOfCountry(call, FindRaid(call, ask.career_raid_id)->nationality_id);
  reply.user_team = OpponentOfTables(call, club).user_team;
  const RivalStrength strength = StrengthAt(level);
  reply.club_power = strength.club_power;
  reply.param_correction_seed = club;   // with which the server makes it as well
  reply.skill1_level = strength.skill1_level, reply.skill2_level = strength.skill2_level, reply.skill3_level = strength.skill3_level;
  reply.setplay_skill_level = strength.setplay_skill_level;
  reply.transaction_key = Arrange(call, {Contest::Raid, ask.career_raid_id, ClubOfTables, club});
}

Lesson WorthOf(const Call& call, int raid_id) {
  const int level = Load<RaidRecord>(call, Progress::Raid, raid_id).level;
  return {80 + 12 * level, 40 + 6 * level, 56 + 8 * level};
}
struct Worth {
  int award_win_footballer_exp = 0, award_lose_footballer_exp = 0, award_draw_footballer_exp = 0;
  FIELDS(award_win_footballer_exp, award_lose_footballer_exp, award_draw_footballer_exp)
};
void StartMatch(Call& call, const Told& told, Worth& reply) {
  const bool is_paid = HasFirstHalf(call, Contest::Raid, told.transaction_key);
  const Fixture match = TellFirstHalf(call, Contest::Raid, told);
  Require(is_paid || TakeMatchPoints(call, kCost), StatusCode::NOT_ENOUGH_MATCH_POINT, "too few match points");
  if (told.main_deck_num) MakeMain(call, *told.main_deck_num);
  const Lesson worth = WorthOf(call, match.contest_id);
  reply = {worth.win, worth.lose, worth.draw};
}
void SaveDummyMatch(Call& call, const Told& told, AfterMatch& reply) {
  TellWholeMatch(call, Contest::Raid, told, [&](const Fixture& match) { return WorthOf(call, match.contest_id); });
  reply.Fill(call);
}

MakeSides SidesOf(const Call& call, const Fixture& match) {
  const RaidRecord record = Load<RaidRecord>(call, Progress::Raid, match.contest_id);
  const auto area = AreaOfLeague(call, record.league_id);   // where they have met
  return [&state = call.state, level = record.level, effects = area ? area->field_effect_group : 0, club = match.opponent_id](auto& deck) {
    const RulesPtr rules = RulesOf(state);
    return Sides{MakeSide(rules, deck, effects), MakeRival(state.tables, rules, club, StrengthAt(level), effects), effects};
  };
}
PlayedHalf Play(Call& call, NamedSide side, Half half) {
  side.use_friend_ids.clear();   // clubs lend only for cups
  const Fixture match = FixtureOf(call, Contest::Raid, side.transaction_key);
  return PlayHalf(call, match, side, half, SidesOf(call, match), WorthOf(call, match.contest_id));
}
void StartMatchServer(Call& call, const NamedSide& side, WithHalf<Worth>& reply) {
  reply.Tell(call, Play(call, side, Half::First), StartMatch);
}
void SaveDummyMatchServer(Call& call, const NamedSide& side, WithHalf<AfterMatch>& reply) {
  reply.Tell(call, Play(call, side, Half::Second), SaveDummyMatch);
}

struct End : EndOfMatch {
  int career_raid_id = 0;
  FIELDS_AFTER(EndOfMatch, career_raid_id)
};
struct Ended : RoadOverview, ClubRecords {
  std::optional<GetItem> result_drop_items;
  std::vector<GetItem> result_campaign_drop_items;
  std::vector<ResultBonusItem> result_raid_awards;
  std::vector<GetItem> handed;   // these awards, and where they are: for whoever hears of them later
  FIELDS_AFTER(RoadOverview, result_drop_items, result_campaign_drop_items, result_raid_awards, user_teams,
               user_footballers)
};
void Win(Call& call, const Raid& raid, RaidRecord& record, Ended& reply) {
  ++record.win;
  const int beaten = record.level;
  record.level = std::min(record.level + 1, raid.raid_max_level);
  reply.result_drop_items = TurnUp(call, raid.drop_award_items, record.drops);
  reply.result_campaign_drop_items = TurnUpForCampaigns(call, raid.drop_award_items);
  auto reached = ReadList<Count>(raid.win_count_award_items);
  std::erase_if(reached, [&](auto& count) { return count.win_count != record.win; });
  if (record.level > beaten)
    for (auto& count : ReadList<Count>(raid.level_count_award_items))
      if (count.level_count == record.level) reached.push_back(count);
  for (auto& award : reached) {
    reply.handed.push_back(Hand(call, award));
    reply.result_raid_awards.push_back({award});
  }
}
void CountMatch(Call& call, std::string_view key, const FinalScore& score, Ended& reply) {
  const int raid = score.fixture.contest_id;
  Settle(call, key, score);
  RaidRecord record = Load<RaidRecord>(call, Progress::Raid, raid);
  if (score.Sign() > 0) Win(call, *FindRaid(call, raid), record, reply);
  else ++(score.Sign() ? record.lose : record.draw);
  Store(call, Progress::Raid, raid, record);
}
void SaveMatch(Call& call, const End& ask, Ended& reply) {
  const FinalScore score = Ready(call, Contest::Raid, ask.transaction_key, ask);
  Require(score.fixture.contest_id == ask.career_raid_id, StatusCode::INVALID_TRANSACTION_PARAM, "another club's match");
  CountMatch(call, ask.transaction_key, score, reply);
  reply.RoadOverview::Fill(call);
  reply.ClubRecords::Fill(call);
}

void PlayLeftMatch(Call& call) {
  const auto left = FindLeft(call, Contest::Raid);
  if (!left) return;
  const team::UserTeamDummy deck = ReadMainSide(call);
  const auto sides = [&, make = SidesOf(call, FixtureOf(call, Contest::Raid, left->key))] { return make(deck); };
  if (PlayOn(call, Contest::Raid, left->key, sides, [&](auto& match) { return WorthOf(call, match.contest_id); })) call.db.Keep();
}

void Retire(Call& call, const WhichRaid& ask, RoadOverview& reply) {
  RaidRecord record = Waiting(call, ask.career_raid_id);
  record.stays_until = call.now;
  Store(call, Progress::Raid, ask.career_raid_id, record);
  reply.Fill(call);
}

// ---- all whom the club has met

struct Filter {
  int career_area_id = 0, career_league_id = 0, limit = 1000, offset = 0;
  FIELDS(career_area_id, career_league_id, limit, offset)
};
struct Results {
  std::vector<UserCareerRaidResult> user_career_raid_results;
  int total_count = 0;
  FIELDS(user_career_raid_results, total_count)
};
void GetResults(Call& call, const Filter& ask, Results& reply) {
  const int from = std::max(0, ask.offset);
  for (auto& [raid, record] : LoadAll<RaidRecord>(call, Progress::Raid)) {
    if (!call.tables.Has("career_raids", raid)) continue;   // tables change
    if (ask.career_league_id && record.league_id != ask.career_league_id) continue;
    const auto area = AreaOfLeague(call, record.league_id);
    if (ask.career_area_id && (!area || area->id != ask.career_area_id)) continue;
    const int place = reply.total_count++;
    if (place >= from && place - from < ask.limit)
      reply.user_career_raid_results.push_back(ToResult(raid, record));
  }
}

void PlayOnceMore(Call& call, const MatchKey& ask, MatchKey& reply) {
  reply.transaction_key = PlayAgain(call, Contest::Raid, ask.transaction_key);
}

const Commands commands{
    {Command::UseRematchRaidMatch, PlayOnceMore},
    {Command::GetCareerRaidMatchOpponent, GetOpponent},
    {Command::StartCareerRaidMatch, StartMatch},
    {Command::StartCareerRaidMatchServer, StartMatchServer},
    {Command::SaveDummyRaidMatch, SaveDummyMatch},
    {Command::SaveDummyRaidMatchServer, SaveDummyMatchServer},
    {Command::SaveCareerRaidMatch, SaveMatch},
    {Command::RetireRaid, Retire},
    {Command::GetUserCareerRaidResults, GetResults},
};

}  // namespace

void EndForgottenRaid(Call& call) {
  try {
    PlayLeftMatch(call);
    const auto played = FindPlayed(call, Contest::Raid);
    if (!played) return;
    Ended untold;
    const FinalScore score = Ready(call, Contest::Raid, played->key, {});
    CountMatch(call, played->key, score, untold);
    std::vector<GetItem> finds = untold.result_campaign_drop_items;
    if (untold.result_drop_items) finds.push_back(*untold.result_drop_items);
    finds.insert(finds.end(), untold.handed.begin(), untold.handed.end());
    TellOfLeftMatch(call, score, finds);
  } catch (const Refusal&) {   // the tables no longer have that club
    call.db.Undo();
    CallOff(call, Contest::Raid);
  }
  call.db.Keep();
}

std::optional<UserCareerRaidResult> ChallengeRaid(const Call& call) {
  for (auto& [raid, record] : LoadAll<RaidRecord>(call, Progress::Raid))
    if (record.stays_until > call.now && call.tables.Has("career_raids", raid)) return ToResult(raid, record);
  return {};
}
std::optional<UserCareerRaidResult> MaybeMeetRaid(Call& call, const RoadLeague& league) {
  GameRandom random;
  const int rate = league.advent_rate * RateOf(call, "CAMPAIGN_TYPE_CAREER_ADVENT_RAID_RATE");
  if (ChallengeRaid(call) || random.RandomInt(0, 100) >= rate) return {};
  std::vector<const Raid*> about;
  const auto raids = call.tables.All<Raid>("career_raids");
  for (const Raid& raid : raids) if (Holds(call, raid.time_zone_type, raid.start_at, raid.end_at)) about.push_back(&raid);
  if (about.empty()) return {};
  const Raid& raid = *about[random.RandomInt(0, static_cast<int>(about.size()))];
  RaidRecord record = Load<RaidRecord>(call, Progress::Raid, raid.id);
  record.level = std::max(record.level, raid.raid_first_level);
  record.league_id = league.id;
  record.stays_until = call.now + kStays;
  Store(call, Progress::Raid, raid.id, record);
  return ToResult(raid.id, record);
}

}  // namespace game::server
