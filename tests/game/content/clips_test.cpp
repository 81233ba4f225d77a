#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/log.h"
#include "engine/device/files.h"
#include "engine/motion/clip.h"

TEST(ShippedClips, ReadWithoutFault) {
  std::filesystem::path folder = engine::ContentFolder() + "/clips";
  int read = 0;
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".xml") continue;
    engine::LoadStateMachine(entry.path().lexically_relative(folder).replace_extension().string());
    ++read;
  }
  EXPECT_GT(read, 0);
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}
