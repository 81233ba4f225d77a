#include "tests/game/stage/rehearsal.h"

#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/render/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/templates.h"
#include "engine/ui/canvas.h"
#include "game/data/scene_name.h"
#include "game/models/owned_footballer_data.h"
#include "game/stage/boards/ability_board.h"
#include "game/stage/ground.h"
#include "game/stage/player_body.h"
#include "game/stage/player_triggers.h"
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
         (second_half ? " second-half" : "") + (mirrored ? " mirrored" : "") + (skill ? " skill" : "");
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
  footballers_ = GameObject::Root().AllBelow<PlayerBody>();
  for (auto* footballer : footballers_) limbs_[footballer] = LimbsOf(*footballer);
  for (auto* footballer : footballers_) footballer->mFoot = way.foot;
  if (mode != engine::Screen::Mode::None) Dress();
  Listen();

  player.Open(scene);
  director = engine::FindComponent<CutScene>(true);
  if (!director) throw std::runtime_error(scene + " has no director");
  director->mIsSecondHalf = way.second_half;
  for (auto* runs : director->object().AllBelow<MoveTriggerSwitcher>()) runs->eDebugOn = way.skill;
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
  for (auto* footballer : footballers_) {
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
  for (auto* footballer : footballers_) {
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
  there_.clear();
  for (auto* body : footballers_) if (body->IsVisible()) there_.push_back({body, body->object().WorldPosition()});
  ball_.push_back(director->mBall ? director->mBall->WorldPosition() : engine::Vec3());
  LookForBall();
  eye_.push_back(director->mCameraObject ? director->mCameraObject->WorldPosition() : engine::Vec3());
  LookForGhosts();
  LookAtBoards();
  for (Moment& moment : news_) {
    moment.at = seconds_;
    moment.place = engine::FindObject(moment.who)->ToWorld() * moment.place;
    moments_.push_back(moment);
  }
  news_.clear();
}
// Between the commentary and the score.
static bool IsInPicture(const engine::Vec3& at) { return at.z > 0 && engine::Rect{0, 96, 1334, 566}.Has(at.xy()); }
static constexpr engine::Rect kAttacksEdge{1010, 112, 300, 128};
// The clock, the attack's edge, and both sides' scarves.
static bool IsWrittenOver(engine::Vec2 at) {
  static constexpr engine::Rect kWritten[] = {{622, 628, 90, 34}, kAttacksEdge, {0, 66, 616, 104}, {718, 502, 616, 104}};
  return std::ranges::any_of(kWritten, [&](auto& there) { return there.Has(at); });
}
static bool StandsBefore(const engine::Camera& camera, const engine::Vec3& footballer, const engine::Vec3& ball) {
  constexpr float kTall = 1.8f, kHalf = 0.2f;
  const engine::Vec3 feet = camera.ToScreen(footballer), top = camera.ToScreen(footballer + engine::Vec3{0, kTall, 0});
  return feet.z > 0 && feet.z < ball.z - 0.3f && ball.y < top.y && std::abs(feet.x - ball.x) < (top.y - feet.y) / kTall * kHalf;
}
const engine::Camera* Rehearsal::Camera() const {
  return director->mCameraObject ? director->mCameraObject->Get<engine::Camera>() : nullptr;
}
void Rehearsal::LookForBall() {
  const auto* camera = Camera();
  const engine::Vec3 at = camera ? camera->ToScreen(ball_.back()) : engine::Vec3();
  auto hides = [&](auto& seen) { return StandsBefore(*camera, seen.place, at); };
  ball_seen_.push_back(IsInPicture(at));
  ball_free_.push_back(IsInPicture(at) && !IsWrittenOver(at.xy()) && std::ranges::none_of(there_, hides));
}
double Rehearsal::SecondsOfGoal() const {
  constexpr float kBehindLine = 52.5f + 0.11f, kCut = 1.5f;
  size_t in = 0;
  while (in < ball_.size() && ball_[in].x < kBehindLine) ++in;
  if (in == 0 || in == ball_.size() || !ball_free_[in - 1]) return 0;
  size_t until = in;
  while (until < ball_.size() && ball_free_[until] && (eye_[until] - eye_[until - 1]).Length() < kCut) ++until;
  return (until - in) * kFrame;
}

void Rehearsal::LookAtBoards() {
  constexpr double kMoment = 0.05;   // in which it gives way
  bool hides_now = false;
  const auto* camera = Camera();
  for (auto* board : director->mBoards->AllBelow<ShowingParameter>(false)) {
    if (!camera || !board->mPlayer || engine::Group::Of(board->object()).alpha < 0.5f) continue;
    const engine::Vec2 corner = board->object().placement().position.xy(), size = board->object().RectSize();
    const GameObject* chest = ChestLine::ChestOf(*board->mPlayer);
    auto hides = [&](const engine::Vec3& place) {
      const engine::Vec3 at = camera->ToScreen(place);
      return at.z > 0 && engine::Rect{corner.x, corner.y, size.x, size.y}.Has(at.xy());
    };
    const engine::Vec3 shown = chest ? camera->ToScreen(chest->WorldPosition()) : engine::Vec3();
    const bool points_at_panel = board->has_line && shown.z > 0 && kAttacksEdge.Has(shown.xy());
    const char* what = hides(ball_.back()) ? "the ball" : chest && hides(chest->Find("neck/head")->WorldPosition()) ? "his head"
                       : points_at_panel ? "nobody, whom its line shows," : nullptr;
    if (!what) continue;
    hides_now = true;
    if ((hidden_for_ += kFrame) > kMoment) hidden_ = std::string(what) + " at " + std::to_string(seconds_) + ", by the board of " + board->mPlayer->name;
  }
  if (!hides_now) hidden_for_ = 0;
}

// ---- bodies

std::vector<Rehearsal::Limb> Rehearsal::LimbsOf(const PlayerBody& footballer) {
  const GameObject* chest = ChestLine::ChestOf(footballer.object());
  if (!chest) return {};
  const GameObject& root = *chest->parent()->parent();
  std::vector<Limb> limbs{{&root, chest, 0.13f}, {chest, chest->Find("neck/head"), 0.11f}};
  for (const std::string thigh : {"Lowerbody/L_thigh", "Lowerbody/R_thigh"}) {
    const std::string calf = thigh + "/" + thigh[10] + "_calf", foot = calf + "/" + thigh[10] + "_foot";
    limbs.push_back({root.Find(thigh), root.Find(calf), 0.08f});
    limbs.push_back({root.Find(calf), root.Find(foot), 0.06f});
  }
  return limbs;
}
// Between two lines of which each has a length.
static float Gap(const engine::Vec3& from, const engine::Vec3& way, const engine::Vec3& other_from, const engine::Vec3& other_way) {
  using engine::Dot;
  const engine::Vec3 apart = from - other_from;
  const float a = Dot(way, way), b = Dot(way, other_way), c = Dot(other_way, other_way), d = Dot(way, apart), e = Dot(other_way, apart);
  const float both = a * c - b * b;
  float share = both > 1e-9f ? std::clamp((b * e - c * d) / both, 0.f, 1.f) : 0;
  const float other_share = std::clamp((b * share + e) / c, 0.f, 1.f);
  share = std::clamp((b * other_share - d) / a, 0.f, 1.f);
  return (apart + way * share - other_way * other_share).Length();
}
bool Rehearsal::AreInOnePlace(const std::vector<Limb>& one, const std::vector<Limb>& other) {
  constexpr float kDeep = 0.12f;   // closer is a tackle
  for (auto& a : one)
    for (auto& b : other) {
      const engine::Vec3 from = a.from->WorldPosition(), other_from = b.from->WorldPosition();
      const float gap = Gap(from, a.to->WorldPosition() - from, other_from, b.to->WorldPosition() - other_from);
      if (gap < a.thick + b.thick - kDeep) return true;
    }
  return false;
}
void Rehearsal::LookForGhosts() {
  constexpr float kNear = 1.3f;
  const auto rides = [](const Seen& one) { return one.who->Get<engine::Animator>()->IsIn("Overlap"); };
  for (size_t i = 0; i < there_.size(); ++i)
    for (size_t j = 0; j < i; ++j) {
      if ((there_[i].place - there_[j].place).Length() > kNear || rides(there_[i]) || rides(there_[j])) continue;
      if (AreInOnePlace(limbs_[there_[i].who], limbs_[there_[j].who]))
        ghosts_[there_[i].who->name() + " in " + there_[j].who->name()] += kFrame;
    }
}
std::string Rehearsal::WhoWentThroughSomebody() const {
  constexpr double kMoment = 0.05;
  for (auto& [who, seconds] : ghosts_) if (seconds > kMoment) return who + " for " + std::to_string(seconds) + " s";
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
  if (is({"LtoL_ShortPass"})) ways.push_back({.result = Goaled, .shot = ControlShot});
  return ways;
}
std::vector<SceneWays> AllSceneWays() {
  std::vector<SceneWays> all;
  for (int i = 0; i < SCENE_NAME_MAX; ++i) {
    const std::string scene(SCENE_NAME_TBL[i]);
    if (!IsCutScene(static_cast<SceneName>(i))) continue;
    const std::string file = engine::ReadContent("scenes/" + scene + ".xml").value_or("");
    all.push_back({scene, WaysOf(scene), file.find("eUsePreferredFoot") != file.npos});
    auto& ways = all.back().ways;
    if (file.find("MoveTriggerSwitcher") != file.npos) ways.push_back({.result = ShotSaved, .shot = ways[0].shot, .skill = true});
  }
  return all;
}

}  // namespace game
