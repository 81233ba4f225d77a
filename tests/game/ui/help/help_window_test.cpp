#include "game/ui/help/help_category_manager.h"
#include "game/ui/help/help_window_manager.h"

#include "engine/testing/reading.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct Help : DialogTest {
  Help() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    TextDataManager::Instance().LocalSetup();
  }
  void Open(int page) {
    testing_support::SetUpTables({"help_menus", "help_texts"});   // closing the window lets go of them
    HelpWindowManager::Instance().Open(page);
    player->Run(2);
  }
  std::string Title() { return player->Read("HelpWindow/Frame/Title"); }
};

TEST_F(Help, LeadsFromSubjectsToPagesAndBack) {
  Open(0);
  Look("help");
  EXPECT_EQ(Title(), "Help");
  player->Tap("Top/Team");
  player->Run(2);
  Look("help_list");
  player->Tap("Line-up");
  player->Run(2);
  player->Tap("The line-up");
  player->Run(2);
  Look("help_page");
  EXPECT_EQ(Title(), "The line-up");
  EXPECT_TRUE(player->Sees("Side/Team/Marked")) << "the subject stays marked";
  EXPECT_TRUE(player->Sees("Page/List/Content/Image(Clone)"));
  for (const char* before : {"Line-up", "Team", "Help", "Help"}) {
    if (player->Sees("Frame/Back")) player->Tap("Frame/Back");
    player->Run(2);
    EXPECT_EQ(Title(), before);
  }
  player->Back();
  player->Run(2);
  EXPECT_FALSE(HelpWindowManager::IsExistInstance());
}

TEST_F(Help, OpensAtAPageAndShowsTheSubjectsForAnUnknownOne) {
  for (auto [page, title] : {std::pair{2, "Matches"}, {116, "Reading a card"}, {125, "Scouting"}, {99999, "Help"}}) {
    Open(page);
    Look("help_" + std::to_string(page));
    EXPECT_EQ(Title(), title);
    EXPECT_EQ(engine::WhatReadsBadly(), "");
    player->Tap("Frame/Close");
    player->Run(2);
  }
}

TEST_F(Help, UnfoldsAsOneListToo) {
  testing_support::SetUpTables({"help_menus", "help_texts", "client_edition_groups"});
  auto& list = *player->Show("Help/Accordion").Get<HelpCategoryManager>();
  list.Open(112);
  player->RunSeconds(0.5);
  Look("help_accordion");
  EXPECT_EQ(player->Read("Accordion/Title"), "Attack’s edge");
  EXPECT_TRUE(player->Sees("On the pitch/Head")) << "the way there is open";
  EXPECT_FALSE(player->Sees("Line-up/Head"));
  player->Tap("Skipping ahead/Head");
  player->RunSeconds(0.3);
  EXPECT_TRUE(player->Sees("Skipping ahead/Head/Mark"));
  EXPECT_FALSE(player->Sees("Attack’s edge/Head/Mark"));

  list.object().Destroy();
  player->Run(2);
  player->Show("Help/Accordion").Get<HelpCategoryManager>()->Open(0);
  for (bool is_open : {true, false, true}) {
    player->RunSeconds(0.3);
    player->Tap("Matches/Head");
    player->RunSeconds(0.3);
    EXPECT_EQ(player->Sees("On the pitch/Head"), is_open);
  }
  EXPECT_TRUE(player->Read("Page/List/Content/Text(Clone)").starts_with("Version "));
}

}  // namespace game
