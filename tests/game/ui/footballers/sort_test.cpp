// Lists of footballers: in which order, and who is left out.
#include "game/ui/footballers/sort.h"

#include <gtest/gtest.h>

#include "game/data/constants.h"
#include "game/data/game_time.h"
#include "game/models/cup_schedules.h"
#include "game/ui/footballers/filter.h"
#include "tests/game/team/sides.h"
#include "tests/support/real_tables.h"

namespace game {

using PlayerSort::SettingData;
using PlayerSort::Sort;
using enum PlayerSort::Define::SortType;
using enum PlayerSort::Define::SortRole;
using UniqueFilter = PlayerSort::Define::UniqueFilter;

struct SortedList : testing::Test {
  std::vector<std::shared_ptr<Player>> squad;
  SettingData setting;
  SortedList() {
    testing_support::SetUpTables();
    setting.mDefault = false;
  }
  Player& Add(FootballerPositionType position, int nth, int rarity = 1, int level = 1) {
    auto player = testing_team::MakePlayer(testing_team::FootballersOf(position, nth + 1).back());
    player->mOwnedFootballerInfo = {int64_t(squad.size()) + 1, 1, ""};
    player->mRarityCount = rarity, player->mCurrentLevel = level;
    squad.push_back(player);
    return *player;
  }
  std::vector<int64_t> Order() {
    Sort::List all;
    for (auto& player : squad) all.push_back(player.get());
    std::vector<int64_t> order;
    for (Player* player : Sort::Get(all, setting)) order.push_back(player->mOwnedFootballerInfo.userFootballerId);
    return order;
  }
};
using Ids = std::vector<int64_t>;

TEST_F(SortedList, BreaksTiesByPositionThenLevelThenWhoCameLast) {
  Add(FootballerPositionType::DF, 0, 3, 10);
  Add(FootballerPositionType::FW, 0, 3, 10);
  Add(FootballerPositionType::FW, 1, 3, 20);
  Add(FootballerPositionType::FW, 2, 3, 20);
  Add(FootballerPositionType::MF, 0, 1, 1);
  Add(FootballerPositionType::GK, 0, 5, 1);
  setting.mType = Rare;
  EXPECT_EQ(Order(), (Ids{5, 4, 3, 2, 1, 6}));
  setting.mRole = Down;
  EXPECT_EQ(Order(), (Ids{6, 4, 3, 2, 1, 5})) << "only the key itself is turned round";
  setting.mType = Time;
  EXPECT_EQ(Order(), (Ids{6, 5, 4, 3, 2, 1}));
}

TEST_F(SortedList, PutsThoseTogetherWhoLackTheAbility) {
  for (int i = 0; i < 3; ++i) Add(FootballerPositionType::FW, i), Add(FootballerPositionType::GK, i);
  auto kinds = [&] {
    std::string kinds;
    for (int64_t id : Order()) kinds += squad[id - 1]->IsKeeper() ? 'k' : 'f';
    return kinds;
  };
  const struct { PlayerSort::Define::SortType type; PlayerSort::Define::SortRole role; const char* kinds; } cases[] = {
      {Finish, Down, "fffkkk"}, {Finish, Up, "kkkfff"}, {Saving, Down, "kkkfff"}, {Saving, Up, "fffkkk"}};
  for (auto& each : cases) {
    setting.mType = each.type, setting.mRole = each.role;
    EXPECT_EQ(kinds(), each.kinds) << int(each.type) << int(each.role);
  }
  setting.mType = Finish, setting.mRole = Down;
  const Ids order = Order();
  auto finish = [&](int i) { return static_cast<FieldPlayer&>(*squad[order[i] - 1]).Value(FieldPlayer::Agility); };
  EXPECT_GE(finish(0), finish(1));
  EXPECT_GE(finish(1), finish(2));
}

TEST_F(SortedList, LeavesOutWhomTheSettingDoesNotWant) {
  Player &striker = Add(FootballerPositionType::FW, 0, 6), &keeper = Add(FootballerPositionType::GK, 0, 2);
  keeper.mFoot = 1, striker.mFoot = 0;
  striker.mOwnedFootballerInfo.nftType = GameConstantDataManager::Get("NFT_FOOTBALLER")->intValue;
  keeper.mOwnedFootballerInfo.nftType = GameConstantDataManager::Get("INITIAL_NON_NFT_FOOTBALLER")->intValue;
  const auto& places = static_cast<FieldPlayer&>(striker).mAptitude;
  const size_t best = std::ranges::max_element(places) - places.begin();
  const int plain = GameConstantDataManager::Get("NON_NFT_FOOTBALLER")->intValue;
  const struct { std::function<void()> want; Ids left; const char* why; } cases[] = {
      {[&] { setting.mKeeper = true; }, {2}, "keepers alone"},
      {[&] { setting.m_Position[best] = 1; }, {1}, "a place on the field leaves no keeper"},
      {[&] { setting.mFootType = 1; }, {2}, "one foot"},
      {[&] { setting.mUniqueFilter = UniqueFilter::Rare, setting.mFilterType = 6; }, {1}, "one rarity"},
      {[&] { setting.mUniqueFilter = UniqueFilter::Nft, setting.mFilterType = plain; }, {2}, "the first footballers are plain, too"},
      {[&] { setting.mUniqueFilter = UniqueFilter::Country, setting.mFilterType = striker.mNationalityID; }, {1}, "one country"},
      {[&] { setting.mKeeper = true, setting.mUniqueFilter = UniqueFilter::Rare, setting.mFilterType = 6; }, {}, "all of it"},
      {[&] { setting.mKeeper = setting.mDefault = true; }, {2, 1}, "nothing counts before the first change"}};
  keeper.mNationalityID = striker.mNationalityID + 1;
  for (auto& each : cases) {
    setting = {.mDefault = false};
    each.want();
    Ids order = Order();
    std::ranges::sort(order);
    Ids left = each.left;
    std::ranges::sort(left);
    EXPECT_EQ(order, left) << each.why;
  }
}

TEST_F(SortedList, ForgetsAChoiceThatTheTablesNoLongerHave) {
  Add(FootballerPositionType::FW, 0);
  setting.mUniqueFilter = UniqueFilter::Regulation, setting.mFilterType = 4711;
  EXPECT_EQ(Order(), Ids{1});
  EXPECT_EQ(setting.mFilterType, -1);
  EXPECT_EQ(setting.mUniqueFilter, UniqueFilter::Nft);
}

// Those who may play in a cup. It is offered from two weeks before its entry until it has been played.
TEST_F(SortedList, OffersCupsWhileTheyMatter) {
  auto cup = CupScheduleDataManager::AllDataToArray().at(1);
  auto is_offered = [&](double now) {
    auto clock = std::exchange(GameTime::device_clock, [=] { return now; });
    const auto live = Filter::getLiveFilters(Filter::Nationality);
    GameTime::device_clock = clock;
    return std::ranges::any_of(live, [&](auto& each) { return each.Type == UniqueFilter::Regulation && each.ID == cup->id; });
  };
  constexpr double kDay = 24 * 60 * 60;
  EXPECT_FALSE(is_offered(cup->EntryStartTime() - 15 * kDay));
  EXPECT_TRUE(is_offered(cup->EntryStartTime() - 14 * kDay));
  EXPECT_TRUE(is_offered(cup->EndTime() - 1));
  EXPECT_FALSE(is_offered(cup->EndTime() + 1));
}

}  // namespace game
