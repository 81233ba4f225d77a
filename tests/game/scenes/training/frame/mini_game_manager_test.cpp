// From the server's word that a training may begin to what its footballer has learnt, whatever comes between.
#include "game/scenes/training/frame/mini_game_manager.h"

#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "game/save/storage.h"
#include "game/session/training_choice.h"
#include "tests/game/scenes/grown_club.h"

namespace game {

struct TrainingFrame : GrownClub {
  void Begin() {
    GoHome();
    BeginPlay();
    ASSERT_TRUE(Comes([this] { return frame->IsPlaying(); })) << Told();
  }
  void BeginPlay() {
    GameStateManager::SelectedTrainingId = 1;
    GameStateManager::mDailyTrainingGameId = 4;
    trained = TrainingChoice::sSelectPlayerInfo = GameStateManager::mOwnedFootballerData.mValue().begin()->first;
    frame = &MiniGameManager::Of(engine::GameObject::Make("Game"));
    frame->SetGame(MiniGameDefine::GAMES::FREE_KICK);
    frame->Reset();
    frame->StartPlay();
  }
  std::pair<int, int> Learnt() const {
    auto& footballer = *GameStateManager::mOwnedFootballerData.mValue().at(trained);
    return {footballer.level, footballer.level_experience};
  }
  engine::Ref<MiniGameManager> frame;
  OwnedFootballerInfo trained;
};

TEST_F(TrainingFrame, TeachesWhoeverWasChosen) {
  Begin();
  const auto before = Learnt();
  frame->Earn({.point = 20, .grade = MiniGameDefine::GRADE::EXELLENT});
  frame->combo->Add(2);
  Look("frame_play");
  frame->StartFinish();
  player.RunSeconds(0.5);
  testing_support::SavePicture(player, "frame_finish");
  ASSERT_TRUE(Comes([this] { return player.Sees("TrainingResult/Frame/OK"); })) << Told();
  Look("frame_result");
  EXPECT_GT(Learnt(), before);
  EXPECT_EQ(TrainingChoice::sPreviousPlayerInfo, trained) << "to be chosen again";
  player.Tap("TrainingResult/Frame/OK");
  EXPECT_TRUE(IsAt(SceneName::DAILY_TRAINING));
}

TEST_F(TrainingFrame, LosesNothingOfTheDayInARestart) {
  server->MoveClock(43200 - std::time(nullptr) % 86400);   // no day ends soon
  Begin();
  const auto before = Learnt();
  frame->Earn({.point = 20, .grade = MiniGameDefine::GRADE::EXELLENT});
  const int total = frame->header->GetTotal();
  server->Behave({.only = "SaveDailyTraining", .fail = 14});
  frame->StartFinish();
  WaitForText("hasn’t reached the club");
  player.Tap("Buttons/Left");
  player.Restart();
  server->Behave({});
  OpenGame();
  tour.GoToClub();
  tour.GoHome();
  EXPECT_EQ(Learnt(), before);
  Enter(SceneName::DAILY_TRAINING);
  ASSERT_TRUE(Comes([] { return GameStateManager::mDailyTrainingTotalPoint > 0; }));
  EXPECT_GT(Learnt(), before) << "what was put off is there";
  BeginPlay();
  EXPECT_EQ(player.Read("Header/Total/Value"), std::to_string(total));
  frame->object().Destroy();
  Enter(SceneName::TOP);
  server->MoveClock(86400);
  Enter(SceneName::DAILY_TRAINING);
  ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
  BeginPlay();
  EXPECT_EQ(player.Read("Header/Total/Value"), "0") << "another day";
}

TEST_F(TrainingFrame, KeepsAResultThatTheServerHasNotGot) {
  Begin();
  const auto before = Learnt();
  frame->Earn({.point = 20, .grade = MiniGameDefine::GRADE::EXELLENT});
  server.reset();
  frame->StartFinish();
  ASSERT_TRUE(Comes([this] { return player.Sees("Dialog_Text"); }));
  Look("frame_unsaved");
  Serve();
  player.Tap("Buttons/Right");
  ASSERT_TRUE(Comes([this] { return player.Sees("TrainingResult/Frame/OK"); })) << Told();
  EXPECT_GT(Learnt(), before);
}

TEST_F(TrainingFrame, SaysThatNothingCanBePutOffOnAFullPhone) {
  Begin();
  server->Behave({.only = "SaveDailyTraining", .fail = 14});
  engine::MakeFolder(Utility::GetDocumentPath() + ".game.sav.new");   // where the file is prepared
  frame->StartFinish();
  WaitForText("hasn’t reached the club");
  player.Tap("Buttons/Left");
  WaitForText("It’s lost if the game ends");
}

TEST_F(TrainingFrame, SendsWhatWasPutOffOnceSomebodyComesToTrainAgain) {
  Begin();
  const auto experience = [this] { return GameStateManager::mOwnedFootballerData.mValue().at(trained)->experience; };
  const int before = experience();
  server->Behave({.only = "SaveDailyTraining", .fail = 14});
  const auto put_off = [this] {
    WaitForText("hasn’t reached the club");
    player.Tap("Buttons/Left");
    player.RunSeconds(0.5);
  };
  constexpr int kGames = 3;
  for (int game = 1; game <= kGames; ++game) {
    for (int i = 0; i < 5; ++i) frame->Earn({.point = 20, .grade = MiniGameDefine::GRADE::EXELLENT});
    frame->StartFinish();
    put_off();
    ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING));
    ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
    player.RunSeconds(0.5);
    EXPECT_EQ(Told(), "") << "later, as he has said";
    if (game == kGames) break;
    BeginPlay();
    put_off();   // it might be his last chance
    ASSERT_TRUE(Comes([this] { return frame->IsPlaying(); })) << Told();
    server->Behave({.only = "SaveDailyTraining", .refuse = game == 1 ? ResultCode::Maintenance : ResultCode::ZqProfileApiErrFailed});
  }
  Enter(SceneName::TOP);
  server->Behave({});
  TrainingChoice::sPreviousPlayerInfo = trained;
  Enter(SceneName::DAILY_TRAINING);
  ASSERT_TRUE(Comes([&] { return experience() >= before + kGames * 200 && !RpcCall::UnderWay(); })) << experience() << " by all games";
  player.RunSeconds(0.5);
  EXPECT_TRUE(player.Read("Chosen/He/Level").starts_with("Lv " + std::to_string(Learnt().first) + " ")) << player.Read("Chosen/He/Level");
}

TEST_F(TrainingFrame, SavesNothingForWhoeverStopsBeforeItsEnd) {
  Begin();
  const auto before = Learnt();
  frame->Earn({.point = 20, .grade = MiniGameDefine::GRADE::EXELLENT});
  frame->StartFinish();
  ASSERT_TRUE(player.Until([this] { return frame->finish->normalized_time() > 0.95; }));
  player.Back();
  player.RunSeconds(0.5);
  player.Tap("Buttons/Left");
  ASSERT_TRUE(IsAt(SceneName::DAILY_TRAINING));
  ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));
  EXPECT_EQ(Learnt(), before) << "his score doesn't count, as he was told";
}

TEST_F(TrainingFrame, StopsTimeWhileThePlayerIsAway) {
  Begin();
  player.Back();
  player.RunSeconds(0.5);
  Look("frame_pause");
  EXPECT_EQ(engine::Clock::time_scale, 0);
  EXPECT_EQ(player.Find("Dialog_Text").GetAbove<engine::Group>()->alpha, 1) << "the question comes all the same";
  player.Tap("Buttons/Right");
  player.RunSeconds(0.5);
  EXPECT_EQ(engine::Clock::time_scale, 1);
  engine::World::Pause(true);
  EXPECT_EQ(engine::Clock::time_scale, 0) << "a call on the phone";
  frame->object().Destroy();
  player.Run(2);
  EXPECT_EQ(engine::Clock::time_scale, 1) << "whoever leaves finds time running";
}

}  // namespace game
