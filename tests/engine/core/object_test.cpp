#include "engine/core/object.h"

#include "tests/engine/core/world.h"
#include "tests/support/errors.h"

namespace testing_core {

using engine::GameObject;
using engine::Keep;
using engine::Ref;
using engine::Vec3;

COMPONENT(Noisy, engine::Component, tag, other, OnTap)

struct Hider : Noisy {
  void OnCreate() override {
    Noisy::OnCreate();
    object().SetActive(false);
  }
};
static const engine::Register<Hider> hider("Hider");

struct Objects : WorldTest {
  GameObject& root = GameObject::Root();
};

TEST_F(Objects, GetTheirCallbacksInOrderAndOnlyWhileShown) {
  auto& a = Add("a");
  EXPECT_EQ(Said(), "n.create n.enable ");
  Frame();
  EXPECT_EQ(Said(), "a.start a.frame ");
  a.object().SetActive(false);
  Frame();
  EXPECT_EQ(Said(), "a.disable ");
  Add("b", &a.object());
  EXPECT_EQ(Said(), "") << "an object made inactive is created when first shown";
  a.object().SetActive(true);
  EXPECT_EQ(Said(), "b.create a.enable b.enable ");
  Frame();
  EXPECT_EQ(Said(), "b.start a.frame b.frame ");
  a.Enable(false);
  Frame();
  EXPECT_EQ(Said(), "a.disable b.frame ");
}

TEST_F(Objects, StartBeforeTheirFirstUpdateWheneverTheyAreMade) {
  auto& a = Add("a");
  a.on_fixed_frame = [&] { Add("b"); };
  Frame();
  EXPECT_EQ(Said(), "n.create n.enable a.start n.create n.enable b.start a.frame b.frame ");
}

TEST_F(Objects, KeepTheirHandlesUntilTheFrameEnds) {
  auto& a = Add("a");
  Add("b", &a.object());
  Ref<GameObject> object = &a.object();
  Ref<Noisy> inner = a.object().Find("b")->Get<Noisy>();
  Frame();
  Said();
  object->Destroy();
  EXPECT_TRUE(object && inner);
  Frame();
  EXPECT_FALSE(object || inner);
  EXPECT_EQ(Said(), "a.frame b.frame a.disable b.disable b.destroy a.destroy ");
  EXPECT_THROW(inner->object(), std::runtime_error);
}

TEST_F(Objects, ARootThatHidesItselfStillHasItsChildrenCreated) {
  auto& scene = root.AddChild("scene");
  scene.SetActive(false);
  auto& hides = scene.AddChild("h").Add<Hider>();
  hides.tag = "h";
  Add("c", &hides.object());
  scene.SetActive(true);
  EXPECT_EQ(Said(), "h.create c.create ");
  hides.object().SetActive(true);
  EXPECT_EQ(Said(), "h.enable c.enable ");
}

TEST_F(Objects, MayBeDestroyedInTheMiddleOfAnything) {
  Noisy* all[] = {&Add("0"), &Add("1"), &Add("2")};
  Frame();
  Said();
  all[0]->on_frame = [&] {
    all[1]->object().DestroyNow();
    all[0]->object().DestroyNow();
    Say(all[0]->tag + ".after");
  };
  Frame();
  EXPECT_EQ(Said(), "0.frame 1.disable 1.destroy 0.disable 0.destroy 0.after 2.frame ");

  auto& parent = Add("p");
  auto& first = Add("first", &parent.object());
  Add("second", &parent.object());
  parent.object().SetActive(false);
  Said();
  first.on_enable = [&] { parent.object().Find("second")->DestroyNow(); };
  parent.object().SetActive(true);
  EXPECT_EQ(Said(), "p.enable first.enable second.destroy ");
  first.on_disable = [&] { parent.object().DestroyNow(); };
  parent.object().SetActive(false);
  EXPECT_EQ(Said(), "p.disable first.disable first.destroy p.destroy ");
  Frame();
}

TEST_F(Objects, GoEvenIfTheyShowThemselvesAgain) {
  auto& destroyed = Add("a");
  auto& removed = Add("b");
  Frame();
  Said();
  destroyed.on_disable = [&] {
    destroyed.on_disable = nullptr;
    destroyed.object().SetActive(false);
    destroyed.object().SetActive(true);
  };
  removed.on_disable = [&] {
    removed.Enable(false);
    removed.Enable(true);
  };
  destroyed.object().DestroyNow();
  removed.object().Remove(removed);
  Frame();
  Frame();
  EXPECT_EQ(Said(), "a.disable a.enable a.disable a.destroy b.disable b.destroy ");

  Add("last").on_destroy = [&] { Add("made at the end"); };
  engine::World::Clear();
  EXPECT_EQ(root.ChildCount(), 0);
}

TEST_F(Objects, StayShownWhenACallbackSavesThemFromHiding) {
  auto& a = Add("a");
  auto& b = Add("b", &a.object());
  auto& other = Add("other");
  Frame();
  a.on_disable = [&] {
    a.on_disable = nullptr;
    a.object().SetActive(true);
  };
  a.object().SetActive(false);
  EXPECT_TRUE(a.active() && b.active());
  a.on_disable = [&] { b.object().SetParent(&other.object()); };
  a.object().DestroyNow();
  Said();
  Frame();
  EXPECT_TRUE(b.active());
  EXPECT_EQ(Said(), "b.frame other.frame ");

  GameObject& gone = root.AddChild("gone");
  gone.DestroyNow();
  b.object().SetParent(&gone);
  EXPECT_EQ(b.object().parent(), &other.object());
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("below what is destroyed")));
}

TEST_F(Objects, MaySaveAndMakeOthersInTheirLastMoment) {
  GameObject& house = root.AddChild("house");
  auto& parent = Add("p", &house);
  auto& first = Add("a", &parent.object());
  auto& saved = Add("b", &parent.object());
  Frame();
  first.on_destroy = [&] {
    saved.object().SetParent(&root);
    GameObject& late = parent.object().AddChild("late");
    house.SetActive(false);
    house.SetActive(true);
    late.Add<Noisy>();
  };
  parent.object().DestroyNow();
  Said();
  Frame();
  Frame();
  EXPECT_EQ(Said(), "b.frame b.frame ");
}

TEST_F(Objects, LoseOnlyTheCallbackThatThrows) {
  auto& a = Add("a");
  Add("b");
  Frame();
  Said();
  a.on_frame = [] { throw std::runtime_error("oops"); };
  Frame();
  EXPECT_EQ(Said(), "a.frame b.frame ");
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre("Noisy.OnFrame: oops"));
}

TEST_F(Objects, AreCopiedWithTheirInnerReferences) {
  auto& a = Add("a");
  auto& inner = Add("inner", &a.object());
  auto& outside = Add("outside");
  a.other = &inner;
  inner.other = &outside;
  auto& copy = a.object().Clone();
  EXPECT_EQ(copy.name, "a(Clone)");
  auto* copied = copy.Get<Noisy>();
  EXPECT_EQ(copied->other.Get(), copy.Find("inner")->Get<Noisy>());
  EXPECT_EQ(copied->other->other.Get(), &outside);
  EXPECT_EQ(a.object().Clone(&a.object()).ChildCount(), 1) << "a copy may stand below its original";
}

TEST_F(Objects, ChangeTheirParentAndOrder) {
  auto& left = root.AddChild("left");
  auto& right = root.AddChild("right");
  left.SetPosition({-100, 0, 0});
  right.SetPosition({100, 50, 0});
  right.SetScale({2, 2, 2});
  auto& child = left.AddChild("child");
  child.SetPosition({10, 20, 0});
  child.SetParent(&right, Keep::World);
  EXPECT_NEAR(child.WorldPosition().x, -90, 0.001);
  EXPECT_NEAR(child.placement().scale.x, 0.5, 0.001);
  child.SetParent(&left, Keep::Local);
  EXPECT_NEAR(child.WorldPosition().x, -195, 0.001);

  struct { Vec3 scale, kept; } cases[] = {{{-1, 1, 1}, {-0.5, 0.5, 0.5}}, {{0, 0, 0}, {0, 0, 0}}, {{1, 0, 1}, {0.5, 0, 0.5}}};
  for (auto& one : cases) {
    auto& odd = root.AddChild("odd");
    odd.SetScale(one.scale);
    odd.SetParent(&right);
    EXPECT_EQ(odd.placement().scale, one.kept);
    EXPECT_EQ(odd.placement().rotation, engine::Quat());
  }
  auto& flat = root.AddChild("flat");
  for (float size : {2, 0}) {
    flat.SetScale({size, size, 0});
    auto& moved = root.AddChild("moved");
    moved.SetPosition({10, 20, 0});
    moved.SetParent(&flat);
    EXPECT_EQ(moved.placement().position, size > 0 ? Vec3(5, 10, 0) : Vec3(10, 20, 0));
  }

  for (auto name : {"b", "c", "d"}) left.AddChild(name);
  left.Find("d")->SetSiblingIndex(0);
  left.Find("c")->DestroyNow();
  left.Find("child")->SetSiblingIndex(99);
  std::string order;
  for (auto* o : left.Children()) order += o->name + std::to_string(o->SiblingIndex()) + " ";
  EXPECT_EQ(order, "d0 b1 child2 ");

  left.SetParent(&child);
  EXPECT_EQ(left.parent(), &root) << "nothing stands below itself";
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("below itself")));
}

TEST_F(Objects, AreFoundByNamePathTagAndType) {
  auto& menu = root.AddChild("scene").AddChild("Menu");
  auto& button = menu.AddChild("Bar").AddChild("Button");
  button.tag = "Tappable";
  menu.AddChild("Hidden").SetActive(false);
  EXPECT_EQ(engine::FindObject("Button"), &button);
  EXPECT_EQ(engine::FindObject("/Menu/Bar/Button"), &button);
  EXPECT_EQ(engine::FindObject("/Bar/Button"), nullptr);
  EXPECT_EQ(engine::FindObject("Hidden"), nullptr);
  EXPECT_NE(engine::FindObject("Hidden", true), nullptr);
  EXPECT_EQ(engine::FindWithTag("Tappable"), &button);
  auto& noisy = Add("noisy", &menu);
  EXPECT_EQ(engine::FindComponent<Noisy>(), &noisy);
  Said();
  EXPECT_TRUE(engine::CallHandler("noisy", "OnTap", {.number = 3}));
  EXPECT_FALSE(engine::CallHandler("noisy", "OnFly", {}));
  EXPECT_EQ(Said(), "noisy.tap3 ");
}

TEST_F(Objects, StandWhereTheirAnchorsSay) {
  root.SetSize({1000, 500});
  auto& corner = root.AddChild("corner");
  corner.Place({.anchor_min = {1, 1}, .anchor_max = {1, 1}, .pivot = {1, 1}, .size = {100, 50}, .position = {-10, -20}});
  EXPECT_EQ(corner.WorldPosition(), Vec3(490, 230));
  EXPECT_EQ(corner.LocalRect(), (engine::Rect{-100, -50, 100, 50}));
  auto& filling = root.AddChild("filling");
  filling.Place({.anchor_min = {0, 0}, .anchor_max = {1, 1}, .size = {-40, -40}});
  EXPECT_EQ(filling.RectSize(), (engine::Vec2{960, 460}));
  root.SetSize({100, 100});
}

}  // namespace testing_core
