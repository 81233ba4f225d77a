/*
 * Unpacks an archive of tables beside an existing save, and checks that only the wanted name is
 * written, nothing lands outside the folder, and a file that is no archive is refused.
 */
#include "game/data/table_archive.h"

#include <gtest/gtest.h>
#include <zip.h>

#include "engine/core/log.h"
#include "engine/device/files.h"

TEST(TablePacks, GiveOnlyTheFilesThatAreWanted) {
  engine::TemporaryFolder device;
  engine::PrintFrom(engine::LogLevel::Error);
  const std::string folder = device.path() + "/caches/", pack = device.path() + "/pack.zip";
  engine::WriteFile(folder + "game.sav", "the save");
  zip_t* zip = zip_open(pack.c_str(), ZIP_CREATE, nullptr);
  // Each entry contains its own name, so the unpacked file shows which entry it came from. The
  // buffers must last until zip_close, which reads them.
  for (const char* name : {"items.enc", "game.sav", "../items.enc", "/items.enc", "sub/items.enc"})
    zip_file_add(zip, name, zip_source_buffer(zip, name, strlen(name), 0), 0);
  ASSERT_EQ(zip_close(zip), 0);

  EXPECT_TRUE(game::UnzipTables(pack, folder, {"items.enc"}));
  EXPECT_EQ(engine::ReadFile(folder + "items.enc"), "items.enc");
  EXPECT_EQ(engine::ReadFile(folder + "game.sav"), "the save");
  EXPECT_EQ(engine::ListFolder(folder).size(), 2u);
  EXPECT_EQ(engine::ListFolder(device.path()).size(), 2u) << "nothing beside it";

  engine::WriteFile(pack, "no archive");
  EXPECT_FALSE(game::UnzipTables(pack, folder, {"items.enc"}));
}
