// How a new club is led from one thing to the next, and hears of what opens later.
#include "engine/core/fields.h"
#include "game/data/tables/assistant_tables.h"
#include "game/features.h"
#include "game/net/network_define.h"
#include "game/net/tutorial_event_data.h"
#include "game/save/save_data.h"
#include "game/scenes/top/home_guide.h"
#include "game/session/game_state_manager.h"
#include "game/session/unlock_content_stage.h"
#include "game/ui/guidance/step_presents.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

using Flag = TutorialData::Define::EventFlag;

struct HomeSteps : DialogTest {
  HomeGuide* guide = nullptr;
  std::vector<ask::FooterMenu> open;
  std::function<void()> put_back = ask::menu.lead_to.Remember();
  HomeSteps() {
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    Network::NetworkDefine::Setup();
    guide = &engine::GameObject::Make("Guide").Add<HomeGuide>();
    ask::menu.lead_to = [this](ask::FooterMenu button) { open.push_back(button); };
  }
  ~HomeSteps() override {
    put_back();
    GameStateManager::mUserData.ClearData();
    engine::Preferences::Delete("presents_of_steps");
  }
  void TakePresents() {
    ASSERT_TRUE(player->Until([this] { return player->Sees("SecretaryWindow/Frame/Ok"); }));
    player->Tap("SecretaryWindow/Frame/Ok");
    player->Run(3);
    EXPECT_FALSE(player->Sees("SecretaryWindow"));
  }
  UserData& Club(int step, int stage = 1) {
    auto club = std::make_shared<UserData>();
    club->v260_tutorial_status = step;
    club->content_status = stage;
    GameStateManager::mUserData.UpdateData(club);
    return *club;
  }
};

// What they bring is handed over once, whenever the game is closed.
TEST_F(HomeSteps, BringPresentsOnce) {
  Club(EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED));
  const auto begin = [] { return HandOverStepPresents(); };
  const auto hidden = begin();
  ASSERT_FALSE(hidden.finished());
  Manager().DestroyDialog(DialogCallType::SecretaryWindow);   // before he has seen them
  player->Run(2);
  const auto seen = begin();
  ASSERT_FALSE(seen.finished());
  TakePresents();
  EXPECT_TRUE(begin().finished());
  Club(EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_MATCH_END));
  const auto next = begin();
  EXPECT_FALSE(next.finished());
  TakePresents();
  EXPECT_TRUE(begin().finished());
}

TEST_F(HomeSteps, OpenOneThingAfterTheOther) {
  const std::pair<Flag, ask::FooterMenu> steps[] = {
      {Flag::V260_TUTORIAL_STATUS_CLUB_CUSTOMIZED, ask::FooterMenu::SCOUT},
      {Flag::V260_TUTORIAL_STATUS_PLAY_GACHA, ask::FooterMenu::GAME},
      {Flag::V260_TUTORIAL_STATUS_SAVE_USER_TEAM, ask::FooterMenu::GAME},
      {Flag::V260_TUTORIAL_STATUS_COMPLETE, ask::FooterMenu::NUM}};
  for (auto [step, button] : steps) {
    open.clear();
    Club(EventFlagExtensions::ToID(step));
    guide->SetUpStep();
    if (button == ask::FooterMenu::SCOUT) {
      EXPECT_TRUE(open.empty()) << "she says why first";
      player->Run(2);
      for (int taps = 0; taps < 20 && player->Sees("SecretaryDialog/Frame"); ++taps) {
        player->Tap("SecretaryDialog/Frame");
        player->Run(2);
      }
      EXPECT_TRUE(open.empty()) << "there is something for the club";
      TakePresents();
    }
    EXPECT_EQ(open, std::vector{button}) << engine::EnumName(step);
  }
}

// The server can't be reached: the last step is told again at the next start.
TEST_F(HomeSteps, EndWithThePictureBookAndLockNobodyIn) {
  Club(EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_MATCH_END));
  bool has_ended = false;
  guide->on_tutorial_end = {engine::kAlways, [&] { has_ended = true; }};
  guide->SetUpStep();
  player->Run(3);
  EXPECT_TRUE(open.empty());
  std::string way;
  for (int taps = 0; taps < 40 && open.empty(); ++taps) {
    for (const char* there : {"SecretaryDialog/Frame", "TutorialDescriptionDialog/Frame/Right", "TutorialDescriptionDialog/Frame/Ok",
                              "SecretaryWindow/Frame/Ok"})
      if (player->Sees(there)) {
        const char kind = there[0] == 'T' ? 'b' : there[9] == 'D' ? 'w' : 'p';
        if (way.empty() || way.back() != kind) way += kind;
        player->Tap(there);
        break;
      }
    player->RunSeconds(0.7);
  }
  (void)player->Until([&] { return has_ended; }, 20000);
  EXPECT_EQ(way, "wbpw") << "words, the book, presents, and words";
  EXPECT_EQ(open, std::vector{ask::FooterMenu::NUM});
  EXPECT_TRUE(has_ended);
  EXPECT_TRUE(SaveDataManager::Data().m_TutorialEventData.GetEventFlag(Flag::V260_TUTORIAL_STATUS_COMPLETE));
}

TEST_F(HomeSteps, TellOfWhatHasOpenedSinceTheLogin) {
  UserData& club = Club(EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_COMPLETE), 3);
  UnlockContentStageManager::mAnnounced = 3;
  guide->AnnounceUnlocked();
  EXPECT_FALSE(Manager().IsExistDialogAll());
  club.content_status = 5;
  guide->AnnounceUnlocked();
  EXPECT_FALSE(Manager().IsExistDialogAll()) << "neither arena nor guilds can be entered";
  club.content_status = 6;
  guide->AnnounceUnlocked();
  EXPECT_TRUE(Manager().IsExistDialogAll());
  EXPECT_EQ(UnlockContentStageManager::mAnnounced, 6);

  using Names = std::vector<std::string>;
  GameStateManager::mUserBadge.reset();
  const Names for_all{"MSG_CATEGORY_T_EVENT", "MSG_TOP_MENU_T_CUP"};   // what has a door
  EXPECT_EQ(UnlockContentStageManager::GetUnlockContentNames(1, 6), for_all);
  club.guild_id = 7;
  EXPECT_EQ(UnlockContentStageManager::GetUnlockContentNames(4, 5), Names{"MSG_TOP_MENU_T_GUILD"});
  for (auto [from, to] : {std::pair{0, 3}, {4, 7}, {3, 2}})
    EXPECT_TRUE(UnlockContentStageManager::GetUnlockContentNames(from, to).empty());
  GameStateManager::mUserBadge.reset();
}

// In both languages a button has one name, on itself and in her mouth.
TEST_F(HomeSteps, NameTheButtonThatTheFingerPointsAt) {
  struct Words { const char *words, *button; };
  for (auto [words, button] : {Words{"MSG_TOP_S_FIRST_SCOUT", "MSG_MENU_B_SCOUT"}, {"MSG_TUTORIAL_S_RESTART01", "MSG_MENU_B_SCOUT"},
                               {"MSG_TOP_S_FIRST_MATCH", "MSG_MENU_B_GAME"}, {"MSG_TOP_S_RESERVES", "MSG_MENU_B_TEAM"},
                               {"MSG_TOP_S_TICKET", "MSG_MENU_B_SCOUT"}})
    for (int language : {1, 2}) {
      SaveDataManager::Data().m_languageID = language;
      TextDataManager::Instance().LocalSetup();
      const std::string table = language == 1 ? "assistant_texts.ja.csv" : "assistant_texts.en.csv", name = TextDataManager::Change(button);
      ASSERT_TRUE(AssistantTextsDataManager::Instance().Setup(*engine::ReadFile("content/tables/" + table), 1));
      const std::string said = GameStateManager::GetAssistantMessage(words);
      EXPECT_NE(said.find(name), std::string::npos) << said << " / " << name;
    }
}

}  // namespace game
