// A new club's first match: from home to kick-off, at half time, and home again. Somebody leads it all the way.
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/app/match/the_game.h"
#include "game/net/tutorial_event_data.h"
#include "game/scenes/formation/formation_edit_menu.h"
#include "game/scenes/formation/tutorial/guiding_finger.h"
#include "tests/game/scenes/match_goer.h"

namespace game {

using Flag = TutorialData::Define::EventFlag;

struct FirstMatch : MatchGoer {
  void ReachStep(Flag flag) {
    auto& tutorial = SaveDataManager::Data().m_TutorialEventData;
    tutorial.SetEventFlag(flag);
    tutorial.SendUserSaveData({});
    ASSERT_TRUE(Comes([&] { return tutorial.IsEndSendUserSaveData(); }));
  }
  bool IsTalking() const { return player.Sees("SecretaryDialog/Frame"); }
  void Listen() {   // until she has nothing more to say
    ASSERT_TRUE(Comes([&] { return IsTalking(); }));
    while (player.Until([&] { return IsTalking(); }, 30)) {
      player.Tap("SecretaryDialog/Frame");
      player.Run(3);
    }
  }
  GuidingFinger& Finger() { return *engine::FindComponent<GuidingFinger>(); }
  // Does what the finger shows.
  void FollowFinger() {
    ASSERT_TRUE(Comes([&] { return player.Sees("Finger/Drag") && !IsTalking(); }));
    player.RunSeconds(0.5);
    const engine::Vec3 from = Finger().frames.front()->WorldPosition(), to = Finger().frames.back()->WorldPosition();
    player.Drag(source_, engine::Vec2{to.x - from.x, to.y - from.y});
    player.RunSeconds(0.5);
  }
  std::string source_;
};

TEST_F(FirstMatch, IsLedToKickOffAndThroughHalfTime) {
  OpenGame();
  tour.GoToClub();
  Listen();
  ReachStep(Flag::V260_TUTORIAL_STATUS_PLAY_GACHA);
  CareerDataManager::Forget();
  const auto entry = CareerRoad::EnterLeague(CareerLists::League(3000001));
  ASSERT_TRUE(Comes([&] { return entry.finished(); }));
  CareerRoad::GetLeagueInfo();
  ASSERT_TRUE(IsAt(SceneName::MATCH)) << Told();
  Listen();
  Look("first_match");
  player.Tap("Before/Start");
  ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();

  Listen();
  Look("first_line_up");
  player.Tap("Reserves/Head");
  source_ = "Reserves/List/View/Content/Panel";
  player.Run(10);
  Look("first_exchange");
  FollowFinger();
  player.Tap("Reserves/Head");
  Listen();
  Look("first_kick_off");
  player.Tap("Start/Button");
  SkipHalf(SceneName::FORMATION);

  Listen();   // tired legs
  Look("half_time_exchange");
  source_ = "Bench/Grid/B1";
  FollowFinger();
  Listen();
  Look("half_time");
  player.Tap("Start/Button");
  SkipHalf(SceneName::MATCH);
  Listen();
  Look("after_first_match");
  player.Tap("Result/Next");
  ASSERT_TRUE(IsAt(SceneName::TOP)) << Told();
  EXPECT_EQ(GameStateManager::TutorialStatus(), EventFlagExtensions::ToID(Flag::V260_TUTORIAL_STATUS_MATCH_END));
  EXPECT_FALSE(TheGame::Current());
  EXPECT_EQ(engine::ErrorsLogged(), 0) << engine::LastError();
}

}  // namespace game
