// How hard the road begins, by the tables: for a club that has only the footballers whom every new club gets.
#include <gtest/gtest.h>

#include "game/team/effects.h"
#include "server/clubs.h"
#include "server/json_records.h"
#include "server/road.h"
#include "tests/game/match/clubs.h"
#include "tests/game/team/sides.h"

namespace game {
namespace {

using testing_match::Clubs;
using testing_team::MakePlayer;

constexpr int kFirstLeague = 3000001, kHomeGround = 21;   // the latter: its field effects
MasterRow<server::RoadLeague> FirstLeague() { return Clubs::Tables().Get<server::RoadLeague>("career_leagues", kFirstLeague); }

std::vector<int> BestOf(FootballerPositionType position) {
  std::vector<int> squad = server::FirstSquad(Clubs::Tables());
  std::erase_if(squad, [=](int id) { return Clubs::Rules()->pc_footballers.Find(id)->position_id != position; });
  std::ranges::sort(squad, std::greater(), [](int id) { return testing_team::Footballer(id, {.level = 1}).GetTotal(); });
  return squad;
}
std::shared_ptr<Team> NewClub(int level) {
  using enum FootballerPositionType;
  auto team = std::make_shared<Team>(Clubs::Rules());
  team->mFormationID = 1;
  int slot = 0;
  for (auto [position, count] : {std::pair(DF, 4), {MF, 4}, {FW, 2}}) {
    const auto ids = BestOf(position);
    for (int i = 0; i < count; ++i) team->mFieldPlayers[slot++] = MakePlayer<FieldPlayer>(ids.at(i), {.level = level});
  }
  team->mGoalKeeper = MakePlayer<GoalKeeper>(BestOf(GK).at(0), {.level = level});
  team->Place();
  team->SetupRole(5, 9, 8, 6, 6, 10);
  ApplyFieldEffectToPlayers(*team, kHomeGround);
  return team;
}
// The share of its matches that the club wins.
double Wins(int level, const server::RivalOfLeague& rival) {
  constexpr int kMatches = 60;
  int wins = 0;
  for (int seed = 1; seed <= kMatches; ++seed) {
    const auto ours = NewClub(level), theirs = MakeRival(Clubs::Tables(), Clubs::Rules(), *FirstLeague(), rival.npc_club_id);
    ApplyPassiveSkill(*ours, theirs.get());
    for (auto& side : {ours, theirs}) side->SetupAll();
    Match match(ours, theirs, GameRandom(seed));
    testing_match::PlayBothHalves(match);
    wins += match.mGameResult.result == GameResult::WIN;
  }
  return double(wins) / kMatches;
}

TEST(FirstLeague, BeginsWithAWinAndEndsWithAContest) {
  auto rivals = server::ReadList<server::RivalOfLeague>(FirstLeague()->official_game_npc_club_ids);
  std::ranges::sort(rivals, {}, &server::RivalOfLeague::club_power);
  EXPECT_GT(Wins(1, rivals.front()), 0.7);
  EXPECT_LT(Wins(7, rivals.back()), 0.5) << "on the last day of the first season";
  EXPECT_GT(Wins(14, rivals.back()), 0.3) << "who never scouts wins it a season later";
}

// Whoever leaves at half time gains nothing by it: the ground is there for both.
TEST(FirstLeague, HasAGroundThatHelpsItsRivalsToo) {
  int helped = 0;
  for (auto& rival : server::ReadList<server::RivalOfLeague>(FirstLeague()->official_game_npc_club_ids)) {
    const auto elsewhere = server::MakeRival(Clubs::Tables(), Clubs::Rules(), rival.npc_club_id,
                                             {rival.club_power, rival.skill1_level, rival.skill2_level, rival.skill3_level, rival.setplay_skill_level});
    const auto there = server::MakeRival(Clubs::Tables(), Clubs::Rules(), *FirstLeague(), rival.npc_club_id);
    helped += there->mTotalParameter > elsewhere->mTotalParameter;
  }
  EXPECT_GT(helped, 0);
}

}  // namespace
}  // namespace game
