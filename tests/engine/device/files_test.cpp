/*
 * Checks that a file is replaced as a whole or not at all: when the disk is full, when the process
 * is killed in mid-write, and when several threads write at once. Write and delete calls return an
 * error code, so EXPECT_FALSE on them means success, while a read gives an optional that is empty
 * on failure. Names and paths from outside and the removal of temporary folders are checked as
 * well.
 */
#include "engine/device/files.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <random>
#include <thread>

#include "engine/core/world.h"

using namespace engine;

namespace {

struct Files : testing::Test {
  TemporaryFolder folder;
  // This must come after folder, since DataFolder() names the temporary folder only once that
  // exists.
  std::string path = DataFolder() + "/Documents/club.sav";
};

// Each generation has its own length and its own bytes, so that any mixture shows.
size_t Length(int number) { return 50'000 + number * 7'919 % 150'000; }
// Generation(20), for instance, has 50,000 + 158,380 % 150,000 = 58,380 letters u.
std::string Generation(int number) { return std::string(Length(number), char('a' + number % 26)); }
bool IsWhole(const std::string& bytes) {
  // Only generations below 2000 are known here, so writers must stay below that number.
  for (int n = 0; n < 2'000; ++n) if (bytes.size() == Length(n) && bytes == Generation(n)) return true;
  return false;
}

}  // namespace

TEST_F(Files, AreReplacedAsAWholeInFoldersThatWriteMakes) {
  EXPECT_FALSE(ReadFile(path));
  ASSERT_FALSE(WriteFile(path, "a long first version"));
  ASSERT_FALSE(WriteFile(path, std::string_view("zero\0inside", 11)));
  EXPECT_EQ(ReadFile(path), std::string("zero\0inside", 11));
  EXPECT_EQ(ReadPart(path, 5, 6), "inside");
  EXPECT_FALSE(ReadPart(path, 5, 7));
  // The sum of offset and length would wrap round to 1 and so pass a simple comparison with the
  // size.
  EXPECT_FALSE(ReadPart(path, UINT64_MAX, 2));
  EXPECT_FALSE(ReadFile(DataFolder() + "/Documents"));
  EXPECT_EQ(FileSize(path), 11u);
  EXPECT_GT(FreeSpace(DataFolder() + "/not/yet/there").value_or(0), 0u);
  ASSERT_EQ(ListFolder(DataFolder() + "/Documents").size(), 1u);
  EXPECT_FALSE(DeleteFile(path));
  EXPECT_FALSE(DeleteFile(path));
  EXPECT_FALSE(FileExists(path));
}

TEST_F(Files, KeepTheOldVersionWhenTheDiskIsFull) {
  ASSERT_FALSE(WriteFile(path, "old"));
  // By default this signal ends the process when a file outgrows the limit; ignored, it lets the
  // write fail with an error instead.
  std::signal(SIGXFSZ, SIG_IGN);
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  // Only the soft limit is lowered, because an ordinary process can't raise a lowered hard limit
  // again.
  rlimit tiny{10'000, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &tiny);
  const auto error = WriteFile(path, std::string(100'000, 'n'));
  setrlimit(RLIMIT_FSIZE, &before);
  EXPECT_TRUE(error);
  EXPECT_EQ(ReadFile(path), "old");
  const auto left = std::distance(std::filesystem::directory_iterator(DataFolder() + "/Documents"), {});
  EXPECT_EQ(left, 1) << "the half-written file should be gone";
}

TEST_F(Files, SayWhyAWriteFailed) {
  ASSERT_FALSE(WriteFile(path, "a file where a folder should be"));
  EXPECT_EQ(WriteFile(path + "/x", "y"), std::errc::not_a_directory);
  ASSERT_FALSE(MakeFolder(DataFolder() + "/folder"));
  EXPECT_TRUE(WriteFile(DataFolder() + "/folder", "y"));
}

TEST_F(Files, AreTheOldOrTheNewVersionWhenTheGameIsKilled) {
  std::mt19937 random(7);
  ASSERT_FALSE(WriteFile(path, Generation(0)));
  std::set<size_t> seen;
  int longest_life = 6'000;   // microseconds; a busy machine needs more until something is written
  const double end = Clock::Real() + 60;   // a busy machine manages fewer kills
  for (int kill_number = 0; kill_number < 300 && Clock::Real() < end; ++kill_number) {
    const pid_t child = fork();
    if (child == 0) {
      // The child writes until it is killed. It may leave only through _exit, as a return would
      // carry on with the tests a second time and exit would run the handlers taken over from the
      // parent.
      for (int n = 1 + kill_number * 6;; ++n) if (WriteFile(path, Generation(n % 2'000))) _exit(1);
    }
    std::this_thread::sleep_for(std::chrono::microseconds(random() % longest_life));
    kill(child, SIGKILL);
    int status = 0;
    waitpid(child, &status, 0);
    ASSERT_TRUE(WIFSIGNALED(status)) << "a write failed";
    const auto bytes = ReadFile(path);
    ASSERT_TRUE(bytes && IsWhole(*bytes)) << "after kill " << kill_number;
    const bool has_written = seen.insert(bytes->size()).second;
    // A length not seen before shows that the child lived long enough, so the next gets a fifth
    // less, but at least 6000; otherwise it gets a quarter more, such as 7500 after 6000.
    longest_life = has_written ? std::max(longest_life * 4 / 5, 6'000) : longest_life * 5 / 4;
  }
  EXPECT_GT(seen.size(), 20u) << "the children should have written";
  EXPECT_FALSE(WriteFile(path, "and the next start writes as ever"));
}

TEST_F(Files, AreWholeWhenManyWriteAtOnce) {
  std::vector<std::thread> threads;
  std::atomic<int> faults = 0;
  for (int t = 0; t < 8; ++t)
    threads.emplace_back([&, t] {
      for (int n = 0; n < 25; ++n) {
        if (WriteFile(path, Generation(t * 25 + n))) ++faults;
        if (auto bytes = ReadFile(path); !bytes || !IsWhole(*bytes)) ++faults;
      }
    });
  for (auto& thread : threads) thread.join();
  EXPECT_EQ(faults, 0);
}

TEST_F(Files, FromOutsideStayInTheirFolder) {
  for (const char* plain : {"club.sav", "a b", "クラブ", "x.tar.gz"}) EXPECT_TRUE(IsPlainName(plain)) << plain;
  for (std::string_view other : {"", ".", "..", ".hidden", "a/b", "a\\b", "/", "a\nb"})
    EXPECT_FALSE(IsPlainName(other)) << other;
  EXPECT_FALSE(IsPlainName(std::string_view("a\0b", 3)));
  EXPECT_FALSE(IsPlainName(std::string(300, 'x')));
  EXPECT_EQ(PathWithin("data", "tables/items.csv"), "data/tables/items.csv");
  EXPECT_EQ(PathWithin("data/", "x"), "data/x");
  for (const char* other : {"", "/etc/passwd", "../x", "a/../../x", "a//b", "a/", "a/."})
    EXPECT_FALSE(PathWithin("data", other)) << other;
}

TEST(TemporaryFolders, LeaveNothingBehind) {
  const std::string before = DataFolder();
  // Kept outside the block, to ask after the folder once it has been destroyed.
  std::string path;
  {
    TemporaryFolder folder;
    path = DataFolder();
    ASSERT_FALSE(WriteFile(path + "/a/b", "c"));
  }
  EXPECT_EQ(DataFolder(), before);
  EXPECT_FALSE(std::filesystem::exists(path));
}
