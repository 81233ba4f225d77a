#include "tests/game/stage/rehearsal.h"

#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/render/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "game/data/scene_name.h"
#include "game/stage/ground.h"
#include "game/stage/player_body.h"
#include "game/stage/preview_chance.h"
#include "tests/engine/render/footballers.h"

namespace game {

static constexpr double kFrame = engine::World::kFixedSeconds;

using engine::GameObject;
using enum FinishPattern::Result;
using enum FinishPattern::ShotType;

std::string Rehearsal::Way::ToText() const {
  const char* feet[] = {"left", "right", "both"};
  return std::string(engine::EnumName(result)) + " " + std::string(engine::EnumName(shot)) + " " + feet[foot] +
         (second_half ? " second-half" : "") + (mirrored ? " mirrored" : "");
}

Rehearsal::Rehearsal(const std::string& scene, const Way& way, engine::Screen::Mode mode) : player({.mode = mode}) {
  player.frame_seconds = kFrame;
  engine::Scenes::SetNames({SCENE_NAME_TBL.begin(), SCENE_NAME_TBL.end()});
  engine::Create("CutScene/Preview", &GameObject::Root());
  auto& chance = *engine::FindComponent<PreviewChance>();
  chance.mResult = chance.mPKResult = chance.mIndirectFKResult = way.result;
  chance.mShotType = way.shot;
  chance.mIsSecondKickersShot = way.shot == FreeKick;
  chance.mReverseFlag = way.mirrored;
  if (way.second_half) engine::FindComponent<Ground>()->SetHour(Ground::Hour::Evening);
  for (auto* footballer : GameObject::Root().AllBelow<PlayerBody>()) footballer->mFoot = way.foot;
  if (mode != engine::Screen::Mode::None) Dress();
  Listen();

  player.Open(scene);
  director = engine::FindComponent<CutScene>(true);
  if (!director) throw std::runtime_error(scene + " has no director");
  director->mIsSecondHalf = way.second_half;
  CutScene::lead_on = [this](CutScene&, CutScene::Next) { ended_ = true; };
  director->object().SetActive(true);
}
Rehearsal::~Rehearsal() {
  CutScene::lead_on.Forget();
}

// Two clubs; everybody has a face and a number of his own.
void Rehearsal::Dress() {
  using namespace testing_stage;
  const char* builds[] = {"00", "03", "02", "00", "04"};
  int count = 0, numbers[] = {1, 1};   // 1 is the keeper's
  for (auto* footballer : GameObject::Root().AllBelow<PlayerBody>()) {
    const std::string& name = footballer->name();
    const bool keeper = name == "DebugKeeper";
    const bool away = name.find("Opponent") != name.npos || name.find("Defender") != name.npos;
    Looks looks = keeper ? kKeeper : away ? kAway : kHome;
    looks.skin = count * 3 % 8, looks.hair = 1 + count * 5 % 24, looks.face = count % 8;
    if (!keeper) {
      char number[8];
      snprintf(number, sizeof number, "%02d", ++numbers[away]);
      looks.number = number + looks.number.substr(2), looks.build = builds[count % 5];
    }
    ++count;
    testing_stage::Dress(*footballer->object().GetBelow<engine::BodyView>(), looks);
  }
}

void Rehearsal::Listen() {
  for (auto* footballer : GameObject::Root().AllBelow<PlayerBody>()) {
    auto* animator = footballer->Get<engine::Animator>();
    animator->on_moment = [this, footballer, animator](const engine::Motion::Moment& moment) {
      if (moment.has_ball) news_.push_back({seconds_, footballer->name(), animator->motion()->name, moment.ball});
    };
  }
}

void Rehearsal::Frame() {
  player.Run();
  if (ball_.empty()) start_ = engine::Clock::scaled - engine::Clock::since_fixed;   // the fixed frame that has placed them
  seconds_ = engine::Clock::scaled - start_;
  ball_.push_back(director->mBall ? director->mBall->WorldPosition() : engine::Vec3());
  ball_seen_.push_back(SeesBall());
  LookForCrowds();
  for (Moment& moment : news_) {
    moment.at = seconds_;
    moment.place = engine::FindObject(moment.who)->ToWorld() * moment.place;
    moments_.push_back(moment);
  }
  news_.clear();
}
bool Rehearsal::SeesBall() const {
  constexpr float kStrip = 96, kScore = 88;   // below and above
  const auto* camera = director->mCameraObject ? director->mCameraObject->Get<engine::Camera>() : nullptr;
  const engine::Vec3 at = camera ? camera->ToScreen(ball_.back()) : engine::Vec3();
  return at.z > 0 && engine::Rect{0, kStrip, 1334, 750 - kStrip - kScore}.Has(at.xy());
}
void Rehearsal::LookForCrowds() {
  constexpr float kShoulders = 0.33f;
  std::vector<PlayerBody*> seen;
  for (auto* body : GameObject::Root().AllBelow<PlayerBody>(false)) if (body->IsVisible()) seen.push_back(body);
  for (size_t i = 0; i < seen.size(); ++i)
    for (size_t j = 0; j < i; ++j)
      if ((seen[i]->object().WorldPosition() - seen[j]->object().WorldPosition()).Length() < kShoulders)
        crowds_[seen[i]->name() + " in " + seen[j]->name()] += kFrame;
}
std::string Rehearsal::WhoStoodInSomebody() const {
  constexpr double kMoment = 0.2;
  for (auto& [who, seconds] : crowds_) if (seconds > kMoment) return who;
  return "";
}
void Rehearsal::PlayTo(double seconds) {
  while (!ended_ && seconds_ < seconds - 1e-6) Frame();
}

std::vector<Rehearsal::Touch> Rehearsal::Touches() const {
  std::vector<Touch> touches;
  for (auto& moment : moments_) {
    const int frame = std::lround(moment.at / kFrame);
    float miss = 1e9f;
    bool is_seen = false;
    for (int i = std::max(frame - 2, 0); i <= frame + 1 && i < int(ball_.size()); ++i) {
      miss = std::min(miss, (ball_[i] - moment.place).Length());
      is_seen |= ball_seen_[i];
    }
    touches.push_back({moment.at, moment.who, moment.motion, miss, is_seen});
  }
  return touches;
}

// ---- what there is

static std::vector<Rehearsal::Way> WaysOf(const std::string& scene) {
  auto is = [&](std::initializer_list<const char*> names) {
    return std::find(names.begin(), names.end(), scene) != names.end();
  };
  if (scene.starts_with("Foul")) return {{.result = Fouled}};
  if (scene.starts_with("Performance") || scene.starts_with("Result")) return {{}};
  std::vector<FinishPattern::Result> results{ShotSaved, Goaled};
  const bool nobody_between = is({"CtoC_Middle", "L_FreeKick", "ShortRange_FreeKick", "PenaltyKick", "L_IndirectFreeKick"});
  if (!nobody_between) results.push_back(ShotFailed);
  if (is({"LtoL_ShortPass", "LtoR_FarSideVolley", "LtoR_SideChangeAttack"})) results.push_back(Fouled);
  std::vector<FinishPattern::ShotType> shots{Kick};
  if (is({"LtoC_Cross"})) shots = {Head, DirectShot};
  if (is({"LtoC_EarlyCross"})) shots = {DivingHead, DirectShot};
  if (is({"ShortRange_FreeKick"})) shots = {ShortRangeFK, FreeKick};
  std::vector<Rehearsal::Way> ways;
  for (auto result : results) for (auto shot : shots) ways.push_back({.result = result, .shot = shot});
  if (is({"RtoC_FourPlayersCounter"})) ways.push_back({.result = Goaled, .shot = DivingHead});
  return ways;
}
std::vector<SceneWays> AllSceneWays() {
  std::vector<SceneWays> all;
  for (int i = 0; i < SCENE_NAME_MAX; ++i) {
    const std::string scene(SCENE_NAME_TBL[i]);
    if (!IsCutScene(static_cast<SceneName>(i))) continue;
    const std::string file = engine::ReadContent("scenes/" + scene + ".xml").value_or("");
    all.push_back({scene, WaysOf(scene), file.find("eUsePreferredFoot") != file.npos});
  }
  return all;
}

}  // namespace game
