// From home to kick-off, as a player goes there.
#include "game/app/game_common_manager.h"
#include "game/app/match/the_game.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/net/user_requesters.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/match/match_scene.h"
#include "game/session/team_manager.h"
#include "game/ui/items/club_look.h"
#include "tests/game/scenes/skipped_match.h"

namespace game {

struct MatchDays : SkippedMatch {
  void GoToLineUp() {
    player.RunSeconds(1);
    player.Tap("Before/Start");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    player.RunSeconds(1);
  }
  void Answer(const std::string& question, const std::string& button) {
    WaitForText(question);
    player.Tap("MessageDialog/Frame/Buttons/" + button);
    player.RunSeconds(0.5);
  }
};

TEST_F(MatchDays, LeadToTheLineUpAndToKickOff) {
  GoToMatch();
  Enter(SceneName::OTHERS);
  CareerDataManager::Instance().m_opponentCareerLeagueResults = {.point = 7, .goal_diff = 3, .win = 2, .lose = 0, .draw = 1};
  Enter(SceneName::MATCH);
  player.RunSeconds(3);   // the captains come
  Look("before_match");
  player.Tap("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  ASSERT_TRUE(Comes([&] { return player.Sees("Start/Button"); }));
  Look("line_up_before_match");
  player.Tap("Left/Oppose");
  player.RunSeconds(1);
  Look("opponents");
  EXPECT_EQ(player.Read("EnemyInfo/Record/Record"), "2W 1D 0L");
  EXPECT_EQ(player.Read("EnemyInfo/Record/Points"), "7 pts");
  EXPECT_EQ(player.Read("EnemyInfo/Record/Difference"), "GD 3");
  const int strength = TeamManager::GetInstance().mOpposingTeam->mTotalParameter;
  EXPECT_EQ(player.Read("EnemyInfo/Power/Total/Number"), GameCommonManager::GetCommaString(strength));
}

TEST_F(MatchDays, SaveAChangedLineUpAndEndWithAResult) {
  GoToMatch();
  GoToLineUp();
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << "the opponents wait";
  GoToLineUp();
  auto& teams = TeamManager::GetInstance();
  const int held = GameStateManager::mUserData.mValue()->match_point;
  const int formation = teams.mPlayerTeam->mFormationID;
  const int other = *std::ranges::find_if(teams.mPlayerTeam->mFormationList, [=](int id) { return id != formation; });
  engine::FindComponent<FormationEditMenu>()->ChangeFormation(other - 1, true);
  player.RunSeconds(1.5);
  ASSERT_NE(teams.mPlayerTeam->mFormationID, formation);

  player.Tap("Start/Button");
  Answer("Save", "Yes");
  Answer("saved", "Ok");
  SkipHalf(SceneName::FORMATION);
  EXPECT_EQ(GameStateManager::mUserData.mValue()->match_point, held - 2);
  EXPECT_EQ(GameStateManager::GetTeamData(1)->formation_id, teams.mPlayerTeam->mFormationID) << "the server has it";

  Look("half_time_without_a_guide");
  player.RunSeconds(1);
  player.Tap("Safe/Title");
  Answer("Give up", "No");
  player.Tap("Start/Button");
  SkipHalf(SceneName::MATCH);
  EXPECT_TRUE(TheGame::Current() && TheGame::Current()->IsOver());
  EXPECT_EQ(GameStateManager::mUserData.mValue()->match_point, held - 2);
}

TEST_F(MatchDays, CanBeLeftAfterAKeyThatCameTooEarly) {
  GoToMatch();
  Enter(SceneName::TOP);
  SceneChanger::Instance().SceneChange(SceneName::MATCH, true);
  ASSERT_TRUE(Comes([] { return SceneChanger::Instance().IsActive(SceneName::MATCH); }));
  player.Run(2);
  ASSERT_TRUE(SceneChanger::Instance().IsSceneChanging());
  engine::FindComponent<MatchScene>()->OnButtonClickBack();
  ASSERT_TRUE(IsAt(SceneName::MATCH));
  player.RunSeconds(0.5);
  player.Back();
  EXPECT_TRUE(Comes([] { return SceneChanger::Instance().GetNowScene() != SceneName::MATCH; }));
}

TEST_F(MatchDays, LeadBackToTheLeaguesWithoutAQuestion) {
  GoToMatch();
  SaveDataManager::Data().career_select_normal_area = 1;   // as he has chosen it on his way
  player.RunSeconds(1);
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::CAREER)) << Told();
  ASSERT_TRUE(Comes([this] { return player.Sees("Entry3000001") && !player.Sees("Lists/Mask"); }));
  Look("back_from_a_match");
  EXPECT_FALSE(player.Sees("MessageDialog")) << "he has just left the match";
}

TEST_F(MatchDays, SayWhyNoMatchIsToBeHad) {
  GoToMatch();
  Enter(SceneName::OTHERS);
  ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));   // a late reply would bring the points back
  auto& club = *GameStateManager::mUserData.mValue();
  club.match_point = club.match_point_over_flow = 0;
  Enter(SceneName::MATCH);
  player.RunSeconds(1);
  player.Tap("Before/Start");
  ASSERT_TRUE(Comes([&] { return player.Sees("Toast"); }));
  Look("no_match_points");
  EXPECT_NE(player.Read("Toast").find("match points"), std::string::npos);
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::MATCH);
}

// The club's page lies over it, out of the chat.
TEST_F(MatchDays, AreThoseOfTheClubAsItsPageHasMadeIt) {
  GoToMatch();
  player.RunSeconds(3);
  Look("before_match_as_it_was");
  Sent(std::make_shared<SaveUserApiRequester>(ClubChanges{.clubName = "Kettle Town"}));
  ClubLook look = ClubLook::Worn();
  look.field.shirt_item_id = 51106;
  Await(SaveLook(look));
  EXPECT_EQ(player.Read("Player/Name"), "Kettle Town");
  player.RunSeconds(3);
  Look("before_match_in_a_new_kit");
}

TEST_F(MatchDays, AndTrainingsCanBeHadAsSoonAsThePointsForThemAreBack) {
  GoToMatch();
  const auto clock = GameTime::device_clock;
  for (auto [screen, button] : {std::pair{SceneName::MATCH, "Before/Start"}, {SceneName::DAILY_TRAINING, "Single/Start"}}) {
    Enter(screen);
    if (screen == SceneName::DAILY_TRAINING) tour.Press("Content/Card");
    ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
    UserData club = *GameStateManager::mUserData.mValue();
    club.match_point = screen == SceneName::MATCH ? 1 : 0;
    club.match_point_over_flow = 0;
    club.seconds_to_recover_match_point = 200;
    GameStateManager::mUserData.UpdateData(GameStateManager::ToShare(club));   // as a reply tells
    EXPECT_FALSE(tour.CanPress(button)) << button;
    GameTime::device_clock = [=] { return clock() + 201; };
    player.RunSeconds(1.5);
    Look("point_is_back_" + std::to_string(int(screen)));
    EXPECT_TRUE(tour.CanPress(button)) << button;
    GameTime::device_clock = clock;
  }
}

TEST_F(MatchDays, CanBeLeftWhereNobodyCame) {
  GoHome();
  using Mode = GameStateManager::GameMode;
  for (Mode mode : {Mode::Career, Mode::Cup, Mode::Guild, Mode::FriendlyMatch, Mode::Arena, Mode::PvpTournament, Mode::Pvp1Day}) {
    GameStateManager::mGameMode = mode;
    CareerDataManager::Forget();
    Enter(SceneName::MATCH);
    player.RunSeconds(1);
    EXPECT_EQ(player.Read("Player/Hometown").starts_with("Team power "), mode == Mode::Guild) << int(mode);
    const bool is_free = mode == Mode::FriendlyMatch || mode == Mode::PvpTournament || mode == Mode::Pvp1Day;
    EXPECT_EQ(player.Sees("Price/Cost"), !is_free) << int(mode);
    player.Tap("Before/Start");
    player.Run(5);
    EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::MATCH) << int(mode);
    GameStateManager::mGameMode = Mode::Top;
    player.Back();
    ASSERT_TRUE(IsAt(SceneName::TOP)) << int(mode) << Told();
  }
}

// A club that tours the road leaves some day.
TEST_F(MatchDays, AskBeforeTheDeadlineAndEndAfterIt) {
  GoToMatch();
  GameStateManager::mIsCareerMatchType = GameStateManager::CareerMatchType::Raid;
  auto& raid = CareerDataManager::Instance().mCareerStatusResponse.mChallengeRaid;
  for (int minutes : {5, -1}) {
    Enter(SceneName::OTHERS);
    raid.emplace().raid_stay_time = FormatDate(int64_t(GameTime::GetCurrentTime()) + 60 * minutes, "yyyy-MM-dd HH:mm:ss");
    Enter(SceneName::MATCH);
    player.RunSeconds(1);
    player.Tap("Before/Start");
    WaitForText(minutes > 0 ? "leaving in a few minutes" : "Time’s up here");
    Look("deadline");
    player.Tap(minutes > 0 ? "MessageDialog/Frame/Buttons/No" : "MessageDialog/Frame/Buttons/Ok");
    player.RunSeconds(1);
    if (minutes > 0) EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::MATCH);
  }
  EXPECT_TRUE(IsAt(SceneName::CAREER));
  GameStateManager::mIsCareerMatchType = GameStateManager::CareerMatchType::Official;
}

}  // namespace game
