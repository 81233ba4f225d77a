// Whoever minds the office has one face, one name and one voice.
#include "engine/ui/image.h"
#include "game/data/date_text.h"
#include "game/session/game_state_manager.h"
#include "game/start/joins/joins.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/widgets/assistant_picture.h"
#include "tests/game/ui/dialogs/stage.h"
#include "tests/support/real_tables.h"

namespace game {

struct Office : DialogTest {
  const std::function<double()> clock = GameTime::device_clock;
  Office() : DialogTest({.mode = testing_support::DrawnForPictures()}) {
    JoinFeatures();
    testing_support::SetUpTables();
    TextDataManager::Instance().LocalSetup();
    SetClub("Tea Urn");
  }
  static void SetClub(const std::string& name) {
    auto club = std::make_shared<UserData>();
    club->club_name = name;
    club->assistant_item_id = 8001;
    GameStateManager::mUserData.UpdateData(club);
  }
  ~Office() override {
    GameTime::device_clock = clock;
    GameStateManager::mUserData.ClearData();
  }
};

TEST_F(Office, IsLentToOneOfTheOthersForAWeek) {
  struct Week { const char *day, *picture, *name, *words; };
  for (auto [day, picture, name, words] : {Week{"2027-03-20 12:00:00", "penhale", "Mrs Penhale", "kettle"},
                                           {"2027-04-03 12:00:00", "kit_manager", "Dede", "washing"},
                                           {"2027-11-03 12:00:00", "analyst", "Kusunoki", "checked twice"}}) {
    GameTime::device_clock = [now = double(*ParseDateTime(day))] { return now; };
    engine::GameObject& shown = player->Show("Common/Assistant");
    player->Run(2);
    EXPECT_EQ(shown.Get<AssistantPicture>()->body->sprite, picture + std::string("_art"));
    EXPECT_EQ(AssistantName(), name);
    const std::string said = GameStateManager::GetAssistantMessage("MSG_TOP_S_QUIET");
    EXPECT_NE(said.find(words), std::string::npos) << said;
    AssistantSays("MSG_TOP_S_QUIET", [] {});
    Look("assistant_" + std::string(picture));
    Manager().AllClose();
    shown.Destroy();
    player->Run(2);
  }
}

TEST_F(Office, IsMrsPenhalesWhileAClubIsFounded) {
  GameTime::device_clock = [] { return double(*ParseDateTime("2027-04-03 12:00:00")); };   // Dede's week
  SetClub("");
  engine::GameObject& shown = player->Show("Common/Assistant");
  player->Run(2);
  EXPECT_EQ(shown.Get<AssistantPicture>()->body->sprite, "penhale_art") << "she says who she is";
}

}  // namespace game
