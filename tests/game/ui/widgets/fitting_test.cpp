// Shapes that follow the screen, slanted pictures, and loops in step.
#include "engine/core/fields.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "game/ui/widgets/canvas_bounds_adjuster.h"
#include "game/ui/widgets/canvas_scaler.h"
#include "game/ui/widgets/safe_area_fitter.h"
#include "game/ui/widgets/sync_animator.h"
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
  GameObject& filled = Box(canvas, "Filled", {50, 0}, {10, 10});
  filled.Add<CanvasBoundsAdjuster>().SetBounds(CanvasBoundsAdjuster::EBoundsMode::Filled);
  GameObject& background = Box(canvas, "Background", {}, {10, 10});
  background.Add<CanvasBoundsAdjuster>();
  struct { int width, height; Vec2 canvas, background; } screens[] = {
      {1334, 750, {1334, 750}, {1334, 750}},
      {2400, 1080, {1666.67f, 750}, {1666.67f, 937.03f}},
      {1334, 1000, {1334, 1000}, {1778.67f, 1000}}};
  for (auto& screen : screens) {
    Screen::Resize(screen.width, screen.height);
    player.Run();   // no picture shows them where they were
    ExpectSize(filled, screen.canvas);
    ExpectSize(background, screen.background);
    EXPECT_NEAR(filled.WorldPosition().x, screen.width / 2.f, 0.01f);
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

TEST_F(Fitting, FollowsScreensOfOtherShapes) {
  GameObject& narrow = Box(canvas, "Narrow", {}, {400, 100});
  GameObject& cover = Box(narrow, "Cover", {}, {10, 10});
  cover.Add<SafeAreaFitter>();
  GameObject& banner = Box(canvas, "Banner", {}, {600, 100});
  banner.SetActive(false);
  banner.Add<RectExpander>().ApplyToX = true;
  GameObject& column = Box(canvas, "Column", {}, {0, 100});
  engine::Placement stretched = column.placement();
  stretched.anchor_min.x = 0, stretched.anchor_max.x = 1;
  column.Place(stretched);
  column.Add<LimitedStretch>().WidthRange = {200, 1500};
  auto& word = Box(canvas, "Word", {}, {100, 100});
  word.Add<AttachSafeAreaScale>();
  Screen::Resize(2400, 1080);
  engine::Device::Set({{.safe_area = {.left = 120, .right = 120}}});
  banner.SetActive(true);
  player.Run(3);
  ExpectSize(banner, {749.63f, 100});
  ExpectSize(cover, {1666.67f, 750});
  ExpectSize(column, {1500, 100});
  EXPECT_NEAR(word.placement().scale.x, 0.9f, 0.001f);
}
TEST_F(Fitting, ScalesWhatStandsInAFrame) {
  GameObject& frame = Box(canvas, "Frame", {}, {300, 300});
  for (Vec2 size : {Vec2{100, 50}, {50, 100}}) {
    GameObject& picture = Box(frame, "Picture", {}, size);
    picture.Add<ScalingAspectRatioFitter>();
    picture.Add<engine::LayoutOverride>().preferred = size;
    GameObject& place = canvas.AddChild("Place");
    place.Add<ScalableSizeFilter>().ElementTransform = &picture;
    player.Run(2);
    EXPECT_EQ(picture.placement().scale, Vec3(3, 3, 1));
    EXPECT_EQ(engine::WishOf(place, 0).preferred, 3 * size.x);
  }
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

// Loops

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
