/*
 * Writes and reads plain files below the game's folder and checks that paths leading out of it are
 * refused by each of the three functions.
 */
#include "game/save/file_io.h"

#include <gtest/gtest.h>

#include "engine/device/files.h"

namespace game {

TEST(PlainFiles, StayInTheGamesFolder) {
  engine::TemporaryFolder folder;
  const std::string bytes("a\0b", 3);
  EXPECT_TRUE(FileIO::createDirectory("replays/2026"));
  EXPECT_TRUE(FileIO::writeBinary("replays/2026/final.bin", bytes));
  EXPECT_EQ(FileIO::readBinary("replays/2026/final.bin"), bytes);
  EXPECT_EQ(engine::ReadFile(FileIO::savePath() + "replays/2026/final.bin"), bytes);
  EXPECT_TRUE(FileIO::writeBinary("empty", ""));
  // An empty file gives an empty text, which is not the same as the missing result for a file that
  // isn't there.
  EXPECT_EQ(FileIO::readBinary("empty"), "");
  EXPECT_FALSE(FileIO::readBinary("missing"));
  // The third path starts inside the folder and climbs out of it later, so looking at its
  // beginning alone is not enough.
  for (const char* outside : {"../x", "/tmp/x", "a/../../x", ""}) {
    EXPECT_FALSE(FileIO::writeBinary(outside, bytes)) << outside;
    EXPECT_FALSE(FileIO::readBinary(outside)) << outside;
    EXPECT_FALSE(FileIO::createDirectory(outside)) << outside;
  }
  EXPECT_FALSE(FileIO::writeBinary("replays", bytes)) << "a folder";
}

}  // namespace game
