#pragma once
// Clubs of the tables for tests that play matches.
//
//   Match match = Clubs::Meet(5, 9, {.power = 8000});
#include "game/match/match.h"
#include "server/rivals.h"
#include "server/rules.h"

namespace testing_match {

using namespace game;

struct Clubs {
  struct Setting {
    int power = 0, other_power = 0;   // 0: as they are
    uint32_t seed = 1;
  };
  static const server::Tables& Tables() {
    static const server::Tables tables("content");
    return tables;
  }
  static const RulesPtr& Rules() {
    static const RulesPtr rules = server::ReadRules(Tables());
    return rules;
  }
  static std::shared_ptr<Team> Make(int club, int power = 0) {
    return server::MakeRival(Tables(), Rules(), club, {.club_power = power});
  }
  static Match Meet(int home, int away, const Setting& setting) {
    return Match(Make(home, setting.power), Make(away, setting.other_power ? setting.other_power : setting.power),
                 GameRandom(setting.seed));
  }
};

inline void PlayBothHalves(Match& match) {
  match.PlayHalf();
  match.mIsSecondHalf = true;
  match.PlayHalf();
}

}  // namespace testing_match
