#include "game/stage/cut_scene.h"

#include "engine/motion/animator.h"
#include "engine/motion/tween_event.h"
#include "engine/render/camera.h"
#include "engine/render/emitter.h"
#include "engine/scene/scenes.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/stage/boards/board_places.h"
#include "game/stage/boards/commentary.h"
#include "game/stage/effects/effect_emitter.h"
#include "game/stage/player_body.h"
#include "game/stage/preview_chance.h"
#include "game/stage/scene_skip_button.h"
#include "game/stage/screen_fade_in_out.h"
#include "game/stage/stadium_manager.h"
#include "game/team/rules.h"

namespace game {

using engine::GameObject;
using Role = FinishPattern::PlayerRole;
using Result = FinishPattern::Result;

COMPONENT(CutScene, engine::Component, mKeeperStart, mInitiatorStart, mInitiatorOpponentStart, mLastPasserStart,
          mLastPasserOpponentStart, mShooterStart, mShooterOpponentStart, mSecondFreeKickerStart, mOtherAttackerAStart,
          mOtherAttackerBStart, mOtherAttackerCStart, mOtherAttackerDStart, mOtherOpponentAStart, mOtherOpponentBStart,
          mOtherOpponentCStart, mOtherOpponentDStart, mBallStart, mBall, mCameraObject, mScreenFade, mCommentaryText, mTimeText, mScoreText,
          mPlayerTeamNameText, mOpposingTeamNameText, mBoards, mSides, mPlayerSuccessRate, mOpposingSuccessRate,
          mOtherPlayerSelections, lines)

// ---- the cast

namespace {
struct Part {
  Role role;
  CutScene::Actor CutScene::*actor;
  CutScene::Actor CutScene::*start;
  std::string_view layer;           // which the triggers for him notice
  std::string_view debug;           // who plays it without a match
};
}  // namespace

// In the order in which they take their places.
static constexpr Part kParts[] = {
    {Role::Initiator, &CutScene::mInitiator, &CutScene::mInitiatorStart, "(Cut Scene) Initiator", "Debug Initiator"},
    {Role::InitiatorOpponent, &CutScene::mInitiatorOpponent, &CutScene::mInitiatorOpponentStart,
     "(Cut Scene) Initiator Opponent", "Debug Initiator Opponent"},
    {Role::LastPasser, &CutScene::mLastPasser, &CutScene::mLastPasserStart, "(Cut Scene) Last Passer", "Debug Last Passer"},
    {Role::LastPasserOpponent, &CutScene::mLastPasserOpponent, &CutScene::mLastPasserOpponentStart,
     "(Cut Scene) Last Passer Opponent", "Debug Last Passer Opponent"},
    {Role::Shooter, &CutScene::mShooter, &CutScene::mShooterStart, "(Cut Scene) Shooter", "DebugShooter"},
    {Role::ShooterOpponent, &CutScene::mShooterOpponent, &CutScene::mShooterOpponentStart, "(Cut Scene) Shooter Opponent",
     "Debug Shooter Opponent"},
    {Role::Keeper, &CutScene::mKeeper, &CutScene::mKeeperStart, PlayerBody::GOAL_KEEPER, "DebugKeeper"},
    {Role::OtherAttackerA, &CutScene::mOtherAttackerA, &CutScene::mOtherAttackerAStart, "(Cut Scene) Attacker A",
     "Debug Attacker A"},
    {Role::OtherAttackerB, &CutScene::mOtherAttackerB, &CutScene::mOtherAttackerBStart, "(Cut Scene) Attacker B",
     "Debug Attacker B"},
    {Role::OtherAttackerC, &CutScene::mOtherAttackerC, &CutScene::mOtherAttackerCStart, "(Cut Scene) Attacker C",
     "Debug Attacker C"},
    {Role::OtherAttackerD, &CutScene::mOtherAttackerD, &CutScene::mOtherAttackerDStart, "(Cut Scene) Attacker D",
     "Debug Attacker D"},
    {Role::OtherOpponentA, &CutScene::mOtherOpponentA, &CutScene::mOtherOpponentAStart, "(Cut Scene) Defender A",
     "Debug Defender A"},
    {Role::OtherOpponentB, &CutScene::mOtherOpponentB, &CutScene::mOtherOpponentBStart, "(Cut Scene) Defender B",
     "Debug Defender B"},
    {Role::OtherOpponentC, &CutScene::mOtherOpponentC, &CutScene::mOtherOpponentCStart, "(Cut Scene) Defender C",
     "Debug Defender C"},
    {Role::OtherOpponentD, &CutScene::mOtherOpponentD, &CutScene::mOtherOpponentDStart, "(Cut Scene) Defender D",
     "Debug Defender D"},
    {Role::SecondFreeKicker, &CutScene::mSecondFreeKicker, nullptr, "", "DebugSecondFreeKicker"}};   // placed by his scene

void CutScene::SetRoleObject(Role role, Actor footballer) {
  for (auto& part : kParts) if (part.role == role) this->*part.actor = footballer;
}
CutScene::Actor CutScene::GetRoleObject(Role role) const {
  for (auto& part : kParts) if (part.role == role) return this->*part.actor;
  return {};
}
bool CutScene::HasPlaceFor(Role role) const {
  const auto part = std::ranges::find(kParts, role, &Part::role);
  return part != std::end(kParts) && part->start && this->*part->start;
}

void CutScene::PlaceCast(bool with_rotation) {
  if (mBall && mBallStart) {
    mBall->SetWorldPosition(mBallStart->WorldPosition());
    if (with_rotation) mBall->SetRotation(mBallStart->placement().rotation);
  }
  for (auto& part : kParts)
    if (part.start) Place(this->*part.actor, this->*part.start, part.layer, with_rotation);
}
void CutScene::Place(Actor footballer, const Actor& start, std::string_view layer, bool with_rotation) {
  if (!footballer || !start) return;
  if (auto* player = footballer->Get<PlayerBody>()) player->ShowOrHide(true);
  PlayerBody::ChangeLayerTo(*footballer, layer);
  footballer->SetWorldPosition(start->WorldPosition());
  footballer->SetRotation(with_rotation ? start->placement().rotation : engine::Quat());
}
void CutScene::Swap(const Actor& one, const Actor& other) {
  if (!one || !other) return;
  engine::Vec3 there = one->WorldPosition();
  one->SetWorldPosition(other->WorldPosition());
  other->SetWorldPosition(there);
}

void CutScene::ResetFootballerObject(PlayerBody& player) {
  player.MakeFaceLook(FaceLook::NORMAL, 0, 0);
  GameObject& o = player.object();
  engine::StopTweens(o, engine::Reach::Subtree);
  for (GameObject* body : o.Children()) body->SetPosition({});
  if (auto* animator = o.GetBelow<engine::Animator>()) animator->SetFile("");
  for (auto* event : o.AllBelow<engine::TweenEvent>()) event->object().Remove(*event);
  for (auto* emitter : o.AllBelow<engine::Emitter>()) emitter->object().Remove(*emitter);
  for (auto* skill : o.AllBelow<EffectEmitter>()) skill->object().Destroy();
}

// ---- the scene

// Not before it is shown: while it is loaded ahead, another scene still plays with the same footballers.
void CutScene::OnEnable() {
  if (std::exchange(is_set_up_, true)) return;
  SceneSkipButton::pushed = false;
  for (auto* player : GameObject::Root().AllBelow<PlayerBody>(false)) ResetFootballerObject(*player);
  if (!SetUpFromMatch()) SetUpStandalone();
  boards.place = mBoards;
  boards.player_rate = mPlayerSuccessRate;
  boards.opposing_rate = mOpposingSuccessRate;
  if (auto* rate = boards.RateOf(*this); rate && !mIsResultStage) rate->Activate();
  if (!mChance) return;
  mIsReversed = GetReverseFlag();
  if (mIsReversed) Mirror();
  FillCommentaries();
}

void CutScene::SetUpStandalone() {
  mIsStandalone = true;
  GameObject* debug = engine::FindObject("DebugResult");
  auto* preview = debug ? debug->Get<PreviewChance>() : nullptr;
  mChance = preview ? std::make_shared<FinishPattern>(*preview) : nullptr;
  if (!mChance) return;
  mResult = mChance->mResult;
  mShotType = mChance->mShotType;
  mIsSecondKickersShot = mChance->mIsSecondKickersShot;
  for (auto& part : kParts)
    if (Actor& actor = this->*part.actor; !actor) actor = engine::FindObject(part.debug);
  mPenaltyKicker = mShooter;
  TurnStadium(FindStadium());
}
void CutScene::TurnStadium(GameObject* stadium) const {
  const float turn = mIsSecondHalf == mChance->mIsPlayerTeamOffence ? 180 : 0;
  if (stadium) stadium->SetRotation(engine::Quat::FromAngles({0, turn, 0}));
}
GameObject* CutScene::FindStadium() {
  GameObject* staged = StadiumManager::GetStadiumObj();
  return staged ? staged : engine::FindObject("stadium8");
}

// Left and right are z. These three carry all triggers, places and ways of this scene, and of no other.
void CutScene::Mirror() {
  for (auto* part : {"Triggers", "Starting Positions", "Paths"})
    if (GameObject* o = object().Find(part)) o->SetScale({1, 1, -1});
  if (!mCameraObject) return;
  engine::Vec3 angles = mCameraObject->placement().rotation.Angles();
  mCameraObject->SetRotation(engine::Quat::FromAngles({angles.x, -angles.y, angles.z}));
}
bool CutScene::Is(When when) const {
  switch (when) {
    case When::Always: return true;
    case When::Intercepted: return mChance->mIsIntercepted;
    case When::Reversed: return mIsReversed;
    case When::DirectShot: return mShotType == FinishPattern::ShotType::DirectShot;
    case When::DivingHead: return mShotType == FinishPattern::ShotType::DivingHead;
  }
  return false;
}
void CutScene::FillCommentaries() {
  for (const Line& said : lines) {
    std::string& words = mCommentaries[static_cast<size_t>(said.line)];
    if (Is(said.when) && (words.empty() || said.when != When::Always)) words = game::Say(said.key);
  }
}
bool CutScene::GetReverseFlag() { return mChance->mReverseFlag; }

void CutScene::OnStart() { PlayTheScene(); }
engine::Step<> CutScene::PlayTheScene() {
  FillOtherRoles(Kind());
  PlaceCast(false);
  co_return;
}

void CutScene::DestroySkillEffectObject() {
  if (mSkillEffectObject) mSkillEffectObject->Destroy();
  mSkillEffectObject = nullptr;
}
int CutScene::GetCutSceneID() const {
  auto* row = mChance && mChance->mRules ? mChance->mRules->finish_patterns.Find(PatternID()) : nullptr;
  return row ? row->finish_pattern_cutscene_id : -1;
}

// ---- the commentator

static CommentaryStrip* StripOf(const engine::Ref<engine::Text>& words) {
  return words ? words->object().GetAbove<CommentaryStrip>() : nullptr;
}
void CutScene::Say(Commentary line) {
  const std::string& words = mCommentaries[static_cast<size_t>(line)];
  if (auto* strip = StripOf(mCommentaryText))
    strip->Say(words.empty() ? "" : game::Say("MSG_MATCH_NOW_T_COMMENTARY", words));
}
void CutScene::MakeRoom(double seconds) {
  if (auto* strip = StripOf(mCommentaryText)) strip->MakeRoom(seconds);
}

// A frame later it is known who runs where, and which scarves are there.
BoardPlaces CutScene::LookAtPicture(const engine::Camera& camera) const {
  BoardPlaces::People seen;
  for (auto& part : kParts)
    if (auto* body = this->*part.actor ? (this->*part.actor)->Get<PlayerBody>() : nullptr; body && body->IsVisible())
      seen.push_back(&body->object());
  return {camera, *mBoards, seen, mBall.Get()};
}
engine::Step<> CutScene::TendBoards() {
  const auto* camera = mBoards && mCameraObject ? mCameraObject->Get<engine::Camera>() : nullptr;
  if (!camera) co_return;
  for (BoardPlaces before = LookAtPicture(*camera); boards.abilities.AreShown();) {
    co_await engine::NextFrame();
    BoardPlaces now = LookAtPicture(*camera);
    now.Compare(before);
    boards.abilities.Arrange(now, std::exchange(has_jumped_, false));
    before = std::move(now);
  }
}
void CutScene::ArrangeBoards(bool is_cut) {
  if (is_cut) boards.abilities.RemoveOld();
  tending_.Stop();
  has_jumped_ |= is_cut;
  tending_ = TendBoards();
}

// ---- its end

engine::Step<> CutScene::Close(double seconds) {
  constexpr double kBlackSeconds = 0.15;
  on_close.Fire();
  if (mScreenFade) mScreenFade->FadeOut(seconds);
  if (mBoards) mBoards->SetActive(false);
  if (auto* strip = StripOf(mCommentaryText)) strip->Say("");
  co_await engine::Seconds(seconds + kBlackSeconds);
  on_closed.Fire();
}

bool CutScene::IsFoul() const { return type().Is("Foul") || type().Is("FoulNearPenaltyArea"); }
bool CutScene::IsPenaltyKickPattern() const {
  int pattern = mChance ? mChance->mFinishPatternId : -1;
  return pattern == 11 || pattern == 12 || pattern == 43 || pattern == 44;
}
bool CutScene::IsIndirectFreeKickPattern() const {
  int pattern = mChance ? mChance->mFinishPatternId : -1;
  return pattern == 27 || pattern == 28;
}
CutScene::Next CutScene::WhatFollows() const {
  if (mIsResultStage) return Next::NextChance;   // the last chance has had its scenes
  if (type().Is("FoulNearPenaltyArea")) return Next::ShortRangeFreeKick;
  if (type().Is("Foul")) return Next::FreeKick;
  if (mIsInPerformance) return Next::NextChance;
  if (mResult == Result::Goaled) return Next::Performance;
  if (mResult != Result::Fouled) return Next::NextChance;
  return IsPenaltyKickPattern() ? Next::PenaltyKick : IsIndirectFreeKickPattern() ? Next::IndirectFreeKick : Next::NextChance;
}

}  // namespace game
