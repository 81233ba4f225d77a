/*
 * Follows an owned footballer from the tables to his abilities, and through the ways he can
 * arrive: from the present box, from a scout, as a copy of another's growth or as JSON. AfterSetup
 * is the centre of it: it looks up the rows for his ID and level and fills dynamicData, so changed
 * fields show there only after another call. The fixture loads the real tables, which the expected
 * numbers come from. The last tests need no tables and check keys, sort orders and the stockyard,
 * which is one shared instance.
 */
#include "game/models/owned_footballer_data.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "game/data/constants.h"
#include "game/data/tables/present_reasons_data_manager.h"
#include "game/data/tables/skill_tables.h"
#include "game/save/json_helper.h"
#include "game/models/nationality_boost_skills.h"
#include "game/models/received_footballers.h"
#include "game/models/stockyard_data_manager.h"
#include "tests/support/real_tables.h"

namespace game {

struct ClubFootballers : testing::Test {
  static constexpr int kStriker = 1, kKeeper = 14;
  void SetUp() override {
    testing_support::SetUpTables({"game_constants", "pc_footballers", "footballer_levels", "limit_breaks",
                                  "max_footballers", "present_reasons", "skills", "tactics_skills",
                                  "nationality_boost_skills"});
  }
  // Every footballer made here has ID 900 and user 7, so a test that has to tell two apart changes
  // the ID itself. The level is set before AfterSetup because the abilities depend on it.
  static OwnedFootballerData Make(int footballer_id, int level, OwnedFootballerType type = OwnedFootballerType::Pc) {
    OwnedFootballerData footballer(900, 7, type, footballer_id);
    footballer.level = level;
    footballer.AfterSetup();
    return footballer;
  }
};

TEST_F(ClubFootballers, HaveAbilitiesFromTheirLevelAndTheirPoints) {
  OwnedFootballerData striker = Make(kStriker, 90);
  EXPECT_EQ(striker.AbilityFinish(), 137);
  striker.ability_finish = 5;
  // AbilityFinish gives what the level makes of him, while dynamicData adds the points: 137 + 5 =
  // 142.
  EXPECT_EQ(striker.AbilityFinish(), 137) << "without the points";
  EXPECT_EQ(striker.dynamicData->finish, 137) << "until the next set-up";
  striker.AfterSetup();
  EXPECT_EQ(striker.dynamicData->finish, 142);
  const int total = striker.GetTotal();
  // Twelve abilities count for a field player, here 1570 by level and 5 by points.
  EXPECT_EQ(total, 137 + 114 + 160 + 151 + 125 + 83 + 79 + 142 + 146 + 174 + 126 + 133 + 5);

  struct Half {
    int Boosted(int ability) const { return ability * 3 / 2; }
  };
  // The boost is only the gain: half of 1575, or 787 in whole numbers. Each of the twelve
  // abilities may lose a fraction in the division, hence the margin.
  EXPECT_NEAR(striker.GetTotalBoost(Half()), total / 2, 12);
  EXPECT_EQ(striker.LimitedLevelMax(), 90);
  EXPECT_EQ(striker.levelMax, 110);

  striker.footballer_id = 2;
  striker.AfterSetup();
  // Works out the expected value from the new row, so abilities kept from the first footballer
  // would show.
  EXPECT_EQ(striker.AbilityHeading(), PcFootballerData::CalcLeveledAbilities(striker.pcData.get(), 90, true, 0)
                                          .value_or(PcFootballerData::AbilityData{striker.pcData->GetAbilityArray()})
                                          .Heading()) << "somebody else's";
}

TEST_F(ClubFootballers, AreThereWithWhatTheTablesKnowOfThem) {
  const OwnedFootballerData unknown = Make(99999, 1), grown = Make(kStriker, 999);
  EXPECT_FALSE(unknown.commonData);
  EXPECT_EQ(unknown.AbilityFinish() + unknown.GetTotal(), 0);
  EXPECT_EQ(unknown.LimitedLevelMax(), 1);
  EXPECT_FALSE(grown.levelData) << "no such level";
  // Without a row for the level the abilities fall back to the starting ones, 78 instead of 137.
  EXPECT_EQ(grown.AbilityFinish(), 78) << "as at first";

  const OwnedFootballerData computer = Make(kStriker, 90, OwnedFootballerType::Npc);
  EXPECT_FALSE(computer.pcData);
  EXPECT_EQ(computer.dynamicData->finish, 78);
  // A type outside the known ones is refused by an exception and not taken for one of them.
  EXPECT_THROW(Make(kStriker, 1, OwnedFootballerType(3)), std::runtime_error);
}

TEST_F(ClubFootballers, CountOtherAbilitiesInGoal) {
  const OwnedFootballerData keeper = Make(kKeeper, 1);
  const DynamicFootballerData& d = *keeper.dynamicData;
  // In goal six abilities count instead of twelve, and finish is not among them.
  EXPECT_EQ(keeper.GetTotal(), d.coarching + d.jump + d.saving + d.toughness + d.positioning + d.reaction);
  EXPECT_GT(d.saving, 0);
}

TEST_F(ClubFootballers, ComeOutOfThePresentBox) {
  const int no_gift = 1, gift = 2, from_table = 1, grown = 3;
  struct Case {
    const char* what;
    UserBox box;
    int level, other_trade, can_trade;
  };
  // For a footballer from the table, cnt is his level: 30 here, while 0 leaves the level he has. A
  // fully grown one ignores cnt and goes to 110.
  UserBox usual{.present_reason_id = gift, .target_type = from_table, .target_value = kStriker, .cnt = 30};
  UserBox traded = usual, kept = usual, star = usual, as_he_is = usual;
  traded.target_sub_type = 2;
  kept.present_reason_id = no_gift;
  // Both changes belong together in this case: a reason that can't be given away and sub-type 1.
  kept.target_sub_type = 1;
  star.target_type = grown;
  star.target_value = 83;
  as_he_is.cnt = 0;
  const Case cases[] = {{"a usual one", usual, 30, 0, 1},
                        {"traded", traded, 30, 1, 1},
                        {"not to be passed on", kept, 30, 0, 0},
                        {"fully grown", star, 110, 0, 1},
                        {"at his own level", as_he_is, 5, 0, 1}};
  // Two reasons that differ only in can_gift, so the result doesn't hang on the rows of the real
  // table.
  PresentReasonsDataManager::Instance().Setup("id,text,can_gift,receive_limit_day\n1,,0,1\n2,,1,1\n", 2);
  for (auto& [what, box, level, other_trade, can_trade] : cases) {
    OwnedFootballerData footballer(0, 7, OwnedFootballerType::Pc, kStriker);
    // A level that no box carries, so it's plain whether the box has changed it.
    footballer.level = 5;
    footballer.SetupUserBox(&box);
    EXPECT_EQ(footballer.level, level) << what;
    EXPECT_EQ(footballer.other_trade, other_trade) << what;
    EXPECT_EQ(footballer.other_can_trade, can_trade) << what;
    EXPECT_EQ(footballer.IsAssignPoints(), box.target_type == grown) << what;
  }
}

TEST_F(ClubFootballers, ComeFromAScout) {
  OwnedFootballerData footballer(0, 7, OwnedFootballerType::Pc, kStriker);
  GachaResult result{.TargetType = 3, .TargetValue = -1};
  footballer.SetupUserGachaResult(&result, false);
  EXPECT_FALSE(footballer.commonData) << "a row that isn't there";
  result = {.TargetType = 1, .TargetValue = kStriker, .Cnt = 1};
  // The flag forbids giving him away whatever his row says; without it, the row decides.
  footballer.SetupUserGachaResult(&result, true);
  EXPECT_EQ(footballer.level, 1);
  EXPECT_FALSE(footballer.IsCanPresent());
  footballer.SetupUserGachaResult(&result, false);
  EXPECT_EQ(footballer.IsCanPresent(), footballer.pcData->other_can_present != 0);
}

TEST_F(ClubFootballers, TakeOverHowAnotherHasGrown) {
  OwnedFootballerData veteran = Make(kStriker, 90), rookie = Make(kStriker, 1);
  veteran.ability_speed = 3;
  veteran.ability_bonus_point = 4;
  veteran.other_protect = 1;
  rookie.id = 901;
  rookie.ParamCopyFrom(&veteran);
  // His speed at level 90 is 174, and the 3 copied points make 177. So the level has come over
  // too, and the abilities have been set up again.
  EXPECT_EQ(rookie.dynamicData->speed, 177);
  // The 3 points on speed and the 4 bonus points. His own ID and the protection stay out of the
  // copy.
  EXPECT_EQ(rookie.GetParamTotal(), 7);
  EXPECT_EQ(rookie.id, 901);
  EXPECT_FALSE(rookie.IsProtect());
}

TEST_F(ClubFootballers, WakeTheSkillsOfCompatriots) {
  auto boost = NationalityBoostSkillDataManager::AllData()[0];
  // Begins with an empty place, which the search has to pass over.
  std::vector<std::shared_ptr<OwnedFootballerData>> team{nullptr};
  for (auto& row : PcFootballerDataManager::AllDataToArray())
    if (row->nationality_id == boost.TriggerNationalityIdList[0] && int(team.size()) <= boost.trigger_number_of_people)
      team.push_back(std::make_shared<OwnedFootballerData>(Make(row->id, 1)));
  // Only the last one carries the skill, and his own ID shows that the result names him.
  team.back()->id = 901;
  team.back()->skill_id3 = SkillDataManager::MakeList(boost.id).front()->id;
  const auto awake = NationalityBoostSkillDataManager::EnableNationalityBoostSkillDatas(true, team);
  ASSERT_EQ(awake.size(), 1u);
  EXPECT_EQ(awake[0].mNationalityBoostSkillData->id, boost.id);
  EXPECT_EQ(awake[0].mOwnedFootballerInfo.userFootballerId, 901);
  // Takes out the first compatriot and keeps the one with the skill, so one too few are left to
  // wake it.
  team.erase(team.begin() + 1);
  EXPECT_TRUE(NationalityBoostSkillDataManager::EnableNationalityBoostSkillDatas(true, team).empty());
}

TEST_F(ClubFootballers, KnowTheirSkills) {
  OwnedFootballerData footballer = Make(kStriker, 1);
  auto boost = NationalityBoostSkillDataManager::AllData()[0];
  auto skill = SkillDataManager::MakeList(boost.id).front();
  footballer.skill_id2 = skill->id;
  footballer.passive_skill_id = 71003;
  // The places count from 0, so 1 is skill_id2.
  EXPECT_TRUE(footballer.IsSkillEnable(1));
  EXPECT_FALSE(footballer.IsSkillEnable(0));
  EXPECT_FALSE(footballer.IsSkillEnable(4)) << "the passive one is none of them";
  ASSERT_EQ(footballer.NationalityBoostSkills().size(), 1u);
  EXPECT_EQ(footballer.NationalityBoostSkills()[0]->id, boost.id);

  // The level picks a skill of the same family: 10101 at level 3 is 10103. Level 0, a level
  // without a row and an unknown skill all give 0.
  EXPECT_EQ(OwnedFootballerData::getNpcSkillData(10101, 3), 10103);
  EXPECT_EQ(OwnedFootballerData::getNpcSkillData(10101, 0), 0);
  EXPECT_EQ(OwnedFootballerData::getNpcSkillData(10101, 9), 0) << "no such level";
  EXPECT_EQ(OwnedFootballerData::getNpcSkillData(-1, 1), 0);
  const int tactics = SkillDataManager::MakeList(901).front()->id;
  EXPECT_EQ(OwnedFootballerData::getNpcSkillData(tactics, 3), tactics) << "tactics have no levels";
}

TEST_F(ClubFootballers, TravelAsJson) {
  OwnedFootballerData sent = Make(kStriker, 3), received;
  // Needs more than 32 bits, so an ID cut down to an int on the way would be noticed.
  sent.id = (1ll << 40) + 5;
  auto json = JsonHelper::ToJson(sent);
  // The name may be missing from the JSON, but without a level the footballer is refused.
  json.erase("other_user_footballer_name");
  EXPECT_FALSE(json.contains("user_id"));
  ASSERT_TRUE(JsonHelper::FromJson(json, received));
  EXPECT_EQ(received.OwnedFootballerInfo().userFootballerId, sent.id) << "whole";
  EXPECT_EQ(received.dynamicData->finish, sent.dynamicData->finish) << "set up";
  json.erase("level");
  EXPECT_FALSE(JsonHelper::FromJson(json, received));
}

TEST(FootballerKeys, AreTheSameWhateverThePartnerCallsThem) {
  // The third member takes no part in equality, so it must stay out of the hash too: equal keys
  // need equal hashes to be found in a hash table.
  const OwnedFootballerInfo one{12, 0, "a"}, same{12, 0, "b"}, token{12, 3};
  EXPECT_EQ(one, same);
  EXPECT_EQ(one.GetHashCode(), same.GetHashCode());
  EXPECT_FALSE(one == token);
  EXPECT_TRUE(token.IsNft());
  EXPECT_EQ(one.ToString(), "12:0");
}

TEST(FootballerOrders, PutNobodyLast) {
  const OwnedFootballerData a(1, 0, OwnedFootballerType::Pc, 9), b(2, 0, OwnedFootballerType::Pc, 8);
  std::vector<const OwnedFootballerData*> list{nullptr, &b, &a};
  // Turns a three-way comparison into the "less than" that std::sort wants. Null has to come after
  // everything, and two nulls have to be equal, or the order is not a valid one.
  auto by = [](auto compare) { return [=](auto* x, auto* y) { return compare(x, y) < 0; }; };
  std::sort(list.begin(), list.end(), by(OwnedFootballerInfoSort::Compare));
  EXPECT_EQ(list, (std::vector<const OwnedFootballerData*>{&a, &b, nullptr}));
  std::sort(list.begin(), list.end(), by(OwnedFootballerPcFootballerIdSort::Compare));
  // By footballer_id the order turns round, 8 before 9, although the IDs are 2 and 1.
  EXPECT_EQ(list, (std::vector<const OwnedFootballerData*>{&b, &a, nullptr}));
}

TEST(Stockyard, HoldsOneFootballerForEachKey) {
  auto first = std::make_shared<OwnedFootballerData>(5, 0, OwnedFootballerType::Pc, 1);
  auto second = std::make_shared<OwnedFootballerData>(5, 0, OwnedFootballerType::Pc, 2);
  auto& stockyard = StockyardDataManager::mInstance();
  // The null entry is passed over, and of two footballers with one key the later stays.
  stockyard.AddList({first, nullptr, second});
  EXPECT_EQ(stockyard.Get({5, 0}), second);
  EXPECT_EQ(stockyard.Get({5, 3}), nullptr);
  // Removing goes by key and not by pointer, so this takes out second although first is passed.
  stockyard.Remove(first);
  EXPECT_EQ(stockyard.Get({5, 0}), nullptr) << "they have the same key";
  stockyard.Add(first);
  // Drops the shared instance with everything in it; the next mInstance() call starts with an
  // empty one.
  StockyardDataManager::Release();
  EXPECT_EQ(StockyardDataManager::mInstance().Get({5, 0}), nullptr);
}

}  // namespace game
