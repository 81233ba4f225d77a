// The small parts of the app's frame.
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "engine/core/background.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/ui/canvas.h"
#include "engine/ui/keys.h"
#include "game/app/alpha_animation.h"
#include "game/app/back_button.h"
#include "game/app/button_mask.h"
#include "game/app/object_holder.h"
#include "game/app/thread_manager.h"
#include "game/app/tween_utility.h"
#include "game/render/fader.h"
#include "game/session/game_state_param.h"
#include "tests/support/errors.h"

namespace game {

struct AppFrame : testing::Test {
  void TearDown() override { engine::World::Clear(); }
  static void Frame() {
    engine::Keys::Frame();
    engine::World::Frame(0.05);
    engine::World::EndFrame();
  }
};

TEST_F(AppFrame, GivesTheBackKeyToTheNewestObjectOnce) {
  auto& back = BackButtonManager::Instance();
  engine::GameObject &screen = engine::GameObject::Make("screen"), &dialog = engine::GameObject::Make("dialog");
  std::string closed;
  auto ask = [&] {
    back.BackButtonProc(&screen, [&] { closed += "screen "; });
    back.BackButtonProc(&dialog, [&] { closed += "dialog "; });
    back.BackButtonProc(&dialog, [&] { closed += "twice "; });
  };
  back.AddList(&screen, false);
  back.AddList(&dialog, false);
  EXPECT_FALSE(back.AddList(&screen, false)) << "already there";
  engine::Keys::Back();
  Frame(), ask(), Frame(), ask();
  EXPECT_EQ(closed, "dialog ");
  back.DeleteList(&dialog);

  Fader::Instance().FadeStart(Fader::Type::FADE_OUT, 0.1, false);
  engine::Keys::Back();
  Frame(), ask();
  while (Fader::Instance().IsFade()) Frame();
  ask();
  EXPECT_EQ(closed, "dialog ") << "a press behind the cover is lost";
  engine::Keys::Back();
  Frame(), ask();
  EXPECT_EQ(closed, "dialog screen ");

  engine::Keys::Back();
  Frame();
  back.AddList(&dialog, false);
  ask();
  EXPECT_EQ(closed, "dialog screen ") << "nobody had seen it when the key was pressed";
}

TEST_F(AppFrame, KeepsTenObjectsForTheBackKeyAndForgetsTheDead) {
  auto& back = BackButtonManager::Instance();
  std::vector<engine::GameObject*> objects;
  for (int i = 0; i < 12; ++i) objects.push_back(&engine::GameObject::Make("o"));
  for (int i = 0; i < 9; ++i) EXPECT_TRUE(back.AddList(objects[i], false));
  back.AddList(objects[11], true);
  EXPECT_FALSE(back.IsRegisterObject(objects[11]));
  objects[0]->DestroyNow();
  EXPECT_TRUE(back.AddList(objects[9], false));
  EXPECT_TRUE(back.IsRegisterObject(objects[11])) << "above the next one";
  EXPECT_EQ(back.GetActiveObjectCount(), 10);
  EXPECT_FALSE(back.AddList(objects[10], false));
}

TEST_F(AppFrame, RunsEveryJobAndTellsOfItsEnd) {
  static constexpr int kJobs = 30, kMost = 3;
  static std::atomic<int> running = 0, most = 0;
  engine::PrintFrom(static_cast<engine::LogLevel>(3));
  engine::GameObject::Make("jobs").Add<ThreadManager>().MaxThreadCount = kMost;
  int ended = 0, failed = 0;
  for (int i = 0; i < kJobs; ++i)
    ThreadManager::Run(
        [i] {
          int now = ++running;
          for (int seen = most; now > seen && !most.compare_exchange_weak(seen, now);) {}
          std::this_thread::sleep_for(std::chrono::milliseconds(2));
          --running;
          if (i % 3 == 0) throw std::runtime_error("bad row");
        },
        [&](const std::string& error) {
          ++ended;
          if (error == "bad row") ++failed;
          if (ended == 5) throw std::runtime_error("a listener's own fault");
        });
  engine::FinishBackground();
  Frame();
  EXPECT_EQ(ended, kJobs);
  EXPECT_EQ(failed, kJobs / 3);
  EXPECT_LE(most, kMost);
  EXPECT_GT(most, 1);
  EXPECT_EQ(testing_support::TakeErrors().size(), kJobs / 3 + 1);
}

TEST_F(AppFrame, KeepsTheFirstManagerThatASceneBrings) {
  engine::Ref<ThreadManager> first = &engine::GameObject::Make("first").Add<ThreadManager>();
  engine::Ref<engine::GameObject> second = &engine::GameObject::Make("second");
  second->Add<ThreadManager>();
  EXPECT_FALSE(second);
  EXPECT_EQ(ThreadManager::Instance, first);
}

TEST_F(AppFrame, RemembersTheValueBeforeAndTellsListeners) {
  GameStateParam<int> money;
  std::vector<int> heard;
  engine::Subscriptions listening;
  money.mOnSetup().Subscribe(listening, [&](int now) { heard.push_back(now); });
  money.InitialData(5);
  EXPECT_EQ(money.mPrevValue(), 5);
  money.UpdateData(7);
  EXPECT_EQ(money.mPrevValue(), 5);
  money.ClearData();
  money.ResetOnSetup();
  money.UpdateData(1);
  EXPECT_EQ(heard, (std::vector{5, 7, 0}));

  GameStateParam<std::vector<int>> squad;
  squad.mOnSetup().Subscribe(listening, [&](const std::vector<int>& now) {
    if (now.empty()) return;
    squad.ClearData();   // as on the way to the title
    EXPECT_EQ(now, (std::vector{1, 2})) << "a listener keeps what it was told";
  });
  squad.UpdateData({1, 2});
}

TEST_F(AppFrame, HoldsWhatWasUsedLast) {
  ObjectHolder<std::string> holder(2);
  holder.AddObject("a", 1, 0, 0);
  holder.AddObject("b", 2, 0, 0);
  EXPECT_EQ(holder.GetObject(1, 0, 0), "a");
  holder.AddObject("c", 3, 0, 0);
  EXPECT_EQ(holder.GetObject(2, 0, 0), "");
  EXPECT_EQ(holder.GetObject(1, 0, 0) + holder.GetObject(3, 0, 0), "ac");
}

TEST_F(AppFrame, LocksAllButTheButtonsOfAStep) {
  BtnDisableData step(3, {TopButtons::MATCH});
  EXPECT_EQ(std::ranges::count(step.Data(), 1), BtnDisableData::Count - 1);
  EXPECT_EQ(step.Data()[static_cast<int>(TopButtons::MATCH)], 0);
  EXPECT_EQ(BtnDisableData(3, std::vector<int>(30, 1)).Data(), BtnDisableData::DisableAllButtonsMask());
  EXPECT_EQ(std::ranges::count(BtnDisableData(3, std::vector<int>{1, 1}).Data(), 1), 2) << "the rest is enabled";
}

struct Topic : TilkSingletonComponent<Topic> {
  void Describe(engine::Fields& fields) override;
};
COMPONENT(Topic, engine::Component)

TEST_F(AppFrame, HasOneManagerOfAKind) {
  engine::Ref<Topic> brought = &engine::GameObject::Make("in a scene").Add<Topic>();
  Topic& topic = Topic::Instance();
  EXPECT_EQ(&topic, &Topic::Instance());
  EXPECT_NE(&topic, brought.Get());
  EXPECT_TRUE(topic.object().IsBelow(CommonObject::Instance().object()));
  engine::Ref<Topic> late = &engine::GameObject::Make("later").Add<Topic>();
  Frame();
  EXPECT_TRUE(brought && !late);
}

TEST_F(AppFrame, FadesAGroupEachTimeItIsAsked) {
  auto& object = engine::GameObject::Make("hint");
  auto& group = object.Add<engine::Group>();
  auto& fade = object.Add<AlphaAnimationHelper>();
  int ended = 0;
  fade.e_Time = 0.2f;
  fade.e_OnComplete.Add(&fade, [&] { ++ended; });
  Frame(), Frame();
  EXPECT_GT(group.alpha, 0);
  EXPECT_LT(group.alpha, 1);
  fade.Play();
  EXPECT_EQ(group.alpha, 0);
  for (int i = 0; i < 8; ++i) Frame();
  EXPECT_EQ(group.alpha, 1);
  EXPECT_EQ(ended, 1);
}

TEST_F(AppFrame, EasesByNumber) {
  using Type = TweenUtility::EaseType;
  struct Case {
    Type type;
    float t, value;
  };
  for (auto [type, t, value] : std::initializer_list<Case>{
           {Type::punch, 0.5f, 5},
           {Type::linear, 2, 10},
           {Type::easeInQuad, 0.5f, 2.5f},
           {Type::easeOutCubic, 0.5f, 8.75f},
           {Type::easeInOutSine, 0.5f, 5},
           {Type::easeInExpo, 0, 10 / 1024.f},
           {Type::easeOutBounce, 1, 10},
           {Type::easeInElastic, 1, 10}})
    EXPECT_NEAR(TweenUtility::GetEasingValue(type, 0, 10, t), value, 1e-4) << engine::EnumName(type);
  EXPECT_EQ(TweenUtility::EaseOutCubic(0, 10, 0.5f), 8.75f);
  EXPECT_EQ(TweenUtility::Clerp(350, 10, 0.5f), 360);
  EXPECT_EQ(TweenUtility::Clerp(10, 350, 0.5f), 0);
}

}  // namespace game
