// Shapes that follow the screen, and small things on objects.
#include "engine/core/fields.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/ui/layout.h"
#include "game/ui/widgets/fitting/canvas_bounds_adjuster.h"
#include "game/ui/widgets/fitting/canvas_scaler.h"
#include "game/ui/widgets/fitting/safe_area_fitter.h"
#include "game/ui/widgets/rects.h"
#include "game/ui/widgets/small_widgets.h"
#include "game/ui/widgets/tilt_image.h"
#include "tests/engine/ui/controls.h"

namespace game {

using engine::GameObject;
using engine::Rect;
using engine::Screen;
using engine::Vec2;
using engine::Vec3;

static void ExpectSize(const GameObject& object, Vec2 size) {
  EXPECT_NEAR(object.RectSize().x, size.x, 0.01f) << object.name;
  EXPECT_NEAR(object.RectSize().y, size.y, 0.01f) << object.name;
}

struct Fitting : testing_ui::Controls {
  void SetUp() override { engine::Device::Set({}); }
  void TearDown() override {
    engine::Device::Set({});
    Controls::TearDown();
  }
};

TEST_F(Fitting, CoversTheScreenAtEverySize) {
  GameObject& whole = Box(canvas, "Whole", {}, {10, 10});
  whole.Add<SafeAreaFitter>();
  player.Run();
  whole.SetActive(false);   // for a while
  whole.SetActive(true);
  GameObject& filled = Box(canvas, "Filled", {50, 0}, {10, 10});
  filled.Add<CanvasBoundsAdjuster>().SetBounds(CanvasBoundsAdjuster::EBoundsMode::Filled);
  GameObject& background = Box(canvas, "Background", {}, {10, 10});
  background.Add<CanvasBoundsAdjuster>();
  GameObject& filling = engine::GameObject::Root().AddChild("Filling");
  auto& fills = filling.Add<engine::Canvas>();
  filling.Add<CanvasScaler>();
  struct { int width, height; Vec2 canvas, background; float larger; } screens[] = {
      {1334, 750, {1334, 750}, {1334, 750}, 1},
      {2400, 1080, {1666.67f, 750}, {1666.67f, 937.03f}, 2400 / 1334.f},
      {1334, 1000, {1334, 1000}, {1778.67f, 1000}, 1000 / 750.f}};
  for (auto& screen : screens) {
    Screen::Resize(screen.width, screen.height);
    player.Run(3);
    ExpectSize(whole, screen.canvas);
    ExpectSize(filled, screen.canvas);
    ExpectSize(background, screen.background);
    EXPECT_NEAR(filled.WorldPosition().x, screen.width / 2.f, 0.01f);
    EXPECT_NEAR(fills.ScaleFactor(), screen.larger, 0.001f);
  }
}
TEST_F(Fitting, KeepsClearOfANotch) {
  Screen::Resize(2400, 1080);
  GameObject& safe = Box(canvas, "Safe", {}, {10, 10});
  safe.Add<CanvasBoundsAdjuster>().SetBounds(CanvasBoundsAdjuster::EBoundsMode::SafeArea);
  for (auto [left, right] : {std::pair(100, 100), {150, 50}, {0, 0}}) {
    engine::Device::Set({{.safe_area = {.left = left, .right = right}}});
    player.Run(2);
    Vec2 half{safe.RectSize().x / 2, 0};
    EXPECT_NEAR(engine::Touches::ToPixel(safe, half * -1).x, left, 0.1f);
    EXPECT_NEAR(engine::Touches::ToPixel(safe, half).x, 2400 - right, 0.1f);
    EXPECT_NEAR(safe.RectSize().y, 750, 0.01f);
  }
}
TEST_F(Fitting, ScalesIntoAFrame) {
  GameObject& frame = Box(canvas, "Frame", {}, {300, 300});
  for (Vec2 size : {Vec2{100, 50}, {50, 100}}) {
    GameObject& object = Box(frame, "Picture", {}, size);
    object.Add<ScalingAspectRatioFitter>();
    EXPECT_EQ(object.placement().scale.x, 3);
  }
}
TEST_F(Fitting, ExpandsOnWideScreensOnly) {
  struct { int width, height; float x; } screens[] = {{1334, 750, 100}, {1334, 1000, 100}, {2668, 750, 200}};
  for (auto& screen : screens) {
    Screen::Resize(screen.width, screen.height);
    player.Run();
    GameObject& object = Box(canvas, "Wide", {}, {100, 100});
    object.SetActive(false);
    object.Add<RectExpander>().ApplyToX = true;
    object.SetActive(true);
    EXPECT_NEAR(object.RectSize().x, screen.x, 0.1f) << screen.width;
    EXPECT_EQ(object.RectSize().y, 100);
  }
}
TEST_F(Fitting, StretchesWithinLimits) {
  GameObject& parent = Box(canvas, "Parent", {}, {400, 100});
  GameObject& object = Box(parent, "Object", {}, {-20, 100});
  engine::Placement wide = object.placement();
  wide.anchor_min.x = 0, wide.anchor_max.x = 1;
  object.Place(wide);
  auto& limits = object.Add<Common::Scene::LimitedStretch>();
  limits.WidthRange = {200, 600};
  limits.IsHeightOverLimit = limits.IsHeightUnderLimit = false;
  for (auto [width, expected] : {std::pair(400, 380), {100, 200}, {900, 600}}) {
    parent.SetSize({float(width), 100});
    object.SetSize({-20, 100});
    player.Run();
    EXPECT_EQ(object.RectSize().x, expected);
  }
}
TEST_F(Fitting, LayoutsHearOfTheShownSize) {
  GameObject& row = Box(canvas, "Row", {}, {500, 100});
  row.Add<engine::HorizontalGroup>().set_widths = true;
  GameObject& cell = Box(row, "Cell", {}, {10, 10});
  GameObject& content = Box(cell, "Content", {}, {10, 10});
  content.Add<engine::LayoutOverride>().preferred = {80, 40};
  content.SetScale({0.5f, 0.5f, 1});
  cell.Add<ScalableSizeFilter>().ElementTransform = &content;
  player.Run();
  EXPECT_EQ(cell.RectSize().x, 40);
  content.SetScale({2, 2, 1});
  player.Run();
  EXPECT_EQ(cell.RectSize().x, 160);
}

TEST_F(Fitting, FactorsAreChosenClampedAndMapped) {
  GameObject& object = Box(canvas, "Object", {}, {10, 10});
  auto& scaler = object.Add<AttachSafeAreaScale>();
  scaler.m_ScaleLimitMin = {0.5f, 0.5f, 0.5f};
  scaler.m_ScaleLimitMax = {1.5f, 1.5f, 1.5f};
  scaler.m_UseScale = SafeAreaScaler::UseScale::Norm;
  EXPECT_NEAR(scaler.BaseScale().x, 1.4142f, 0.001f);
  scaler.m_UseScale = SafeAreaScaler::UseScale::Axis;
  scaler.m_IsLimitMapping = true;
  EXPECT_EQ(scaler.BaseScale().x, 0.5f);
  player.Run();
  EXPECT_EQ(object.placement().scale.x, 1) << "without a fitter nothing is scaled";
  Box(canvas, "Whole", {}, {10, 10}).Add<SafeAreaFitter>();
  scaler.m_Mode = AttachSafeAreaScale::Mode::MultScale;
  object.SetScale({2, 2, 2});
  player.Run(3);
  EXPECT_EQ(object.placement().scale, Vec3(1, 1, 1));
}
TEST_F(Fitting, AnOffsetIsAddedOnceToEachNewPlace) {
  GameObject& object = Box(canvas, "Object", {}, {10, 10});
  auto& offset = object.Add<StretchSafeAreaOffset>();
  offset.m_Offset = {5, 7, 0};
  player.Run(3);
  EXPECT_EQ(object.placement().position, Vec3(0, 0, 0));
  object.SetPosition({100, 0});
  player.Run(3);
  EXPECT_EQ(object.placement().position, Vec3(105, 7, 0));
}

// Slanted images

TEST_F(Fitting, CornersLeanByTheirAngle) {
  using Type = TiltImage::ETiltType;
  auto& image = Control<TiltImage>("Tilt", {});
  const float s = 200 * std::tan(30 * 0.017453292f), w = 100 * std::tan(30 * 0.017453292f);
  // Ways of the lower left, lower right, upper right and upper left corner.
  struct { Type type; bool one_side, reverse; Vec2 ways[4]; } tilts[] = {
      {Type::Top, false, false, {{}, {}, {s, 0}, {s, 0}}},
      {Type::Top, true, false, {{}, {}, {}, {s, 0}}},
      {Type::Top, true, true, {{}, {}, {-s, 0}, {}}},
      {Type::Bottom, true, false, {{}, {-s, 0}, {}, {}}},
      {Type::Right, false, true, {{}, {0, -w}, {0, -w}, {}}},
      {Type::Left, true, true, {{0, w}, {}, {}, {}}},
      {Type::TopAndBottom, true, false, {{}, {-s, 0}, {}, {s, 0}}},
      {Type::TopAndBottom, false, true, {{s, 0}, {}, {-s, 0}, {}}},
      {Type::RightAndLeft, false, false, {{}, {0, w}, {}, {0, -w}}},
      {Type::RightAndLeft, false, true, {{0, w}, {}, {0, -w}, {}}},
      {Type::MaxValue, false, false, {}}};
  image.e_tiltAngle = 30;
  const Rect rect{0, 0, 100, 200};
  const Vec2 corners[] = {{0, 0}, {100, 0}, {100, 200}, {0, 200}};
  for (auto& tilt : tilts) {
    image.e_tiltType = tilt.type;
    image.e_needOneSideCut = tilt.one_side;
    image.e_isReverse = tilt.reverse;
    auto moved = image.ModifyMesh(rect);
    for (int i = 0; i < 4; ++i)
      EXPECT_LT((moved[i].at - corners[i] - tilt.ways[i]).Length(), 0.01f)
          << engine::EnumName(tilt.type) << " corner " << i;
  }
  image.e_tiltType = Type::RightAndLeft;
  image.e_needCutUv = true;
  EXPECT_NEAR(image.ModifyMesh(rect)[3].uv.y, 1 - w / 200, 0.001f) << "the picture stays in place";
}

// Small things

TEST_F(Fitting, AnimatedObjectsBeginAsTheyWereDesigned) {
  GameObject& object = Box(canvas, "Object", {10, 20}, {10, 10});
  object.SetActive(false);
  auto& cache = object.Add<ParamCache>();
  cache.e_IsPosition = cache.e_IsColor = true;
  object.SetActive(true);
  object.SetPosition({99, 0});
  object.SetScale({2, 2, 2});
  object.Get<engine::Image>()->SetAlpha(0);
  object.SetActive(false);
  object.SetActive(true);
  EXPECT_EQ(object.placement().position, Vec3(10, 20, 0));
  EXPECT_EQ(object.Get<engine::Image>()->color.a, 1);
  EXPECT_EQ(object.placement().scale.x, 2) << "not asked for";
}
TEST_F(Fitting, LoopsWithOneKeyStayInStepWhoeverGoes) {
  engine::TemporaryFolder folder;
  std::string content = engine::ContentFolder();
  engine::SetContentFolder(folder.path());
  ASSERT_FALSE(engine::WriteFile(folder.path() + "/clips/Blink.xml",
      "<Clip loop='true'><Move what='position' keys='0: 0; 1: 100'/></Clip>"));
  auto make = [&]() -> GameObject& {
    GameObject& object = Box(canvas, "Lamp", {}, {10, 10});
    object.Add<engine::Animator>().SetFile("Blink");
    object.Add<Common::SyncAnimator>();
    return object;
  };
  GameObject &first = make(), &second = make();
  player.Run(4);
  GameObject& third = make();
  auto place = [](GameObject& object) { return object.placement().position.x; };
  player.Run(2);
  EXPECT_GT(place(second), 0);
  EXPECT_EQ(place(first), place(second));
  EXPECT_EQ(place(second), place(third));
  first.Destroy();
  player.Run();
  float before = place(second);
  player.Run();
  EXPECT_NE(place(second), before);
  EXPECT_EQ(place(second), place(third));
  engine::SetContentFolder(content);
}

}  // namespace game
