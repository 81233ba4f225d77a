// Whoever has played for years waits no longer than somebody new, and nobody waits for him. The database itself complains of
// a statement that reads all of a table, or takes many steps: here, and in every other test.
#include <gmock/gmock.h>

#include "tests/server/old_club.h"
#include "tests/support/errors.h"

namespace game::server {
namespace {

TEST(Years, SlowNoCallDown) {
  OldClub club(3);
  int calls = 0;
  club.AskEverything([&](const std::string& call, double) {
    ++calls;
    EXPECT_THAT(testing_support::TakeErrors(), testing::IsEmpty()) << call;
  });
  EXPECT_GT(calls, 200);
}

// When somebody leaves, the database looks for what was his: without an index, in all of each table.
TEST(Years, LetClubsGoAtOnce) {
  const engine::TemporaryFolder folder;
  Database db(folder.path() + "/server.db");
  const Transaction reading(db);
  Rows links = db.Ask("SELECT m.name, k.\"from\" FROM sqlite_master m, pragma_foreign_key_list(m.name) k "
                       "WHERE m.type = 'table' AND m.name != 'chat_messages'");
  int count = 0;
  for (; links.Next(); ++count) {
    const std::string table = links.Text(0), column = links.Text(1);
    Rows plan = db.Ask("EXPLAIN QUERY PLAN SELECT 1 FROM " + table + " WHERE " + column + " = 1");
    EXPECT_TRUE(plan.Next() && plan.Text(3).starts_with("SEARCH")) << table << "." << column;
  }
  EXPECT_GT(count, 20);
}

}  // namespace
}  // namespace game::server
