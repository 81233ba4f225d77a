// What competitions ask of a side, and what a player reads about it.
#include <gtest/gtest.h>

#include "game/data/constants.h"
#include "game/models/field_effect_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/team/deck_limit.h"
#include "game/team/pvp_regulation_data.h"
#include "tests/game/team/sides.h"
#include "tests/support/real_tables.h"

namespace game {
namespace {

using namespace testing_team;
using Category = PvpRegulationData::Category;

struct Regulations : testing::Test {
  engine::TemporaryFolder device;
  std::unique_ptr<Team> side;
  UserData club;
  void SetUp() override {
    testing_support::SetUpTables({"game_constants", "nationalities", "rarities", "pc_footballers", "formations"});
    TextDataManager::Instance().LocalSetup();
    side = MakeSide();
    club.level = 20;
  }
  static MasterRow<RegulationData> Make(const std::function<void(RegulationData&)>& change) {
    auto row = std::make_shared<RegulationData>();
    change(*row);
    row->AfterSetup();
    return row;
  }
  // A line for each rule, those that are broken marked with "!".
  std::string Report(const std::function<void(RegulationData&)>& change) {
    auto report = GetRegulationResultLog(*side, club, Make(change).get(), {});
    std::string text = report.text;
    for (size_t at; (at = text.find("<color=#F6C42C>■</color> ")) != text.npos;) text.replace(at, 27, "!");
    return text;
  }
};

TEST_F(Regulations, HaveLimitsWithBothEnds) {
  struct Case {
    int min, max, level;
    bool passes;
    const char* text;
  };
  const Case cases[] = {{10, 20, 10, true, "Club level 10 to 20"},   {10, 20, 20, true, "Club level 10 to 20"},
                        {10, 20, 21, false, "Club level 10 to 20"},  {10, 20, 9, false, "Club level 10 to 20"},
                        {0, 20, 0, true, "Club level 20 or lower"},  {10, 0, 10, true, "Club level 10 or higher"},
                        {15, 15, 14, false, "Club level 15 only"},   {0, 0, 99, true, ""}};
  for (auto& [min, max, level, passes, text] : cases) {
    const PvpRegulationData regulation(Make([=](auto& r) { r.club_level_min = min, r.club_level_max = max; }));
    club.level = level;
    EXPECT_EQ(regulation.CheckRegulation(&club, side.get()).IsPass(), passes) << text << ", level " << level;
    EXPECT_EQ(regulation.GetRegulationDescription(Category::CLUB_LEVEL), text);
  }
}

TEST_F(Regulations, CountTheElevenOnThePitch) {
  Player* first = side->GetFieldPlayerData(0);
  const std::string country = "[" + std::to_string(first->mNationalityID) + "]";
  const int compatriots = side->GetNationalityNum(first->mNationalityID);
  const std::string wanted = "[{\"pc_footballer_id\":" + std::to_string(first->m_PcFootballerID) +
                             "},null,{\"other\":1},{\"pc_footballer_id\":1499}]";
  struct Case {
    Category category;
    std::function<void(RegulationData&)> met, broken;
  };
  const Case cases[] = {
      {Category::RARITY, [](auto& r) { r.pitch_limit_rarity_max = 9; }, [](auto& r) { r.pitch_limit_rarity_min = 9; }},
      {Category::FORMATION, [](auto& r) { r.available_formations = "[1,4]"; },
       [](auto& r) { r.available_formations = "[2]"; }},
      {Category::NATIONALITY,
       [&](auto& r) { r.pitch_limit_total_nationality = compatriots, r.pitch_limit_total_nationalities = country; },
       [&](auto& r) { r.pitch_limit_total_nationality = compatriots + 1, r.pitch_limit_total_nationalities = country; }},
      {Category::NFT, [](auto& r) { r.pitch_limit_nft_max = 2; }, [](auto& r) { r.pitch_limit_nft_min = 1; }},
      {Category::NEED_PLAYERS,
       [&](auto& r) { r.pitch_need_total_pc_footballer = 1, r.pitch_need_total_pc_footballer_ids = wanted; },
       [&](auto& r) { r.pitch_need_total_pc_footballer = 2, r.pitch_need_total_pc_footballer_ids = wanted; }},
      {Category::TEAM_STRENGTH, [](auto& r) { r.team_strength_min = 1; }, [](auto& r) { r.team_strength_max = 1; }},
      {Category::COUNTRIES, [](auto& r) { r.pitch_limit_nationality = 11; }, [](auto& r) { r.pitch_limit_nationality = -12; }},
      {Category::TOTAL_WEIGHT, [](auto& r) { r.pitch_limit_total_weight_min = 1; }, [](auto& r) { r.pitch_limit_total_weight_max = 1; }},
  };
  for (auto& [category, met, broken] : cases) {
    const PvpRegulationData good(Make(met)), bad(Make(broken));
    EXPECT_TRUE(good.IsExist(category)) << int(category);
    EXPECT_TRUE(good.CheckRegulation(&club, side.get()).IsPass()) << int(category);
    EXPECT_FALSE(good.CheckRegulation(&club, nullptr).IsPass()) << int(category);
    EXPECT_EQ(bad.CheckRegulation(&club, side.get()).ErrorTextList,
              std::vector{bad.GetRegulationDescription(category)}) << int(category);
    EXPECT_TRUE(bad.CheckRegulation(&club, side.get(), {category}).IsPass()) << int(category);
  }
  EXPECT_FALSE(PvpRegulationData(nullptr).IsExist());
  EXPECT_FALSE(PvpRegulationData(Make([](auto& r) { r.available_formations = "any"; })).IsExist());
}

TEST_F(Regulations, AreReportedLineByLine) {
  EXPECT_EQ(Report([](auto& r) { r.club_level_max = 20, r.pitch_limit_rarity_max = 9; }),
            "This line-up fits the rules.\nClub level 20 or lower\nFootballers up to 9\n\n");
  EXPECT_EQ(Report([](auto& r) {
              r.club_level_max = 19;
              r.club_level_min = 19;
              r.pitch_limit_total_weight_min = 1;
              r.pitch_limit_total_weight_max = 11 * 39;
              r.available_formations = "[2]";
              r.team_strength_max = 10;
            }),
            "!Something here breaks a rule.\n!Club level 19 only\n!One of these formations:\n• " +
                FormationDataManager::Get(2)->name + "\n!Team power 10 or less\n\n");
  EXPECT_FALSE(GetRegulationResultLog(*side, club, nullptr, {}).isLimitOver);
  club.level = 1;
  auto regulation = Make([](auto& r) { r.club_level_min = 10; });
  EXPECT_TRUE(GetRegulationResultLog(*side, club, regulation.get(), {}).isLimitOver);
  EXPECT_FALSE(GetRegulationResultLog(*side, club, regulation.get(), {.isPreDicision = true}).isLimitOver);
  EXPECT_FALSE(GetRegulationResultLog(*side, club, regulation.get(), {.isCheckClubLevel = false}).isLimitOver);
}

TEST_F(Regulations, ExplainWhatTheServerRefused) {
  const auto type = [](const char* name) { return GameConstantDataManager::Get(name)->intValue; };
  auto regulation = Make([](auto& r) { r.club_level_max = 30, r.pitch_limit_total_weight_min = 100; });
  const RegulationCheck level{type("REGULATION_TYPE_LEVEL_LIMIT"), "max"};
  const RegulationCheck weight{type("REGULATION_TYPE_TOTAL_WEIGHT_LIMIT"), "min"};
  EXPECT_EQ(GetRegulationErrorLog({level}, regulation.get()), "Club level 30 or lower\n");
  EXPECT_EQ(GetRegulationErrorLog({level, weight}, regulation.get()), "Total cost 100 or more\n");
  for (auto& failures : {std::vector{level}, {RegulationCheck{99, "?"}}})
    EXPECT_EQ(GetRegulationErrorLog(failures, nullptr), "Something here breaks a rule.\n");
  EXPECT_EQ(GetRegulationErrorLog({}, nullptr), "");
}

TEST_F(Regulations, ComeWithThePitchsOwnEffects) {
  FieldEffectConditionsDataManager::Instance().Setup("id,condition_type,text,target_values\n1,2,Everybody from Wales,\n", 1);
  FieldEffectsDataManager::Instance().Setup(
      "id,group,condition_id,effect_type,effect_size\n1,9,1,1,10\n2,9,7,2,-1\n", 1);
  EXPECT_EQ(GetFieldEffectsText(9), "On this pitch:\n• Everybody from Wales: Power +10%\n• Nothing but grass: Skill level -1\n");
  EXPECT_EQ(GetFieldEffectsText(8), "On this pitch:\n• Nothing but grass\n");
}

}  // namespace
}  // namespace game
