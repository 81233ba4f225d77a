#include "game/data/bundles/packing/packed_bundles.h"

#include "game/data/csv_reader.h"
#include "tests/game/data/bundles/bundles_world.h"

namespace testing_bundles {

struct Packing : testing::Test {
  engine::TemporaryFolder folder;
  const std::string content = folder.path() + "/source", served = folder.path() + "/served";

  void SetUp() override {
    Write("/art/art.csv", "name,file\nfill,ui/fill.png\n");
    Write("/art/ui/fill.png", Picture(2));
    Write("/art/named/flag_jp.png", Picture(3));
    Write("/art/named/news.png", Picture(4));
    Write("/sounds/kick.ogg", "x");
    Write("/tables/assetbundles.csv",
          "id,file_name,appli_version,download_file_common\n7,old1,1,old1_4\n9,flag1,1,flag1_4\n");
    Name("bundles/flag1/flag_jp,art/named/flag_jp.png\nbundles/flag1/white,fill\n"
         "bundles/news/paper,art/named/news.png\nbundles/news/coach,coach_art coach_club1\nCommon/Bg/Bg002,scene_office\n");
  }
  void Write(const std::string& file, const std::string& bytes) {
    ASSERT_FALSE(engine::WriteFile(content + file, bytes));
  }
  void Name(const std::string& rows) { Write("/art/named/named.csv", "name,picture\n" + rows); }

  // Names of files by bundle; "-" for those that are withdrawn.
  std::map<std::string, std::string> Listed() {
    PackedBundles::List(content);
    std::map<std::string, std::string> files;
    auto grid = *CsvReader::Analyze(*engine::ReadFile(content + "/tables/assetbundles.csv"));
    for (int row = 1; row < grid.rows(); ++row) {
      if (grid.At(row, 0)[0] == '@') continue;
      std::string bundle = std::string(grid.At(row, 0)) + " " + std::string(grid.At(row, 1));
      files[bundle] = grid.At(row, 2) == "-1" ? "-" : grid.At(row, 3);
    }
    return files;
  }
};

TEST_F(Packing, GivesAnotherVersionToWhatHasChanged) {
  auto before = Listed();
  ASSERT_EQ(before.size(), 4u);
  EXPECT_EQ(before["7 old1"], "-");
  ASSERT_TRUE(before.contains("9 flag1") && before.contains("10 news") && before.contains("11 sound"));
  EXPECT_EQ(Listed(), before);
  Write("/art/ui/fill.png", Picture(5));
  auto after = Listed();
  EXPECT_NE(after["9 flag1"], before["9 flag1"]);
  after["9 flag1"] = before["9 flag1"];
  EXPECT_EQ(after, before);
}

TEST_F(Packing, MakesWhatIsMissing) {
  auto files = Listed();
  const std::string flags = "android/common/normal/" + files["9 flag1"] + ".abundle";
  const std::string news = "android/common/high/" + files["10 news"] + ".abundle";
  PackedBundles bundles(content, served);
  const uint64_t size = bundles.SizeOf(flags);
  EXPECT_TRUE(engine::ListFolder(served).empty()) << "nobody wants it yet";
  auto path = bundles.Find(flags);
  ASSERT_TRUE(path);
  EXPECT_EQ(engine::FileSize(*path), size);
  auto bundle = AssetBundle::Open(*path);
  ASSERT_TRUE(bundle);
  EXPECT_EQ(bundle->Read("white"), Picture(2)) << "another name for a sprite";
  bundle = AssetBundle::Open(bundles.Find(news).value_or(""));
  ASSERT_TRUE(bundle);
  EXPECT_EQ(bundle->GetAllAssetNames(), (std::vector<std::string>{"paper", "coach"}));
  EXPECT_EQ(bundle->Read("coach"), "") << "the game lays it together";

  engine::WriteFile(*path, "what is there stays");
  EXPECT_EQ(PackedBundles(content, served).Find(flags), path);
  EXPECT_EQ(engine::ReadFile(*path), "what is there stays");
  for (auto other : {"android/common/normal/flag1_4.abundle", "android/common/normal/old1_4.abundle",
                     "android/ja/normal/news_1.abundle", "../source/art/art.csv", "android/common/normal/../../../../source/art/art.csv", ""}) {
    EXPECT_FALSE(bundles.Find(other)) << other;
    EXPECT_EQ(bundles.SizeOf(other), 0u) << other;
  }
}

}  // namespace testing_bundles
