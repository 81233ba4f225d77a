#include "game/models/owned_footballer_data.h"
#include "game/ui/regulation/regulation_window.h"

#include "tests/game/team/sides.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct RegulationWindows : DialogTest {
  RegulationWindows() : DialogTest({.mode = testing_support::DrawnForPictures()}) {}
  void SetUp() override {
    testing_support::SetUpTables({"game_constants", "regulations", "rarities", "formations", "field_effects",
                                  "field_effect_conditions", "nationalities", "pc_footballers"});
    TextDataManager::Instance().LocalSetup();
  }
  static PvpRegulationData Rules(int id) { return PvpRegulationData(RegulationDataManager::Get(id)); }
  template <class Window> Window& Make(const char* path) { return *player->Show(path).GetBelow<Window>(); }
};

TEST_F(RegulationWindows, TellTheRulesAndWhoIsInTheLineUp) {
  auto& window = Make<RegulationWindow>("Regulation/Window");
  RegulationWindow::Footballers eleven;
  for (int id : testing_team::FootballersOf(FootballerPositionType::MF, 11))
    eleven.push_back(std::make_shared<OwnedFootballerData>(testing_team::Footballer(id)));
  int agreed = 0;
  window.CallRegulationWindow(Rules(23), 1, {engine::kAlways, [&] { ++agreed; }}, eleven);
  player->Run(3);
  Look("regulation");
  EXPECT_TRUE(player->Sees("Content/Rules/Line"));
  EXPECT_TRUE(player->Sees("Content/Pitch/Line"));
  player->Tap("Tabs/LineUp");
  player->Run(3);
  Look("regulation_line_up");
  EXPECT_FALSE(player->Sees("Content/Rules"));
  EXPECT_EQ(player->Read("LineUpPage/Content/Footballer/Name"), eleven[0]->commonData->name);
  player->Back();
  player->Run(2);
  EXPECT_EQ(agreed, 0) << "only OK agrees";

  window.CallRegulationWindow(PvpRegulationData(nullptr), 1, {engine::kAlways, [&] { ++agreed; }});
  player->Run(2);
  Look("regulation_pitch");
  for (const char* gone : {"Tabs", "Content/Rules"}) EXPECT_FALSE(player->Sees(gone)) << gone;
  EXPECT_TRUE(player->Sees("Content/Pitch/Line"));
  player->Tap("Frame/Ok");
  player->Run(2);
  EXPECT_EQ(agreed, 1);
  EXPECT_FALSE(player->Sees("RegulationWindow"));
}

TEST_F(RegulationWindows, TellWhichRulesAreBrokenAndLeadOn) {
  auto& error = Make<RegulationErrorUiPresenter>("Regulation/Error");
  int read = 0;
  const auto errors = Rules(21).CheckRegulation(nullptr, nullptr).ErrorTextList;
  for (int i = 1; i <= 2; ++i) {
    error.Setup({errors.at(0), "Team power 8,000 or less"}, {engine::kAlways, [&] { ++read; }});
    player->Run(3);
    if (i == 1) Look("regulation_error");
    i == 1 ? player->Tap("Frame/Ok") : player->Back();
    player->Run(2);
    EXPECT_EQ(read, i);
    EXPECT_FALSE(player->Sees("RegulationError"));
  }
}

}  // namespace game
