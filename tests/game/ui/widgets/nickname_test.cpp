// Titles of clubs: how they stand in their row, and the list to choose from.
#include "engine/ui/text.h"
#include "game/data/tables/small_tables.h"
#include "game/ui/dialogs/choice_nickname_window.h"
#include "game/ui/widgets/nickname_panel.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

using Alignment = NickNamePanel::NickNameAlignment;

struct NickNames : DialogTest {
  NickNames() : DialogTest({.mode = testing_support::DrawnForPictures()}) { testing_support::SetUpTables({"nicknames"}); }
  static MasterRow<NickNameData> Title(bool with_icon) {
    for (auto& title : NickNameDataManager::AllDataToArray()) if ((title->icon_type > 0) == with_icon) return title;
    return nullptr;
  }
};

TEST_F(NickNames, StandBesideTheirPicture) {
  auto& panel = *player->Show("Widgets/NickName").GetBelow<NickNamePanel>();
  const auto edges = [&] {   // of the text, within the panel's 400
    player->Run(2);
    const auto& text = panel.eNameText->object();
    const float left = text.LocalPosition().x + text.LocalRect().x;
    return std::pair(left + 200, left + text.RectSize().x + 200);
  };
  const float icon = panel.eIconImage->RectSize().x + panel.ePadding;

  panel.Init(Title(true));
  EXPECT_TRUE(player->Sees("NickName/Text/Icon"));
  EXPECT_FLOAT_EQ(edges().first, icon);
  panel.SetAlignment(Alignment::RIGHT, false);
  EXPECT_FLOAT_EQ(edges().second, 400);
  panel.SetAlignment(Alignment::CENTER, false);
  EXPECT_NEAR(edges().first - icon, 400 - edges().second, 0.01f) << "both together stand in the middle";
  panel.SetAlignment(Alignment::LEFT, true);
  EXPECT_FLOAT_EQ(edges().first, 0) << "the picture hangs out";

  panel.Init(Title(false), false, Alignment::LEFT);
  EXPECT_FALSE(player->Sees("NickName/Text/Icon"));
  EXPECT_FLOAT_EQ(edges().first, 0);
  panel.SetData("A title that is a good deal longer than the place that it has got", 3);
  panel.SetAlignment(Alignment::LEFT, false);
  EXPECT_FLOAT_EQ(edges().second, 400);
  panel.Init(nullptr);
  EXPECT_EQ(player->Read("NickName"), TextDataManager::Change("MSG_COMMON_T_HYPHEN"));
  EXPECT_FALSE(player->Sees("NickName/Text/Icon"));
}

TEST_F(NickNames, AreChosenFromThoseThatTheClubOwns) {
  auto& window = *player->Show("Common/GUI/ChoiceNickNameWindow").GetBelow<ChoiceNickNameWindow>();
  window.OpenWindow();
  window.SetTitle(ChoiceWindow::TitleType::CLUB_NICKNAME);
  window.SetSubTitle(TextDataManager::Change("MSG_TITLESELECT_T_SUBTITLE"));
  window.Add(Title(false)->id);
  for (auto& title : NickNameDataManager::AllDataToArray()) if (title->icon_type > 0) window.Add(title->id);
  Look("choose_title");
  player->Tap(Title(true)->text);
  EXPECT_TRUE(window.IsEnd() && !window.IsCancel());
  EXPECT_EQ(window.GetSelectedIndex(), 1);
}

}  // namespace game
