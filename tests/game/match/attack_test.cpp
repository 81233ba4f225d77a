// Chances by the thousand, of all patterns: what must hold for each, and that all that can happen does.
#include "game/match/attack.h"

#include <gtest/gtest.h>

#include <set>

#include "game/match/remembered_side.h"
#include "tests/game/match/clubs.h"

namespace game {

using namespace testing_match;
using Pattern = FinishPatternsData;
using Result = FinishPattern::Result;

// Clubs that meet again and again, as fresh as ever.
struct Pair {
  std::shared_ptr<Team> home, away;
  RememberedSide fresh_home{*home}, fresh_away{*away};
  static const Pair& Get(uint32_t seed) {
    static const std::vector<Pair> pairs = [] {
      std::vector<Pair> made;
      for (int i = 0; i < 12; ++i) made.push_back({Clubs::Make(1 + 7 * i, 9000), Clubs::Make(4 + 7 * i, 9000)});
      return made;
    }();
    return pairs[seed % pairs.size()];
  }
};

// A chance of the player's side in a match's first minutes.
struct Chance {
  Match match;
  FinishPattern& played;
  explicit Chance(int pattern, uint32_t seed = 1, const std::function<void(Match&)>& prepare = {})
      : match(Begin(seed)), played(*match.mChances[0]) {
    if (prepare) prepare(match);
    played.mIsPlayerTeamOffence = true;
    played.mGoalKeeperId = match.mOpposingTeam->GetGoalKeeperData()->mMemberID;
    played.mFinishPatternId = pattern;
    Attack attack(match, played);
    attack.RunChance();
    attack.LogUsedSkills();
  }
  static Match Begin(uint32_t seed) {
    const Pair& pair = Pair::Get(seed);
    pair.fresh_home.PutBack(), pair.fresh_away.PutBack();
    Match match(pair.home, pair.away, GameRandom(seed));
    match.BeginHalf();
    return match;
  }
  bool IsGoal() const {
    return played.mResult == Result::Goaled || played.mPKResult == Result::Goaled || played.mIndirectFKResult == Result::Goaled;
  }
};

static void ExpectSound(const Chance& c) {
  auto& chance = c.played;
  std::set<int> cast;
  for (int role = 1; role < int(FinishPattern::PlayerRole::Max); ++role) {
    const int id = chance.GetRolePlayerId(FinishPattern::PlayerRole(role));
    EXPECT_TRUE(!id || cast.insert(id).second) << "nobody has two parts";
    if (id && role > 1)
      EXPECT_EQ(FinishPattern::IsAttacker(FinishPattern::PlayerRole(role)), chance.OffenceTeam()->SearchPlayerData(id) != nullptr);
  }
  auto& result = c.match.mGameResult;
  EXPECT_EQ(result.playerTeamScore + result.opposingTeamScore, int(c.IsGoal()));
  EXPECT_EQ(chance.mIsPlayerTeamOffence ? result.opposingTeamScore : result.playerTeamScore, 0);
  EXPECT_EQ(chance.mGoalKeeperId, chance.DefenceTeam()->GetGoalKeeperData()->mMemberID);
  for (int slot = 0; slot < FinishPattern::kEmitSteps; ++slot)
    EXPECT_EQ(chance.mEmittedSkills[slot] != nullptr, chance.mEmitMemberIds[slot] != 0);
  auto& log = chance.mChanceResultLog;
  if (log.m_GK) {   // somebody has shot, and no penalty
    EXPECT_EQ(log.m_Shooter, chance.mIsSecondKickersShot ? chance.mSecondFreeKickerId : chance.mShooterId);
    EXPECT_EQ(log.m_LastPasser, chance.mLastPasserId) << "also whom the team has appointed";
  }
  for (int id : log.m_UseSkill)
    EXPECT_TRUE(std::ranges::count(chance.mEmitMemberIds, id)) << "only who showed a skill is credited with it";
}

TEST(Attacks, OfEveryPatternEndSoundlyInEveryWayThatTheyCan) {
  std::set<int> ended_as;
  std::map<Result, int> results;
  int fouls = 0, interceptions = 0, penalties = 0, indirect = 0, second_kickers = 0;
  for (int pattern = 0; pattern < Pattern::kAttacks; ++pattern) {
    for (uint32_t seed = 0; seed < 70; ++seed) {
      Chance c(pattern, seed);
      ExpectSound(c);
      ended_as.insert(c.played.mFinishPatternId);
      ++results[c.played.mResult];
      fouls += c.played.mIsFouled;
      interceptions += c.played.mIsIntercepted;
      penalties += c.played.mShooterPKId != 0;
      indirect += c.played.mIndirectFKResult != Result::InitiateFailed;
      second_kickers += c.played.mIsSecondKickersShot;
      if (HasFailure()) FAIL() << "pattern " << pattern << ", seed " << seed;
    }
  }
  EXPECT_EQ(ended_as.size(), 47u) << "the 45, and direct free kicks from afar and from near";
  EXPECT_EQ(results.size(), 4u) << "failed, saved, a goal, or fouled";
  for (int count : {fouls, interceptions, penalties, indirect, second_kickers}) EXPECT_GT(count, 0);
}

TEST(Attacks, ThatAreInterceptedGoOnForTheOtherSideLedByWhoWonTheBall) {
  int seen = 0;
  for (uint32_t seed = 0; seed < 900 && seen < 8; ++seed) {
    Chance c(Pattern::LtoC_TikiTaka, seed);
    if (!c.played.mIsIntercepted) continue;
    ++seen;
    EXPECT_FALSE(c.played.mIsPlayerTeamOffence);
    EXPECT_TRUE(c.match.mOpposingTeam->SearchPlayerData(c.played.mInterceptorId));
    EXPECT_TRUE(c.played.IsBound(c.played.mInterceptorId));
    EXPECT_EQ(c.played.mChanceResultLog.m_UseSkillIntercept, c.played.mIsFouled ? 0 : c.played.mInterceptorId);
    EXPECT_TRUE(c.played.mFinishPatternId == 35 || c.played.mFinishPatternId == 36) << "a counter";
  }
  EXPECT_EQ(seen, 8);
}

TEST(Attacks, KeepTheirRulesWhenSkillsShow) {
  int cleared = 0, led_to_shot = 0;
  for (int pattern : {0, 1, 5, 17, 37}) {
    for (uint32_t seed = 0; seed < 500; ++seed) {
      Chance c(pattern, seed);
      if (c.played.mFinishPatternId != pattern) continue;
      for (int step = 1; step <= 7; ++step) {
        auto *attack = c.played.mEmittedSkills[int(FinishPattern::OffenseEmitStep(step))],
             *defence = c.played.mEmittedSkills[int(FinishPattern::DefenseEmitStep(step))];
        if (attack && attack->prop_lead_to_shot == 1) {
          ++led_to_shot;
          EXPECT_NE(c.played.mResult, Result::ShotFailed) << "nothing stops it before the shot";
        }
        if (!defence || ChanceSkills::GetBasePropType(*defence) != ChanceSkills::Clear) continue;
        ++cleared;
        EXPECT_FALSE(attack) << "a clearance undoes the attacker's skill";
        if (step > 1 && c.played.mStepSelections[step + 1].empty()) EXPECT_EQ(c.played.mResult, Result::ShotFailed);
      }
    }
  }
  EXPECT_GT(cleared, 0);
  EXPECT_GT(led_to_shot, 0);
}

TEST(Attacks, AlwaysSucceedForTheNewcomerInHisFirstMatch) {
  for (uint32_t seed = 0; seed < 40; ++seed) {
    Chance c(int(seed), seed, [](Match& match) { match.mIsTutorialMatch = true; });
    EXPECT_EQ(c.IsGoal(), !c.played.mIsIntercepted) << seed;
  }
}

TEST(Attacks, EndWhenTheTableHasNoAnswerToAnInterception) {
  RuleTables tables = *Clubs::Rules();
  tables.finish_patterns = {};
  auto rules = std::make_shared<Rules>(tables, *Clubs::Rules(), *Clubs::Rules());
  Match match(server::MakeRival(Clubs::Tables(), rules, 1), server::MakeRival(Clubs::Tables(), rules, 2), GameRandom(1));
  match.PlayHalf();
  for (auto& chance : match.mChances) EXPECT_NE(chance->mResult, Result::InitiateFailed);
}

}  // namespace game
