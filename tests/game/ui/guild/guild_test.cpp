// A guild's window: its diary, its trophies and its people.
#include "engine/ui/text.h"
#include "game/models/guild_tables.h"
#include "game/net/legacy/requests/guild.h"
#include "game/net/legacy/requests/user.h"
#include "game/ui/guild/union_log_window.h"
#include "tests/game/scenes/grown_club.h"
#include "tests/server/phone.h"
#include "tests/support/real_tables.h"

namespace game {

struct GuildWindow : GrownClub {
  template <class M, class... A> std::shared_ptr<M> Wait(A&&... arguments) {
    auto message = std::make_shared<M>(std::forward<A>(arguments)...);
    auto asking = Network::Ask(message);
    EXPECT_TRUE(Comes([&] { return !asking.running(); }));
    EXPECT_TRUE(message->mIsSuccess);
    return message;
  }
  int Found() {
    UnlockContentStageManager::mAnnounced = 5;   // far enough for guilds
    Wait<MessageSaveUserContentStatus>(UnlockContentStageManager::mAnnounced);
    Wait<MessageGuildSignUp>(MessageGuildSignUp::Founding{.guild_name = "The <b>Long</b> Sofa", .nationality_id = 3,
                                                          .language_id = 2, .emblem_guild_item_id = 51000, .guild_stance_id = 1});
    return Wait<MessageGetGuild>(std::nullopt)->mGuild->guild_id;
  }
  void Join(int guild, int phone_number) {
    server::Phone phone(*server, "0a1b2c3d-0000-4000-8000-00000000000" + std::to_string(phone_number));
    phone.Found();
    auto& network = NetworkManager::Instance();
    const std::string session = std::exchange(network.mSessionId, phone.session);
    const int user = std::exchange(network.mUserId, phone.user);
    Wait<MessageProposeGuildJoins>(guild, "We bring cake");
    network.mSessionId = session, network.mUserId = user;
    Wait<MessageAcceptGuildJoinProposals>(phone.user);
  }
  std::vector<std::string> Lines() {
    std::vector<std::string> lines;
    for (auto* line : engine::GameObject::Root().AllBelow<UnionLogPanel>(false)) lines.push_back(line->e_Text->text);
    return lines;
  }
};

TEST_F(GuildWindow, TurnsThePagesOfItsDiaryAndTellsOfItsTrophies) {
  GoHome();
  const int guild = Found();
  for (int i = 0; i < 21; ++i) Wait<MessageSaveGuild>(MessageSaveGuild::Changes{.comment = "Tea at " + std::to_string(i)});
  for (int phone = 2; phone < 4; ++phone) Join(guild, phone);   // three chairs are a trophy: 25 lines
  player.Tap("Buttons/Community");
  player.RunSeconds(0.5);
  player.Tap("Others/Tiles/Guild");
  ASSERT_TRUE(Comes([&] { return player.Sees("Diary/Frame"); }));
  Look("guild");
  EXPECT_EQ(player.Read("Frame/Title"), "The Long Sofa");
  ASSERT_EQ(Lines().size(), 20u);
  EXPECT_EQ(Lines()[0], "A new trophy on the shelf: number 1.");
  EXPECT_EQ(player.Read("Pages/Number"), "1 / 2");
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
