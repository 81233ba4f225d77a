#include "engine/render/font.h"

#include <gtest/gtest.h>

#include "tests/support/letters.h"

using namespace engine;

static std::vector<Glyph> Shaped(std::string_view text, const char* font = "", Weight weight = Weight::Medium) {
  std::vector<Glyph> glyphs;
  Fonts::Shape(text, 0, text.size(), font, weight, glyphs);
  return glyphs;
}

TEST(Fonts, HaveTheLettersOfAllCountries) {
  for (const char* font : {"", "knit"})
    for (Weight weight : {Weight::Medium, Weight::Bold, Weight::ExtraBold, Weight::Black})
      for (auto& [language, club] : testing_support::kClubs)
        for (const Glyph& glyph : Shaped(club, font, weight))
          EXPECT_NE(glyph.id, 0u) << font << " lacks " << std::string_view(club).substr(glyph.begin, 3) << " of " << language;
}

TEST(Fonts, HaveTheSignsThatPlayersLike) {
  for (const char* sign : {"⚽", "⭐", "⚡", "☕", "❤", "☺", "❗", "✨", "✅", "❌", "✊"}) EXPECT_NE(Shaped(sign)[0].id, 0u) << sign;
}

TEST(Fonts, ThatAreMissingLeaveTheirLettersToOthers) {
  for (Weight weight : {Weight::Medium, Weight::Bold, Weight::ExtraBold, Weight::Black}) {
    Fonts::Files("torn", weight) = {{"NoSuchFont.otf"}, {"NotoSans-Regular.ttf"}};
    Fonts::Files("lost", weight) = {{"NoSuchFont.otf"}};
  }
  EXPECT_NE(Shaped("a", "torn")[0].id, 0u);
  EXPECT_EQ(Shaped("Goal", "lost").size(), 4u) << "the game goes on without letters";
  EXPECT_GT(Fonts::First("lost", Weight::Medium).ascent(), 0);
  Fonts::Picture(Shaped("a", "lost")[0], {24, 1, 0, false});
}
