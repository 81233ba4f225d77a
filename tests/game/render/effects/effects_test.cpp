/*
 * Starts three kinds of effect, moves time on with RunSeconds where the course matters, and reads
 * active flags, positions, child counts and colours from outside. Each test makes its player first
 * and then builds the few objects the effect needs. Besides the plain course, the tests cover a
 * second start while the first still runs, a stop halfway and a reset.
 */
#include <gtest/gtest.h>

#include "engine/motion/animator.h"
#include "engine/scene/templates.h"
#include "engine/testing/player.h"
#include "game/render/effects/panel_effects.h"
#include "game/render/effects/result_effects.h"

namespace game {

using engine::GameObject;

TEST(Effects, ShowTheGradeThatWasReached) {
  engine::Player player;
  GameObject& board = GameObject::Root().AddChild("Board");
  auto& grades = board.Add<GradeEffectManage>();
  // Each slot gets an object of its own, since the test tells the grades apart by which slot is
  // active.
  for (auto& effect : grades.eGrade) effect = &board.AddChild("Grade");
  grades.Reset();
  grades.StartEffect(MiniGameDefine::GRADE::EXELLENT);
  EXPECT_TRUE(grades.eGrade[3]->active());
  EXPECT_FALSE(grades.eGrade[2]->active());
  grades.ResetEffect();
  EXPECT_FALSE(grades.eGrade[3]->active());
}

TEST(Effects, FlyFromTheFootballerToTheTacticsButton) {
  engine::Player player;
  GameObject& page = player.Show("Common/Room");
  GameObject &start = page.AddChild("Start"), &button = page.AddChild("Button");
  button.SetPosition({300, 100, 0});
  auto* change = engine::Create<TacticsSkillChangeEffect>("Effects/TacticsChange", &page);
  change->PlayFireAnimation(start, button);
  // A second flight begins before the first has ended; the stars of both must be gone when the
  // children are counted.
  change->PlayFireAnimation(start, button);
  auto* star = change->FirstFireAnimator();
  EXPECT_EQ(star->object().WorldPosition(), start.WorldPosition());
  player.RunSeconds(0.4);
  const float on_its_way = star->object().WorldPosition().x - start.WorldPosition().x;
  // The way is 300 long, so after 0.4 seconds the star must be past the first tenth and not yet in
  // the last.
  EXPECT_TRUE(on_its_way > 30 && on_its_way < 270) << on_its_way;
  EXPECT_FALSE(change->e_loopAnimatorObj->active());
  player.RunSeconds(0.5);
  EXPECT_TRUE(change->e_loopAnimatorObj->active());
  EXPECT_EQ(change->object().ChildCount(), 2) << "the stars have arrived";
  // Stopped under way: the star must go at once, and the loop must not be left running.
  change->PlayFireAnimation(start, button);
  change->StopAllAnimation();
  EXPECT_EQ(change->object().ChildCount(), 2);
  EXPECT_FALSE(change->e_loopAnimatorObj->active());
}

TEST(Effects, PulseTogether) {
  engine::Player player;
  auto& panels = GameObject::Root().AddChild("Panels").Add<PanelEffectManage>();
  panels.StartNationalityFlagEffect();
  player.RunSeconds(0.3);
  const float before = panels.mNationalityFlagAlphaColor;
  // Well above 0, so that a second start that went back to the beginning would show in the
  // comparison below.
  EXPECT_GT(before, 0.5f);
  panels.StartNationalityFlagEffect();
  EXPECT_EQ(panels.mNationalityFlagAlphaColor, before) << "it isn't begun anew";
  panels.StopNationalityFlagEffect();
  EXPECT_EQ(panels.mNationalityFlagAlphaColor, 0);
}

}  // namespace game
