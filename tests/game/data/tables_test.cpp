#include "tests/game/data/tables_world.h"

#include "engine/core/pack.h"
#include "game/data/data_base_check.h"
#include "game/data/tables/language_data_manager.h"
#include "game/features.h"
#include "game/save/cipher.h"
#include "game/save/save_data.h"
#include "tests/support/errors.h"

using namespace testing_tables;
using Strings = std::vector<std::string>;

class Tables : public TablesTest {};

TEST_F(Tables, ComeInPacksToAnEmptyDeviceAndFromItsCachesAfterwards) {
  Start();
  EXPECT_TRUE(tables.IsLoginStart()) << "a fresh device must get to its login";
  EXPECT_EQ(Refresh(), (Strings{"first_en.zip", "others_en.zip"}));
  EXPECT_TRUE(tables.IsSetupSuccess());
  EXPECT_TRUE(tables.FileExists());
  int medals = GameConstantDataManager::Get("MAX_MEDAL")->intValue;
  EXPECT_GT(medals, 0);

  Start();
  EXPECT_EQ(GameConstantDataManager::Get("MAX_MEDAL")->intValue, medals);
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_RETRY"), "Try again");
  EXPECT_GT(TextDataManager::Instance().MasterVersion(), 0) << "not the copy that ships with the game";
  EXPECT_EQ(Refresh(), Strings());
  EXPECT_TRUE(tables.IsSetupSuccess());
  EXPECT_EQ(told, Strings());
  for (auto& entry : engine::ListFolder(device.path() + "/Library/Caches"))
    EXPECT_TRUE(entry.name.ends_with(".db")) << entry.name;
}

TEST_F(Tables, AreFetchedOneByOneWhenTheirVersionsDiffer) {
  Refresh();
  Start();
  Change("game_constants", "MAX_MEDAL,", "MAX_MEDAL,7");
  EXPECT_EQ(tables.CheckUpdateAll(Offered(), true).size(), 1u);
  auto before = GameConstantDataManager::Get("MAX_MEDAL");
  EXPECT_EQ(Refresh(), Strings{"game_constants_o0_r0_all.enc"});
  EXPECT_NE(GameConstantDataManager::Get("MAX_MEDAL")->value, before->value) << "who keeps a row keeps it as it was";
}

TEST_F(Tables, AreReadFromTheirCacheWhenTheyDoNotStayInMemory) {
  Refresh();
  auto* tutorials = DataDefine::Find("tutorials");
  int version = tutorials->MasterVersion();
  EXPECT_GT(version, 0);
  EXPECT_TRUE(tutorials->Load());
  EXPECT_EQ(tutorials->MasterVersion(), version);
}

TEST_F(Tables, SpeakTheLanguageThatWasChosen) {
  Refresh();
  SaveDataManager::Data().SetLanguage(DataBase::JA);
  Start();
  Refresh("ja");
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_RETRY"), "もう一度");
  SaveDataManager::Data().SetLanguage(DataBase::EN);
  Start();
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_RETRY"), "Try again");
}

// Whatever the server does, the player is told, the old rows stay, and the next try succeeds.
struct Trouble {
  const char* name;
  void (*spoil)(Answer&);
  const char* told;
  friend void PrintTo(const Trouble& trouble, std::ostream* out) { *out << trouble.name; }
};
class TablesInTrouble : public TablesTest, public testing::WithParamInterface<Trouble> {};
TEST_P(TablesInTrouble, StayAsTheyWereUntilTheServerRecovers) {
  Refresh();
  std::string old = GameConstantDataManager::Get("MAX_MEDAL")->value;
  Change("game_constants", "MAX_MEDAL,", "MAX_MEDAL,7");
  trouble = [](auto&, Answer& answer) { GetParam().spoil(answer); };
  Refresh();
  EXPECT_FALSE(tables.IsSetupSuccess());
  ASSERT_EQ(told.size(), 1u);
  EXPECT_NE(told[0].find(GetParam().told), told[0].npos) << told[0];
  EXPECT_EQ(went_to_title, 1);
  EXPECT_EQ(GameConstantDataManager::Get("MAX_MEDAL")->value, old);

  trouble = [](auto&, auto&) {};
  Refresh();
  EXPECT_TRUE(tables.IsSetupSuccess());
  EXPECT_EQ(GameConstantDataManager::Get("MAX_MEDAL")->value, "7" + old);
}
INSTANTIATE_TEST_SUITE_P(All, TablesInTrouble, testing::Values(
    Trouble{"Refuses", [](Answer& a) { a.status = 500; }, "22000"},
    Trouble{"BreaksOff", [](Answer& a) { a.cut_after = 100; }, "22000"},
    Trouble{"SendsRubbish", [](Answer& a) { a.body = std::string(5000, 'x'); }, "24001"},
    Trouble{"SendsAShortTable", [](Answer& a) {
      engine::Pack text;
      text.Write("id,name,value\n1,MAX_MEDAL,5\n");
      a.body = Utility::EncryptData(text.bytes(), Utility::PhraseType::MASTER);
    }, "24001"},
    Trouble{"LacksAColumn", [](Answer& a) {
      engine::Pack text;
      text.Write("id,name\n1," + std::string(300, 'x') + "\n");
      a.body = Utility::EncryptData(text.bytes(), Utility::PhraseType::MASTER);
    }, "24001"}), [](auto& info) { return info.param.name; });

TEST_F(Tables, AreAskedForAgainWhenTheServerStalls) {
  int stalls = 1;
  trouble = [&](auto&, Answer& answer) { if (stalls-- > 0) answer.stall_after = 50; };
  Refresh();
  EXPECT_TRUE(tables.IsSetupSuccess());
  EXPECT_EQ(told, Strings{TextDataManager::Change("MSG_TIMEOUT_D_AGAIN")});
}

TEST_F(Tables, RepairADamagedCache) {
  Refresh();
  std::string bytes = *engine::ReadFile(CacheOf("game_constants"));
  bytes[bytes.size() / 2] ^= 1;
  engine::WriteFile(CacheOf("game_constants"), bytes);
  Start();
  EXPECT_EQ(Refresh(), Strings{"game_constants_o0_r0_all.enc"});
  EXPECT_EQ(told, Strings());
}

TEST_F(Tables, ComeAgainWhenThePhoneHasThrownTheirCacheAway) {
  Refresh();
  engine::DeleteFile(CacheOf("tutorials"));
  EXPECT_EQ(Refresh(), Strings{"tutorials_o0_r0_all.enc"});
  EXPECT_TRUE(tables.FileExists());
}

TEST_F(Tables, IgnoreWhatAnInterruptedDownloadOfAnotherVersionLeft) {
  Refresh();
  std::string old_file = *engine::ReadFile(packed + "/game_constants_o0_r0_all.enc");
  int old_version = DataDefine::Find("game_constants")->MasterVersion();
  Change("game_constants", "MAX_MEDAL,", "MAX_MEDAL,7");
  std::string folder = device.path() + "/Library/Caches/game_constants_o0_r0_all.";
  engine::WriteFile(folder + "enc", old_file);
  engine::WriteFile(folder + std::to_string(old_version) + ".enc", old_file);
  EXPECT_EQ(Refresh(), Strings{"game_constants_o0_r0_all.enc"});
  EXPECT_TRUE(GameConstantDataManager::Get("MAX_MEDAL")->value.starts_with("7"));
}

TEST_F(Tables, GoOnInThePackWhereAFirstDownloadBrokeOff) {
  size_t cut = 5000;
  std::map<std::string, std::string> asked;   // for which bytes
  trouble = [&](const Ask& ask, Answer& answer) {
    answer.headers["ETag"] = '"' + ask.path + '"';
    if (auto range = ask.headers.find("range"); range != ask.headers.end()) asked[ask.path] = range->second;
    if (ask.path == "/others_en.zip") answer.cut_after = std::exchange(cut, std::string::npos);
  };
  Refresh();
  EXPECT_FALSE(tables.IsSetupSuccess());
  Refresh();
  EXPECT_TRUE(tables.IsSetupSuccess());
  EXPECT_EQ(asked["/others_en.zip"], "bytes=5000-");
  EXPECT_EQ(asked.count("/first_en.zip"), 0u);
}

TEST_F(Tables, AreFetchedAgainWhenTheirCacheCannotBeRead) {
  Refresh();
  const std::string ends_early = "/sys/devices/system/cpu/online";   // says that it has a page, and hasn't
  ASSERT_TRUE(engine::FileExists(ends_early) && !engine::ReadFile(ends_early));
  for (std::string table : {"skills", "tutorials"}) {
    engine::DeleteFile(CacheOf(table));
    std::filesystem::create_symlink(ends_early, CacheOf(table));
  }
  Start();
  EXPECT_EQ(tables.CheckUpdateAll(Offered(), true).size(), 2u);
}

TEST_F(Tables, ArePackedAnewForAnotherPhrase) {
  PackedTables::ReadOrMake(content, packed);
  const std::string file = packed + "/" + made.tables[0].file, before = *engine::ReadFile(file);
  engine::WriteFile(file, Utility::EncryptData("as an earlier build did", Utility::PhraseType::WEBVIEW));
  PackedTables::ReadOrMake(content, packed);
  EXPECT_EQ(engine::ReadFile(file)->size(), before.size());
}

TEST_F(Tables, SayThatThePhoneIsFullWhenTheirCacheCannotBeWritten) {
  tables.InitAllManager();
  engine::MakeFolder(CacheOf("npc_clubs") + "/x");   // where the file should be
  tables.SetupAll(Offered(), false, Packs());
  Frames();
  EXPECT_FALSE(tables.IsSetupSuccess());
  ASSERT_EQ(told.size(), 1u);
  EXPECT_EQ(told[0], TextDataManager::Change("MSG_ASSET_D_NOSHORTAGE"));
}

TEST_F(Tables, RefreshOnlyWhatASceneAsksFor) {
  Refresh();
  fetched.clear();
  const auto refresh = tables.SetupAll({{"items", server.url("/items_o0_r0_en.enc"), 5}}, true);
  EXPECT_THROW(tables.SetupAll({}, true), std::runtime_error) << "one at a time";
  Frames();
  EXPECT_TRUE(refresh.finished() && tables.IsSetupSuccess());
  EXPECT_EQ(fetched, Strings{"items_o0_r0_en.enc"});
  EXPECT_EQ(DataDefine::Find("items")->MasterVersion(), 5);

  tables.SetupAll({{"items", "", 5}}, false);   // said to be the full list
  Frames();
  EXPECT_FALSE(tables.IsSetupSuccess());
  EXPECT_THAT(testing_support::TakeErrors(), testing::ElementsAre(testing::HasSubstr("text_resources is missing")));
}

TEST_F(Tables, AreFreeForTheNextGameWhenOneEndsInTheMiddle) {
  Refresh();
  tables.SetupAll({{"items", server.url("/items_o0_r0_en.enc"), 5}}, true);
  EXPECT_TRUE(tables.Preparation());
  engine::World::Clear();
  EXPECT_FALSE(tables.Preparation() || tables.IsSetupSuccess());
  Refresh();
  EXPECT_TRUE(tables.IsSetupSuccess());
}

TEST_F(Tables, SendThePlayerToTheTitleOnceWhenAConstantIsMissing) {
  Refresh();
  EXPECT_EQ(GameConstantDataManager::GetOrDefault("NOT_THERE", 7), 7);
  EXPECT_FALSE(DataBaseCheck::IsFailed());
  EXPECT_EQ(GameConstantDataManager::Get("NOT_THERE")->intValue, 0);
  EXPECT_EQ(MatchConstantDataManager::GetFloatValue("NOT_THERE"), 0);
  for (int i = 0; i < 3; ++i) engine::World::Frame(0.016);
  ASSERT_EQ(told.size(), 1u);
  EXPECT_NE(told[0].find("25000"), told[0].npos);
  EXPECT_EQ(went_to_title, 1);
  EXPECT_FALSE(DataBaseCheck::IsFailed());

  ask::scenes.may_interrupt = [] { return false; };   // a match goes on
  GameConstantDataManager::Get("NOT_THERE");
  for (int i = 0; i < 3; ++i) engine::World::Frame(0.016);
  EXPECT_EQ(told.size(), 1u);
}

TEST_F(Tables, ComeFromTheGameItselfWhereThereIsNoServer) {
  PackedTables::ShipAll(content);
  std::string usual = engine::ContentFolder();
  engine::SetContentFolder(content);
  DataDefine::IsUseLocal = true;
  tables.InitAllManager();
  tables.LoadBinaryBoot();
  tables.DecodeBootOfMain();
  EXPECT_LT(tables.LoadPercent(), 100);
  Frames();
  tables.DecodeNotBootOfMain();
  Frames();
  EXPECT_GT(GameConstantDataManager::Get("MAX_MEDAL")->intValue, 0);
  EXPECT_TRUE(tables.IsLoginStart());
  EXPECT_TRUE(tables.FileExists());
  EXPECT_EQ(tables.CheckUpdateAll(Offered(), true).size(), 0u);
  tables.InitAllManager();
  tables.DecodeNotBootOfMain();
  tables.WorkngCancelNotBootOfMulti();
  engine::World::Frame(0.016);
  EXPECT_FALSE(tables.Preparation());
  engine::SetContentFolder(usual);
  DataDefine::IsUseLocal = false;
}

TEST_F(Tables, StopTheirSetUpWhenAsked) {
  Refresh();
  tables.InitAllManager();
  tables.LoadBinaryNotBoot();
  tables.DecodeNotBootOfMulti();
  tables.WorkngCancelNotBootOfMulti();
  Frames();
  EXPECT_FALSE(tables.Preparation());
  Start();
  EXPECT_GT(DataDefine::Find("npc_clubs")->MasterVersion(), 0);
}

static engine::Task<> SetUpAndSave(std::shared_ptr<std::vector<bool>> went_well) {
  auto& constants = GameConstantDataManager::Instance();
  went_well->push_back(co_await constants.SetupAsync("id,name,value\n1,TEA,5\n", 3));
  went_well->push_back(co_await constants.SaveAsync());
  went_well->push_back(co_await constants.SetupAsync("id,name,value\n1,TEA,6\n2,TEA,7\n", 4));
}
TEST_F(Tables, CanBeSetUpAndSavedWhileFramesGoOn) {
  std::string log;
  engine::ListenToLog([&](auto, std::string_view line) { log.append(line).append("\n"); });
  DataDefine::IsDumpAfterSetup = true;
  auto went_well = std::make_shared<std::vector<bool>>();
  auto steps = SetUpAndSave(went_well);
  while (steps.running()) engine::FinishBackground(), engine::World::Frame(0.016), engine::World::EndFrame();
  DataDefine::IsDumpAfterSetup = false;
  engine::ListenToLog({});
  EXPECT_EQ(*went_well, (std::vector{true, true, false}));
  EXPECT_NE(log.find("game_constants[TEA] GameConstantData <id=1"), log.npos) << log;
  GameConstantDataManager::Instance().Clear();
  EXPECT_TRUE(GameConstantDataManager::LoadIfEmpty());
  EXPECT_EQ(GameConstantDataManager::Get("TEA")->intValue, 5);
  EXPECT_EQ(GameConstantDataManager::GetMasterVersion(), 3);
}
