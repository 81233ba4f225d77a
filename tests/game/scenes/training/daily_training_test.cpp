// The training ground: who trains, with what, at what cost. With PICTURES=/some/folder its pictures stay there.
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "game/data/say.h"
#include "game/models/owned_footballer_data.h"
#include "game/render/avatar/portrait.h"
#include "game/save/utility.h"
#include "game/scenes/training/daily_training_define.h"
#include "game/scenes/training/training_content_ui.h"
#include "game/session/training_choice.h"
#include "game/team/player.h"
#include "game/ui/menu/menu_footer.h"
#include "game/ui/widgets/scroll/scroll_player_grid_view_control.h"
#include "game/ui/widgets/ui_button.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct DailyTrainings : GrownClub {
  void Open() {
    player.Tap("Buttons/Training");
    Look("training_sheet");
    player.Tap("Sheets/Training/Tiles/Daily");
    ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING)) << Told();
    ASSERT_TRUE(Comes([this] { return player.Sees("Squad/Pick/List/View/Content/Card") && !RpcCall::UnderWay(); }));
    player.RunSeconds(0.5);
  }
  bool CanStart(const std::string& training) { return player.Find(training + "/Start").Get<UiButton>()->Usable(); }
};

TEST_F(DailyTrainings, BeginWithSomebodyWhoCanGrow) {
  GoHome();
  Open();
  Look("training_nobody");
  EXPECT_FALSE(CanStart("Single"));
  player.Tap("Content/Card");
  player.RunSeconds(0.3);
  Look("training");
  const auto chosen = TrainingChoice::sSelectPlayerInfo;
  EXPECT_TRUE(GameStateManager::mOwnedFootballerData.mValue().contains(chosen));
  EXPECT_TRUE(CanStart("Single"));
  EXPECT_TRUE(CanStart("Multiple"));
  player.Tap("HowTo");
  Look("training_how_to");
  player.Tap("Frame/Right");
  player.RunSeconds(1);
  Look("training_how_to_2");
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Multiple/Start");
  ASSERT_TRUE(IsAt(SceneName::FREE_KICK)) << Told();
  EXPECT_EQ(GameStateManager::SelectedTrainingId, DailyTrainingDefine::FREE_KICK_MULTIPLE);
  EXPECT_EQ(TrainingChoice::sSelectPlayerInfo, chosen) << "the game asks who plays";
}

// What a visit and a game leave behind is read by those who mark the way there.
TEST_F(DailyTrainings, AreMarkedUntilOneHasBeenThere) {
  GoHome();
  EXPECT_TRUE(MenuFooterBadges::IsTraining()) << "new clubs score double";
  EXPECT_TRUE(player.Sees("Buttons/Training/Badge"));
  Open();
  EXPECT_FALSE(MenuFooterBadges::IsTraining());
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::TOP));
  EXPECT_FALSE(player.Sees("Buttons/Training/Badge"));

  const auto clock = GameTime::device_clock;
  const double noon = std::floor(clock() / 86400) * 86400 + 43200;
  GameTime::device_clock = [=] { return noon; };
  std::string& played = SaveDataManager::Data().m_DailyTrainingLastPlayed;
  played = Utility::DateText(GameTime::GetCurrentTime());
  TrainingChoice::BeginsNewDay();
  for (auto [hours, is_new] : {std::pair{3, false}, {24, true}}) {
    GameTime::device_clock = [=] { return noon + hours * 3600; };
    EXPECT_EQ(GameTime::IsOtherLoginDay(played), is_new) << hours;
    EXPECT_EQ(TrainingChoice::BeginsNewDay(), is_new) << hours;
  }
  GameTime::device_clock = clock;
}

// A campaign has its word, and whoever hasn't trained yet today his sign: neither hides the other.
TEST_F(DailyTrainings, AreMarkedUntilOneHasPlayedTodayWhateverCampaignRuns) {
  constexpr int64_t kFebruary = 1802260800;   // no campaign runs but that for new clubs
  server->MoveClock(kFebruary - std::time(nullptr));
  GoHome();
  const std::string today = Utility::DateText(GameTime::GetCurrentTime()), word = Say("MSG_TRAINING_T_NEW_CLUBS");
  const struct { std::string played; int level; std::string sign, words; } cases[] = {
      {"", 1, "badge_today", word}, {today, 1, "icon_up", word}, {"", 50, "badge_today", ""}, {today, 50, "", ""}};
  for (auto& each : cases) {
    SaveDataManager::Data().m_DailyTrainingLastPlayed = each.played;
    GameStateManager::mUserData.mValue()->level = each.level;
    player.Tap("Buttons/Training");
    player.RunSeconds(1);
    Look("training_badge" + std::to_string(&each - cases));
    const std::string badge = "Tiles/Daily/SubMenuBadge";
    EXPECT_EQ(player.Sees(badge + "/Icon"), !each.sign.empty()) << &each - cases;
    if (!each.sign.empty()) EXPECT_EQ(player.Find(badge + "/Icon").Get<engine::Image>()->sprite, each.sign);
    EXPECT_EQ(player.Sees(badge + "/Text") ? player.Read(badge + "/Text") : "", each.words);
    player.Back();
    player.RunSeconds(1);
  }
}

// The screen is in sight a moment before its change ends.
TEST_F(DailyTrainings, CanBeLeftAfterAPressThatCameTooEarly) {
  GoHome();
  auto& changer = SceneChanger::Instance();
  changer.SceneChange(SceneName::DAILY_TRAINING, true);
  ASSERT_TRUE(Comes([&] { return changer.GetNowScene() == SceneName::DAILY_TRAINING; }));
  MenuCommon::Instance().OnButtonClickReturn();
  ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING));
  player.Back();
  EXPECT_TRUE(IsAt(SceneName::TOP));
}

TEST_F(DailyTrainings, AreStillThereWhenTheHeaderClosesTheSorting) {
  GoHome();
  Open();
  player.Tap("Pick/Sort");
  player.RunSeconds(0.3);
  ASSERT_TRUE(player.Sees("SortManager"));
  MenuCommon::Instance().OnButtonClickReturn();
  player.RunSeconds(0.5);
  EXPECT_FALSE(player.Sees("SortManager"));
  EXPECT_EQ(SceneChanger::Instance().GetNowScene(), SceneName::DAILY_TRAINING);
  EXPECT_FALSE(SceneChanger::Instance().IsSceneChanging());
}

TEST_F(DailyTrainings, ShowWhomTheyHaveShownAlsoAfterARestart) {
  GoHome();
  Open();
  player.Tap("Pick/LineUp/Reserves");
  player.RunSeconds(0.3);
  SaveDataManager::Load();
  EXPECT_EQ(SaveDataManager::Data().m_PlayerSortSettingPlayerList.mLineupFilter, PlayerSort::Define::ELineupFilter::ReservePlayer);
}

// The chat leads to other clubs from here, too.
TEST_F(DailyTrainings, TeachWhoeverIsShownAfterAVisitToAnotherClub) {
  GoHome();
  Open();
  player.Tap("Content/Card");
  player.RunSeconds(0.3);
  const auto chosen = TrainingChoice::sSelectPlayerInfo;
  ask::club.open_other(7);
  ASSERT_TRUE(Comes([this] { return player.Sees("ClubInformation/Window"); })) << Told();
  player.RunSeconds(0.5);
  player.Tap("Basic/LineUp");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
  player.Back();
  ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING)) << Told();
  EXPECT_TRUE(CanStart("Single"));
  EXPECT_EQ(TrainingChoice::sSelectPlayerInfo, chosen);
}

// And to the club's own page, where one dresses.
TEST_F(DailyTrainings, WearTheKitThatTheClubHasChosenMeanwhile) {
  GoHome();
  Open();
  player.Tap("Content/Card");
  player.RunSeconds(0.3);
  auto& club = *GameStateManager::mUserData.mValue();
  club.field_uniform_items.shirt_item_id = 51106;
  club.UpdateWorkUniform();
  GameStateManager::UpdateUserUniform();
  for (auto* card : {"Content/Card", "Chosen/He/Card"})
    EXPECT_EQ(player.Find(card).GetBelow<Portrait>()->kit(), GameStateManager::GetFeildPlayerBodyTexture(false)) << card;
  Look("training_in_a_new_kit");
}

TEST_F(DailyTrainings, StayWhereTheSquadWasScrolledToWhenTheServerAnswers) {
  GoHome();
  server->Behave({.only = "GetUserTeam", .delay_ms = 3000});
  Enter(SceneName::DAILY_TRAINING);
  player.RunSeconds(0.5);
  player.Drag("Content/Card", engine::Vec2{0, 200});
  player.RunSeconds(1);
  const auto place = [this] { return player.Find("List/View/Content").placement().position.y; };
  const float before = place();
  ASSERT_GT(before, 100);
  ASSERT_TRUE(RpcCall::UnderWay());
  ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
  player.RunSeconds(0.5);
  EXPECT_EQ(place(), before);
}

TEST_F(DailyTrainings, FindWhoeverHasTrainedLast) {
  GoHome();
  Open();
  const auto list = engine::FindComponent<ScrollPlayerGridViewControl>();
  const auto last = list->GetPlayer(list->mLength() - 1)->mOwnedFootballerInfo;
  Enter(SceneName::TOP);
  TrainingChoice::sPreviousPlayerInfo = last;   // as after a game
  server.reset();                               // the squad that it would tell of is shown anew
  Enter(SceneName::DAILY_TRAINING);
  EXPECT_EQ(TrainingChoice::sSelectPlayerInfo, last);
  Look("training_again");
  EXPECT_LT(player.Find("Pick/List/View").Get<engine::ScrollView>()->NormalizedPosition().y, 0.1f) << "where his card is";
}

}  // namespace game
