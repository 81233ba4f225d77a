#pragma once
// A grown club that may enter tournaments, and clocks that can be moved: the player's and the server's.
#include "game/app/match/the_game.h"
#include "tests/game/scenes/skipped_match.h"

namespace game {

struct TournamentDays : SkippedMatch {
  void GoHome() {
    GrownClub::GoHome();
    server->RaiseClubs(kLevel);
    GameStateManager::mUserData.mValue()->level = kLevel;
  }
  void MoveTo(const std::string& time) {
    ASSERT_TRUE(Comes([] { return !RpcCall::UnderWay(); }));   // a late reply would turn the phone's clock back
    GoTo(time);
  }
  void Answer(const std::string& question, const std::string& button) {
    WaitForText(question);
    player.Tap("MessageDialog/Frame/Buttons/" + button);
    player.RunSeconds(0.5);
  }
  bool HasCome(SceneName scene) {   // and can be touched
    const bool is_there = IsAt(scene);
    player.Run(3);
    return is_there;
  }
  void PressStart() {
    ASSERT_TRUE(IsAt(SceneName::FORMATION)) << Told();
    player.RunSeconds(1);
    player.Tap("Start/Button");
  }
  // Both halves of a match from its line-up on, without waiting for all scenes, and on from its result.
  void PlayMatch(const std::string& question = "") {
    PressStart();
    if (!question.empty()) Answer(question, "Yes");
    SkipHalf(SceneName::FORMATION);
    PressStart();
    SkipHalf(SceneName::MATCH);
    player.RunSeconds(1);
    if (player.Sees("LevelUpDialog/Frame/Ok")) player.Tap("LevelUpDialog/Frame/Ok"), player.RunSeconds(1);
    own_record = player.Read("Result/Panel/Ours/Record"), their_record = player.Read("Result/Panel/Theirs/Record");
    player.Tap("Result/Next");
  }
  // How a tournament has ended: first below his cup, if he has won it, then from the assistant.
  void HearOfPlace(const std::string& picture, SceneName next) {
    ASSERT_TRUE(HasCome(SceneName::PVP_LEAGUE_FIRST_PLACE_RESULT)) << Told();
    ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame") || player.Sees("Screen/Ok"); }));
    Look(picture);
    if (player.Sees("Screen/Ok")) player.Tap("Screen/Ok");
    ASSERT_TRUE(Comes([this] { return player.Sees("SecretaryDialog/Frame"); }));
    player.RunSeconds(2);
    player.Tap("SecretaryDialog/Frame");
    ASSERT_TRUE(Comes([this] { return !player.Sees("SecretaryDialog/Frame"); }));
    ASSERT_TRUE(HasCome(next)) << Told();
  }

  std::string own_record, their_record;   // as the last match's result has told them

 private:
  static constexpr int kLevel = 5;
};

}  // namespace game
