#include "game/stage/net_pusher.h"

#include "engine/render/mesh.h"

namespace game {

COMPONENT(NetPusher, engine::Component)

static constexpr float kLine = 52.5f;                        // from the middle of the pitch
static constexpr float kDepth = 2, kSlope = 0.49f;           // a net hangs from the bar down to the ground behind it
static constexpr float kFurthest = 0.58f, kRadius = 0.11f;   // how far the middle of a bulge gives way; of the ball

void NetPusher::FindNet(const engine::Vec3& ball) {
  for (auto* mesh : engine::GameObject::Root().AllBelow<engine::MeshView>(false)) {
    if (mesh->name() != "GoalNet" || mesh->object().WorldPosition().x * ball.x < 0) continue;
    auto* bulge = mesh->Get<engine::MeshBulge>();
    net_ = bulge ? bulge : &mesh->object().Add<engine::MeshBulge>();
    const float aside = (mesh->object().ToWorld().Inverse() * ball).z;
    const char* middle = ball.y > 1.6f ? "bulge_top" : "bulge_middle";
    net_->shape = aside < -0.9f ? "bulge_left" : aside > 0.9f ? "bulge_right" : middle;
  }
}
void NetPusher::OnLateFrame() {
  const engine::Vec3 ball = object().WorldPosition();
  const float pushed = std::abs(ball.x) - kLine + kRadius - (kDepth - kSlope * ball.y);
  const bool inside = std::abs(ball.z) < 3.7f && ball.y > 0 && ball.y < 2.5f && pushed > 0 && pushed < 1;
  if (!inside) return LeaveNet();
  if (!net_) FindNet(ball);
  if (net_) net_->amount = std::min(pushed / kFurthest, 1.f);
}
void NetPusher::LeaveNet() {
  if (net_) net_->amount = 0;
  net_ = nullptr;
}

}  // namespace game
