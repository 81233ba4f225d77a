#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "game/ui/kit/club_colors.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/support/pictures.h"

namespace game {

using engine::Color;

TEST(Kit, ShowsEverythingOnOnePage) {
  engine::ForgetErrors();
  engine::Player player({.mode = engine::Screen::Mode::Offscreen});
  player.Show("Kit/Everything");
  player.RunSeconds(0.5);
  player.Press("Pressed");
  player.RunSeconds(0.2);
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
  testing_support::SavePicture(player, "kit");
}

TEST(Kit, ClubColoursAreAlwaysReadable) {
  struct { const char* first; const char* second; } clubs[] = {
      {"ffffff", "000000"}, {"f7d117", "0b7a43"}, {"102a5c", "000000"}, {"8dc6ee", "8dc6ee"}, {"808080", "7f7f7f"}};
  for (auto& club : clubs) {
    Color first, second;
    ASSERT_TRUE(Color::Parse(club.first, first) && Color::Parse(club.second, second));
    auto colors = ClubColors::From(first, second);
    EXPECT_GE(Contrast(colors.first, colors.text), 4.5f) << club.first;
    EXPECT_GE(Contrast(colors.first, colors.second), 1.5f) << club.first;
    for (Color ground : {Color{1, 1, 1, 1}, Color{0.13f, 0.12f, 0.17f, 1}}) EXPECT_GE(Contrast(colors.On(ground), ground), 3) << club.first;
  }
}

}  // namespace game
