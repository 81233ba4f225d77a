#include "game/stage/net_pusher.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/tween.h"
#include "engine/render/mesh.h"

namespace game {

COMPONENT(NetPusher, engine::Component)

using engine::Vec3;

static constexpr float kLine = 52.5f;                        // from the middle of the pitch
static constexpr float kDepth = 2, kSlope = 0.49f;           // a net hangs from the bar down to the ground behind it
static constexpr float kFurthest = 0.58f, kRadius = 0.11f;   // how far the middle of a bulge gives way; of the ball

// The net goes along with the ball and is drawn together around it; where it is tied it stays. Its own -x leads into the goal.
static std::vector<Vec3> Bulge(const engine::Mesh& net, const Vec3& ball) {
  constexpr float kPost = 3.65f, kTied = 0.05f, kDrawn = 0.45f;
  std::vector<Vec3> moves;
  for (auto& corner : net.vertices()) {
    const Vec3 at = corner.at, to = ball - at;
    const float hangs = std::clamp((-at.x - kTied) * 2, 0.f, 1.f) * std::clamp((kDepth + at.x) * 4, 0.f, 1.f) * (std::abs(at.z) < kPost);
    const float near = hangs * std::exp(-to.z * to.z - 1.8f * to.y * to.y);
    moves.push_back(Vec3{-kFurthest, to.y * kDrawn, to.z * kDrawn} * near);
  }
  return moves;
}
void NetPusher::FindNet(const Vec3& ball) {
  for (auto* net : engine::GameObject::Root().AllBelow<engine::MeshView>(false)) {
    if (net->name() != "GoalNet" || net->object().WorldPosition().x * ball.x < 0 || !net->mesh) continue;
    auto* bulge = net->Get<engine::MeshBulge>();
    net_ = bulge ? bulge : &net->object().Add<engine::MeshBulge>();
    engine::StopTweens(net_->object());
    net_->Enable(false);   // it may still swing from the last ball
    net_->Enable(true);
    net_->shape = "ball";
    auto& bulges = net->mesh->bulges;
    std::erase_if(bulges, [this](auto& other) { return other.name == net_->shape; });
    bulges.push_back({net_->shape, Bulge(*net->mesh, net->object().ToWorld().Inverse() * ball)});
  }
}
void NetPusher::OnLateFrame() {
  const Vec3 ball = object().WorldPosition();
  const float pushed = std::abs(ball.x) - kLine + kRadius - (kDepth - kSlope * ball.y);
  const bool inside = std::abs(ball.z) < 3.7f && ball.y > 0 && ball.y < 2.5f && pushed > 0 && pushed < 1;
  if (!inside) return LeaveNet();
  if (!net_) FindNet(ball);
  if (net_) net_->amount = std::min(pushed / kFurthest, 1.f);
}
// It swings on for a while.
void NetPusher::LeaveNet() {
  const auto net = std::exchange(net_, nullptr);
  if (!net) return;
  engine::TweenValue<float>(net->object(), net->amount, 0, [net](float amount) { net->amount = amount; },
                            {.seconds = 0.8, .ease = engine::Ease::OutElastic});
}

}  // namespace game
