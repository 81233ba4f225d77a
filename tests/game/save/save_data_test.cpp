/*
 * Checks what is kept on the device between two starts: the save, the login, the note of downloads
 * and the device's id, with the functions that write and read such files. The managers hold their
 * data in static state. A test changes it through Data(), writes it with Save() and often empties
 * it with SetData({}), so that Load() must bring the values from the file. Nothing is saved before
 * something was loaded. Damaged files, killed writers and files of other versions are played
 * through with real files in a temporary folder.
 */
#include "game/save/save_data.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>
#include <thread>

#include "engine/core/json.h"
#include "engine/core/world.h"
#include "engine/device/files.h"
#include "game/save/cipher.h"
#include "game/save/downloads_note.h"
#include "game/save/local_login_data.h"
#include "game/save/storage.h"
#include "game/save/uiid_utility.h"

namespace game {

struct Saves : testing::Test {
  engine::TemporaryFolder folder;
  // Declared after the folder, so the path is asked for only once the temporary folder exists.
  const std::string path = Utility::GetDocumentPath() + "game.sav";

  ~Saves() override {
    // The managers outlive the test. A function left in ApplyWith could refer to variables of a
    // test that is over, so it is taken out first; the files go while the folder still exists.
    SaveDataManager::ApplyWith({});
    SaveDataManager::DeleteFile();
    LocalLoginDataManager::DeleteFile();
    Utility::SetLegacyDocumentPath("");
  }
  static void Write(const std::string& file, const std::string& json) {
    // Goes through the same enciphered container as a real save, so only the JSON inside differs.
    // The comma makes the writer return true whatever Write returns.
    ASSERT_TRUE(Utility::EasySave(Utility::GetDocumentPath(), file, true,
                                  [&](engine::Pack& to) { return to.Write(json), true; }));
  }
};

TEST_F(Saves, StartWithTheDefaults) {
  // A missing file is no failure: the defaults count as loaded, and no file is made for them.
  EXPECT_TRUE(SaveDataManager::Load());
  const SaveData& data = SaveDataManager::Data();
  EXPECT_EQ(data.m_languageID, SaveData::kNoLanguage);
  EXPECT_EQ(data.m_FrameRate, 60);
  // The beginning of the text is compared because the order of the members is part of what is
  // checked.
  EXPECT_EQ(engine::ToJson(data).substr(0, 53), R"({"m_Version":3,"m_EnableBgm":true,"m_SeEnable":true,")");
  EXPECT_FALSE(engine::FileExists(path));
}

TEST_F(Saves, ComeBackAfterARestart) {
  SaveDataManager::Load();
  SaveData& data = SaveDataManager::Data();
  data.SetLanguage(1);
  data.SetLanguage(2);
  data.m_EnableBgm = false;
  data.m_PlayerSortSettingTrade.mType = PlayerSort::Define::SortType::Mental;
  data.m_MedalTradeLastOpenedUtcTimeStr.seconds = 1'800'000'000;
  data.m_ReviewRequestData.m_isDisplayData[1] = true;
  SaveDataManager::SetMasterVersion("items", 5);
  // The second version replaces the first and doesn't add another entry.
  SaveDataManager::SetMasterVersion("items", 6);
  SaveDataManager::SetMasterVersion("web_view_urls", 7);
  for (int i = 0; i < 200; ++i) SaveDataManager::SetMasterVersion("table" + std::to_string(i), i + 1);
  SaveDataManager::UpdateBundleVersion(30, 4);
  ASSERT_TRUE(SaveDataManager::Save());
  const std::string before = engine::ToJson(data);

  // Empties the data in memory, so what is found after Load can only come from the file.
  SaveDataManager::SetData({});
  int applied = 0;
  // Counts only calls that see m_EnableBgm switched off. The defaults have it on, so 1 means one
  // call with the loaded data.
  SaveDataManager::ApplyWith([&](const SaveData& loaded) { applied += !loaded.m_EnableBgm; });
  ASSERT_TRUE(SaveDataManager::Load());
  EXPECT_EQ(applied, 1);
  EXPECT_EQ(data.m_languageID, 2);
  EXPECT_EQ(data.m_oldLanguageID, 1);
  EXPECT_EQ(data.m_MedalTradeLastOpenedUtcTimeStr.seconds, 1'800'000'000);
  EXPECT_TRUE(data.m_ReviewRequestData.m_isDisplayData[1]);
  EXPECT_EQ(SaveDataManager::GetMasterVersion("items"), 6);
  EXPECT_EQ(SaveDataManager::GetMasterVersion("table199"), 200);
  EXPECT_EQ(SaveDataManager::GetMasterVersion("web_view_urls"), 0);   // fetched anew at every start
  EXPECT_EQ(SaveDataManager::GetBundleVersion(30), 4);
  SaveDataManager::SetMasterVersion("web_view_urls", 7);
  // Only the sizes are compared, since the entry that was set again may now stand at another place
  // in the list.
  EXPECT_EQ(engine::ToJson(data).size(), before.size());

  SaveDataManager::DropMasterVersionsUnless([](std::string_view table) { return table == "items"; });
  EXPECT_EQ(data.m_saveMasterVersions.size(), 1u);
}

TEST_F(Saves, ReadFilesOfOtherVersions) {
  // An old file with nulls where objects or texts belong, lists that are too long or too short,
  // and a member that no longer exists. None of it may make the load fail.
  Write("game.sav", R"({"m_Version":2,"m_TwitterAccount":null,"m_FooterMenu":null,"m_TutorialCupScore":[1,2,3,4,5,6],
      "m_CareerClearData":[{"id":4,"date_str":null,"is_clear_1":true},null],
      "m_saveMasterVersions":[{"key":"items","version":3},{"key":"","version":0}],
      "m_strAssetbundleVer":"[7,8]","m_strAssetbundleId":"[\"1\",\"2\"]","mYoungProtect":null,"m_OldField":[{}],
      "m_ExchangeTicketLastOpenedUtcTimeStr":"5250082658427387904",
      "m_DailyTrainingLastPlayed":"5250082658427387904","m_DailTrainingLastVisited":"2026-05-01 12:00:00","m_UnionLastPlayed":"0"})");
  ASSERT_TRUE(SaveDataManager::Load());
  SaveData& data = SaveDataManager::Data();
  EXPECT_TRUE(data.m_CareerClearData[0].is_clear_1);
  // The file has two entries, one of them null; the remaining places are filled with defaults.
  EXPECT_EQ(data.m_CareerClearData[9].id, 0);
  // Of the six scores in the file the first four are kept.
  EXPECT_EQ(data.m_TutorialCupScore, (std::array{1, 2, 3, 4}));
  // The entry with the empty key is dropped.
  EXPECT_EQ(data.m_saveMasterVersions.size(), 1u);
  // Bundle ids and versions are two lists matched by position: 2 is the second id, so its version
  // is the second one, 8.
  EXPECT_EQ(SaveDataManager::GetBundleVersion(2), 8);
  // The same number in the file becomes seconds in this field and a readable date in
  // m_DailyTrainingLastPlayed; a date that is already readable stays as it is, and "0" becomes an
  // empty text.
  EXPECT_EQ(data.m_ExchangeTicketLastOpenedUtcTimeStr.seconds, 1'704'067'200);   // 1 January 2024
  EXPECT_EQ(data.m_ExchangeTicketLastOpenedUtcTimeStr.ToText(), "5250082658427387904");
  EXPECT_EQ(data.m_DailyTrainingLastPlayed, "2024-01-01 00:00:00") << "written so once, and read by nobody";
  EXPECT_EQ(data.m_DailTrainingLastVisited, "2026-05-01 12:00:00");
  EXPECT_EQ(data.m_UnionLastPlayed, "");
}

TEST_F(Saves, KeepTheDataWhenAFileIsDamaged) {
  SaveDataManager::Load();
  SaveDataManager::Data().m_GuildId = 9;
  // Here the container is whole and the JSON inside is wrong; further down the container itself is
  // cut short.
  for (const char* json : {"", "[]", "{\"m_GuildId\":"}) {
    Write("game.sav", json);
    EXPECT_FALSE(SaveDataManager::Load()) << json;
  }
  engine::WriteFile(path, "MBIN");
  EXPECT_FALSE(SaveDataManager::Load());
  // The failed loads must not have touched what was in memory.
  EXPECT_EQ(SaveDataManager::Data().m_GuildId, 9);
  SaveDataManager::DeleteFile();
  EXPECT_FALSE(engine::FileExists(path));
  EXPECT_FALSE(SaveDataManager::Save());   // nothing was loaded
  // With the damaged file gone, loading works again and starts from the defaults.
  EXPECT_TRUE(SaveDataManager::Load());
}

// Saving also leaves a note of the downloads below the cache path. RecallDownloads restores
// bundles, table versions, language and resolution from it, but not the guild, which belongs to
// the lost save.
TEST_F(Saves, RememberWhatWasDownloadedWhenTheyAreDamaged) {
  SaveDataManager::Load();
  SaveDataManager::Data().SetLanguage(1);
  SaveDataManager::Data().m_Resolution = 0;
  SaveDataManager::Data().m_GuildId = 9;
  SaveDataManager::UpdateBundleVersion(30, 4);
  SaveDataManager::SetMasterVersion("items", 5);
  ASSERT_TRUE(SaveDataManager::Save());
  engine::WriteFile(path, "MBIN");
  ASSERT_FALSE(SaveDataManager::Load());
  // The first pass finds the note. The second comes after the cache folder was deleted and must
  // find the defaults, since the downloads that the note speaks of are gone too.
  for (int bundle : {4, 0}) {
    SaveDataManager::SetData({});
    RecallDownloads();
    EXPECT_EQ(SaveDataManager::GetBundleVersion(30), bundle);
    EXPECT_EQ(SaveDataManager::GetMasterVersion("items"), bundle ? 5 : 0);
    EXPECT_EQ(SaveDataManager::Data().m_Resolution, bundle ? 0 : 1);
    EXPECT_EQ(SaveDataManager::Data().m_languageID, bundle ? 1 : SaveData::kNoLanguage);
    EXPECT_EQ(SaveDataManager::Data().m_GuildId, 0);
    engine::DeleteFolder(Utility::GetCachePath());   // with the downloads themselves
  }
}

// A child saves without end and says so before it begins and after each save. It is killed at any moment.
TEST_F(Saves, SurviveAKillAtAnyMoment) {
  SaveDataManager::Load();
  ASSERT_TRUE(SaveDataManager::Save());
  std::mt19937 random(1);
  int last = 0, cut = 0;
  int longest_life = 20'000;   // microseconds; a busy machine needs more until something is saved
  const double end = engine::Clock::Real() + 60;   // a busy machine manages fewer kills
  for (int round = 0; round < 300 && engine::Clock::Real() < end; ++round) {
    int done[2];
    ASSERT_EQ(pipe(done), 0);
    const pid_t child = fork();
    if (!child) {
      // Tells the parent that the child is running, so the random wait starts only then. It also
      // gives told a value for a child that is killed before its first save.
      if (write(done[1], &last, sizeof last) != sizeof last) _exit(1);
      for (int n = last + 1;; ++n) {
        SaveDataManager::Data().m_GuildId = n;
        // The length goes from 0 to 49000 and back to 0, so longer and shorter files replace one
        // another. Together with m_SentMaxTeamPower it shows whether the loaded data comes from
        // one single save.
        SaveDataManager::Data().m_GuildName = std::string(n % 50 * 1000, 'a');
        SaveDataManager::Data().m_SentMaxTeamPower = n;
        // _exit skips the exit handlers and the buffered output that the child has inherited from
        // the test program.
        if (!SaveDataManager::Save() || write(done[1], &n, sizeof n) != sizeof n) _exit(1);
      }
    }
    // While the parent kept its own writing end open, the loop that empties the pipe would wait
    // without end after the child's death.
    close(done[1]);
    int told;
    ASSERT_EQ(read(done[0], &told, sizeof told), int(sizeof told));
    std::this_thread::sleep_for(std::chrono::microseconds(random() % longest_life));
    kill(child, SIGKILL);
    int status;
    waitpid(child, &status, 0);
    // A child that ended by itself had a failed save or write, which must not pass for a kill.
    ASSERT_TRUE(WIFSIGNALED(status));
    // Reads all reports that are left; told ends as the last save the child spoke of.
    while (read(done[0], &told, sizeof told) == sizeof told) {}
    close(done[0]);

    ASSERT_TRUE(SaveDataManager::Load()) << "round " << round;
    const SaveData& data = SaveDataManager::Data();
    // The kill may fall between a finished save and its report. If 7 was the last number told, the
    // file may hold 7 or already 8, but nothing older and nothing newer.
    EXPECT_TRUE(data.m_GuildId == told || data.m_GuildId == told + 1) << data.m_GuildId << " after " << told;
    EXPECT_EQ(data.m_SentMaxTeamPower, data.m_GuildId);
    EXPECT_EQ(data.m_GuildName.size(), size_t(data.m_GuildId % 50 * 1000));
    // Counts the rounds after which a file begun beside the real one is still there, the sign of a
    // save cut in the middle.
    cut += engine::FileExists(Utility::GetDocumentPath() + ".game.sav.new");
    const bool has_saved = data.m_GuildId != last;
    // Adapts the wait to the machine: a round without a save raises 20000 to 25000, and a round
    // with one brings it back to 20000, the lower limit.
    longest_life = has_saved ? std::max(longest_life * 4 / 5, 20'000) : longest_life * 5 / 4;
    // The next child counts on from here, so a file from an earlier round can't be taken for a new
    // one.
    last = data.m_GuildId;
  }
  EXPECT_GT(last, 0);
  EXPECT_GT(cut, 0) << "no kill came in the middle of a save";
}

// A save found in the legacy folder is moved to the new place when it can be read and is newer
// than the one there. Files that nobody asks for stay where they are.
TEST_F(Saves, TakeOverWhatAnEarlierVersionKeptElsewhere) {
  const std::string old_folder = folder.path() + "/before/";
  Utility::SetLegacyDocumentPath(old_folder);
  // Builds the container by hand, because EasySave in its short form would write to the new folder
  // and not to the old one.
  auto put = [&](const std::string& file, const std::string& json) {
    engine::Pack payload;
    payload.Write(json);
    engine::WriteFile(old_folder + file, Utility::EncryptData(payload.bytes()));
  };
  put("game.sav", R"({"m_GuildId":3})");
  put("LocalLoginData.sav", R"({"m_AccessToken":"t","m_WayfarerUiid":"u"})");
  engine::WriteFile(old_folder + "else.sav", "x");
  EXPECT_TRUE(SaveDataManager::Load());
  EXPECT_EQ(SaveDataManager::Data().m_GuildId, 3);
  EXPECT_FALSE(engine::FileExists(old_folder + "game.sav"));
  EXPECT_TRUE(LocalLoginDataManager::Load());
  EXPECT_EQ(LocalLoginDataManager::Data().m_WayfarerUiid, "u");
  EXPECT_TRUE(engine::FileExists(old_folder + "else.sav"));

  engine::WriteFile(old_folder + "game.sav", "damaged");   // newer, but no save
  EXPECT_TRUE(SaveDataManager::Load());
  // The damaged file is passed over and left where it is, and the save taken over before still
  // counts.
  EXPECT_EQ(SaveDataManager::Data().m_GuildId, 3);
  EXPECT_TRUE(engine::FileExists(old_folder + "game.sav"));

  put("game.sav", R"({"m_GuildId":2})");
  // Gives the two files clearly different times, since the newer one wins.
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  SaveDataManager::Save();   // newer than the one there
  EXPECT_TRUE(SaveDataManager::Load());
  EXPECT_EQ(SaveDataManager::Data().m_GuildId, 3);
}

TEST_F(Saves, MakeRoomForANewCareerArea) {
  SaveDataManager::Load();
  auto& areas = SaveDataManager::Data().m_CareerClearData;
  // Places 3 and 7 are free, marked by the id 0. The others hold the ids 1 to 10 without 4 and 8,
  // and all places carry the mark is_clear_1.
  for (int i = 0; i < 10; ++i) areas[i] = {i == 3 || i == 7 ? 0 : i + 1, "", true};
  auto open = [](int) { return true; };
  SaveDataManager::SetCareerClearInfo(50, true, std::nullopt, open);
  // Free places are taken from the end, so 7 comes before 3.
  EXPECT_EQ(areas[7].id, 50);
  SaveDataManager::SetCareerClearInfo(50, false, "2026-05-01", open);
  // A mark once set isn't taken away by a later call with false, while the date is still stored.
  EXPECT_TRUE(areas[7].is_clear_1);
  EXPECT_EQ(areas[7].date_str, "2026-05-01");
  SaveDataManager::SetCareerClearInfo(51, false, std::nullopt, open);
  SaveDataManager::SetCareerClearInfo(52, false, std::nullopt, open);   // no place is left
  // Area 52 finds neither a free place nor a closed area, and it doesn't push out 51.
  EXPECT_EQ(areas[3].id, 51);
  SaveDataManager::SetCareerClearInfo(53, false, std::nullopt, [](int id) { return id != 6; });
  // Only the area with id 6 is closed now. It lies at place 5, which the new area takes over.
  EXPECT_EQ(areas[5].id, 53);
  EXPECT_FALSE(areas[5].is_clear_1);   // the closed area's mark is not the new one's
}

TEST_F(Saves, KeepWhatBelongsToTheDeviceForANewClub) {
  SaveData data;
  data.SetLanguage(2);
  data.region_id = 5;
  data.m_GuildId = 6;
  data.mReadNewsIdList = {1};
  // Language, region and the news already read are kept; the guild goes with the old club.
  data.CreateUserInit();
  EXPECT_EQ(data.m_languageID, 2);
  EXPECT_EQ(data.m_oldLanguageID, SaveData::kNoLanguage);
  EXPECT_EQ(data.region_id, 5);
  EXPECT_EQ(data.m_GuildId, 0);
  EXPECT_EQ(data.mReadNewsIdList.size(), 1u);
}

TEST_F(Saves, ForgetBundlesWhoseListsDontFit) {
  SaveDataManager::Load();
  // Three ids and two versions can't be matched by position, so both lists are dropped before the
  // new pair is added.
  SaveDataManager::Data().m_strAssetbundleId.list = {1, 2, 3};
  SaveDataManager::Data().m_strAssetbundleVer.list = {1, 2};
  SaveDataManager::UpdateBundleVersion(9, 4);
  EXPECT_EQ(SaveDataManager::GetAssetbundleId(), "[9]");
  EXPECT_EQ(SaveDataManager::GetAssetbundleVersion(), "[4]");
  EXPECT_EQ(SaveDataManager::GetAssetBundleId(1), -1);
}

TEST_F(Saves, HoldTheLoginEncipheredAndNeverPrintIt) {
  // Unlike the save, a login that isn't there makes Load return false.
  EXPECT_FALSE(LocalLoginDataManager::Load());
  bool failed = false;
  LocalLoginDataManager::LoadWayfarerInfo([] { FAIL(); }, [&] { return failed = true; });
  EXPECT_TRUE(failed);
  ASSERT_TRUE(LocalLoginDataManager::SetWayfarerLoginData("secret-token", "user-7"));
  // Looks at the raw bytes of the file, where the token must not be readable.
  EXPECT_EQ(engine::ReadFile(Utility::GetDocumentPath() + "LocalLoginData.sav")->find("secret"), std::string::npos);
  LocalLoginDataManager::Data().m_WayfarerUiid.clear();   // half a login: the file is read again
  bool found = false;
  LocalLoginDataManager::LoadWayfarerInfo([&] { found = true; });
  EXPECT_TRUE(found);
  // The token is masked in the text, while the user's id is shown.
  EXPECT_EQ(LocalLoginDataManager::Data().ToString(),
            R"(LocalLoginData <m_Version=1,m_AccessToken="***",m_WayfarerUiid="user-7"> )");
}

TEST_F(Saves, GiveTheDeviceOneId) {
  const std::string id = UiidUtility::Get();
  EXPECT_EQ(id.size(), 36u);
  // In the text form of a UUID the character at index 14 is the version, 4 for a random one.
  EXPECT_EQ(id[14], '4');
  const std::string file = Utility::GetDocumentPath() + "uiid.sav";
  EXPECT_EQ(engine::ReadFile(file), "\xd9\x24" + id);
  // This reset changes nothing about the stored id, whereas the one of UiidUtility makes a new
  // one.
  UUIDUtility::Reset();
  EXPECT_EQ(UUIDUtility::Get(), id);
  UiidUtility::Reset();
  EXPECT_NE(UiidUtility::Get(), id);
}
TEST_F(Saves, GiveTheDeviceAnotherIdWhenItsOwnIsDamaged) {
  std::string damaged = "\xd9\x24" + UiidUtility::Get();
  damaged[9] ^= 0x80;   // no text any more: no call could carry it
  // A second folder, so the damaged file is read and not the id made a moment ago in the first.
  engine::TemporaryFolder another;
  engine::WriteFile(Utility::GetDocumentPath() + "uiid.sav", damaged);
  const std::string id = UiidUtility::Get();
  EXPECT_EQ(engine::ReadFile(Utility::GetDocumentPath() + "uiid.sav"), "\xd9\x24" + id);
  EXPECT_NE(id, damaged.substr(2));
  // The damaged bytes are kept under another name before the new id takes the file's place.
  EXPECT_EQ(engine::ReadFile(Utility::GetDocumentPath() + "uiid.sav.unread"), damaged);
}
TEST(DeviceId, StaysTheSameWhereNothingCanBeWritten) {
  // No file can be made below /proc, so the id has to be held in memory to be the same at both
  // calls.
  engine::SetDataFolder("/proc/nowhere");
  EXPECT_EQ(UiidUtility::Get(), UiidUtility::Get());
}

TEST_F(Saves, LeaveAFileAloneWhenItsWriterGivesUp) {
  const std::string documents = Utility::GetDocumentPath();
  EXPECT_FALSE(Utility::EasyDeleteFile("a.sav"));   // not even the folder is there
  ASSERT_TRUE(Utility::EasySave("a.sav", [](engine::Pack& to) { return to.Write(5), true; }));
  // A writer that returns false and one that throws have the same result: EasySave returns false
  // and the 5 from before stays in the file.
  EXPECT_FALSE(Utility::EasySave("a.sav", [](engine::Pack& to) { return to.Write(6), false; }));
  EXPECT_FALSE(Utility::EasySave("a.sav", [](engine::Pack&) -> bool { throw std::runtime_error("no"); }));
  int read = 0;
  EXPECT_TRUE(Utility::EasyLoad("a.sav", [&](engine::Pack& from) { return from.Read(read); }));
  EXPECT_EQ(read, 5);
  // The reader must not even be called when the file is missing or can't be deciphered.
  // ADD_FAILURE is used because FAIL would return without a value, which a function returning bool
  // can't do.
  auto never = [](engine::Pack&) -> bool { ADD_FAILURE(); return true; };
  EXPECT_FALSE(Utility::EasyLoad(documents, "a.sav", true, never));   // plain, not a container
  EXPECT_FALSE(Utility::EasyLoad("b.sav", never));
  // Deleting a file that isn't there succeeds as long as its folder exists, unlike at the
  // beginning of the test.
  EXPECT_TRUE(Utility::EasyDeleteFile("b.sav"));

  engine::Pack table;
  table.Write("id,name");
  engine::WriteFile(documents + "items.enc", Utility::EncryptData(table.bytes(), Utility::PhraseType::MASTER));
  EXPECT_TRUE(Utility::LoadMasterData(documents, "items.enc", true,
                                      [](engine::Pack& from) { return from.ReadText() == "id,name"; }));
  // The same file is refused here because EasyLoad doesn't use the phrase of the master data.
  EXPECT_FALSE(Utility::EasyLoad(documents, "items.enc", true, never));
}

}  // namespace game
