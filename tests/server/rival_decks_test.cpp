#include "server/rival_decks.h"

#include <gtest/gtest.h>

#include "engine/device/files.h"
#include "game/team/pvp_regulation_data.h"
#include "proto/team.pb.h"
#include "server/regulations.h"
#include "server/rules.h"

namespace game::server {
namespace {

struct Schedule {
  int id = 0, regulation_id = 0;
  FIELDS(id, regulation_id)
};

TEST(RivalDecks, FulfilEveryRegulationOfTheSchedules) {
  engine::TemporaryFolder folder;
  State state(folder.path(), "content");
  Transaction reading(state.db);
  Call call{state};
  const RulesPtr rules = RulesOf(state);
  std::set<int> regulations;
  for (auto* table : {"pvp_schedules", "big_pvp_schedules"})
    for (const Schedule& schedule : state.tables.All<Schedule>(table)) regulations.insert(schedule.regulation_id);
  for (int regulation : regulations)
    for (auto [club, strength] : {std::pair(1, 8000), {77, 8000}, {150, 8000}, {1, 17000}}) {   // some can't be as strong as that
      const RivalWish wish{state.tables.Get<RegulationData>("regulations", regulation), strength};
      const auto deck = MakeRivalDeck(rules, *state.tables.Get<NpcClubData>("npc_clubs", club), wish);
      const auto side = MakeSide(rules, deck, 0);
      EXPECT_TRUE(BrokenRules(call, regulation, *side, false).empty()) << "regulation " << regulation << ", club " << club;
      EXPECT_TRUE(side->IsExistPlayerScript());
      if (!regulation) EXPECT_NEAR(side->mTotalParameter, wish.strength, 250);
    }
}

// Whatever the server would refuse, the phone knows before: elevens made for one regulation are shown to all others.
TEST(RivalDecks, AreJudgedAlikeByPhoneAndServer) {
  engine::TemporaryFolder folder;
  State state(folder.path(), "content");
  Transaction reading(state.db);
  const Call call{state};
  const RulesPtr rules = RulesOf(state);
  const auto club = state.tables.Get<NpcClubData>("npc_clubs", 77);
  const auto all = state.tables.All<RegulationData>("regulations");
  std::vector<std::shared_ptr<Team>> sides;
  for (int strength : {5500, 8000, 12000})
    for (int i = 0; i < int(all.size()); i += strength == 8000 ? 1 : 7)
      sides.push_back(MakeSide(rules, MakeRivalDeck(rules, *club, {all.Share(i), strength}), 0));
  using Category = PvpRegulationData::Category;
  int refused = 0;
  for (int i = 0; i < int(all.size()); ++i)
    for (auto& side : sides) {
      const PvpRegulationData regulation(all.Share(i));
      bool passes = true;
      for (int category = int(Category::RARITY); category < int(Category::LENGTH); ++category)
        passes &= regulation.CheckRegulation(Category(category), nullptr, side.get());
      EXPECT_EQ(passes, BrokenRules(call, all[i].id, *side, false).empty()) << all[i].name;
      refused += !passes;
    }
  EXPECT_GT(refused, 100);
}

}  // namespace
}  // namespace game::server
