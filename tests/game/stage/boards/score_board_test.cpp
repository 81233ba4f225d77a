// The board after a goal. PICTURES=/some/folder keeps what a player sees.
#include <gtest/gtest.h>

#include "engine/sound/audio_source.h"
#include "engine/testing/player.h"
#include "engine/testing/reading.h"
#include "engine/ui/text.h"
#include "game/data/tables/text_data_manager.h"
#include "game/match/game_result.h"
#include "game/platform/sound.h"
#include "game/stage/boards/result_board.h"
#include "game/stage/boards/score_board.h"
#include "tests/game/stage/two_clubs.h"
#include "tests/support/letters.h"

namespace game {

using engine::GameObject;

struct ScoreBoards : testing::Test {
  void SetUp() override { TextDataManager::Instance().LocalSetup(); }
  engine::Player player{{.mode = engine::Screen::Mode::Offscreen}};
  void Save(const char* name) {
    if (const char* folder = std::getenv("PICTURES")) player.Save(folder + std::string("/ScoreBoard") + name + ".png");
  }
};

TEST_F(ScoreBoards, RollTheNewFigureInAndNameTheScorer) {
  auto* board = player.Show("Match/ScoreBoard").GetBelow<ScoreBoardManager>();
  board->Show({.is_ours = true, .ours = 2, .theirs = 1, .our_name = "Saltmarsh", .their_name = "Copperfield", .scorer = "Okavale",
               .scorers_goals = 2, .minute = 67});
  EXPECT_EQ(player.Read("Ours/Out"), "1");
  player.RunSeconds(0.7);
  Save("Rolls");
  player.RunSeconds(2);
  EXPECT_EQ(player.Read("Ours/In"), "2");
  EXPECT_EQ(player.Read("Theirs/Out"), "1");
  EXPECT_EQ(player.Read("Scorer/Name"), "Okavale");
  Save("Stands");
  board->Show({.is_ours = false, .ours = 2, .theirs = 2});
  player.RunSeconds(1);
  EXPECT_EQ(player.Read("Theirs/In"), "2");
  EXPECT_GT(board->scorer_panel->placement().position.x, 0) << "below the other side";
}

TEST_F(ScoreBoards, ReadWellInTheLettersOfAllCountries) {
  auto* board = player.Show("Match/ScoreBoard").GetBelow<ScoreBoardManager>();
  const auto& clubs = testing_support::kClubs;
  for (size_t i = 0; i < clubs.size(); i += 2) {
    board->Show({.is_ours = true, .ours = 2, .theirs = 1, .our_name = clubs[i].club, .their_name = clubs[i + 1].club, .scorer = clubs[i].club,
                 .scorers_goals = 1, .minute = 12});
    player.RunSeconds(2);
    EXPECT_EQ(engine::WhatReadsBadly(), "") << clubs[i].language;
    Save(clubs[i].language);
  }
}

TEST_F(ScoreBoards, HangUpAScarfForAVictoryAloneAndPlayWhatTheResultIsWorth) {
  SetUpMatchTables();
  auto* sound = Sound::GetInstance();
  const auto setup = sound->SetupSound([](const std::string& name) { return engine::LoadSound("sounds/" + name + ".ogg"); });
  ASSERT_TRUE(player.Until([&] { return !setup.running(); }));
  const auto game = BeginMatch(11);
  GameResult& result = game->match.mGameResult;
  for (auto& [ours, jingle] : {std::pair(1, "sounds/jingle_loss.ogg"), {2, ""}, {3, "sounds/jingle_win.ogg"}}) {
    result.playerTeamScore = ours, result.opposingTeamScore = 2;
    Sound::StopJingle();
    Sound::StopBgm();   // as a goal does, also in the last chance
    auto& page = player.Show("Match/ResultBoard");
    page.GetBelow<ResultBordManager>()->Show(game->match);
    EXPECT_EQ(sound->eJingleAudio->clip, jingle);
    EXPECT_EQ(Sound::IsPlayBgm(), ours == 2);
    player.RunSeconds(1.5);
    EXPECT_EQ(player.Sees("Scarf"), ours > 2);
    Save(ours > 2 ? "Won" : "NotWon");
  }
  TheGame::End();
}

TEST_F(ScoreBoards, LetADifferenceFlyOntoItsNumber) {
  GameObject& page = player.Show("Common/Room");
  auto& number = page.AddChild("Number").Add<engine::Text>();
  auto& effect = page.AddChild("Effect").Add<ScoreChangeEffect>();
  effect.e_Target = &number;
  effect.e_TextFormat = "{0}";
  effect.e_EffectSettings = {{}, {.e_EffetType = ScoreChangeEffect::EffectSetting::Type::Subtract}};
  EXPECT_FALSE(effect.EffectStart(5, 5, 0));
  EXPECT_FALSE(effect.EffectStart(5, 3, 2));
  EXPECT_TRUE(effect.EffectStart(5, 3, 0));
  player.RunSeconds(0.5);
  EXPECT_EQ(number.text, "");
  EXPECT_FALSE(effect.IsEffectEnd());
  player.RunSeconds(0.5);
  EXPECT_EQ(number.text, "5");
  EXPECT_TRUE(effect.EffectStart(2, 5, 1));
  player.RunSeconds(2);
  EXPECT_EQ(number.text, "2");
  EXPECT_TRUE(effect.IsEffectEnd());
  EXPECT_EQ(page.FindBelow("Number(Clone)"), nullptr) << "nothing is left flying";
}

}  // namespace game
