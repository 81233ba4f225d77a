#include "engine/render/texture.h"
#include "tests/game/data/bundles/bundles_world.h"

namespace testing_bundles {

int BundleTest::WidthOf(const std::string& name, const std::string& asset) {
  auto bundle = Loader().LoadAssetBundleFromLocal(name);
  auto texture = bundle ? bundle->LoadTexture(asset) : nullptr;
  return texture ? texture->width() : 0;
}

struct Bundles : BundleTest {
  void SetUp() override {
    BundleTest::SetUp();
    Offer("11,flag1,1,flag1_3,NULL,NULL\n12,news,1,news_5,news_ja_6,news_en_7\n13,sound,1,sound_2,,\n");
    files = {{"common/normal/flag1_3", MakeBundle("flag_jp", Picture(3))},
             {"en/normal/news_en_7", MakeBundle("paper", Picture(7))},
             {"common/normal/sound_2", MakeBundle("kick", "x")}};
  }
  using Names = std::vector<std::string>;
};

TEST_F(Bundles, AreFetchedOnceAndAgainWhenTheirVersionChanges) {
  EXPECT_EQ(Download(), (Names{"common/normal/flag1_3", "en/normal/news_en_7", "common/normal/sound_2"}));
  EXPECT_EQ(told, Result::SUCCESS);
  EXPECT_EQ(Loader().GetDownloadPercent(), 100);
  EXPECT_TRUE(Loader().mIsDownloadSound);
  EXPECT_EQ(SaveDataManager::GetBundleVersion(12), 7);
  EXPECT_EQ(Download(), Names());

  Offer("11,flag1,1,flag1_4,NULL,NULL\n12,news,1,news_5,news_ja_6,news_en_7\n");
  files["common/normal/flag1_4"] = MakeBundle("flag_jp", Picture(4));
  EXPECT_EQ(Download(), Names{"common/normal/flag1_4"});
  EXPECT_EQ(WidthOf("flag1", "flag_jp"), 4);

  SaveDataManager::Data().m_ChangeLanguage = true;
  EXPECT_EQ(Download(), Names{"en/normal/news_en_7"}) << "only what differs between languages";
  engine::DeleteFile(Cached("flag1"));
  SaveDataManager::Data().m_ChangeLanguage = false;
  EXPECT_EQ(Download(), Names{"common/normal/flag1_4"}) << "somebody has cleaned up";
}

TEST_F(Bundles, CanBeFetchedByName) {
  EXPECT_EQ(Download(Names{"sound", "news"}), (Names{"common/normal/sound_2", "en/normal/news_en_7"}));
  EXPECT_EQ(Download(Names{}), Names());
  EXPECT_EQ(told, Result::SUCCESS);
  EXPECT_EQ(Loader().GetDownloadPercent(), 100);
  auto task = Loader().CheckAssetBundles(Names{"sound", "flag1"});
  EXPECT_EQ(Loader().GetDownloadPercent(), 50);
  EXPECT_EQ(ValueOf(task), Result::SUCCESS);
  engine::DeleteFile(Cached("flag1"));
  EXPECT_EQ(Download(Names{"nobody knows it", "flag1"}), Names()) << "the list ends there";
  EXPECT_EQ(told, Result::SUCCESS);
}

// What the server answers for a bundle of which the device has an older version.
TEST_F(Bundles, StayAsTheyAreWhenSomethingElseComes) {
  const std::string good = MakeBundle("flag_jp", Picture(4));
  struct Case {
    const char* what;
    Answer answer;
    Result result;
  };
  const Case cases[] = {
      {"an error", {.status = 500, .body = good}, Result::FAIL_NETWORK},
      {"nothing", {}, Result::FAIL_NETWORK},
      {"a page", {.body = "<html>" + good}, Result::FAIL_NETWORK},
      {"half of it", {.body = good, .cut_after = 30}, Result::FAIL_NETWORK},
      {"silence", {.body = good, .stall_after = 30}, Result::FAIL_NETWORK},
      {"no such file", {.status = 403}, Result::SUCCESS},
  };
  Download();
  Offer("11,flag1,1,flag1_4,NULL,NULL\n");
  for (auto& [what, answer, result] : cases) {
    trouble = [answer = answer](auto&, Answer& reply) { reply = answer; };
    EXPECT_EQ(Download(), Names{"common/normal/flag1_4"}) << what;
    EXPECT_EQ(told, result) << what;
    EXPECT_EQ(SaveDataManager::GetBundleVersion(11), 3) << what;
    EXPECT_EQ(WidthOf("flag1", "flag_jp"), 3) << what;
  }
}

TEST_F(Bundles, GoOnWithTheOneThatFailed) {
  trouble = [](const Ask& ask, Answer& reply) {
    if (ask.path.find("news") != std::string::npos) reply = {.status = 500};
  };
  EXPECT_EQ(Download().size(), 2u);
  EXPECT_EQ(Loader().GetDownloadPercent(), 33);
  trouble = [](auto&, auto&) {};
  EXPECT_EQ(Download(), (Names{"en/normal/news_en_7", "common/normal/sound_2"}));
  EXPECT_EQ(told, Result::SUCCESS);
}

TEST_F(Bundles, OfALanguageFallBackToThoseOfAll) {
  files.erase("en/normal/news_en_7");
  files["common/normal/news_5"] = MakeBundle("paper", Picture(5));
  EXPECT_EQ(Download(Names{"news"}), (Names{"en/normal/news_en_7", "common/normal/news_5"}));
  EXPECT_EQ(WidthOf("news", "paper"), 5);

  files["en/normal/news_en_7"] = "a page";
  engine::DeleteFile(Cached("news"));
  EXPECT_EQ(Download(Names{"news"}).size(), 2u);
  EXPECT_TRUE(Loader().IsExistFile("news"));

  files.clear();
  engine::DeleteFile(Cached("news"));
  SaveDataManager::UpdateBundleVersion(12, 0);
  EXPECT_EQ(Download(Names{"news"}).size(), 2u) << "one attempt each";
  EXPECT_EQ(told, Result::SUCCESS);
  EXPECT_EQ(SaveDataManager::GetBundleVersion(12), 0) << "nothing was written";
}

TEST_F(Bundles, NeedRoomOnTheDevice) {
  engine::MakeFolder(Utility::GetCachePath() + ".flag1.ast.new.part");   // where its bytes would go
  Download();
  EXPECT_EQ(told, Result::FAIL_WRITE);
  EXPECT_EQ(SaveDataManager::GetBundleVersion(11), 0);
  engine::DeleteFolder(Utility::GetCachePath() + ".flag1.ast.new.part");
  engine::WriteFile(Cached("flag1") + "/x", "what can't be replaced");
  Download();
  EXPECT_EQ(told, Result::FAIL_WRITE);
  engine::DeleteFolder(Cached("flag1"));
  Download();
  EXPECT_EQ(told, Result::SUCCESS);
}

TEST_F(Bundles, ThatAreWithdrawnLeaveTheDevice) {
  Download();
  Offer("11,flag1,-1,flag1_3,NULL,NULL\n14,never_had,-1,never_had_1,NULL,NULL\n");
  EXPECT_EQ(Download(), Names());
  EXPECT_FALSE(engine::FileExists(Cached("flag1")));
  EXPECT_EQ(SaveDataManager::GetBundleVersion(11), -1);
  EXPECT_EQ(SaveDataManager::GetBundleVersion(14), 0);
}

TEST_F(Bundles, HavePlainNames) {
  const std::string save = device.path() + "/Documents/game.ast";
  engine::WriteFile(save, "precious");
  Offer("11,../../Documents/game,1,flag1_3,NULL,NULL\n12,../../Documents/game,-1,x_1,NULL,NULL\n"
        "13,sound,1,sound_2,NULL,NULL\n");
  EXPECT_EQ(Download(), Names{"common/normal/sound_2"}) << "the others still come";
  EXPECT_FALSE(Loader().LoadAssetBundleFromLocal("../../Documents/game"));
  EXPECT_EQ(engine::ReadFile(save), "precious");
}

TEST_F(Bundles, AbandonedOnTheWayDisturbNoLaterOnes) {
  trouble = [](auto&, Answer& reply) { reply.stall_after = 5; };
  auto first = Loader().CheckAssetBundles();
  ASSERT_TRUE(FramesUntil([&] { return std::lock_guard(mutex), !asked.empty(); }));
  Loader().Abort();
  trouble = [](auto&, auto&) {};
  auto second = Loader().CheckAssetBundles(Names{"sound"});
  EXPECT_EQ(ValueOf(first), Result::FAIL_NETWORK);
  EXPECT_EQ(ValueOf(second), Result::SUCCESS);
  EXPECT_EQ(SaveDataManager::GetBundleVersion(13), 2);
  EXPECT_EQ(SaveDataManager::GetBundleVersion(11), 0);
}

TEST_F(Bundles, ComeOneAfterAnotherWhoeverAsks) {
  auto all = Loader().CheckAssetBundles(), sound = Loader().CheckAssetBundles(Names{"sound"});
  EXPECT_EQ(ValueOf(sound), Result::SUCCESS);
  EXPECT_TRUE(all.finished());
  EXPECT_EQ(asked, (Names{"common/normal/flag1_3", "en/normal/news_en_7", "common/normal/sound_2"}));
}

TEST_F(Bundles, CanWait) {
  auto task = Loader().CheckAssetBundles();
  Loader().Suspend();
  ASSERT_TRUE(FramesUntil([&] { return Loader().Index == 1; }));
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_EQ(asked.size(), 1u);
  Loader().Resume();
  EXPECT_EQ(ValueOf(task), Result::SUCCESS);
}

TEST_F(Bundles, OpenOneAtATime) {
  Download();
  EXPECT_FALSE(Loader().LoadAssetBundleFromLocal("unknown"));
  auto flag = Loader().LoadAssetBundleFromLocal("flag1");
  EXPECT_EQ(Loader().LoadAssetBundleFromLocal("flag1"), flag);
  EXPECT_FALSE(Loader().LoadAssetBundleFromLocal("unknown"));
  EXPECT_EQ(Loader().GetcurrentBundle(), flag) << "a name without a bundle closes nothing";
  auto news = Loader().LoadAssetBundleFromLocal("news");
  EXPECT_EQ(Loader().GetcurrentBundle(), news);
  AssetBundleLoader::UnLoadCurrentAssetBundle();
  EXPECT_FALSE(Loader().GetcurrentBundle());

  EXPECT_FALSE(ValueOf(Loader().LoadAssetBundleFromLocalAsync("unknown")));
  flag = ValueOf(Loader().LoadAssetBundleFromLocalAsync("flag1"));
  ASSERT_TRUE(flag);
  EXPECT_EQ(Loader().GetcurrentBundle(), flag);
  EXPECT_EQ(ValueOf(Loader().LoadAssetAsync("flag_jp"))->width(), 3);
}

TEST_F(Bundles, ThatAreDamagedAreFetchedAgain) {
  Download();
  engine::WriteFile(Cached("flag1"), "worm-eaten");
  EXPECT_FALSE(Loader().LoadAssetBundleFromLocal("flag1"));
  EXPECT_EQ(Download(), Names{"common/normal/flag1_3"});
  EXPECT_EQ(WidthOf("flag1", "flag_jp"), 3);

  std::string bytes = *engine::ReadFile(Cached("flag1"));
  bytes[bytes.size() - 20] ^= 1;   // in the middle of the picture
  AssetBundleLoader::UnLoadCurrentAssetBundle();
  engine::WriteFile(Cached("flag1"), bytes);
  EXPECT_EQ(Loader().LoadAssetBundleFromLocal("flag1")->Read("flag_jp"), "");
  trouble = [&](auto&, Answer& reply) { reply.body = bytes; };
  Download();
  EXPECT_EQ(told, Result::FAIL_NETWORK) << "nor does one pass that arrives so";
  trouble = [](auto&, auto&) {};
  Download();
  EXPECT_EQ(WidthOf("flag1", "flag_jp"), 3);
}

TEST_F(Bundles, HaveAVersionAndAnAddress) {
  struct Case {
    const char *common, *japanese, *english;
    int language, version;
    const char* folder;
  };
  const Case cases[] = {
      {"news_5", "news_ja_6", "news_en_7", 1, 6, "ja/normal/"},
      {"news_5", "news_ja_6", "news_en_7", 2, 7, "en/normal/"},
      {"news_5", "news_ja_6", "news_en_7", 3, 5, "xx/normal/"},       // a folder without files of its own
      {"news_5", "news_ja_6", "news_en_7", 4, 5, "common/normal/"},   // no such language
      {"news_5", "NULL", "news_en_7", 2, 5, "common/normal/"},
      {"news_5", "", "", 1, 5, "common/normal/"},
      {"news", "NULL", "", 1, -2, "common/normal/"},
      {"news_", "NULL", "", 1, -2, "common/normal/"},
      {"news_5b", "NULL", "", 1, -2, "common/normal/"},
      {"", "NULL", "", 1, -2, "common/normal/"},
  };
  for (auto& [common, japanese, english, language, version, folder] : cases) {
    AssetBundleData bundle;
    bundle.download_file_common = common, bundle.download_file_ja = japanese, bundle.download_file_en = english;
    SaveDataManager::Data().SetLanguage(language);
    EXPECT_EQ(AssetBundleLoader::GetVersionId(bundle), version) << common << language;
    EXPECT_EQ(AssetBundleLoader::GetURL(language, bundle, false), server.url("/resources/ast/android/") + folder);
    EXPECT_EQ(bundle.GetDownloadFileName(language, true), common);
    bundle.appli_version = -1;
    EXPECT_EQ(AssetBundleLoader::GetVersionId(bundle), -1);
  }
  SaveDataManager::Data().m_Resolution = 0;
  EXPECT_EQ(AssetBundleLoader::GetResolutionPattern(), "high/");
}

// The pack that the build has made of the content.
TEST_F(Bundles, ComeInPartWithTheGame) {
  SaveDataManager::ClearBundleVersion();
  EXPECT_FALSE(Loader().IsExistFileInLocalCommon("flag1"));
  for (int twice = 0; twice < 2; ++twice) {
    auto task = Loader().DownloadPlayAssetDelivery();
    ASSERT_TRUE(FramesUntil([&] { return task.finished(); }));
  }
  EXPECT_TRUE(Loader().IsExistFileInLocalCommon("flag1"));
  EXPECT_GT(WidthOf("flag1", "flag_jp"), 40);
  EXPECT_GT(WidthOf("assistant1", "penhale"), 300) << "in the club's colours";
  EXPECT_FALSE(Loader().GetcurrentBundle()) << "these stay open by themselves";
  Download(Names{"flag1"});
  EXPECT_EQ(WidthOf("flag1", "flag_jp"), 3) << "a newer one comes first";
}

}  // namespace testing_bundles
