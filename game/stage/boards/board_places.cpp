#include "game/stage/boards/board_places.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "game/stage/boards/ability_board.h"
#include "game/stage/boards/skill_board.h"

namespace game {

using engine::GameObject;
using engine::Rect;
using engine::Vec2;
using engine::Vec3;

static constexpr double kMoments[] = {0, 0.5, 1};   // of a board's time at which its place should still be good

// ---- the picture

BoardPlaces::BoardPlaces(const engine::Camera& camera, const GameObject& boards, const People& footballers, const GameObject* ball)
    : camera_(&camera), at_(engine::Clock::scaled) {
  const engine::Canvas* canvas = engine::Canvas::Of(boards);
  if (!canvas) return;
  scale_ = canvas->ScaleFactor();
  const Rect safe = engine::Screen::SafeArea();
  usable_ = {safe.x / scale_, safe.y / scale_, safe.width / scale_, safe.height / scale_};
  for (auto* who : footballers) AddFootballer(*who);
  if (ball) AddBall(*ball);
  taken_ = {{usable_.right() - 324, usable_.y + 104, 300, 136}};    // the attack's edge
  const Vec2 page = canvas->object().RectSize();
  for (auto* board : boards.AllBelow<ShowingParameterKai>())        // and scarves, from the page's own edges
    taken_.push_back(board->IsOurs() ? Rect{0, 66, 616, 104} : Rect{page.x - 616, page.y - 248, 616, 104});
}
Rect BoardPlaces::Around(const Vec3& place, float radius) const {
  const Vec3 middle = camera_->ToScreen(place), top = camera_->ToScreen(place + Vec3{0, radius, 0});
  if (middle.z <= 0) return {};
  const float reach = std::max((top.xy() - middle.xy()).Length() / scale_, 6.f);
  return {middle.x / scale_ - reach, middle.y / scale_ - reach, 2 * reach, 2 * reach};
}
void BoardPlaces::AddFootballer(const GameObject& who) {
  const Vec3 at = who.WorldPosition();
  const Vec3 feet = camera_->ToScreen(at), above = camera_->ToScreen(at + Vec3{0, 1.9f, 0});
  if (feet.z <= 0) return;
  const float tall = std::max((above.y - feet.y) / scale_, 12.f), wide = tall * 0.5f;
  const GameObject *chest = ChestLine::ChestOf(who), *head = chest ? chest->Find("neck/head") : nullptr;
  const Vec3 face = head ? head->WorldPosition() + Vec3{0, 0.08f, 0} : at + Vec3{0, 1.65f, 0};
  const Vec2 middle = camera_->ToScreen(chest ? chest->WorldPosition() : at + Vec3{0, 1.3f, 0}).xy();
  seen_.push_back({&who, {feet.x / scale_ - wide / 2, feet.y / scale_, wide, tall}, Around(face, 0.18f), middle * (1 / scale_), {}, 1});
}
void BoardPlaces::AddBall(const GameObject& ball) {
  const Rect place = Around(ball.WorldPosition(), 0.13f);
  if (place.width > 0) seen_.push_back({&ball, place, place, place.center(), {}, 3});
}
const BoardPlaces::Seen* BoardPlaces::Find(const GameObject* who) const {
  auto found = std::ranges::find(seen_, who, &Seen::who);
  return found == seen_.end() ? nullptr : &*found;
}
// Whoever seems to have run too far was seen by another camera.
void BoardPlaces::Compare(const BoardPlaces& before) {
  constexpr float kFastest = 900;
  const float seconds = at_ - before.at_;
  for (Seen& now : seen_) {
    const Seen* then = before.Find(now.who);
    if (!then || seconds <= 0) continue;
    const Vec2 drift = (now.box.center() - then->box.center()) * (1 / seconds);
    if (drift.Length() < kFastest) now.drift = drift;
  }
}
Vec2 BoardPlaces::Seen::ChestIn(double seconds) const {
  return Vec2{box.x + box.width / 2, box.y + box.height * 0.68f} + drift * seconds;
}
Rect BoardPlaces::Seen::In(double seconds, const Rect& part) const {
  return {part.x + drift.x * float(seconds), part.y + drift.y * float(seconds), part.width, part.height};
}

bool BoardPlaces::MustShow(const Seen& seen, const ShowingParameter& beside) {
  return seen.weight > 1 || seen.who == beside.mPlayer.Get();
}

// ---- the choice

static float Shared(const Rect& a, const Rect& b) {
  const float wide = std::min(a.right(), b.right()) - std::max(a.x, b.x), high = std::min(a.top(), b.top()) - std::max(a.y, b.y);
  return wide > 0 && high > 0 ? wide * high : 0;
}
static float Side(Vec2 a, Vec2 b, Vec2 p) { return (b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x); }
static bool Cross(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
  return Side(a, b, c) * Side(a, b, d) < 0 && Side(c, d, a) * Side(c, d, b) < 0;
}
static bool Crosses(Vec2 a, Vec2 b, const Rect& r) {
  return Cross(a, b, {r.x, r.y}, {r.right(), r.top()}) || Cross(a, b, {r.x, r.top()}, {r.right(), r.y});
}

BoardPlaces::Line BoardPlaces::LineOf(const ShowingParameter& board, const Rect& stands, double seconds) const {
  const Seen* who = Find(board.mPlayer.Get());
  return {stands.center(), who ? who->ChestIn(seconds) : stands.center()};
}
bool BoardPlaces::DoLinesCross(const ShowingParameter& one, const ShowingParameter& other) const {
  const Line a = LineOf(one, one.Place(), 0), b = LineOf(other, other.Place(), 0);
  return Cross(a.from, a.to, b.from, b.to);
}
float BoardPlaces::Harm(const ShowingParameter& board, const Rect& stands, const Boards& others) const {
  float harm = 0;
  for (double moment : kMoments) {
    const Line own = LineOf(board, stands, moment);
    for (const Seen& who : seen_) {
      const Rect body = who.In(moment, who.box), head = who.In(moment, who.head);
      for (const Rect& part : {body, head})
        harm += 6 * who.weight * Shared(stands, part) / std::max(std::min(part.width * part.height, stands.width * stands.height), 1.f);
      if (MustShow(who, board)) harm += (moment == 0 ? 60 : 6) * (Shared(stands, head) > 0);
      else harm += 6 * Crosses(own.from, own.to, head);
    }
    for (const ShowingParameter* other : others) {
      const Rect there = other->Place();
      const Line line = LineOf(*other, there, moment);
      harm += 10 * (Cross(own.from, own.to, line.from, line.to) + Crosses(own.from, own.to, there) + Crosses(line.from, line.to, stands));
    }
    harm += (own.to - own.from).Length() / 800;
  }
  for (const ShowingParameter* other : others) if (Shared(stands, other->Place()) > 0) harm += 100;
  for (const Rect& there : taken_)
    if (const float shared = Shared(stands, there); shared > 0) harm += 20 + 80 * shared / (stands.width * stands.height);
  return harm;
}
static constexpr float kRise = 28;   // during a board's time

std::pair<Vec2, float> BoardPlaces::FindBest(const ShowingParameter& board, const Boards& others, bool by_gliding) const {
  constexpr float kMargin = 24, kFoot = 112, kHead = 134, kStep = 32;
  const Vec2 size = board.object().RectSize();
  std::pair<Vec2, float> best{{}, 1e9f};
  for (float x = usable_.x + kMargin; x <= usable_.right() - size.x - kMargin; x += kStep)
    for (float y = usable_.y + kFoot; y <= usable_.top() - kHead - size.y - kRise; y += kStep) {
      const float way = by_gliding ? (Vec2{x, y} - board.object().placement().position.xy()).Length() / 100 : 0;
      const float harm = way + Harm(board, {x, y, size.x, size.y + kRise}, others);
      if (harm < best.second) best = {{x, y}, harm};
    }
  return best;
}
bool BoardPlaces::Hides(const ShowingParameter& board) const {
  const Vec2 at = board.object().placement().position.xy(), size = board.object().RectSize();
  constexpr float kMargin = 12;   // the picture moves on until it is drawn
  const Rect covered{at.x - kMargin, at.y - kMargin, size.x + 2 * kMargin, size.y + 2 * kMargin};
  return std::ranges::any_of(seen_, [&](const Seen& seen) { return MustShow(seen, board) && Shared(covered, seen.head) > 0; });
}
bool BoardPlaces::PointsAcrossFace(const ShowingParameter& board) const {
  constexpr float kBesides = 80;   // the face of who stands right beside him is in the way of any line
  const Vec2 from = board.object().placement().position.xy() + board.object().RectSize() * 0.5f;   // also while it glides
  const Seen* who = Find(board.mPlayer.Get());
  return who && std::ranges::any_of(seen_, [&](const Seen& seen) {
    return !MustShow(seen, board) && Crosses(from, who->chest, seen.head) && (seen.head.center() - who->chest).Length() > kBesides;
  });
}
bool BoardPlaces::IsCovered(const ShowingParameter& board) const {
  const Seen* who = Find(board.mPlayer.Get());
  return who && std::ranges::any_of(taken_, [&](const Rect& there) { return there.Has(who->chest); });
}
void BoardPlaces::Place(ShowingParameter& board, const Boards& others) const {
  board.StandAt(FindBest(board, others, false).first);
}
bool BoardPlaces::Improve(ShowingParameter& board, const Boards& others) const {
  constexpr float kWorthMoving = 3;
  const float now = Harm(board, board.Place(), others);
  if (now < kWorthMoving) return false;
  const auto [best, harm] = FindBest(board, others, true);
  if (harm + kWorthMoving > now) return false;
  board.GlideTo(best);
  return true;
}

}  // namespace game
