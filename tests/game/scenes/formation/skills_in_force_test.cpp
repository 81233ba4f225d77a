#include "game/scenes/formation/tactics/skills_in_force.h"

#include <gtest/gtest.h>

namespace game {

using Target = PassiveSkillData::TargetTeamType;

static EnabledPassiveSkill Habit(int id, int gain, Target target = Target::MY_TEAM, int position = 2) {
  auto row = std::make_shared<PassiveSkillData>();
  row->id = id, row->gain = gain, row->target_team_type = target;
  return {.passiveSkill = row, .applicablePositionId = position};
}
static EnabledNationalityBoostSkill Friendship(int id, int kind, int gain, int footballer) {
  auto row = std::make_shared<NationalityBoostSkillData>();
  row->id = id, row->skill_primary_id = kind, row->gain = gain;
  return {.mNationalityBoostSkillData = row, .mOwnedFootballerInfo = {.userFootballerId = footballer}};
}
template <class Skills> static std::vector<std::pair<int, int>> Shown(const Skills& skills) {   // ids, and for how many others
  std::vector<std::pair<int, int>> shown;
  for (auto& skill : skills) {
    if constexpr (requires { skill.passiveSkill; }) shown.emplace_back(skill.passiveSkill->id, skill.duplicateCnt);
    else shown.emplace_back(skill.mNationalityBoostSkillData->id, skill.duplicateCnt);
  }
  return shown;
}
using Pairs = std::vector<std::pair<int, int>>;

TEST(SkillsInForce, KeepTheBestHabitForEachPosition) {
  EXPECT_EQ(Shown(InForce({Habit(1, 110), Habit(2, 120)})), (Pairs{{2, 1}})) << "more helps";
  EXPECT_EQ(Shown(InForce({Habit(1, 90, Target::OPPONENT_TEAM), Habit(2, 80, Target::OPPONENT_TEAM)})), (Pairs{{2, 1}}));
  EXPECT_EQ(Shown(InForce({Habit(1, 110), Habit(2, 110)})), (Pairs{{1, 1}})) << "the first of equal ones";
  EXPECT_EQ(Shown(InForce({Habit(1, 110), Habit(1, 110), Habit(1, 110)})), (Pairs{{1, 2}}));
  EXPECT_EQ(Shown(InForce({Habit(1, 110, Target::MY_TEAM, 0), Habit(1, 110, Target::MY_TEAM, 0)})), (Pairs{{1, 0}, {1, 0}}))
      << "those that help only their owner";
  EXPECT_EQ(Shown(InForce({Habit(4, 90, Target::OPPONENT_TEAM), Habit(3, 105, Target::MY_TEAM, 3), Habit(2, 110)})),
            (Pairs{{2, 0}, {3, 0}, {4, 0}}));
}
TEST(SkillsInForce, CountFriendsButNobodyTwice) {
  EXPECT_EQ(Shown(InForce({Friendship(1, 9, 105, 7), Friendship(2, 9, 110, 8), Friendship(3, 5, 120, 7)})), (Pairs{{3, 0}, {2, 1}}));
  EXPECT_EQ(Shown(InForce({Friendship(1, 9, 110, 7), Friendship(2, 9, 105, 7)})), (Pairs{{1, 0}})) << "one footballer's own";
}

}  // namespace game
