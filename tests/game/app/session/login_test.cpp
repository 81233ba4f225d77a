// A login fills the session with the club that the server has founded.
#include "game/models/owned_footballer_data.h"
#include "tests/game/app/session/club.h"

#include <sstream>

#include "game/net/user_requesters.h"

namespace testing_session {

struct Login : ClubTest {};

static std::string Print(const OwnedFootballerData& one) {
  std::ostringstream line;
  line << one.commonData->name << ", level " << one.level << ", total " << one.GetTotal() << ":";
  for (int ability : {one.AbilityFinish(), one.AbilityHeading(), one.AbilityControl(), one.AbilityAssist(),
                      one.AbilityVision(), one.AbilityDeffense(), one.AbilityTackle(), one.AbilityKickPower(),
                      one.AbilityKickAccuracy(), one.AbilitySpeed(), one.AbilityToughness(), one.AbilityStamina(),
                      one.AbilitySaving(), one.AbilityJump(), one.AbilityPositioning(), one.AbilityReaction(),
                      one.AbilityCoaching()})
    line << " " << ability;
  return line.str() + "\n";
}
static std::string Print(const TeamData& deck) {
  int total = 0, places = 0;
  for (auto& place : {deck.user_footballer_id1, deck.user_footballer_id2, deck.user_footballer_id3,
                      deck.user_footballer_id4, deck.user_footballer_id5, deck.user_footballer_id6,
                      deck.user_footballer_id7, deck.user_footballer_id8, deck.user_footballer_id9,
                      deck.user_footballer_id10, deck.user_footballer_id_keeper}) {
    auto footballer = place ? GameStateManager::SearchOwnedFootballerData(OwnedFootballerType::Pc, *place) : nullptr;
    if (!footballer) continue;
    ++places;
    total += footballer->GetTotal();
  }
  std::ostringstream line;
  line << "Deck " << deck.deck_num << ", formation " << deck.formation_id << ": " << places << " on the pitch, total "
       << total << "\n";
  return line.str();
}
static std::string PrintClub() {
  std::string club = GameStateManager::mUserData.mValue()->club_name + "\n";
  for (auto& deck : GameStateManager::GetAllTeamData()) club += Print(*deck);
  for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue()) club += Print(*footballer);
  return club;
}

TEST_F(Login, BringsTheSameClubOnEveryRun) {
  std::string first;
  for (int run = 0; run < 2; ++run) {
    engine::TemporaryFolder other_folder;
    server::LocalServer other({.data = other_folder.path()});
    ConnectTo(other.calls_address());
    Found();
    GameStateManager::StartGame(LogIn());
    const std::string club = PrintClub();
    if (run == 0) std::cout << (first = club);
    EXPECT_EQ(club, first);
    EXPECT_GE(GameStateManager::mOwnedFootballerData.mValue().size(), 19u);
    EXPECT_EQ(GameStateManager::GetTeamData(GameStateManager::GetCurrentMainDeckNum())->main_deck_flag, 1);
  }
}

TEST_F(Login, BringsBackWhichGuidesWereShown) {
  Found();
  Wait(std::make_shared<SaveUserApiRequester>(ClubChanges{.gameStatus = 0b1001}));
  SaveDataManager::Data().m_TutorialEventData = {};   // another phone
  GameStateManager::StartGame(LogIn());
  EXPECT_EQ(SaveDataManager::Data().m_TutorialEventData.m_FirstFlag[0], 0b1001u);
}

TEST_F(Login, IsFollowedByNewsOfTheClubUntilTheGameEnds) {
  Found();
  GameStateManager::StartGame(LogIn());
  ASSERT_TRUE(GameStateManager::mUserData.mValue()->clubLevelData) << "screens show what its level allows";
  Wait(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubName = "Tea Urn Wanderers"}));
  EXPECT_EQ(GameStateManager::mUserData.mValue()->club_name, "Tea Urn Wanderers");
  EXPECT_EQ(GameStateManager::mUserData.mPrevValue()->club_name, "Tea Urn Rovers");

  auto late = Ask(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubName = "Tea Urn Rovers"}));
  GameStateManager::ExitGame(true);
  RunFrames(late);
  EXPECT_FALSE(GameStateManager::mUserData.mValue()) << "a late reply fills nothing";
}

}  // namespace testing_session
