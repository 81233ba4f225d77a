/*
 * Compares decimal arithmetic digit by digit with fixed texts, so that a result can't differ
 * between devices. The numbers have at most 28 decimal places and a largest value of 2^96 - 1. The
 * tests go from plain arithmetic to rounding in the last place, the conversion from float and the
 * conversion to int, where results that don't fit must throw.
 */
#include "game/models/decimal.h"

#include <gtest/gtest.h>

namespace game {

// Whole numbers for what no int holds.
static Decimal Big(std::string_view digits) {
  Decimal number;
  // Builds the number from the left: "25" gives 0 * 10 + 2 = 2, then 2 * 10 + 5 = 25.
  for (char digit : digits) number = number * 10 + (digit - '0');
  return number;
}
const std::string kLargest = "79228162514264337593543950335";

TEST(Decimals, HaveTheSameDigitsEverywhere) {
  const Decimal third = Decimal(1) / 3, cent = Decimal::FromFloat(0.01f);
  const std::pair<Decimal, const char*> cases[] = {
      {third, "0.3333333333333333333333333333"},
      {third * 3, "0.9999999999999999999999999999"},
      {Decimal(2) / 3, "0.6666666666666666666666666667"},
      {Decimal(-22) / 7, "-3.1428571428571428571428571429"},
      {Decimal(1) / Decimal::FromFloat(0.0224f), "44.642857142857142857142857143"},
      {Decimal(1) / Decimal::FromFloat(0.08f), "12.5"},
      {Decimal(10) / 4 + cent, "2.51"},
      {cent - Decimal(10) / 4, "-2.49"},
      {cent - cent, "0"},
      {Big(kLargest), kLargest.c_str()},
      {Big(kLargest) / 10, "7922816251426433759354395033.5"},
      {Big(kLargest) / 3 * 3, kLargest.c_str()},
      {Big("98765432109876543210") * Big("123456789"), "12193263112482853211126352690"},
      {Big("12345678901234567890123456789") / Big("98765432109876543210"), "124999998.86093750001548828124"},
  };
  for (auto& [number, digits] : cases) EXPECT_EQ(number.ToText(), digits);
}

TEST(Decimals, AreRoundedToTheNearestAndHalfwayToTheEvenOne) {
  Decimal last = 1;   // the last place there is
  // Ends at 10^-28, so half of it is an exact tie: 0.5 goes to 0, 1.5 and 2.5 both go to 2.
  for (int i = 0; i < 28; ++i) last = last / 10;
  const std::pair<Decimal, Decimal> cases[] = {
      {last / 2, 0}, {last * 3 / 2, last * 2}, {last * 5 / 2, last * 2}, {last * 26 / 10, last * 3}, {last / 3, 0},
      {-(last * 3 / 2), -(last * 2)}, {Big(kLargest) + last, Big(kLargest)}};
  for (auto& [rounded, expected] : cases) EXPECT_EQ(rounded.ToText(), expected.ToText());
}

TEST(Decimals, TakeSevenDigitsOfAFloat) {
  // A float can't hold 16777217; it becomes 16777216, and seven digits of that are 16777220.
  const std::pair<float, const char*> cases[] = {
      {0.1f, "0.1"}, {1.0f / 3, "0.3333333"}, {-16777217.0f, "-16777220"}, {1.5e-7f, "0.00000015"}, {0, "0"},
      {1e-45f, "0"}, {1.25e10f, "12500000000"}};
  for (auto [number, digits] : cases) EXPECT_EQ(Decimal::FromFloat(number).ToText(), digits);
}

TEST(Decimals, BecomeWholeNumbers) {
  const Decimal half = Decimal(1) / 2;
  EXPECT_EQ((3 + half).Truncate(), 3);
  EXPECT_EQ((-3 - half).Truncate(), -3);
  EXPECT_EQ((3 + half).Ceiling(), 4);
  EXPECT_EQ((-3 - half).Ceiling(), -3);
  EXPECT_EQ(Decimal(3).Ceiling(), 3);
  EXPECT_LT(-half, Decimal(0));
  EXPECT_EQ(half * 2, 1);
  // One more than the largest 32-bit int.
  EXPECT_THROW(Big("2147483648").Truncate(), std::overflow_error);
  EXPECT_THROW(Big(kLargest) + 1, std::overflow_error);
  EXPECT_THROW(half / 0, std::domain_error);
}

}  // namespace game
