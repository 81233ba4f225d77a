#include "engine/render/texture.h"
#include "tests/game/data/bundles/bundles_world.h"

namespace testing_bundles {

struct Bundle : testing::Test {
  engine::TemporaryFolder folder;
  std::string path = folder.path() + "/flag1.ast";
  void SetUp() override { engine::PrintFrom(engine::LogLevel::Error); }
};

TEST_F(Bundle, GivesItsPicturesAndSoundsAndNothingElse) {
  const std::string kick = *engine::ReadContent("sounds/kick.ogg"), flag = Picture(7);
  engine::WriteFile(path, BundleEntry::Head({{"kick", kick.size(), ""}, {"flag_jp", flag.size(), ""}}) + kick + flag);
  auto bundle = AssetBundle::Open(path);
  ASSERT_TRUE(bundle);
  EXPECT_EQ(bundle->GetAllAssetNames(), (std::vector<std::string>{"kick", "flag_jp"}));

  engine::WriteFile(path, MakeBundle("flag_jp", Picture(9)));   // a newer one comes while this one is open
  auto texture = bundle->LoadTexture("flag_jp");
  auto sound = bundle->LoadSound("kick");
  EXPECT_FALSE(bundle->LoadTexture("kick"));
  EXPECT_FALSE(bundle->LoadSound("flag_jp"));
  EXPECT_FALSE(bundle->LoadTexture("flag_xx"));
  bundle = nullptr;
  ASSERT_TRUE(texture && sound);
  EXPECT_EQ(texture->width(), 7);
  EXPECT_GT(sound->seconds(), 0);
}

TEST_F(Bundle, ReadsNothingTwiceThatIsShown) {
  const auto load = [&] { return AssetBundle::Open(path)->LoadTexture("flag_jp"); };
  engine::WriteFile(path, MakeBundle("flag_jp", Picture(7)));
  const auto shown = load();
  EXPECT_EQ(load(), shown);
  engine::WriteFile(path, MakeBundle("flag_jp", Picture(9)));
  EXPECT_EQ(load()->width(), 9) << "a newer one";
  EXPECT_EQ(shown->width(), 7);
}

TEST_F(Bundle, IsAWholeOneOrNone) {
  const std::string whole = MakeBundle("a", "12345"), signature(BundleEntry::SIGNATURE);
  const std::pair<const char*, std::string> cases[] = {
      {"an empty file", ""},
      {"a page that names the signature", "<html>" + whole},
      {"the end is missing", whole.substr(0, whole.size() - 1)},
      {"there is more", whole + "6"},
      {"only the signature", signature},
      {"a list beyond the end", signature + "\xff\xff\xff\x7f" + "xx"},
      {"a list that is none", signature + std::string("\x02\0\0\0", 4) + "no"},
      {"sizes that wrap around", BundleEntry::Head({{"a", UINT64_MAX - 1, ""}, {"b", 7, ""}}) + "12345"},
  };
  for (auto& [what, bytes] : cases) {
    engine::WriteFile(path, bytes);
    EXPECT_FALSE(AssetBundle::Open(path)) << what;
  }
  std::string damaged = whole;
  damaged[damaged.size() - 3] ^= 1;
  engine::WriteFile(path, damaged);
  auto bundle = AssetBundle::Open(path);
  ASSERT_TRUE(bundle);
  int heard = 0;
  bundle->on_damage = [&] { ++heard; };
  EXPECT_FALSE(bundle->IsSound());
  EXPECT_EQ(bundle->Read("a"), "");
  EXPECT_EQ(heard, 2);

  engine::WriteFile(path, "before" + whole + "after");
  auto within = AssetBundle::Open(path, 6, whole.size());
  ASSERT_TRUE(within);
  EXPECT_EQ(within->Read("a"), "12345");
  EXPECT_TRUE(within->IsSound());
  EXPECT_FALSE(AssetBundle::Open(path, 5000));
  EXPECT_FALSE(AssetBundle::Open(folder.path() + "/none"));
}

}  // namespace testing_bundles
