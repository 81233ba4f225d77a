#include "engine/motion/animator.h"

#include "engine/device/files.h"
#include "tests/engine/motion/lamp.h"
#include "tests/support/errors.h"

namespace testing_motion {

struct Animators : testing_core::WorldTest {
  TemporaryFolder folder;
  std::string content = ContentFolder();
  GameObject& panel = GameObject::Root().AddChild("panel");
  GameObject& knob = panel.AddChild("row").AddChild("knob");
  Lamp& lamp = knob.Add<DeskLamp>();
  Lamp& ear = panel.Add<Lamp>();

  void SetUp() override {
    WorldTest::SetUp();
    SetContentFolder(folder.path());
    PrintFrom(LogLevel::Error);
    ListenToLog([this](LogLevel level, std::string_view line) { if (level != LogLevel::Info) log.emplace_back(line); });
  }
  void TearDown() override {
    ListenToLog({});
    SetContentFolder(content);
    WorldTest::TearDown();
  }
  std::vector<std::string> log;

  Animator& Play(const std::string& name, const std::string& xml) {
    WriteFile(folder.path() + "/clips/" + name + ".xml", xml);
    auto& animator = panel.Add<Animator>();
    animator.SetFile(name);
    return animator;
  }
  float x() const { return knob.placement().position.x; }
};

TEST_F(Animators, MoveFieldsOfEveryKind) {
  auto& animator = Play("All", R"(<Clip>
    <Move object="row/knob" what="position" keys="0: 10; 1: 20 40"/>
    <Move object="row/knob" what="scale" keys="0: 1; 1: 3"/>
    <Move object="row/knob" what="rotation" keys="0: 0; 1: 720"/>
    <Move object="row" what="rotation" turn="shorter" keys="0: 10; 1: 350"/>
    <Move object="row/knob" what="anchor_max.y" keys="0: 0; 1: 1"/>
    <Move object="row/knob" what="Lamp.glow" keys="0: 0; 1 InQuad: 8"/>
    <Move object="row/knob" what="Lamp.price" keys="0: 0; 1: 8"/>
    <Move object="row/knob" what="Lamp.count" keys="0: 0; 1: 5"/>
    <Move object="row/knob" what="Lamp.on" keys="0: false; 0.5: true"/>
    <Move object="row/knob" what="Lamp.mood" keys="0: Calm; 0.75: Loud"/>
    <Move object="row/knob" what="Lamp.color" keys="0: ff0000; 1: 0000ff00"/>
    <Move object="row/knob" what="Lamp.beam.y" keys="0: 0; 1: 2"/>
    <Move object="row/knob" what="Lamp.bulb.power" keys="0: 0; 1: 2"/>
    <Move object="row" what="active" keys="0: true; 1: false"/>
  </Clip>)");
  EXPECT_EQ(x(), 10);   // shown from the start, before any frame
  Frame(0.5);
  EXPECT_EQ(knob.placement().position, Vec3(15, 20, 0));
  EXPECT_EQ(knob.placement().scale, Vec3(2, 2, 2));
  EXPECT_NEAR(std::abs(knob.placement().rotation.w), 1, 1e-5);   // once round
  EXPECT_NEAR(std::fmod(knob.parent()->placement().rotation.Angles().z + 1, 360), 1, 0.01);
  EXPECT_EQ(knob.placement().anchor_max, (Vec2{0.5f, 0.5f}));
  EXPECT_EQ(lamp.glow, 2);
  EXPECT_EQ(lamp.price, 4);
  EXPECT_EQ(lamp.count, 3);
  EXPECT_TRUE(lamp.on);
  EXPECT_EQ(lamp.mood, Mood::Calm);
  EXPECT_EQ(lamp.color, (Color{0.5f, 0, 0.5f, 0.5f}));
  EXPECT_EQ(lamp.beam, (Vec2{0, 1}));
  EXPECT_EQ(lamp.bulb.power, 1);
  Frame(0.5);
  EXPECT_EQ(lamp.mood, Mood::Loud);
  EXPECT_FALSE(knob.active());
  EXPECT_TRUE(animator.finished());
  knob.SetPosition({7, 0, 0});
  Frame(0.5);
  EXPECT_EQ(x(), 7);   // after its end the fields are anyone's
  EXPECT_TRUE(log.empty()) << log[0];
}

static constexpr auto kDialog = R"xml(<Animator>
  <State name="Closed"> <Go to="In" trigger="In"/> </State>
  <State name="In">
    <Move object="row/knob" what="position.x" keys="0: 0; 0.2: 100"/>
    <Call at="0.2" handler="OnBlink(7)"/>
    <Go to="Out" trigger="Out" fade="0.2"/>
    <Go to="Idle" after="2" is="restless"/>
  </State>
  <State name="Out" speed="2">
    <Move object="row/knob" what="position.x" keys="0: 300; 0.8: 300"/>
    <Go to="Closed"/>
  </State>
  <State name="Idle" loop="true" length="0.4">
    <Move object="knob" what="position.x" keys="0: 0; 0.4: 40"/>
    <Call at="0" handler="Lamp.OnBlink(1)"/>
    <Call at="0.4" handler="Lamp.OnBlink(2)"/>
  </State>
  <Any> <Go to="Idle" above="wind 3.5"/> </Any>
</Animator>)xml";

TEST_F(Animators, GoFromStateToState) {
  auto& animator = Play("Dialog", kDialog);
  Frame(0.1);
  EXPECT_TRUE(animator.IsIn("Closed"));
  animator.SetTrigger("In");
  Frame(0.1);
  EXPECT_TRUE(animator.IsIn("In"));
  Frame(0.1);
  EXPECT_EQ(x(), 50);
  EXPECT_DOUBLE_EQ(animator.normalized_time(), 0.5);
  EXPECT_EQ(Said(), "");
  Frame(0.1);
  EXPECT_EQ(Said(), "blink7 ");
  EXPECT_TRUE(animator.finished());
  Frame(0.1);
  EXPECT_EQ(Said(), "");
  animator.SetTrigger("Out");
  Frame(0.1);
  Frame(0.1);
  EXPECT_EQ(x(), 200);   // half way through the fade from 100 to 300
  Frame(0.1);
  EXPECT_EQ(x(), 300);
  EXPECT_TRUE(animator.IsIn("Out"));
  Frame(0.1);
  Frame(0.1);
  EXPECT_TRUE(animator.IsIn("Closed"));   // 0.8 seconds at double speed
  animator.SetFloat("wind", 3.5f);
  Frame(0.1);
  EXPECT_TRUE(animator.IsIn("Closed"));
  animator.SetFloat("wind", 4);
  Frame(0.1);
  EXPECT_TRUE(animator.IsIn("Idle"));
}

TEST_F(Animators, LoopAndCallOncePerRound) {
  auto& animator = Play("Dialog", kDialog);
  animator.Play("Idle");
  Frame(0.1);
  EXPECT_EQ(Said(), "blink1 ");
  Frame(0.4);
  EXPECT_EQ(Said(), "blink2 blink1 ");
  EXPECT_NEAR(x(), 10, 1e-4);
  EXPECT_NEAR(animator.normalized_time(), 1.25, 1e-9);
  EXPECT_FALSE(animator.finished());
  animator.speed = 0;
  animator.Play(animator.state(), 0.75);
  EXPECT_NEAR(x(), 30, 1e-4);
  Frame(0.1);
  EXPECT_NEAR(x(), 30, 1e-4);
}

TEST_F(Animators, StartOverWhenShownUnlessToldToKeepTheirState) {
  auto& animator = Play("Dialog", kDialog);
  for (bool keep : {false, true}) {
    animator.keep_state = keep;
    animator.Play("In");
    Frame(0.1);
    panel.SetActive(false);
    Frame(1);
    panel.SetActive(true);
    EXPECT_TRUE(animator.IsIn(keep ? "In" : "Closed"));
    EXPECT_EQ(x(), 50);
    animator.Play("In");
    Frame(0.1);
    animator.Enable(false);
    Frame(1);
    animator.Enable(true);
    EXPECT_TRUE(animator.IsIn("In"));
    EXPECT_EQ(x(), 50);
  }
}

TEST_F(Animators, ObeyTheirClock) {
  auto& animator = Play("Dialog", kDialog);
  Clock::time_scale = 0;
  animator.Play("In");
  Frame(0.1);
  EXPECT_EQ(x(), 0);
  animator.unscaled = true;
  Frame(0.1);
  EXPECT_EQ(x(), 50);
  Clock::time_scale = 1;
}

TEST_F(Animators, SurviveWhatTheirHandlersDo) {
  auto& animator = Play("Dialog", kDialog);
  ear.on_blink = [&] { animator.Play("Out"); };
  animator.Play("In");
  Frame(0.5);
  EXPECT_TRUE(animator.IsIn("Out"));
  ear.on_blink = [&] { animator.SetFile("Dialog"); };
  animator.Play("In");
  Frame(0.5);
  EXPECT_TRUE(animator.IsIn("Closed"));
  ear.on_blink = [&] { panel.DestroyNow(); };
  animator.Play("In");
  Frame(0.5);
  EXPECT_TRUE(log.empty()) << log[0];
}

TEST_F(Animators, OfCopiesMoveTheCopy) {
  Play("Dialog", kDialog);
  auto& copy = panel.Clone();
  copy.Get<Animator>()->Play("In");
  Frame(0.1);
  EXPECT_EQ(x(), 0);
  EXPECT_EQ(copy.Find("row/knob")->placement().position.x, 50);
}

TEST_F(Animators, NameFileAndLineOfWhatIsWrongAndPlayTheRest) {
  auto& animator = Play("Wrong", R"(<Animator>
  <State name="A" sped="2">
    <Move object="row/knob" what="positon" keys="0: 1"/>
    <Move object="row/knob" what="Lamp.label" keys="0: 1"/>
    <Move object="row/knob" what="Lamp.mood" keys="0: Angry"/>
    <Move object="row/knob" what="position" keys="0: 1; 0.1 Quick: 2"/>
    <Move object="row/knob" what="position.x" keys="0: 5"/>
    <Call at="0.1" handler=""/>
    <Go to="C"/>
    <Move object="row" what="Lamp.glow" keys="0: 1"/>
    <Wait/>
  </State>
  <State name="B" clip="Missing"/>
</Animator>)");
  std::vector<std::string> wanted{"Wrong.xml:3", "Wrong.xml:4", "Wrong.xml:5", "Wrong.xml:6", "Wrong.xml:8",
                                  "Wrong.xml:11", "Wrong.xml:2", "Missing.xml", "Wrong.xml:9", "Wrong.xml:2"};
  ASSERT_EQ(log.size(), wanted.size());
  for (size_t i = 0; i < wanted.size(); ++i) EXPECT_THAT(log[i], testing::HasSubstr(wanted[i]));
  EXPECT_EQ(x(), 5);
  EXPECT_TRUE(animator.IsIn("A"));
  log.clear();
  Play("Broken", "<Clip>\n<Move></Clip>").Play("Broken");
  ASSERT_EQ(log.size(), 1u);
  EXPECT_THAT(log[0], testing::HasSubstr("Broken.xml:2"));
  EXPECT_EQ(testing_support::TakeErrors().size(), wanted.size() + 1);
}

}  // namespace testing_motion
