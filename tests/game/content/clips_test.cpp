#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/component.h"
#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"

struct Ends : engine::Component {
  int starts = 0, finishes = 0;
  void OnAnimationStart() { ++starts; }
  void OnAnimationFinish() { ++finishes; }
  void Describe(engine::Fields&) override;
};
COMPONENT(Ends, engine::Component, OnAnimationStart, OnAnimationFinish)

TEST(ShippedClips, ReadWithoutFault) {
  std::filesystem::path folder = engine::ContentFolder() + "/clips";
  int read = 0;
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".xml") continue;
    engine::LoadStateMachine(entry.path().lexically_relative(folder).replace_extension().string());
    ++read;
  }
  EXPECT_GT(read, 0);
}

TEST(ShippedClips, FadeADialogInAndOut) {
  auto& dialog = engine::GameObject::Root().AddChild("Dialog");
  auto& group = dialog.Add<engine::Group>();
  auto& ends = dialog.Add<Ends>();
  auto& animator = dialog.Add<engine::Animator>();
  animator.SetFile("Common/Dialog");
  EXPECT_EQ(group.alpha, 0);
  for (float shown : {1, 0, 1}) {
    animator.SetTrigger(shown ? "In" : "Out");
    for (int frame = 0; frame < 15; ++frame) engine::World::Frame(1 / 60.);
    EXPECT_EQ(group.alpha, shown);
  }
  EXPECT_EQ(ends.starts, 3);
  EXPECT_EQ(ends.finishes, 3);
  engine::World::Clear();
}
