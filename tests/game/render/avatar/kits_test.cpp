#include "game/render/avatar/kits.h"

#include <gtest/gtest.h>

#include "game/data/constants.h"
#include "game/models/guild_item_tables.h"
#include "game/models/npc_clubs.h"
#include "game/render/avatar/shirt_colors.h"
#include "game/session/game_state_manager.h"
#include "game/team/team.h"
#include "tests/game/team/sides.h"
#include "tests/support/real_tables.h"

namespace game {

using Session = GameStateManager;

struct Kits : testing::Test {
  void SetUp() override { testing_support::SetUpTables({"items", "guild_items", "game_constants", "npc_clubs"}); }
  void TearDown() override { Session::mUserData.ClearData(); }
  static void Wear(int shirt, int keepers_shirt) {
    auto club = std::make_shared<UserData>();
    club->field_uniform_items = {shirt, 52000, 53000, 54005, 55000};
    club->keeper_uniform_items = {keepers_shirt, 57004, 58004, 59005, 50004};
    Session::mUserData.ClearData();
    Session::mUserData.InitialData(club);
    Session::UpdateUserUniform();
  }
  engine::TemporaryFolder device;
};

TEST_F(Kits, OfRivalsAreNeverThePlayersOwn) {
  Wear(51103, 56002);
  const int shirt = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_SHIRT")->intValue;
  const int pants = GameConstantDataManager::Get("AWAY_UNIFORM_FP_TEXTURE_PANTS")->intValue;
  const UniformItemSet same{51103, 52003, 53005, 54001, 55000}, other{51201, 52003, 53005, 54001, 55000};
  EXPECT_EQ(Kit::LoadUniformTextureCommon(same, true)->rgba, Session::AtlasBodyTex({pants, shirt, 53005, 54001, -1}).rgba);
  EXPECT_EQ(Kit::LoadUniformTextureCommon(other, true)->rgba, Session::AtlasBodyTex({52003, 51201, 53005, 54001, -1}).rgba);

  const UniformItemSet own = Session::mUserData.mValue()->field_uniform_items;
  EXPECT_EQ(Kit::FastCreateUserUniformTexture(own, true)->rgba, Session::GetFeildPlayerBodyTexture(false)->rgba);
  EXPECT_NE(Kit::FastCreateUserUniformTexture(other, true)->rgba, Session::GetFeildPlayerBodyTexture(false)->rgba);
}

TEST_F(Kits, OfTheSameTwoColoursLookAlikeWhateverTheirLining) {
  const auto colors = [](int shirt) { return *ShirtColors::Of(Session::AtlasBodyTex({-1, shirt, -1, -1, -1})); };
  EXPECT_TRUE(colors(51110).LooksLike(colors(51304))) << "white and navy, in stripes and in halves";
}

// Whatever the club wears, against all clubs of the tables: two sides and two keepers, and nobody looks like another.
TEST_F(Kits, LetEverybodyBeToldFromTheRest) {
  const auto colors = [](const Kit& kit) { return *ShirtColors::Of(*kit.image); };
  int changed = 0;
  for (auto [shirt, keepers_shirt] : {std::pair(51001, 56002), {51111, 56003}, {51204, 56011}, {51005, 56010}}) {
    Wear(shirt, keepers_shirt);
    const ShirtColors ours = colors(Kit::OfClub(false)), our_keeper = colors(Kit::OfClub(true));
    for (const NpcClubData& club : NpcClubDataManager::AllData()) {
      if (club.id % 8) continue;   // it takes a while
      auto team = testing_team::MakeSide();
      team->mTeamType = TeamDefine::OPPOSE;
      team->mNpcTeamSource = NpcClubDataManager::Get(club.id);
      const ShirtColors theirs = colors(Kit::OfTeam(*team, false)), their_keeper = colors(Kit::OfTeam(*team, true));
      const std::string who = club.club_name + " against " + std::to_string(shirt);
      EXPECT_FALSE(theirs.LooksLike(ours) || theirs.LooksLike(our_keeper)) << who;
      EXPECT_FALSE(their_keeper.LooksLike(ours) || their_keeper.LooksLike(our_keeper) || their_keeper.LooksLike(theirs)) << who << ", keeper";
      team->mTeamType = TeamDefine::OTHER;
      const Kit own = Kit::OfTeam(*team, false);
      EXPECT_EQ(own.uniform.ToItemSet().shirt_item_id, club.field_uniform->ToItemSet().shirt_item_id) << "who only looks at them sees their own";
      changed += !(colors(own).first == theirs.first);
    }
  }
  EXPECT_GT(changed, 0);
  EXPECT_LT(changed, 40) << "most can wear what they like";
}

TEST_F(Kits, OfTwoGuildsAreWornWhenTheyCanBeToldApart) {
  constexpr int kPale = 51003, kRed = 51000, kKeepers = 56002;
  Wear(51103, 56002);
  const auto kit = [](int shirt) { return GuildKit{{shirt, 52000, 53000}, {kKeepers, 57000, 58000}}; };
  Session::UpdateGuildUniform(kit(kPale).field);
  Session::UpdateGuildUniform(kit(kPale).keeper);
  const Kit ours = Kit::OfClub(false, true);
  EXPECT_EQ(ours.uniform.number_id, GuildItemsDataManager::Get(kPale)->avatar_number_id) << "to be read on that shirt";

  auto rival = testing_team::MakeSide();
  rival->mTeamType = TeamDefine::OPPOSE;
  rival->mNpcTeamSource = NpcClubDataManager::Get(1);
  const auto shirt = [](const Kit& kit) { return *ShirtColors::Of(*kit.image); };
  rival->mGuildKit = kit(kRed);
  EXPECT_EQ(shirt(Kit::OfTeam(*rival, false)).first, ShirtColors::Of(Session::GenerateGuildUniform({}, kit(kRed).field))->first);
  rival->mGuildKit = kit(kPale);
  EXPECT_FALSE(shirt(Kit::OfTeam(*rival, false)).LooksLike(shirt(ours)));
}

}  // namespace game
