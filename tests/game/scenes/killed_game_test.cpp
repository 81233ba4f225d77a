// The game is killed at each kind of save: the server has done what it was asked, and nobody has heard of it. When the player
// comes back, what he has paid for is there, what he has played counts, and everything can be pressed again.
#include <mutex>
#include <thread>

#include "game/app/career/career_data_manager.h"
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/scenes/training/frame/mini_game_manager.h"
#include "server/database.h"
#include "tests/game/scenes/skipped_match.h"

namespace game {

struct KilledGame : SkippedMatch {
  void TearDown() override {
    SkippedMatch::TearDown();
    engine::ListenToLog({});
  }
  void GoHome() {
    SkippedMatch::GoHome();
    TopScene::Instance()->e_locked->SetActive(false);   // it had opened for a beginner
    engine::ListenToLog([this](engine::LogLevel, std::string_view line) {
      std::lock_guard lock(mutex_);
      log_.append(line).append("\n");
    });
  }
  // The deed ends before the player's next press.
  void KillAt(const std::string& call, const std::function<void()>& deed, bool has_heard = false) {
    Forget(call);
    server->Behave({.only = call, .loses_replies = !has_heard});
    const auto has_to_wait = std::exchange(player.has_to_wait, [this] { return IsAtOrDead([] { return ask::waiting.is_busy(); }); });
    EXPECT_THROW(deed(), std::runtime_error);
    player.has_to_wait = has_to_wait;
    EXPECT_TRUE(IsDone()) << call;
    std::this_thread::sleep_for(std::chrono::milliseconds(1100));   // nobody is back within a second
    ComeBack();
  }
  void Forget(const std::string& call) {
    std::lock_guard lock(mutex_);
    log_.clear();
    wanted_ = call + " SUCCESS";
  }
  bool IsDone() {
    std::lock_guard lock(mutex_);
    return log_.find(wanted_) != log_.npos;
  }
  bool IsAtOrDead(const std::function<bool()>& is_there) {
    if (IsDone()) throw std::runtime_error("killed");
    return is_there();
  }
  void ComeBack() {
    TheGame::End();
    player.Restart();
    server->Behave({});
    OpenGame();
    tour.GoToClub();
    tour.GoHome();
  }

  void Press(std::initializer_list<const char*> buttons) { for (const char* button : buttons) tour.Press(button); }
  void TrainInVain() {
    Press({"Buttons/Training", "Tiles/Daily", "Content/Card", "Single/Start"});
    tour.WaitFor("game", [] {
      auto* frame = engine::FindComponent<MiniGameManager>();
      return frame && frame->IsPlaying();
    });
    auto& frame = *engine::FindComponent<MiniGameManager>();
    frame.Earn({.point = 5});
    frame.StartFinish();
    tour.WaitFor("end", [this] { return IsAtOrDead([] { return false; }); });
  }

  void Earn() {
    server.reset();
    server::Database(folder.path() + "/server.db").Run("UPDATE users SET game_point = 1000, goal_token = 500 WHERE id = ?", GameStateManager::m_userId);
    Serve();
  }

  static const UserData& Club() { return *GameStateManager::mUserData.mValue(); }
  static int64_t Learnt() {   // by all of the squad
    int64_t sum = 0;
    for (auto& [key, footballer] : GameStateManager::mOwnedFootballerData.mValue()) sum += 10000 * footballer->level + footballer->level_experience;
    return sum;
  }
  static int Count(int item) {
    auto& bag = *GameStateManager::mItemStack.mValue();
    auto found = bag.find(item);
    return found == bag.end() ? 0 : found->second.cnt;
  }

 private:
  std::mutex mutex_;
  std::string log_, wanted_;
};

TEST_F(KilledGame, KeepsWhomItHasScoutedAndLinedUp) {
  GoHome();
  Earn();
  const size_t squad = GameStateManager::mOwnedFootballerData.mValue().size();
  KillAt("PlayGacha", [&] { tour.Scout(); });
  EXPECT_EQ(GameStateManager::mOwnedFootballerData.mValue().size(), squad + 1);
  Press({"Buttons/Scout", "Top/Screen/Safe/List/Content/Banner", "Detail/Screen/Safe/Send", "MessageDialog/Frame/Buttons/Yes"});
  tour.WaitFor("reveal", [this] { return player.Sees("Skip"); });
  ComeBack();
  EXPECT_EQ(GameStateManager::mOwnedFootballerData.mValue().size(), squad + 2);

  const auto before = GameStateManager::GetTeamData(1)->user_footballer_id1;
  KillAt("SaveUserTeam", [&] { tour.LineUp(); });
  EXPECT_NE(GameStateManager::GetTeamData(1)->user_footballer_id1, before);
}

TEST_F(KilledGame, KeepsWhatWasPaidFor) {
  GoHome();
  tour.TakeGifts();
  Earn();
  const int points = Club().match_point;
  const int64_t learnt = Learnt();
  KillAt("StartDailyTraining", [&] { tour.Train(); });
  EXPECT_EQ(Club().match_point, points - 1);
  KillAt("SaveDailyTraining", [&] { TrainInVain(); });
  EXPECT_EQ(Club().match_point, points - 1) << "the first was paid and never played";
  EXPECT_GT(Learnt(), learnt);

  const int oranges = Count(2001);
  KillAt("purchase_shop_item", [&] {
    Press({"Status/Tokens", "Upper/Snacks", "List/Content/Cell(Clone)", "ItemDialog/Frame/Buttons/Buy"});
    tour.WaitFor("orange", [this] { return IsAtOrDead([] { return false; }); });
  });
  EXPECT_EQ(Count(2001), oranges + 1);
  EXPECT_EQ(Club().game_point, 1000 - 80);
  KillAt("use_item", [&] { tour.UseBag(); });
  EXPECT_EQ(Count(2001), oranges);
  const int money = Club().game_point;
  KillAt("sell_item", [&] { tour.UseBag(); });
  EXPECT_GT(Club().game_point, money);
}

// A league match that was left after its first half is played to its end without the player.
TEST_F(KilledGame, CountsItsMatchesOnce) {
  GoHome();
  const auto entry = CareerRoad::EnterLeague(CareerLists::League(3000001));
  ASSERT_TRUE(Comes([&] { return entry.finished(); }));
  int day = 0;
  for (auto [call, has_heard] : {std::pair("StartLeagueMatch", true), {"StartLeagueMatch", false}, {"SaveDummyLeagueMatch", false}, {"SaveLeagueMatch", false}}) {
    SCOPED_TRACE(call);
    const int points = Club().match_point;
    KillAt(call, [&] {
      CareerRoad::GetLeagueInfo();
      tour.WaitFor("opponent", [] { return Tour::IsAt(SceneName::MATCH); });
      tour.Press("Before/Start");
      for (SceneName next : {SceneName::FORMATION, SceneName::MATCH}) {
        tour.Press("Start/Button");
        tour.WaitFor("kick-off", [&] { return IsAtOrDead([] { return IsCutScene(SceneChanger::Instance().GetNowScene()); }); });
        SkipHalf(next);
      }
      tour.PressOn([&] { return IsAtOrDead([&] { return player.Sees("Before/Start"); }); });
    }, has_heard);
    const auto standings = CareerRoad::AskForStandings(3000001);
    ASSERT_TRUE(Comes([&] { return standings.finished(); }));
    const auto& result = *CareerDataManager::Instance().mUserCareerLeagueResult;
    EXPECT_EQ(result.win.value_or(0) + result.draw.value_or(0) + result.lose.value_or(0), ++day);
    EXPECT_EQ(Club().match_point, points - 2);
  }
}

}  // namespace game
