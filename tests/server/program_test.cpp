// The program itself, as the command that plays starts it.
#include <gtest/gtest.h>

#include "tests/server/phone.h"
#include "tests/server/program.h"

namespace game::server {
namespace {

TEST(Program, KeepsWhatWasSavedWhenItIsKilled) {
  engine::TemporaryFolder folder;
  Program first(folder.path() + "/server");
  ASSERT_TRUE(first.said().starts_with("ready: ")) << first.said();
  Phone phone(first.address());
  phone.Found();
  first.End(SIGKILL);

  Program second(folder.path() + "/server");
  Phone again(second.address());
  EXPECT_EQ(again.LogIn(), ResultCode::Success);
  EXPECT_EQ(again.club.club_name(), "Tea Urn Rovers");
  Program third(folder.path() + "/server");
  EXPECT_EQ(third.said(), "") << "two servers in one folder";
  EXPECT_EQ(second.End(SIGTERM), 0);
}

}  // namespace
}  // namespace game::server
