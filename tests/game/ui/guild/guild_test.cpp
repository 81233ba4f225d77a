// A guild's window: its diary, its trophies and its people.
#include "engine/ui/text.h"
#include "game/models/guild_tables.h"
#include "game/ui/guild/union_log_window.h"
#include "game/ui/widgets/plain_name.h"
#include "tests/game/ui/guild/guild_calls.h"
#include "tests/support/real_tables.h"

namespace game {

struct GuildWindow : GrownClub {
  std::vector<std::string> Lines() {
    std::vector<std::string> lines;
    for (auto* line : engine::GameObject::Root().AllBelow<UnionLogPanel>(false)) lines.push_back(line->e_Text->text);
    return lines;
  }
};

TEST_F(GuildWindow, TurnsThePagesOfItsDiaryAndTellsOfItsTrophies) {
  GoHome();
  const int guild = FoundGuild(*this);
  for (int i = 0; i < 21; ++i) Sent(std::make_shared<MessageSaveGuild>(MessageSaveGuild::Changes{.comment = "Tea at " + std::to_string(i)}));
  for (int phone = 2; phone < 4; ++phone) JoinGuild(*this, guild, phone);   // three chairs are a trophy: 25 lines
  player.Tap("Buttons/Community");
  player.RunSeconds(0.5);
  player.Tap("Others/Tiles/Guild");
  ASSERT_TRUE(Comes([&] { return player.Sees("Diary/Frame"); }));
  Look("guild");
  EXPECT_EQ(player.Read("Frame/Title"), PlainName("The <b>Long</b> Sofa"));
  ASSERT_EQ(Lines().size(), 20u);
  EXPECT_EQ(Lines()[0], "A new trophy on shelf 1: number 1.");
  EXPECT_EQ(player.Read("Pages/Number"), "1 / 2");
  EXPECT_EQ(player.Read("About/Stance"), "Every day, with biscuits");
  EXPECT_EQ(player.Read("About/Message"), "Tea at 20");
  EXPECT_FALSE(player.Sees("Pages/Left"));
  player.Tap("Pages/Right");
  ASSERT_TRUE(Comes([&] { return Lines().size() == 5; }));
  EXPECT_EQ(Lines().back(), "Saltmarsh Rovers has joined.");
  EXPECT_TRUE(player.Sees("Pages/Left") && !player.Sees("Pages/Right"));
  Look("guild_last_page");

  player.Tap("Pages/Left");
  ASSERT_TRUE(Comes([&] { return Lines().size() == 20; }));
  player.Tap("Line/Content/Icon");
  ASSERT_TRUE(Comes([&] { return player.Sees("Trophy/Frame"); }));
  EXPECT_EQ(player.Read("Column/Info"), "Three chairs");
  Look("guild_trophy");
  player.Tap("Buttons/Ok");
  EXPECT_TRUE(Comes([&] { return !player.Sees("Trophy/Frame"); }));

  ask::guilds.open(guild);   // it is open
  player.Back();
  ASSERT_TRUE(Comes([&] { return !player.Sees("Diary/Frame"); }));
  server->Behave({.delay_ms = 200});
  for (int press = 0; press < 2; ++press) ask::guilds.open(guild);   // the second while the answer is late
  server->Behave({});
  ASSERT_TRUE(Comes([&] { return player.Sees("Diary/Frame") && !ask::waiting.is_busy(); }));
  player.RunSeconds(0.5);
  player.Tap("Frame/Other");
  ASSERT_TRUE(Comes([&] { return engine::GameObject::Root().AllBelow<GuildMemberPanel>(false).size() == 3; }));
  EXPECT_TRUE(Lines().empty());
  Look("guild_members");

  player.Tap("Member/Content/Club");
  ASSERT_TRUE(Comes([&] { return player.Sees("ClubInformation"); }));
  EXPECT_FALSE(player.Sees("Diary/Frame"));
  player.RunSeconds(0.5);
  player.Tap("Facts/Guild");
  ASSERT_TRUE(Comes([&] { return player.Sees("Diary/Frame"); })) << "from a club's page back to its guild";
  Look("guild_over_club");
  player.Back();
  EXPECT_TRUE(Comes([&] { return !player.Sees("Diary/Frame"); }));
}

TEST(GuildMembers, AreListedByTheirLastPlay) {
  const auto member = [](const char* played_at) { return GuildMember{.other_user = OtherUser{.played_at = played_at}}; };
  const GuildMember today = member("2027-01-01 04:00:00"), yesterday = member("2026-12-31 23:00:00"), never = member("");
  const auto compare = GuildMemberToSortAtPlayedAt::Compare;
  EXPECT_LT(compare(&today, &yesterday), 0);
  EXPECT_GT(compare(&never, &yesterday), 0);
  EXPECT_EQ(compare(&today, &today), 0);
  const GuildMember nobody;
  EXPECT_GT(compare(&nobody, &never), 0);
  EXPECT_GT(compare(nullptr, &nobody), 0);
}

TEST(GuildTrophies, AreNumberedWithinTheirKind) {
  testing_support::SetUpTables({"guild_achievements"});
  EXPECT_EQ(GuildAchievementDataManager::GetTrophyNumber(33), 3);
  EXPECT_EQ(GuildAchievementDataManager::GetTrophyNumber(999), 0);
}

}  // namespace game
