#include <gtest/gtest.h>

#include "engine/core/component.h"
#include "engine/device/files.h"
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "tests/support/errors.h"

namespace engine {

struct Seat {
  int number = 0;
  Ref<GameObject> place;
  FIELDS(number, place)
};
struct Knob : Component {
  std::string label;
  Event click;
  void Describe(Fields&) override;
};
struct Base : Component {
  std::vector<int> taps;
  void OnTap(int number) { taps.push_back(number); }
  void Describe(Fields&) override;
};
struct Board : Base {
  Ref<Knob> first;
  std::vector<Ref<GameObject>> rows;
  std::vector<Seat> seats;
  int created = 0;
  void Describe(Fields&) override;

 private:
  void OnCreate() override { created = first ? 1 : 2; }
};
COMPONENT(Knob, Component, label, click)
COMPONENT(Base, Component, OnTap)
COMPONENT(Board, Base, first, rows, seats)

struct SceneTest : testing::Test {
  TemporaryFolder folder;
  std::string before = ContentFolder();
  void SetUp() override {
    ForgetTemplates();
    SetContentFolder(folder.path());
    Scenes::SetNames({"App", "Home"});
    Write("scenes/App", "<Object name='App'/>");
    Write("templates/Kit/Knob", R"xml(<Object name="Knob" lends="text=Label.label"><Knob/><Object name="Label"><Knob/></Object></Object>)xml");
    Write("scenes/Home", R"xml(
<Object name="Home" size="600 400" anchor="fill">
  <Board first="Bar/Ok" rows="Bar Bar/Ok">
    <seats number="7" place="Bar"/>
    <seats number="8"/>
  </Board>
  <Object name="Bar" anchor="fill bottom" inset="10 0 30 5" size="0 80">
    <Use template="Kit/Knob" name="Ok" click="OnTap(3)" text="Fine"/>
    <Use template="Kit/Knob" name="Cup" click="Base.OnTap">
      <Object name="Label"><Knob label="Cup!"/></Object>
    </Use>
  </Object>
</Object>)xml");
  }
  void TearDown() override {
    Scenes::UnloadAll();
    World::Clear();
    SetContentFolder(before);
  }
  void Write(const std::string& path, std::string_view text) { ASSERT_FALSE(WriteFile(folder.path() + "/" + path + ".xml", text)); }
  void Frame() {
    FinishBackground();
    Scenes::Frame();
    World::Frame(0.1);
    World::EndFrame();
  }
  std::shared_ptr<SceneLoad> Load(int number) {
    auto load = Scenes::Load(number);
    for (int i = 0; i < 4; ++i) Frame();
    return load;
  }
};

TEST_F(SceneTest, ConnectsObjectsHandlersAndRecords) {
  ASSERT_TRUE(Load(1)->done);
  auto* board = FindComponent<Board>();
  ASSERT_TRUE(board);
  EXPECT_EQ(board->created, 1) << "references stand before the creation callback";
  ASSERT_EQ(board->rows.size(), 2u);
  EXPECT_EQ(board->rows[1]->name, "Ok");
  ASSERT_EQ(board->seats.size(), 2u);
  EXPECT_EQ(board->seats[0].place->name, "Bar");
  EXPECT_EQ(board->seats[1].number, 8);
  board->first->click.Fire();
  FindObject("Cup")->Get<Knob>()->click.Fire({.number = 5});
  EXPECT_EQ(board->taps, (std::vector{3, 5}));
  EXPECT_EQ(FindObject("Ok/Label")->Get<Knob>()->label, "Fine");
  EXPECT_EQ(FindObject("Cup/Label")->Get<Knob>()->label, "Cup!");
  Rect bar = FindObject("Bar")->LocalRect();
  EXPECT_EQ(bar.width, FindObject("/Home")->RectSize().x - 40);
  EXPECT_EQ(bar.height, 80);
}

TEST_F(SceneTest, HoldsBackActivationUntilAllowed) {
  auto load = Scenes::Load(1);
  load->allow_activation = false;
  EXPECT_EQ(load->progress, 0);
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_FLOAT_EQ(load->progress, 0.9f);
  EXPECT_FALSE(load->done || Scenes::IsLoaded(1));
  load->allow_activation = true;
  Frame();
  EXPECT_TRUE(load->done);
  EXPECT_EQ(load->progress, 1);
}

TEST_F(SceneTest, UnloadsAtOnceAndSparesWhatIsKept) {
  Load(0);
  Load(1);
  Scenes::SetActive(1);
  Ref<GameObject> made = &GameObject::Make("made"), kept = &GameObject::Make("kept");
  kept->KeepAcrossScenes();
  EXPECT_EQ(Scenes::NumberOf(*made), 1);
  Scenes::Unload(1);
  EXPECT_FALSE(made);
  EXPECT_TRUE(kept);
  EXPECT_EQ(Scenes::Loaded(), std::vector{0});
  EXPECT_EQ(Scenes::Active(), -1);
  Scenes::ReleaseUnused();
  Frame();
}

TEST_F(SceneTest, NamesFileAndLineOfAFaultAndLosesNoMore) {
  Write("scenes/Home", R"xml(<Object name="Home">
  <Board first="Nowhere"/>
  <Knobb/>
  <Object name="A"><Knob label="a" click="OnFly" colour="red"/></Object>
  <Use template="Kit/None" name="B"/>
</Object>)xml");
  EXPECT_FALSE(Load(1)->failed());
  EXPECT_EQ(testing_support::TakeErrors(), (std::vector<std::string>{
      "content/scenes/Home.xml:3: there is no component Knobb",
      "content/scenes/Home.xml:4: Knob has no field colour",
      "content/scenes/Home.xml:5: there is no template \"Kit/None\"",
      "content/scenes/Home.xml:2: first: nothing fitting at \"Nowhere\"",
      "content/scenes/Home.xml:4: no handler OnFly here or above"}));
  EXPECT_EQ(FindObject("A")->Get<Knob>()->label, "a");
}

TEST_F(SceneTest, FailsWithAReason) {
  Write("scenes/Home", "<Object name='Home'>\n<Board></Object>");
  auto broken = Load(1), missing = Load(7);
  EXPECT_TRUE(broken->done);
  EXPECT_NE(broken->error.find("content/scenes/Home.xml:2"), std::string::npos) << broken->error;
  EXPECT_EQ(missing->error, "there is no scene 7");
  EXPECT_EQ(testing_support::TakeErrors().size(), 2);
}

TEST_F(SceneTest, TemplatesAreMadeByPathAndMissingOnesReadAsNone) {
  auto* knob = Create<Knob>("Kit/Knob");
  ASSERT_TRUE(knob);
  EXPECT_EQ(knob->name(), "Knob(Clone)");
  EXPECT_EQ(Create("Kit/None"), nullptr);
  EXPECT_EQ(AllTemplates(), std::vector<std::string>{"Kit/Knob"});
}

TEST_F(SceneTest, ArrivesOnceHoweverOftenItIsAskedFor) {
  auto first = Scenes::Load(1), second = Scenes::Load(1);
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_TRUE(first->done && !first->failed());
  EXPECT_TRUE(second->done && second->failed());
  Scenes::Unload(1);
  EXPECT_FALSE(FindObject("Home", true));
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("already on its way")));
}

TEST_F(SceneTest, NeverArrivesWhenItIsUnloadedOnItsWay) {
  auto load = Scenes::Load(1);
  Scenes::Unload(1);
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_TRUE(load->done && load->failed());
  EXPECT_FALSE(Scenes::IsLoaded(1));
  EXPECT_FALSE(Load(1)->failed()) << "and may be loaded again";
}

struct Leaver : Component {
  int unloads = -1;
  void Describe(Fields&) override;

 private:
  void OnCreate() override { Scenes::Unload(unloads); }
};
COMPONENT(Leaver, Component, unloads)
TEST_F(SceneTest, MayUnloadOthersAndItselfWhileItIsMade) {
  Write("scenes/Home", "<Object name='Home'><Leaver unloads='0'/><Object name='Below'><Leaver unloads='1'/></Object></Object>");
  auto home = Scenes::Load(1), app = Scenes::Load(0);
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_TRUE(home->done && app->done);
  EXPECT_EQ(Scenes::Loaded(), std::vector<int>{});
  EXPECT_FALSE(FindObject("Home", true) || FindObject("App", true));
}

TEST_F(SceneTest, LosesNoMoreThanTheTemplatesThatAreAtFault) {
  Write("templates/Kit/Knob", "<Object><Knob></Object>");
  Write("templates/Kit/Self", "<Object name='Self'><Object name='Good'/><Use template='Kit/Self'/></Object>");
  Write("scenes/Home", "<Object name='Home'><Use template='Kit/Knob'/><Use template='Kit/Self'/></Object>");
  EXPECT_FALSE(Load(1)->failed());
  EXPECT_TRUE(FindObject("Self/Good"));
  EXPECT_FALSE(FindObject("Self/Self"));

  Write("scenes/App", "<Use template='Kit/Knob'/>");
  auto empty = Load(0);
  EXPECT_TRUE(empty->done && empty->failed());
  EXPECT_FALSE(Scenes::IsLoaded(0));
  EXPECT_EQ(testing_support::TakeErrors().size(), 5);
}

}  // namespace engine
