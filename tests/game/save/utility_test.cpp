#include "game/save/utility.h"

#include <gtest/gtest.h>

#include <map>

namespace game {
namespace {

struct Badge {
  int id = 3;
  std::string name = "Fan";
  std::optional<int> place;
  std::array<int, 2> years{26, 27};
  std::map<std::string, bool> seen{{"home", true}};
  std::vector<int> none;
  FIELDS(id, name, place, years, seen, none)
};

TEST(Utilities, DescribeARecord) {
  EXPECT_EQ(Utility::ToDefaultString(Badge()),
            R"(Badge <id=3,name="Fan",place=(null),years=<[0]=26,[1]=27>,seen=<[home]=true>,none=<>> )");
}

TEST(Utilities, GiveTheSameNumbersEverywhere) {
  EXPECT_EQ(Utility::Xorshift::Rand(), 723471715u);
  EXPECT_EQ(Utility::Xorshift::RandRange(5, 5), 5u);
  for (int i = 0; i < 1000; ++i) {
    uint32_t number = Utility::Xorshift::RandRange(3, 7);
    EXPECT_TRUE(number >= 3 && number <= 7);
  }
  Utility::Xorshift::s_seed = Utility::Xorshift::RANDOM_DEFAULT_SEED;
  EXPECT_EQ(Utility::Xorshift::RandRange(0, 0xFFFFFFFF), 723471715u);
}

TEST(Utilities, MeasureAndPrint) {
  EXPECT_EQ(Utility::GetCharCount("ab"), 2);
  EXPECT_EQ(Utility::GetCharCount("é日"), 4);
  EXPECT_EQ(Utility::GetCharCount("\xF0\x9F\xA7\xA3"), 4);
  EXPECT_EQ(Utility::BytesToHexString("\x0a\xff"), "0aff");
  EXPECT_EQ(Utility::GetGoalTokenStr(999), "999");
  EXPECT_EQ(Utility::GetGoalTokenStr(1234567), "1,234,567");
  for (auto [size, expected] : {std::pair(-1, 1), {1, 1}, {128, 128}, {129, 256}})
    EXPECT_EQ(Utility::CalcTextureSize(size), expected);
  EXPECT_EQ(Utility::CalcSum("\x01\xff"), 256);
}

TEST(Utilities, ScrambleBytesAndBringThemBack) {
  const std::string plain(300, 'a');
  uint32_t seed = 0;
  std::string scrambled = Utility::encryptDataSimple(plain, seed);
  EXPECT_NE(scrambled, plain);
  EXPECT_EQ(Utility::ecodeDataSimple(scrambled, seed), plain);
}

}  // namespace
}  // namespace game
