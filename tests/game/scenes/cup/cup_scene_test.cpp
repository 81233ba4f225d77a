// Cups as a player has them: signing up, a match and its gifts, and the prizes of a round.
#include "engine/core/json.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/app/match/the_game.h"
#include "game/models/cup_info.h"
#include "game/net/item_requesters.h"
#include "game/net/legacy/requests/cups.h"
#include "game/net/legacy/requests/guild.h"
#include "game/render/fader.h"
#include "game/scenes/career/ceremony/championship_controller.h"
#include "game/scenes/cup/cup_parts.h"
#include "game/scenes/cup/cup_scene.h"
#include "game/session/team_manager.h"
#include "game/stage/cut_scene_chain.h"
#include "game/ui/widgets/ui_button.h"
#include "server/progress.h"
#include "tests/game/scenes/change_club.h"
#include "tests/game/scenes/skipped_match.h"
#include "tests/game/ui/guild/guild_calls.h"
#include "tests/server/phone.h"

namespace game {

struct CupScreen : SkippedMatch {
  void TearDown() override {
    CutSceneChain::EndMatch();
    TheGame::End();
    GrownClub::TearDown();
  }
  // He is elsewhere meanwhile: the open screen would renew itself, while he leaves it.
  void GoTo(std::string_view moment) {
    if (SceneChanger::Instance().GetNowScene() == SceneName::CUP) Enter(SceneName::OTHERS);
    TitleTest::GoTo(moment);
  }
  void GoToLineUpFor(const std::string& cup) {
    Choose(cup);
    ASSERT_TRUE(Comes([this] { return !ask::waiting.is_busy() && player.Read("Next/Content/Text") == "Play"; }));
    player.Tap("Next");
    ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
    player.Tap("Before/Start");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    player.RunSeconds(1);
  }
  void Reenter() {
    Enter(SceneName::OTHERS);   // at home, a new day would begin with its card
    Enter(SceneName::CUP);
  }
  // From the screen before a match to the one after it.
  void PlayMatch() {
    player.Tap("Before/Start");
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    player.RunSeconds(1);
    for (SceneName after : {SceneName::FORMATION, SceneName::MATCH}) {
      player.Tap("Start/Button");
      SkipHalf(after);
      player.RunSeconds(1);
    }
  }
  void Choose(const std::string& cup) {
    for (auto* cell : engine::GameObject::Root().AllBelow<CupCell>(false)) if (cell->name->text == cup) return cell->OnClick();
    FAIL() << "there is no " << cup;
  }
  // Until the screen itself can be used.
  void TakeGifts() { ASSERT_TRUE(Comes([&] { return CloseWindow(), !DialogManager::Instance().IsExistDialogAll(); })); }
  void GoToFirstRound() {   // from the game's start over the sign-up
    GoHome();
    GoTo("2027-01-04 12:00:00");
    Reenter();
    ASSERT_TRUE(Comes([this] { return player.Read("Next/Content/Text") == "Sign up"; }));
    player.Tap("Next");
    ASSERT_TRUE(Comes([] { return DialogManager::Instance().IsExistDialogAll(); }));
    TakeGifts();
    GoTo("2027-01-07 12:00:00");
    Reenter();
    ASSERT_TRUE(Comes([this] { return !ask::waiting.is_busy() && player.Read("Next/Content/Text") == "Play"; }));
  }
  void SkipCeremony(const char* picture) {
    ASSERT_TRUE(Comes([] {
      const auto* ceremony = engine::FindComponent<ChampionshipController>();
      return ceremony && ceremony->State() == ChampionshipController::STATE::A_PART;
    })) << Told();
    player.RunSeconds(2);
    Look(picture);
    player.Tap("Controls/Safe/Skip");
  }
  void CloseWindow() {
    for (const char* window : {"AwardDialog", "LevelUpDialog"})
      if (const std::string ok = std::string(window) + "/Frame/Ok"; player.Sees(ok) && player.Find(ok).GetBelow<UiButton>()->Usable())
        player.Tap(ok);
  }
};

TEST_F(CupScreen, LeadsFromTheEntryThroughAMatchToItsTable) {
  GoHome();
  GoTo("2027-01-04 12:00:00");
  Reenter();
  EXPECT_EQ(Fader::Instance().GetState(), Fader::State::FADE_IN);
  Look("cup_sign_up");
  EXPECT_TRUE(Comes([this] { return player.Read("Next/Content/Text") == "Sign up"; }));
  player.Tap("Next");
  ASSERT_TRUE(Comes([] { return DialogManager::Instance().IsExistDialogAll(); }));
  Look("cup_entry_gift");
  TakeGifts();
  ASSERT_TRUE(Comes([] { return GameStateManager::mCurrentCupData.mPossibilityCup.IsEntry() && !ask::waiting.is_busy(); }));
  Look("cup_entered");
  player.Tap("Safe/Help");
  ASSERT_TRUE(Comes([this] { return player.Sees("SimpleTutorialDialog/Frame/Next"); })) << "what cups are can be read again";
  ASSERT_TRUE(Comes([this] { return !player.Sees("SimpleTutorialDialog"); }));

  GoTo("2027-01-07 12:00:00");
  Reenter();
  Look("cup_round");
  player.Tap("Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  Look("cup_match");
  PlayMatch();
  TakeGifts();
  Look("cup_result");
  player.Tap("Result/Next");
  ASSERT_TRUE(Comes([&] {
    CloseWindow();
    return SceneChanger::Instance().GetNowScene() == SceneName::CUP;
  })) << Told();
  ASSERT_TRUE(IsAt(SceneName::CUP));
  EXPECT_EQ(GameStateManager::mCurrentCupData.mCurrentResult->GetGames(1), 1);
  EXPECT_FALSE(TheGame::Current());
  Look("cup_after_a_match");

  GoTo("2027-01-09 09:00:00");   // whoever hasn't come to the other matches has lost them
  GameStateManager::mCurrentCupData.mSelectCupScheId = 0;   // another day, he hasn't been here yet
  Reenter();
  ASSERT_TRUE(Comes([] { return GameStateManager::mCurrentCupData.mCurrentResult->GetGames(1) == 3; }));
  TakeGifts();
  Look("cup_after_a_round");
  Choose("First Boots Cup");
  ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy(); }));
  Look("cup_every_day");
}

// Left open over midnight, it offers the round that has begun, and no longer one that is over.
TEST_F(CupScreen, KeepsUpWithItsRounds) {
  GoHome();
  GoTo("2027-01-04 12:00:00");
  Sent(std::make_shared<MessageSaveEntryCup>(CupKey{int(CUP_TYPE::PVP_CUP), 272011}));
  GoTo("2027-01-06 23:50:00");
  Reenter();
  TakeGifts();
  const auto can_play = [this] { return player.Find("Next").Get<UiButton>()->Usable(); };
  EXPECT_FALSE(can_play());
  const auto stay_until = [this](std::string_view moment) {
    TitleTest::GoTo(moment);
    Sent(std::make_shared<GetUserItemStacksApiRequester>());   // the phone's own clock has gone on as well
  };
  TitleTest::GoTo("2027-01-06 23:59:50");
  GameTime::device_clock = [clock = GameTime::device_clock] { return clock() + 1.9; };   // the server begins a little later
  EXPECT_TRUE(Comes(can_play));
  stay_until("2027-01-08 22:10:00");
  EXPECT_TRUE(Comes([&] { return !can_play(); }));
}

// Its first answer may put the phone's clock right: that is no new hour to look again for.
TEST_F(CupScreen, AsksOnceWhateverThePhonesClockHasSaid) {
  GoHome();
  int asked = 0;
  ask::developers.hear_of_call = [&](const std::string& call, const std::string&) { asked += call.ends_with("get_possibility_cup"); };
  server->MoveClock(3600);
  Enter(SceneName::CUP);
  player.RunSeconds(2);
  EXPECT_EQ(asked, 1);
  ask::developers.hear_of_call.Forget();
}

TEST_F(CupScreen, LetsWhomAnotherClubHasLentBeginTheMatch) {
  server::Phone(calls, "the neighbour's").Found();
  GoHome();
  GoTo("2027-01-04 12:00:00");
  Reenter();
  GoToLineUpFor("First Boots Cup");
  Team& side = *TeamManager::GetInstance().mPlayerTeam;
  Player* lent = side.GetSubPlayerData(0);
  ASSERT_TRUE(lent->IsHelper());
  const std::string own = std::to_string(GameStateManager::mOwnedFootballerData.mValue().size());
  EXPECT_TRUE(player.Read("Reserves/Head/Count").starts_with(own + "/")) << "he isn't counted among them";
  ASSERT_TRUE(side.ChangePlayer(lent->IsKeeper() ? static_cast<Player*>(side.GetGoalKeeperData()) : side.GetFieldPlayerData(9), lent, false));
  player.Tap("Start/Button");
  SkipHalf(SceneName::FORMATION);
}

// There he sees who may play, and others may lend him somebody.
TEST_F(CupScreen, LeadsWhoeverBreaksTheRulesOfACupToItsLineUp) {
  GoTo("2027-08-23 12:00:00");
  GoHome();
  Await(Network::Ask(std::make_shared<MessageSaveEntryCup>(CupKey{int(CUP_TYPE::PVP_CUP), 272141})));   // for footballers of thirty and over
  GoTo("2027-08-24 12:00:00");
  Reenter();
  TakeGifts();
  GoToLineUpFor("Old Friends Cup");
  Look("cup_line_up_with_rules");
  player.Tap("Start/Button");
  EXPECT_TRUE(Comes([this] { return player.Sees("RegulationError/Frame"); })) << "only there he is held back";
}

TEST_F(CupScreen, LosesNoPressWhileItLooksWhatANewHalfHourHasBrought) {
  GoToFirstRound();
  TitleTest::GoTo("2027-01-07 12:30:04");
  ASSERT_TRUE(Comes([] { return ask::waiting.is_busy(); }));
  engine::FindComponent<CupScene>()->OnClickNext();
  EXPECT_TRUE(IsAt(SceneName::MATCH)) << Told();
}

// Whoever has tried often enough is led to the title, and reads nothing more there.
TEST_F(CupScreen, LeadsToTheTitleOnceWhenNobodyHearsOfKickOff) {
  GoHome();
  GoTo("2027-01-04 12:00:00");
  Reenter();
  GoToLineUpFor("First Boots Cup");
  server->Behave({.only = "start_cup_match", .fail = 500});
  player.Tap("Start/Button");
  ASSERT_TRUE(Comes([this] {
    if (player.Sees("ErrorDialog/Frame/Buttons/Ok")) player.Tap("ErrorDialog/Frame/Buttons/Ok");
    return SceneChanger::Instance().GetNowScene() == SceneName::TITLE;
  })) << Told();
  player.RunSeconds(1);
  EXPECT_EQ(Told(), "");
}

TEST_F(CupScreen, OffersTheDailyCupAgainTomorrow) {
  GoHome();
  GoTo("2027-01-04 12:00:00");
  Sent(std::make_shared<MessageGetCupRankUsers>(CupKey{int(CUP_TYPE::BEGINNER_CUP), 1}, 1, true));
  ChangeClub(*this, [](server::Call& call) {   // last of his group
    call.db.Run("UPDATE progress SET record = json_set(record, '$.place', 4, '$.games', 3, '$.day', 3, '$.result.phase_1_ranking', 4, "
                "'$.result.phase_1_lose', 3, '$.result.phase_1_result_viewed', 1) WHERE kind = ?", int(server::Progress::Cup));
  });
  Reenter();
  TakeGifts();
  Choose("First Boots Cup");
  ASSERT_TRUE(Comes([this] { return !ask::waiting.is_busy() && player.Sees("Table/Head"); }));
  player.RunSeconds(0.5);
  player.Tap("Next");
  EXPECT_TRUE(Comes([&] { return player.Sees("Toasts/Toast") && player.Read("Toasts/Toast").find("begins on 5 Jan") != std::string::npos; }));
  Look("cup_again_tomorrow");
}

TEST_F(CupScreen, TellsWhenItsGroupsAreDrawn) {
  GoHome();
  server->RaiseClubs(12);
  const struct { const char *moment, *cup, *when, *picture; } cases[] = {
      {"2027-01-04 23:40:00", "First Boots Cup", "The groups are drawn on 5 Jan.", "cup_late_in_the_evening"},
      {"2027-03-21 06:00:00", "Harbour Cup: the continent", "The groups are drawn on 21 Mar.", "cup_sign_up_late"}};   // since yesterday
  for (auto& [moment, cup, when, picture] : cases) {
    GoTo(moment);
    Reenter();
    Choose(cup);
    EXPECT_TRUE(Comes([&] { return !ask::waiting.is_busy() && player.Read("Table/None") == when; })) << player.Read("Table/None");
    Look(picture);
  }
}

// As in a league, he meets his opponent, and reads there what he has to wait for.
TEST_F(CupScreen, SaysBeforeTheMatchThatItsPointsHaveYetToComeBack) {
  GoHome();
  GoTo("2027-01-04 12:00:00");
  ChangeClub(*this, [](server::Call& call) { call.db.Run("UPDATE users SET match_point = 0, match_point_at = ?", *ParseDateTime("2027-01-04 12:00:00")); });
  Reenter();
  Choose("First Boots Cup");
  ASSERT_TRUE(Comes([this] { return !ask::waiting.is_busy() && player.Read("Next/Content/Text") == "Play"; }));
  player.RunSeconds(0.5);
  player.Tap("Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  player.RunSeconds(1);
  Look("cup_match_without_points");
  player.Tap("Before/Start");
  EXPECT_TRUE(Comes([this] { return player.Sees("Toast") && player.Read("Toast").find("match points") != std::string::npos; }));
}

// A medal is celebrated before the screen is seen, also a silver one.
TEST_F(CupScreen, BeginsWithTheCeremonyOfAFinal) {
  GoHome();
  GoTo("2027-01-04 12:00:00");
  const auto entry = std::make_shared<MessageSaveEntryCup>(CupKey{int(CUP_TYPE::PVP_CUP), 272011});
  Await(Network::Ask(entry));
  ASSERT_TRUE(entry->mIsSuccess) << Told();
  GoTo("2027-01-07 12:00:00");   // the first round, with its rivals
  Await(Network::Ask(std::make_shared<MessageGetCupRankUsers>(CupKey{int(CUP_TYPE::PVP_CUP), 272011}, 1, true)));
  ChangeClub(*this, [](server::Call& call) {
    std::string lost_final = "'$.round', 4, '$.day', 1, '$.games', 10, '$.wins', 8, '$.place', 2, '$.result.target_phase_id', 2720114";
    for (int round = 1; round <= 4; ++round) {
      const std::string phase = ", '$.result.phase_" + std::to_string(round);
      lost_final += phase + "_ranking', " + (round == 4 ? "2" : "1") + phase + "_win', " + (round == 4 ? "0" : "3") + phase + "_lose', " +
                    (round == 4 ? "1" : "0") + phase + "_draw', 0" + phase + "_point', 0" + phase + "_goal_diff', 0" + phase + "_result_viewed', " +
                    (round == 4 ? "0" : "1");
    }
    call.db.Run("UPDATE progress SET record = json_set(record, " + lost_final + ") WHERE record LIKE '%rivals%'");
    call.db.Run("UPDATE users SET game_point = 999999999");   // more than that no club can hold
  });
  GoTo("2027-01-15 12:00:00");
  SceneChanger::Instance().SceneChange(SceneName::CUP, true);
  bool was_seen = false;
  const auto* ceremony = engine::FindComponent<ChampionshipController>();
  ASSERT_TRUE(Comes([&] {
    was_seen |= SceneChanger::Instance().GetNowScene() == SceneName::CUP && Fader::Instance().GetState() == Fader::State::FADE_IN && !ceremony;
    ceremony = engine::FindComponent<ChampionshipController>();
    return ceremony && ceremony->State() == ChampionshipController::STATE::A_PART;
  })) << Told();
  EXPECT_FALSE(was_seen);
  player.RunSeconds(2);
  Look("cup_silver");
  player.Tap("Controls/Safe/Skip");
  ASSERT_TRUE(Comes([&] { return player.Sees("AwardDialog/Frame"); }));
  Look("cup_silver_prizes");
  player.Tap("AwardDialog/Frame/Ok");   // that was for signing up
  ASSERT_TRUE(Comes([&] { return player.Sees("AwardDialog/Frame") && player.Read("AwardDialog/Frame/Title") != "For you"; }));
  player.RunSeconds(0.5);
  player.Tap("AwardDialog/Frame/Ok");
  ASSERT_TRUE(Comes([&] { return player.Sees("Toasts/Toast"); }));
  EXPECT_TRUE(player.Read("Toasts/Toast").starts_with("No room. In your present box: Club money ×")) << player.Read("Toasts/Toast");
  Look("cup_silver_boxed");
}

// Away for some days, he has missed the end of one round and all of the next.
TEST_F(CupScreen, TellsOfEachRoundThatHasEndedMeanwhile) {
  GoHome();
  GoTo("2027-01-04 12:00:00");
  const CupKey cup{int(CUP_TYPE::PVP_CUP), 272011};
  Sent(std::make_shared<MessageSaveEntryCup>(cup));
  GoTo("2027-01-07 12:00:00");
  Sent(std::make_shared<MessageGetCupRankUsers>(cup, 1, true));
  ChangeClub(*this, [](server::Call& call) {
    call.db.Run("UPDATE progress SET record = json_set(record, '$.games', 3, '$.day', 3, '$.result.phase_1_ranking', 2, "
                "'$.result.phase_1_win', 2, '$.result.phase_1_lose', 1) WHERE kind = ?", int(server::Progress::Cup));
  });
  GoTo("2027-01-11 12:00:00");
  Reenter();
  std::string told;
  ASSERT_TRUE(Comes([&] {
    if (player.Sees("AwardDialog/Frame")) told += player.Read("AwardDialog/Frame/SubTitle") + "|";
    if (told.find("First round") != std::string::npos) return true;
    return CloseWindow(), false;
  })) << told;
  player.RunSeconds(0.5);
  Look("cup_two_rounds");
  EXPECT_NE(told.find("First round: 2nd\nSecond round: 4th"), std::string::npos) << told;
}

TEST_F(CupScreen, SaysWhyAClubCannotSignUp) {
  GoHome();
  const struct { const char *moment, *cup, *why, *picture; int level; } cases[] = {
      {"2027-03-10 12:00:00", "Harbour Cup", "Club level 12 or higher", "cup_for_others", 1},
      {"2027-03-20 06:00:00", "Harbour Cup: the continent", "sign up from 20 Mar", "cup_for_winners_first", 12}};
  for (auto& [moment, cup, why, picture, level] : cases) {
    server->RaiseClubs(level);
    GoTo(moment);
    Reenter();
    Choose(cup);
    ASSERT_TRUE(Comes([this] { return player.Read("Next/Content/Text") == "Sign up"; }));
    player.RunSeconds(0.5);
    player.Tap("Next");
    EXPECT_TRUE(Comes([&] { return player.Sees("Toasts/Toast") && player.Read("Toasts/Toast").find(why) != std::string::npos; })) << cup;
    Look(picture);
  }
}

TEST_F(CupScreen, ShowsAmongWhomItIsPlayedBeyondTheCountry) {
  GoHome();
  server->RaiseClubs(12);
  GoTo("2027-03-20 13:00:00");   // those who have come through their countries are in
  auto entry = std::make_shared<MessageSaveEntryCup>(CupKey{int(CUP_TYPE::PVP_CUP), 272052});
  Await(Network::Ask(entry));
  ASSERT_TRUE(entry->mIsSuccess) << Told();
  GoTo("2027-03-21 13:00:00");
  Reenter();
  ASSERT_TRUE(Comes([] { return DialogManager::Instance().IsExistDialogAll(); }));   // gifts of the entry, which no screen has shown yet
  TakeGifts();
  ASSERT_TRUE(Comes([this] { return player.Sees("Content/Line"); }));   // its table follows
  Look("continental_cup");
  EXPECT_EQ(player.Find("Table/Title/Grade").Get<engine::Image>()->sprite, "Scene/Match/Sprite/Grade06");   // F, the lowest
  EXPECT_FALSE(player.Sees("Content/LineDown")) << "nobody can fall from there";
  ChangeClub(*this, [](server::Call& call) {
    call.db.Run("UPDATE progress SET record = json_set(record, '$.result.target_rank_group', 3) WHERE kind = ?", int(server::Progress::Cup));
  });
  Reenter();
  TakeGifts();
  ASSERT_TRUE(Comes([this] { return player.Sees("Content/LineDown"); }));
  player.Find("Table/List").Get<engine::ScrollView>()->SetNormalizedPosition({0, 0});
  player.Find("Prizes/List").Get<engine::ScrollView>()->SetNormalizedPosition({0, 0});
  player.RunSeconds(0.5);
  Look("continental_cup_in_the_middle");
  player.Find("Prizes/List").Get<engine::ScrollView>()->SetNormalizedPosition({0, 0.6f});
  player.RunSeconds(0.5);
  Look("continental_cup_prizes");
  player.Tap("Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  EXPECT_EQ(player.Find("Before/Grade").Get<engine::Image>()->sprite, "Scene/Match/Sprite/Grade02");
  Look("continental_cup_match");
}

// The quarter ends before all of its matches are played: what they have brought is still there.
TEST_F(CupScreen, KeepsThePrizesOfAQuarterThatIsOver) {
  GoTo("2027-03-31 12:00:00");
  GoHome();
  Reenter();
  Choose("Second Kettle Cup");
  ASSERT_TRUE(Comes([this] { return !ask::waiting.is_busy() && player.Read("Next/Content/Text") == "Play"; }));
  player.Tap("Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  PlayMatch();
  TakeGifts();
  player.Tap("Result/Next");
  ASSERT_TRUE(Comes([&] { return CloseWindow(), SceneChanger::Instance().GetNowScene() == SceneName::CUP; })) << Told();
  GoTo("2027-04-02 12:00:00");
  Reenter();
  Look("cup_last_quarter");
  EXPECT_TRUE(Comes([this] { return player.Sees("AwardDialog/Frame"); }));
  Look("cup_last_quarter_prizes");
}

TEST_F(CupScreen, TellsWhatAMatchOfTheGuildsWeekWasWorth) {
  GoHome();
  auto founding = std::make_shared<MessageGuildSignUp>(MessageGuildSignUp::Founding{
      .guild_name = "The Long Table", .field_uniform = FieldGuildUniformItems{{51000, 52001, 53000}},
      .keeper_uniform = KeeperGuildUniformItems{{56002, 57000, 58000}}, .nationality_id = 3, .language_id = 2, .emblem_guild_item_id = 6039, .guild_stance_id = 1});
  const auto asking = Network::Ask(founding);
  ASSERT_TRUE(Comes([&] { return founding->mIsSuccess; }));
  ChangeClub(*this, [](server::Call& call) {
    call.db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", call.user);
    call.db.Run("UPDATE users SET content_status = 6");   // guilds are for clubs that have played for a while
  });
  GoTo("2027-01-11 12:00:00");
  Reenter();
  Choose("Porridge Week");
  ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy(); }));
  Look("guild_cup");
  player.Tap("Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  Look("guild_cup_match");
  EXPECT_EQ(player.Read("Player/Standing/Score"), "Guild cup score");
  EXPECT_TRUE(player.Sees("Player/Facts/GuildEmblem"));
  PlayMatch();
  EXPECT_TRUE(TheGame::Current()->match.mPlayerTeam->mIsUseGuildUniform);
  ASSERT_TRUE(Comes([&] { return CloseWindow(), player.Sees("GuildScoreEvaluate_New"); }));
  player.RunSeconds(2.5);
  Look("guild_cup_points_come");
  player.Tap("GuildScoreEvaluate_New/Frame/Ok");
  Look("guild_cup_points");
  player.Back();
  player.RunSeconds(0.5);
  Look("guild_cup_result");
  player.Tap("Result/Evaluate");   // once more
  player.RunSeconds(0.5);
  player.Back();
  player.RunSeconds(0.5);
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Result/Next");
  ASSERT_TRUE(Comes([&] { return CloseWindow(), SceneChanger::Instance().GetNowScene() == SceneName::CUP; })) << Told();
  ASSERT_TRUE(IsAt(SceneName::CUP));
  EXPECT_FALSE(GameStateManager::mFieldGuildUniform()) << "that was for this match";
  ASSERT_TRUE(Comes([this] { return player.Read("Table/Matches") == "Match 2 of 10"; }));
  EXPECT_TRUE(player.Read("Bubble/Words").starts_with("Our guild is 1st, with "));
  Look("guild_cup_after_a_match");
  for (float place : {0.5f, 0.0f}) {
    player.Find("Prizes/List").Get<engine::ScrollView>()->SetNormalizedPosition({0, place});
    player.RunSeconds(0.5);
    Look(place > 0 ? "guild_cup_places" : "guild_cup_each_match");
  }
  ChangeClub(*this, [](server::Call& call) {   // nine more
    for (std::string match : {"2nd", "3rd", "4th", "5th", "6th", "7th", "8th", "9th", "10th"})
      call.db.Run("UPDATE progress SET record = json_set(record, ?, 5) WHERE kind = ?", "$.result.day_1_get_points.get_point_" + match,
                  int(server::Progress::GuildCup));
  });
  Reenter();
  ASSERT_TRUE(Comes([this] { return player.Read("Table/Matches") == "Match 10 of 10"; }));
  player.Tap("Next");
  EXPECT_TRUE(Comes([&] { return player.Sees("Toasts/Toast") && player.Read("Toasts/Toast").find("all 10 of today") != std::string::npos; }));
  Look("guild_cup_day_played");

  GoTo("2027-01-20 12:00:00");
  SceneChanger::Instance().SceneChange(SceneName::CUP, true);
  SkipCeremony("guild_cup_medals");
  ASSERT_TRUE(Comes([&] { return player.Sees("AwardDialog/Frame"); }));
  Look("guild_cup_prizes");
  GameStateManager::GotoTitle(false);   // before he has read it
  ASSERT_TRUE(Comes([this] { return GameStateManager::mTitleScene && Title().IsTapStartButtonEnable(); }));
  player.RunSeconds(0.5);
  tour.PressStart();
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  SceneChanger::Instance().SceneChange(SceneName::CUP, true);
  SkipCeremony("guild_cup_medals_again");
  EXPECT_TRUE(Comes([&] { return player.Sees("AwardDialog/Frame"); })) << "he hears of them again";
  TakeGifts();
  Reenter();
  player.RunSeconds(1);
  EXPECT_FALSE(player.Sees("AwardDialog/Frame"));
}

TEST_F(CupScreen, IntroducesTheRivalsGuildBeforeAMatchOfTheWeek) {
  GoHome();
  FoundGuild(*this);
  const int rival = FoundRivalGuild(*this);
  ChangeClub(*this, [=](server::Call& call) {
    call.db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", call.user);
    const std::string week = engine::ToJson(UserGuildCupResult{.week_max_point = 320, .week_total_point = 900});
    call.db.Run("INSERT INTO progress(user_id, kind, id, record) VALUES(?, ?, 2701, ?)", rival, int(server::Progress::GuildCup),
                R"({"result":)" + week + R"(,"victories":0,"defeats":0,"with_goals":0,"clean":0,"is_rewarded":0})");
  });
  GoTo("2027-01-13 12:00:00");
  Reenter();
  Choose("Porridge Week");
  ASSERT_TRUE(Comes([this] { return !ask::waiting.is_busy() && player.Find("Next").Get<UiButton>()->Usable(); }));
  player.RunSeconds(0.5);
  player.Tap("Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  Look("guild_cup_rival");
  EXPECT_TRUE(player.Sees("Opponent/Facts/GuildEmblem"));
  EXPECT_EQ(player.Read("Opponent/Standing/Rank"), "1st");
  EXPECT_EQ(player.Read("Opponent/Standing/Played"), "320 pts");
}

// On the phone's clock it is still the day before.
TEST_F(CupScreen, TellsOfANewDayOfTheGuildsWeekWhoeverPlaysJustAsItBegins) {
  GoHome();
  FoundGuild(*this);
  ChangeClub(*this, [](server::Call& call) { call.db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", call.user); });
  GoTo("2027-01-13 23:57:00");
  Reenter();
  Choose("Porridge Week");
  const auto can_play = [this] { return !ask::waiting.is_busy() && player.Find("Next").Get<UiButton>()->Usable(); };
  ASSERT_TRUE(Comes(can_play));
  player.RunSeconds(0.5);
  server->MoveClock(200);
  player.Tap("Next");
  WaitForText("A new day of the guild cup");
  Look("guild_cup_new_day");
  player.Tap("Ok");
  player.RunSeconds(0.5);
  ASSERT_TRUE(Comes(can_play));
  player.Tap("Next");
  EXPECT_TRUE(IsAt(SceneName::MATCH)) << Told();
}

// On a slow line home still waits for its badges. The first cup's table comes behind them, and after the other one's.
TEST_F(CupScreen, LeadsToTheMatchOfTheCupThatIsChosenAlsoWhenAnotherOnesTableComesLate) {
  GoToFirstRound();
  Choose("First Boots Cup");
  ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy() && GameStateManager::mCurrentCupData.mSelectCupType != CUP_TYPE::PVP_CUP; }));
  Enter(SceneName::OTHERS);
  server->Behave({.only = "get_badge", .delay_ms = 500});
  const auto badges = [] { return Network::Ask(std::make_shared<MessageGetBadge>(1)); };
  badges(), badges(), badges();
  Enter(SceneName::CUP);
  Choose("First Footprint Cup");
  Await(badges());   // behind all others
  player.Tap("Next");
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  EXPECT_EQ(player.Read("Round"), "Birmingham, first round");
}

TEST_F(CupScreen, ForgetsTheWeekOfAGuildThatHasSentTheClubAway) {
  GoHome();
  const int guild = FoundGuild(*this);
  ChangeClub(*this, [](server::Call& call) { call.db.Run("INSERT INTO items(user_id, item_id, cnt) VALUES(?, 104, 30)", call.user); });
  GoTo("2027-01-13 12:00:00");
  Reenter();
  Choose("Porridge Week");
  ASSERT_TRUE(Comes([] { return !ask::waiting.is_busy(); }));
  ChangeClub(*this, [=](server::Call& call) { call.db.Run("DELETE FROM guild_members WHERE guild_id = ?", guild); });
  player.RunSeconds(0.5);
  player.Tap("Next");
  WaitForText("Only members of a guild");
  EXPECT_TRUE(Comes([] {
    return std::ranges::none_of(engine::GameObject::Root().AllBelow<CupCell>(false), [](auto* cell) { return cell->name->text == "Porridge Week"; });
  }));
}

// The button of a refusal may be pressed before the screen has all that it asks for.
TEST_F(CupScreen, IsLeftForHomeWhileItLoads) {
  GoHome();
  SceneChanger::Instance().SceneChange(SceneName::CUP, true);
  ASSERT_TRUE(Comes([] { return SceneChanger::Instance().IsActive(SceneName::CUP); }));
  ask::scenes.go_home();
  EXPECT_TRUE(IsAt(SceneName::TOP));
}

}  // namespace game
