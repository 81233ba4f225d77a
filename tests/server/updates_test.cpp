// An update of the server takes nothing away: clubs of earlier versions arrive whole.
#include <gtest/gtest.h>
#include <sqlite3.h>

#include <ctime>

#include "server/database.h"
#include "server/steps.h"
#include "tests/server/phone.h"

namespace game::server {
namespace {

struct Updates : testing::Test {
  engine::TemporaryFolder folder;
  std::optional<LocalServer> server;

  // The server's file before the step that has these words, with these rows; then the newest server opens it.
  void UpdateFromBefore(std::string_view words, const std::string& rows) {
    engine::MakeFolder(folder.path() + "/server");
    sqlite3* db = nullptr;
    ASSERT_EQ(sqlite3_open((folder.path() + "/server/server.db").c_str(), &db), SQLITE_OK);
    int have = 0;
    std::string sql;
    while (have < kStepCount && std::string_view(kSteps[have]).find(words) == words.npos) sql += kSteps[have++];
    ASSERT_LT(have, kStepCount);
    sql += rows + "PRAGMA user_version = " + std::to_string(have);
    EXPECT_EQ(sqlite3_exec(db, sql.c_str(), nullptr, nullptr, nullptr), SQLITE_OK) << sqlite3_errmsg(db);
    sqlite3_close(db);
    server.emplace(Options{.data = folder.path() + "/server"});
  }
  static std::string Owner(int id, const std::string& phone) {
    return "INSERT INTO owners(id, uuid) VALUES(" + std::to_string(id) + ", '" + phone + "'); INSERT INTO devices(uuid) VALUES('" + phone + "');";
  }
  static std::string Club(int id, int owner, const std::string& more = "level = 1") {
    return "INSERT INTO users(id, owner_id, field_uniform_items, keeper_uniform_items, created_at) VALUES(" + std::to_string(id) + ", " +
           std::to_string(owner) + ", '{}', '{}', 1); UPDATE users SET " + more + " WHERE id = " + std::to_string(id) + ";";
  }
};

TEST_F(Updates, LeaveMatchPointsThatHaveComeBack) {
  const int64_t now = std::time(nullptr);
  const struct {
    int level, had, minutes, now;
  } cases[] = {
      {12, 0, 81, 16},        // one came back in five minutes, and that was all that fitted in
      {30, 4, 12 * 60, 40},   // one in twenty, up to 51
      {1, 50, 60, 50},        // snacks bring more than fits in
      {1, 3, 0, 3},
  };
  std::string rows;
  int id = 1000;
  for (auto& club : cases) {
    ++id;
    rows += Owner(id, "phone " + std::to_string(id)) +
            Club(id, id, "level = " + std::to_string(club.level) + ", match_point = " + std::to_string(club.had) +
                             ", match_point_at = " + std::to_string(now - club.minutes * 60));
  }
  UpdateFromBefore("CREATE TABLE paces", rows);
  id = 1000;
  for (auto& club : cases) {
    Phone phone(*server, "phone " + std::to_string(++id));
    ASSERT_EQ(phone.LogIn(), ResultCode::Success);
    EXPECT_EQ(phone.club.match_point(), club.now) << "level " << club.level << ", " << club.minutes << " minutes";
  }
  server.reset();
  server.emplace(Options{.data = folder.path() + "/server"});
  Phone phone(*server, "phone 1004");
  ASSERT_EQ(phone.LogIn(), ResultCode::Success);
  EXPECT_EQ(phone.club.match_point(), 3) << "only a new pace gives anything";
}

TEST_F(Updates, LeadMovedClubsToTheirEnd) {
  UpdateFromBefore("CREATE TABLE paces",
                   Owner(1, "old phone") + Owner(2, "new phone") + Club(1001, 1) +
                       "INSERT INTO transfers(user_id, moved_at) VALUES(1001, 5);"
                       "INSERT INTO device_clubs(uuid, user_id, has_moved) VALUES('new phone', 1001, 1);");
  Phone old_phone(*server, "old phone"), new_phone(*server, "new phone");
  EXPECT_EQ(old_phone.LogIn(), ResultCode::UserNotFound) << "he is told that his club has moved";
  ASSERT_EQ(new_phone.LogIn(), ResultCode::Success);
  EXPECT_EQ(new_phone.user, 1001);
}

// It counted for the week in which a tournament had ended.
TEST_F(Updates, MoveWhatTournamentsHaveBroughtToTheWeekAfter) {
  UpdateFromBefore("UPDATE honours", "INSERT INTO honours VALUES(0, 1, 5, 90, 1, 1, 0, 2), (2900, 1, 5, 60, 1, 0, 0, 1), (2901, 1, 5, 30, 0, 1, 0, 1);");
  server.reset();
  Database db(folder.path() + "/server/server.db");
  for (auto [week, tokens] : {std::pair(0, 90), {2900, 0}, {2901, 60}, {2902, 30}})
    EXPECT_EQ(db.Number("SELECT sum(earned_token) FROM honours WHERE week = ?", week), tokens) << week;
}

}  // namespace
}  // namespace game::server
