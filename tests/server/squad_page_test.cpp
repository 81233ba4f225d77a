// The page of one's footballers, as a browser gets it. PICTURES=/some/folder keeps both languages there.
#include <gtest/gtest.h>

#include <cstdlib>

#include "proto/user.grpc.pb.h"
#include "tests/server/phone.h"
#include "tests/server/web_calls.h"
#include "tests/support/served_tables.h"

namespace game::server {

struct SquadPage : testing::Test {
  const engine::TemporaryFolder folder;
  LocalServer server{{.data = folder.path(), .tables = ServedTables()}};
  std::string Page(const std::string& language) const {
    const auto reply = Wait({.url = server.files_address() + "/inventory/chara", .headers = {{"Accept-Language", language}}, .most_redirects = 0});
    EXPECT_TRUE(reply.ok()) << reply.status;
    if (const char* pictures = std::getenv("PICTURES")) engine::WriteFile(std::string(pictures) + "/squad_" + language + ".html", reply.body);
    return reply.body;
  }
  static int CountOf(const std::string& part, const std::string& text) {
    int count = 0;
    for (size_t at = text.find(part); at != text.npos; at = text.find(part, at + 1)) ++count;
    return count;
  }
};

TEST_F(SquadPage, ListsWhoPlaysForTheClubInBothLanguages) {
  EXPECT_NE(Page("en").find("data-who=\"nobody\""), std::string::npos);
  Phone phone(server);
  user::SignUpResponse founded;
  ASSERT_EQ(phone.Found(founded), ResultCode::Success);
  for (const char* language : {"en", "ja"}) {
    const std::string page = Page(language);
    EXPECT_EQ(CountOf("<tr class=\"yarn", page), founded.user_footballers_size()) << page;
    EXPECT_NE(page.find("Tea&#32;Urn&#32;Rovers"), std::string::npos);
    EXPECT_EQ(page.find("{{"), std::string::npos) << "all is filled in";
    EXPECT_NE(page.find("lang=\"" + std::string(language)), std::string::npos);
  }
}

}  // namespace game::server
