// A match that was decided, as its scenes show it. PICTURES=/some/folder keeps a picture of each chance's shot.
#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/motion/animator.h"
#include "engine/render/body.h"
#include "engine/scene/scenes.h"
#include "engine/testing/player.h"
#include "engine/ui/text.h"
#include "game/app/match/the_game.h"
#include "game/data/scene_name.h"
#include "game/data/tables/finish_pattern_tables.h"
#include "game/data/tables/text_data_manager.h"
#include "game/match/chance_skills.h"
#include "game/stage/boards/ability_board.h"
#include "game/stage/cut_scene.h"
#include "game/stage/effects/effect_emitter.h"
#include "game/stage/player_body.h"
#include "game/stage/side_bodies.h"
#include "game/stage/stadium_manager.h"
#include "tests/game/stage/two_clubs.h"

namespace game {

using engine::GameObject;
using Role = FinishPattern::PlayerRole;

struct MatchOnStage : testing::Test {
  void SetUp() override {
    SetUpMatchTables();
    TextDataManager::Instance().LocalSetup();
    player.frame_seconds = engine::World::kFixedSeconds;
    engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
    match = &BeginMatch(11)->match;
    match->PlayHalf();
    GameObject& home = GameObject::Root().AddChild("Footballers");
    for (auto& side : {match->mPlayerTeam, match->mOpposingTeam}) MakeBodies(*side, home.AddChild("Side"));
    CutScene::lead_on = [this](CutScene&, CutScene::Next) { ended = true; };
  }
  void TearDown() override {
    CutScene::lead_on.Forget();
    TheGame::End();
    GameStateManager::mGameMode = GameStateManager::GameMode::None;
    StadiumManager::DestroyStadium();
  }
  CutScene& Open(SceneName scene) {
    player.Open(std::string(SCENE_NAME_TBL[static_cast<int>(scene)]));
    auto* director = engine::FindComponent<CutScene>(true);
    director->object().SetActive(true);
    return *director;
  }
  CutScene& Show(int chance) {
    TheGame::Current()->mPlayingChanceIndex = chance;
    const int pattern = match->mGameResult.FirstHalfResults[chance]->mFinishPatternId;
    SceneName scene = SceneName::INVALID;
    EXPECT_TRUE(engine::FromName(match->rules().finish_patterns.Find(pattern)->scene_name, scene));
    return Open(scene);
  }
  engine::Player player{{.mode = std::getenv("PICTURES") ? engine::Screen::Mode::Offscreen : engine::Screen::Mode::None}};
  Match* match = nullptr;
  bool ended = false;
};

// Of those who hold their heads: a mouth that is bent, and one that isn't yet.
struct Faces {
  int sad = 0, calm = 0;
  void Look() {
    for (auto* footballer : GameObject::Root().AllBelow<PlayerBody>(false)) {
      auto* animator = footballer->GetAnimation();
      if (!footballer->IsVisible() || !animator || !animator->IsIn("Decline")) continue;
      auto* body = footballer->object().GetBelow<engine::BodyView>();
      ++(body->ChangeMaterial(body->FindMaterial("head")).bends[1].strength > 0.05f ? sad : calm);
    }
  }
};

TEST_F(MatchOnStage, IsPlayedByThoseWhoDecidedItAndTellsTheirFigures) {
  Faces faces;
  for (int i = 0; i < GameResult::kChances; ++i) {
    CutScene& scene = Show(i);
    const FinishPattern& chance = *match->mGameResult.FirstHalfResults[i];
    SCOPED_TRACE(scene.type().name);
    EXPECT_EQ(scene.mResult, chance.mResult);
    ASSERT_TRUE(scene.mShooter);
    EXPECT_EQ(scene.mShooter->Get<PlayerBody>()->GetPlayer().get(), chance.GetPlayer(chance.mShooterId));
    EXPECT_EQ(player.Read("Player Team"), match->mPlayerTeam->m_ShortTeamName);
    ended = false;
    std::string told, said;
    int rate = 0;
    for (double end = engine::Clock::scaled + 20; !ended && engine::Clock::scaled < end; player.Run()) {
      for (auto* board : GameObject::Root().AllBelow<ShowingParameter>(false)) told += board->ePlayerName->text + "\n";
      said = std::max(said, player.Read("Commentary"));
      faces.Look();
      if (scene.boards.mSuccessRateNumber) rate = scene.boards.mSuccessRateNumber;
      if (std::getenv("PICTURES") && scene.mProgress != CutScene::Progress::Level1 && engine::Clock::frame % 50 == 0)
        player.Save(std::getenv("PICTURES") + std::string("/Match") + std::to_string(i) + "_" + std::to_string(engine::Clock::frame) + ".png");
    }
    EXPECT_TRUE(ended);
    EXPECT_NE(told.find(chance.GetPlayer(chance.mShooterId)->mName), told.npos) << told;
    int edge = 0;   // as the last step has left it
    for (int margin : chance.mStepMargins) if (margin != 0) edge = margin;
    EXPECT_EQ(rate, edge);
    EXPECT_TRUE(said != "" && said.find("MSG_") == said.npos) << said;
    engine::Scenes::UnloadAll();
  }
  EXPECT_GT(faces.sad, 2 * faces.calm) << "nobody smiles when he has missed";
}

// Whoever skips a scene in the middle of a skill.
TEST_F(MatchOnStage, TakesNoSkillAlongToTheNextScene) {
  bool has_shone = false;
  for (int i = 0; i < GameResult::kChances; ++i) {
    Show(i);
    ended = false;
    const bool shines = player.Until([this] { return ended || engine::FindComponent<EffectEmitter>(); }, 1000) && !ended;
    player.RunSeconds(0.3);
    engine::Scenes::UnloadAll();
    if (!shines) continue;
    has_shone = true;
    Show((i + 1) % GameResult::kChances);
    player.Run(2);
    EXPECT_FALSE(engine::FindComponent<EffectEmitter>()) << "nobody shines, and no ball that has gone";
    engine::Scenes::UnloadAll();
  }
  EXPECT_TRUE(has_shone);
}

TEST_F(MatchOnStage, HasBothTakersAtAFreeKickWhicheverOfThemShoots) {
  using enum FinishPattern::ShotType;
  FinishPattern& chance = *match->mGameResult.FirstHalfResults[0];
  chance.mFinishPatternId = FinishPatternsData::ShortRange_FreeKick;
  chance.mResult = FinishPattern::Result::ShotSaved;
  chance.mShooterId = Team::MemberID(chance.OffenceTeam()->GetFieldPlayerData(9));
  chance.mSecondFreeKickerId = Team::MemberID(chance.OffenceTeam()->GetFieldPlayerData(8));
  TheGame::Current()->mPlayingChanceIndex = 0;
  for (auto shot : {ShortRangeFK, FreeKick}) {
    SCOPED_TRACE(engine::EnumName(shot));
    chance.mShotType = shot;
    chance.mIsSecondKickersShot = shot == FreeKick;
    CutScene& scene = Open(SceneName::SHORTRANGE_FREEKICK);
    player.RunSeconds(0.5);
    for (Role role : {Role::Shooter, Role::SecondFreeKicker}) {
      const auto taker = scene.GetRoleObject(role);
      ASSERT_TRUE(taker) << engine::EnumName(role);
      EXPECT_EQ(taker->Get<PlayerBody>()->GetPlayer().get(), chance.GetPlayer(chance.GetRolePlayerId(role)));
      EXPECT_TRUE(player.Until([&] { return taker->Get<PlayerBody>()->IsVisible(); }, 100)) << "he may still be in the making";
    }
    engine::Scenes::UnloadAll();
  }
}

// A foul ends one attack, and leads to another one with an edge of its own. No skill is shown any more, but both sides had theirs.
TEST_F(MatchOnStage, TellsTheEdgeOfAFoulAndOfTheKickThatItLeadsTo) {
  using enum FinishPatternsData::FinishPatternId;
  FinishPattern& chance = *match->mGameResult.FirstHalfResults[0];
  chance.mShotType = FinishPattern::ShotType::ShortRangeFK;
  chance.mResult = chance.mPKResult = chance.mIndirectFKResult = FinishPattern::Result::ShotSaved;
  for (Role role : {Role::LastPasser, Role::LastPasserOpponent}) chance.SetRoleFoulScenePlayer(role, chance.GetRolePlayerId(role));
  chance.mSuccessRateLogs = {};
  chance.mSuccessRateLogs[1] = {.m_AttackPower = 90, .m_AttackSkillIntensity = 15, .m_DefensePower = 55, .m_IsEmitDefenseSkill = true};
  chance.mSuccessRateLogs[11] = {.m_AttackPower = 30, .m_DefensePower = 20};
  TheGame::Current()->mPlayingChanceIndex = 0;
  struct {
    int pattern;
    SceneName scene;
    int edge;
  } cases[] = {{L_FreeKick, SceneName::FOUL, 50}, {L_FreeKick, SceneName::L_FREEKICK, 10},
               {ShortRange_FreeKick, SceneName::FOULNEARPENALTYAREA, 50}, {ShortRange_FreeKick, SceneName::SHORTRANGE_FREEKICK, 10},
               {LtoL_ShortPass, SceneName::PENALTYKICK, 10}, {LtoR_FarSideVolley, SceneName::L_INDIRECT_FREEKICK, 10}};
  for (auto& [pattern, name, edge] : cases) {
    chance.mFinishPatternId = pattern;
    const CutScene& scene = Open(name);
    SCOPED_TRACE(scene.type().name);
    ended = false;
    int rate = 0;
    for (double end = engine::Clock::scaled + 20; !ended && engine::Clock::scaled < end; player.Run()) rate = scene.boards.mSuccessRateNumber;
    EXPECT_EQ(rate, edge);
    engine::Scenes::UnloadAll();
  }
}

TEST_F(MatchOnStage, LetsThePasserShootWhoseSkillScoresByItself) {
  FinishPattern& chance = *match->mGameResult.FirstHalfResults[0];
  chance.mFinishPatternId = FinishPatternsData::LtoL_ShortPass;
  chance.mResult = FinishPattern::Result::Goaled;
  int slot = 0;
  for (Role role : {Role::Initiator, Role::LastPasser, Role::Shooter})
    chance.SetRolePlayer(role, Team::MemberID(chance.OffenceTeam()->GetFieldPlayerData(slot++)));
  const auto& skills = match->rules().skill_emitters;
  const auto scores = [](auto& skill) { return ChanceSkills::GetBasePropType(skill) == ChanceSkills::Shot; };
  chance.mEmittedSkills[static_cast<int>(FinishPattern::OffenseEmitStep(3))] = &*std::ranges::find_if(skills, scores);
  TheGame::Current()->mPlayingChanceIndex = 0;
  Open(SceneName::LTOL_SHORTPASS);
  const PlayerBody* kicker = nullptr;
  for (auto* body : GameObject::Root().AllBelow<PlayerBody>(false))
    body->GetAnimation()->on_moment = [&kicker, body](auto& moment) { if (moment.name == "kick") kicker = body; };
  for (double end = engine::Clock::scaled + 20; !ended && engine::Clock::scaled < end;) player.Run();
  ASSERT_TRUE(kicker);
  EXPECT_EQ(kicker->GetPlayer().get(), chance.GetPlayer(chance.mLastPasserId));
}

// Some skills are more than light: whoever has one goes another way.
TEST_F(MatchOnStage, TurnsRoundOnceWithTheSkillForIt) {
  FinishPattern& chance = *match->mGameResult.FirstHalfResults[0];
  chance.mResult = FinishPattern::Result::ShotSaved;
  int slot = 0;
  for (Role role : {Role::Initiator, Role::LastPasser, Role::Shooter})
    chance.SetRolePlayer(role, Team::MemberID(chance.OffenceTeam()->GetFieldPlayerData(slot++)));
  TheGame::Current()->mPlayingChanceIndex = 0;
  auto turns_his_back = [&](SceneName scene) {
    Open(scene);
    return player.Until([] {
      return std::ranges::any_of(GameObject::Root().AllBelow<PlayerBody>(false), [](const PlayerBody* body) {
        auto* animator = body->GetAnimation();
        const bool turns = animator && (animator->IsIn("TurnARight") || animator->IsIn("TurnALeft"));
        return turns && body->object().ToWorld().Direction({0, 0, 1}).x < -0.8f;
      });
    }, 250);
  };
  int count = 0;
  for (auto& skill : match->rules().skill_emitters) {
    if (skill.prop_move_trigger.empty()) continue;
    SCOPED_TRACE(skill.prop_move_trigger);
    const auto* place = match->rules().skill_emit_positions.Find(skill.skill_emit_position_id);
    const SceneName scene = SceneName(place->finish_pattern_cutscene_id);
    for (const auto& pattern : match->rules().finish_patterns)
      if (pattern.finish_pattern_cutscene_id == place->finish_pattern_cutscene_id) chance.mFinishPatternId = pattern.id;
    for (bool has_skill : {true, false}) {
      chance.mEmittedSkills[place->skill_emit_step] = has_skill ? &skill : nullptr;
      chance.mEmitPositions[place->skill_emit_step] = has_skill ? place : nullptr;
      EXPECT_EQ(turns_his_back(scene), has_skill);
      engine::Scenes::UnloadAll();
    }
    ++count;
  }
  EXPECT_GT(count, 0);
}

TEST_F(MatchOnStage, CelebratesWhoeverHasScored) {
  FinishPattern& chance = *match->mGameResult.FirstHalfResults[0];
  chance.mResult = FinishPattern::Result::Goaled;
  GameResult& result = match->mGameResult;
  (chance.mIsPlayerTeamOffence ? result.playerTeamScoreInCutScenes : result.opposingTeamScoreInCutScenes) = 1;
  (chance.mIsPlayerTeamOffence ? result.playerTeamScoredPlayer : result.opposingTeamScoredPlayer)[0] = chance.mShooterId;
  TheGame::Current()->mPlayingChanceIndex = 0;
  CutScene& scene = Open(SceneName::PERFORMANCE_KNEE_SLIDING);
  player.RunSeconds(1.5);
  if (const char* folder = std::getenv("PICTURES")) player.Save(folder + std::string("/Joy.png"));
  const Player* scorer = chance.GetPlayer(chance.mShooterId);
  EXPECT_EQ(scene.mShooter->Get<PlayerBody>()->GetPlayer().get(), scorer);
  EXPECT_TRUE(scene.mShooter->Get<PlayerBody>()->IsVisible());
  EXPECT_TRUE(player.Read("Scorer/Name").starts_with(scorer->mName));
}

}  // namespace game
