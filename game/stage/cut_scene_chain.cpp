#include "game/stage/cut_scene_chain.h"

#include <random>

#include "engine/device/device.h"
#include "game/app/match/the_game.h"
#include "game/app/scene_base.h"
#include "game/app/scene_changer.h"
#include "game/data/tables/finish_pattern_tables.h"
#include "game/features.h"
#include "game/platform/sound.h"
#include "game/render/avatar/avatar_generator.h"
#include "game/render/fader.h"
#include "game/stage/atmosphere.h"
#include "game/stage/player_body.h"
#include "game/stage/side_bodies.h"
#include "game/stage/stadium_manager.h"

namespace game {

using engine::GameObject;
using enum SceneName;
using Pattern = FinishPatternsData;
using Result = FinishPattern::Result;

static constexpr int kAllSeen = Match::CHANCES_PER_HALF;   // mPlayingChanceIndex, when what remains is the result

static engine::Task<> under_way;                 // to the next scene: there is one at a time
static engine::Task<> crowd;                     // hums
static engine::Ref<GameObject> footballers;      // both sides' bodies, from kick-off to the end

// ---- which scene

SceneName CutSceneChain::GetCutSceneName(int pattern) {
  if (pattern == Pattern::L_FreeKick) return FOUL;   // the free kick itself follows
  if (pattern == Pattern::ShortRange_FreeKick) return FOULNEARPENALTYAREA;
  if (pattern == Pattern::L_IndirectFreeKick || pattern == Pattern::R_IndirectFreeKick) return L_INDIRECT_FREEKICK;
  constexpr int kSingle = Pattern::LtoC_Cross, kLast = Pattern::RtoL_SideChangeAttack;   // from there on, left and right share one
  if (pattern < 0 || pattern > kLast) return CTOC_COUNTER;
  return SceneName(static_cast<int>(CTOC_COUNTER) + (pattern < kSingle ? pattern : kSingle + (pattern - kSingle) / 2));
}

static bool IsFromSetPiece(const FinishPattern& chance) {
  using enum FinishPatternsData::FinishPatternId;
  switch (chance.mFinishPatternId) {
    case L_CornerKick: case R_CornerKick: case L_ShortCorner: case R_ShortCorner: case L_FreeKick: case ShortRange_FreeKick:
      return true;
    case LtoL_ShortPass: case RtoR_ShortPass: case LtoR_SideChangeAttack: case RtoL_SideChangeAttack:
      return chance.mPKResult == Result::Goaled;
    case LtoR_FarSideVolley: case RtoL_FarSideVolley: return chance.mIndirectFKResult == Result::Goaled;
    default: return false;
  }
}
static SceneName JoyAfter(const TheGame& game, const FinishPattern& chance) {
  const GameResult& result = game.match.mGameResult;
  const int ours = result.playerTeamScoreInCutScenes, theirs = result.opposingTeamScoreInCutScenes;
  const int ahead = chance.mIsPlayerTeamOffence ? ours - theirs : theirs - ours;
  if (game.match.mIsSecondHalf && ahead == 1 && game.mPlayingChanceIndex == kAllSeen - 1) return PERFORMANCE_OVERLAP;
  if (ahead < 0) return PERFORMANCE_COLLECTBALL;
  if (IsFromSetPiece(chance)) return PERFORMANCE_VICTORY_POSE;
  static std::mt19937 random{std::random_device{}()};
  return random() % 2 ? PERFORMANCE_KNEE_SLIDING : PERFORMANCE_HEAD_SLIDING;
}
SceneName CutSceneChain::ChoosePerformanceScene(const TheGame& game, FinishPattern& chance) {
  if (!game.mIsReplayingCutScenes || chance.mPerformanceSceneName == -1)
    chance.mPerformanceSceneName = static_cast<int>(JoyAfter(game, chance));
  return SceneName(chance.mPerformanceSceneName);
}

// ---- the way there

static void DropScene() {
  const SceneName scene = std::exchange(CutSceneState::current, INVALID);
  auto& changer = SceneChanger::Instance();
  if (scene != INVALID && !changer.DeleteScene(scene)) changer.LoadingCancel(scene);
}
static void Preload(SceneName scene) {
  DropScene();
  CutSceneState::current = scene;
  CutSceneState::is_leaving = false;
  SceneChanger::Instance().SceneLoad(scene);
}
void CutSceneChain::PreloadCutScene(int pattern) { Preload(GetCutSceneName(pattern)); }
void CutSceneChain::CancelCutSceneLoad() { DropScene(); }

// The session may have ended, and somebody else leads on.
static bool IsOn(const std::shared_ptr<TheGame>& game) {
  const SceneName now = SceneChanger::Instance().GetNowScene();
  return TheGame::Current() == game && now != TITLE && now != RETURN_TO_TITLE;
}
static void ClearFootballers() {
  for (auto* player : GameObject::Root().AllBelow<PlayerBody>(false)) {
    CutScene::ResetFootballerObject(*player);
    PlayerBody::ChangeLayerTo(player->object(), PlayerBody::FIELD_PLAYER);
    player->ReadyForNormalScene();
  }
}
// The old scene takes its own cover along: the one over all screens comes first.
static engine::Task<> ClearStage() {
  Fader::Instance().FadeStart(Fader::Type::FADE_OUT, 0, true);
  co_await engine::NextFrame();
  co_await engine::Until([] { return !SceneChanger::Instance().IsSceneChanging(); });
  ClearFootballers();
  Sound::StopJingle();   // of a goal whose joy was skipped
}
static engine::Task<> Arrive(SceneName scene, std::shared_ptr<TheGame> game) {
  auto& changer = SceneChanger::Instance();
  const bool from_screen = !IsCutScene(changer.GetNowScene());   // back to it leads a way, but none to what has been played
  const double fade_out = from_screen ? SceneChanger::DEFAULT_FADE_TIME : 0;
  while (IsOn(game) && !changer.SceneChange(scene, from_screen, fade_out)) co_await engine::NextFrame();
}
static engine::Task<> Show(SceneName scene) {
  const auto game = TheGame::Current();
  co_await ClearStage();
  if (!IsOn(game)) co_return;
  Preload(scene);
  co_await Arrive(scene, game);
}
static void Enter(SceneName scene) {
  under_way.Stop();
  under_way = Show(scene);
}
static void EnterChance(TheGame& game, int index) {
  Sound::Play(Sound::BGM::ID_003, true);   // it may have made room for a goal's jingle
  game.mPlayingChanceIndex = index;
  const GameResult& result = game.match.mGameResult;
  const auto& chances = game.match.mIsSecondHalf ? result.SecondHalfResults : result.FirstHalfResults;
  Enter(CutSceneChain::GetCutSceneName(chances[index]->mFinishPatternId));
}

// ---- out of the scenes

static void Hush() {   // its clip is long: it would still hum at home
  if (!crowd.running()) return;
  crowd.Stop();
  Sound::StopSe(false);
}
static void LeaveStadium() {
  StadiumManager::SetActive(false);
  FogManager::GetInstance().SetDefault();
  AmbientLightManager::GetInstance().SetDefault();
}
static engine::Task<> GoOn(SceneName scene) {
  const auto game = TheGame::Current();
  co_await ClearStage();
  if (!IsOn(game)) co_return;
  Hush();
  engine::Device::KeepAwake(false);
  DropScene();
  CutSceneState::is_leaving = true;
  LeaveStadium();
  if (scene == MATCH) game->match.mIsSecondHalf = true;   // also when it ended early
  if (scene == MATCH && footballers) footballers->Destroy();
  game->EndOfScenes();
  if (!SceneChanger::Instance().IsSceneChanging()) co_await Arrive(scene, game);   // else whoever heard of it leads elsewhere
}
static void Leave(SceneName scene) {
  under_way.Stop();
  under_way = GoOn(scene);
}

static void GoToResult(TheGame& game) {
  GameResult& result = game.match.mGameResult;
  game.mPlayingChanceIndex = kAllSeen;
  result.playerTeamScoreInCutScenes = result.playerTeamScore;
  result.opposingTeamScoreInCutScenes = result.opposingTeamScore;
  if (result.result == GameResult::NULL_) return Leave(MATCH);
  Enter(result.result == GameResult::WIN ? RESULT_WIN : result.result == GameResult::Draw ? RESULT_DRAW : RESULT_LOSE);
  Sound::Play(Sound::SE::ID_013);
}
// From the last chance of a half, or from any when the others are skipped.
static void EndHalf(TheGame& game, bool is_skipped) {
  if (game.match.mIsSecondHalf) return GoToResult(game);
  if (!game.mIsReplayingCutScenes) return Leave(FORMATION);
  game.match.mIsSecondHalf = true;
  if (is_skipped) GoToResult(game);
  else EnterChance(game, 0);
}

// ---- from scene to scene

static bool IsOver(const TheGame& game) { return game.match.mGameResult.isVictory || game.mPlayingChanceIndex >= kAllSeen; }
static void GoToNextChance(TheGame& game) {
  CutScene::mIsInPerformance = false;
  if (IsOver(game)) return Leave(MATCH);
  if (game.mPlayingChanceIndex >= kAllSeen - 1) return EndHalf(game, false);
  EnterChance(game, game.mPlayingChanceIndex + 1);
}
static void GoToPerformance(TheGame& game, FinishPattern& chance) {
  GameResult& result = game.match.mGameResult;
  ++(chance.mIsPlayerTeamOffence ? result.playerTeamScoreInCutScenes : result.opposingTeamScoreInCutScenes);
  CutScene::mIsInPerformance = true;
  Enter(CutSceneChain::ChoosePerformanceScene(game, chance));
}
void CutSceneChain::LeadOn(CutScene& scene, CutScene::Next next) {
  const auto game = TheGame::Current();
  if (!game) return;
  switch (next) {
    case CutScene::Next::ShortRangeFreeKick: return Enter(SHORTRANGE_FREEKICK);
    case CutScene::Next::FreeKick: return Enter(L_FREEKICK);
    case CutScene::Next::PenaltyKick: return Enter(PENALTYKICK);
    case CutScene::Next::IndirectFreeKick: return Enter(L_INDIRECT_FREEKICK);
    case CutScene::Next::Performance: return GoToPerformance(*game, *scene.mChance);
    case CutScene::Next::NextChance: return GoToNextChance(*game);
  }
}
void CutSceneChain::SkipRemainingScenes() {
  const auto game = TheGame::Current();
  if (!game) return;
  CutScene::mIsInPerformance = false;
  if (IsOver(*game)) Leave(MATCH);
  else EndHalf(*game, true);
}
void CutSceneChain::ReplayAll() {
  const auto game = TheGame::Current();
  if (!game) return;
  CutScene::mIsInPerformance = false;
  GameResult& result = game->match.mGameResult;
  result.playerTeamScoreInCutScenes = result.opposingTeamScoreInCutScenes = 0;
  game->mIsReplayingCutScenes = true;
  game->match.mIsSecondHalf = false;
  EnterChance(*game, 0);
}

// ---- a half begins

// Those who came on at half time have no body yet.
static void MakeSides(const Match& match) {
  if (!footballers) {
    footballers = &GameObject::Make("Footballers");
    footballers->KeepAcrossScenes();
    for (auto* side : {"Home", "Away"}) footballers->AddChild(side);
  }
  for (auto& [side, team] : {std::pair("Home", match.mPlayerTeam), {"Away", match.mOpposingTeam}}) {
    MakeBodies(*team, *footballers->Find(side));
    for (const Player* player : team->PlayersOnThePitch()) {
      const PlayerBody* body = PlayerBody::Of(player);
      auto* avatar = body ? body->AvatarCtrl() : nullptr;
      if (avatar && !avatar->GetPlayerAvatar()) avatar->Generate(true, PlayerAvatar::AvatarController::Normal);
    }
  }
}
static void PrepareHalf(TheGame& game) {
  if (!game.match.mIsSecondHalf) game.match.mPlayerTeam->UpdateFieldAndSubUniformNumber();   // reserves come in without one
  MakeSides(game.match);
  if (game.is_played_here) CutSceneChain::PreloadCutScene(game.match.mChances[0]->mFinishPatternId);
}
static engine::Task<> Hum() {
  constexpr double kSeconds = 15.5;   // of its clip, and the next one begins within its end
  for (;;) {
    Sound::Play(Sound::SE::ID_006);
    co_await engine::UnscaledSeconds(kSeconds);
  }
}
static engine::Task<> ShowHalf(std::shared_ptr<TheGame> game) {
  auto& builder = AvatarGenerator::Instance();
  {
    const struct Mark {   // goes also when the match is dropped meanwhile
      Mark() { ask::waiting.raise(); }
      ~Mark() {
        if (ask::waiting.is_marked()) ask::waiting.lower();   // a call that failed meanwhile takes one away
      }
    } mark;
    co_await engine::Until([&builder] { return builder.IsCompleted() || !builder.GenerateEnable(); });
  }
  if (!IsOn(game)) co_return;
  builder.ForceGenerateAll();
  engine::Device::KeepAwake(true);
  CutScene::mIsInPerformance = false;
  Sound::Play(Sound::BGM::ID_003, true);
  Sound::Play(Sound::SE::ID_007);
  crowd.Stop();
  crowd = Hum();
  const SceneName first = CutSceneChain::GetCutSceneName(game->match.mChances[0]->mFinishPatternId);
  const auto& changer = SceneChanger::Instance();
  if (CutSceneState::current != first || !(changer.IsLoading(first) || changer.IsLoaded(first))) Preload(first);
  co_await Arrive(first, game);
}

void CutSceneChain::EndMatch() {
  under_way.Stop();
  Hush();
  TheGame::End();
  DropScene();
  if (footballers) footballers->Destroy();
  engine::Device::KeepAwake(false);
}

void CutSceneChain::Join() {
  CutScene::lead_on = LeadOn;
  TheGame::prepare_half = PrepareHalf;
  TheGame::drop_half = CancelCutSceneLoad;
  TheGame::show_half = [](TheGame& game) {
    under_way.Stop();
    under_way = ShowHalf(game.shared_from_this());
  };
}

}  // namespace game
