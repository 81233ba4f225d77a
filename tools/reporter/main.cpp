// Plays matches between clubs of the tables, without a picture, and tells them as a reporter would; or thousands in a row,
// and tells their shares. What one changes in the tables is seen here at once.
#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "engine/core/log.h"
#include "game/team/effects.h"
#include "server/rivals.h"
#include "server/rules.h"
#include "tools/reporter/reporter.h"

namespace game {

static void PlayHalf(Match& match, bool tells) {
  match.PlayHalf();
  for (auto& chance : match.mChances) if (tells) fputs(Report(match, *chance).c_str(), stdout);
}

struct Plan {
  int home, away;             // clubs; 0: another one for each match
  int power, other_power;     // what their elevens' abilities sum up to; 0: what they do
  int matches, seed;
};

// All clubs of the tables, the weakest first.
class Clubs {
 public:
  Clubs(const server::Tables& tables, const RulesPtr& rules) : tables_(tables), rules_(rules) {
    for (const Id& club : tables.All<Id>("npc_clubs")) by_power_.emplace(PowerOf(*server::MakeRival(tables, rules, club.id)), club.id);
  }
  // One that comes by such a power nearly by itself, or the given one.
  std::shared_ptr<Team> Make(int club, int power, GameRandom& random) const {
    if (!club) {
      auto near = power ? by_power_.lower_bound(power) : by_power_.begin();
      const int first = std::distance(by_power_.begin(), near), count = by_power_.size(), choice = power ? 20 : count;
      club = std::next(by_power_.begin(), random.RandomInt(0, choice) + std::clamp(first - choice / 2, 0, count - choice))->second;
    }
    const int skill = power ? std::clamp((power - 2000) / 2200, 1, 5) : 0;   // as leagues of that strength have them
    return server::MakeRival(tables_, rules_, club, {power, skill, skill, skill, skill});
  }

 private:
  struct Id {
    int id = 0;
    FIELDS(id)
  };
  static int PowerOf(const Team& team) {
    int power = 0;
    for (const Player* footballer : team.PlayersOnThePitch()) power += footballer->OrgPlayerPower();
    return power;
  }
  const server::Tables& tables_;
  RulesPtr rules_;
  std::multimap<int, int> by_power_;
};

static void Play(const Plan& plan) {
  const server::Tables tables("content");
  const RulesPtr rules = server::ReadRules(tables);
  const Clubs clubs(tables, rules);
  GameRandom choice(plan.seed);
  Shares shares;
  std::chrono::duration<double, std::milli> took{};
  for (int i = 0; i < plan.matches; ++i) {
    const auto home = clubs.Make(plan.home, plan.power, choice), away = clubs.Make(plan.away, plan.other_power, choice);
    ApplyPassiveSkill(*home, away.get());
    home->SetupAll();
    away->SetupAll();
    Match match(home, away, GameRandom(plan.seed + i));
    const auto start = std::chrono::steady_clock::now();
    PlayHalf(match, plan.matches == 1);
    match.mIsSecondHalf = true;
    PlayHalf(match, plan.matches == 1);
    took += std::chrono::steady_clock::now() - start;
    shares.Add(match);
    if (plan.matches == 1) fputs(ReportMarks(match).c_str(), stdout);
  }
  if (plan.matches > 1) printf("%s%.3f ms a match\n", shares.ToText().c_str(), took.count() / plan.matches);
}

}  // namespace game

int main(int count, char** arguments) {
  if (count < 3) {
    fputs("reporter HOME AWAY [POWER OTHER_POWER [MATCHES [SEED]]]\n"
          "  two clubs by their ids in npc_clubs, 0: another one for each match; and what their elevens' abilities\n"
          "  sum up to, 0: what they do\n", stderr);
    return 2;
  }
  engine::PrintFrom(engine::LogLevel::Error);
  auto number = [&](int at, int otherwise) { return count > at ? std::atoi(arguments[at]) : otherwise; };
  try {
    game::Play({number(1, 1), number(2, 2), number(3, 0), number(4, 0), number(5, 1), number(6, 1)});
  } catch (const std::exception& e) {
    fprintf(stderr, "%s\n", e.what());
    return 1;
  }
  return 0;
}
