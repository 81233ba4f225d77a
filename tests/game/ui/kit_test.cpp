#include <gtest/gtest.h>

#include "engine/sound/audio_source.h"
#include "engine/testing/player.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/models/common_footballer_data.h"
#include "game/platform/sound.h"
#include "game/render/avatar/portrait.h"
#include "game/ui/kit/club_colors.h"
#include "game/ui/kit/ex_gauge.h"
#include "game/ui/kit/footballer_card.h"
#include "game/ui/kit/item_cell.h"
#include "tests/game/render/avatar/cast.h"
#include "tests/support/pictures.h"
#include "tests/support/real_tables.h"

namespace game {

using engine::Color;

struct ScreenSize : engine::Vec2 {
  friend void PrintTo(const ScreenSize& size, std::ostream* to) { *to << size.x << "x" << size.y; }
};
// Each page of the kit on a phone of the usual shape and on a long one.
class KitPages : public testing::TestWithParam<ScreenSize> {
 protected:
  void Save(const std::string& name) {
    testing_support::SavePicture(player, name + "_" + std::to_string(static_cast<int>(GetParam().x)));
  }
  engine::Player player{{.screen = GetParam(), .mode = engine::Screen::Mode::Offscreen}};
};
INSTANTIATE_TEST_SUITE_P(Phones, KitPages, testing::Values(ScreenSize{{1334, 750}}, ScreenSize{{2400, 1080}}));

TEST_P(KitPages, Everything) {
  player.Show("Kit/Everything");
  player.RunSeconds(0.4);
  player.Press("Pressed");
  player.RunSeconds(0.2);
  Save("kit_pressed");
  player.Release();
  player.Tap("Town");
  player.Type("Saltmarsh");
  EXPECT_TRUE(player.Sees("Cursor"));
  Save("kit");
}

static CardFacts Facts(std::string name, FootballerPositionType position, int rarity, int total, int level, int stars) {
  CardFacts facts;
  facts.name = std::move(name);
  facts.position = position;
  facts.rarity = rarity;
  facts.total = total;
  facts.level = level;
  facts.stars = stars;
  return facts;
}
static std::vector<CardFacts> TenFootballers() {
  using enum FootballerPositionType;
  std::vector<CardFacts> all{
      Facts("Abelworth", MF, 1, 571, 28, 0), Facts("Tchamba", DF, 2, 664, 38, 1),
      Facts("Hoshikaze", DF, 3, 701, 41, 2), Facts("Ferrowby", MF, 4, 742, 47, 3),
      Facts("Umezaka", MF, 5, 798, 51, 3),   Facts("Brindlow", FW, 6, 846, 55, 4),
      Facts("Okavale", FW, 7, 912, 60, 5),   Facts("Lindvarn", DF, 4, 728, 44, 1),
      Facts("Odunmar", MF, 4, 735, 46, 0),   Facts("Pellwick", GK, 5, 804, 52, 2)};
  for (size_t i = 0; i < all.size(); ++i) all[i].looks = Footballer(i * 7 + 1, i + 1, all[i].position == GK ? kKeeperKit : kHomeKit);
  all[0].looks.reset();   // nobody has met him
  all[1].is_in_deck = all[6].is_in_deck = true;
  all[2].risen_from = 39;
  all[4].is_new = all[6].is_unique = true;
  all[5].points = 180;
  all[7].is_selected = true;
  all[8].pin = CardFacts::Pin::Locked;
  all[8].points = 6;   // under it
  all[9].unavailable = "Injured";
  return all;
}

TEST_P(KitPages, Cards) {
  SetUpCast();
  player.Show("Kit/Cards");
  auto all = TenFootballers();
  for (const char* size : {"L", "M", "S"})
    for (size_t i = 0; i < (*size == 'L' ? 7 : all.size()); ++i)
      player.Find(size + std::to_string(i + 1)).Get<FootballerCard>()->Show(all[i]);
  EXPECT_TRUE(player.Until([&] { return player.Find("S10/Face").Get<Portrait>()->IsShown(); }));
  EXPECT_FALSE(player.Find("S1/Face").Get<Portrait>()->IsShown());
  EXPECT_EQ(player.Read("L7/Total"), "912");
  EXPECT_TRUE(player.Sees("M8/Ring"));
  EXPECT_FALSE(player.Sees("M9/Ring"));
  EXPECT_TRUE(player.Sees("M9/Pin"));
  EXPECT_EQ(player.Read("M9/Points"), "6");
  EXPECT_EQ(player.Read("M10/Veil"), "Injured");
  Save("cards");
}

TEST_P(KitPages, Frame) {
  testing_support::SetUpTables({"items"});
  player.Show("Kit/Frame");
  const int items[] = {2006, 2005, 4, 2011, 4024, 3, 7301, 2013};
  for (int i = 1; i <= 8; ++i) player.Find("Item" + std::to_string(i)).Get<ItemCell>()->Show(items[i - 1], i * 400);
  for (int i = 1; i <= 3; ++i) player.Find("Prize" + std::to_string(i)).Get<ItemCell>()->Show(items[i], i);
  player.Find("Prize1").Get<ItemCell>()->Select(true);
  player.RunSeconds(0.5);
  player.Tap("Full");
  player.RunSeconds(0.5);
  EXPECT_EQ(player.Read("Toast"), "Your squad is full.");
  Save("frame");
  player.RunSeconds(4);
  EXPECT_FALSE(player.Sees("Toast"));
}

// Where a list has more, its edges are shaded.
TEST(Kit, ShadesTheEdgesOfLists) {
  engine::Player player;
  player.Show("Kit/Frame");
  player.RunSeconds(0.3);
  EXPECT_LT(player.Find("Shades/Left").Get<engine::Image>()->color.a, 0.01f);
  EXPECT_GT(player.Find("Shades/Right").Get<engine::Image>()->color.a, 0.9f);
  auto* list = player.Find("Frame/List").Get<engine::ScrollView>();
  list->SetNormalizedPosition({1, 1});
  player.Run(2);
  EXPECT_GT(player.Find("Shades/Left").Get<engine::Image>()->color.a, 0.9f);
  EXPECT_LT(player.Find("Shades/Right").Get<engine::Image>()->color.a, 0.01f);
}

TEST(Kit, IsHeardWhereAScarfComesAndAGaugeGrows) {
  engine::Player player;
  std::map<std::string, engine::SoundRef> clips;
  const auto loading = Sound::GetInstance()->SetupSound(
      [&](const std::string& name) { return clips[name] = engine::LoadSound("sounds/" + name + ".ogg"); });
  while (loading.running()) player.Run();
  const auto is_heard = [&](const char* name) {
    return player.Until([&] {
      return std::ranges::any_of(Sound::GetInstance()->eSeAudio, [&](auto& one) { return one->IsPlaying() && one->Playing() == clips[name]; });
    }, 20);
  };
  player.Show("Kit/ScarfDialog");
  EXPECT_TRUE(is_heard("scarf"));
  player.Show("Kit/Gauge").Get<ExGauge>()->SetPoint(1, 2);
  EXPECT_TRUE(is_heard("stitch"));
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
