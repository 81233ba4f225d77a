#include "engine/render/shadow.h"

#include "engine/core/component.h"
#include "engine/render/body.h"

namespace engine {

COMPONENT(Shadow, WorldGraphic, size, ground, color, body)

struct Spot {   // an ellipse: its middle and two half axes
  Vec2 middle, long_way, short_way;
  float height;
};

// As far as the joints reach on the ground, most in the direction in which they differ most.
static Spot SpotOf(std::span<const Matrix> joints, float around) {
  Vec2 middle;
  float low = joints[0].position().y;
  for (const Matrix& joint : joints) {
    middle += Vec2{joint.m[12], joint.m[14]} * (1.f / joints.size());
    low = std::min(low, joint.m[13]);
  }
  float xx = 0, xz = 0, zz = 0;
  for (const Matrix& joint : joints) {
    float x = joint.m[12] - middle.x, z = joint.m[14] - middle.y;
    xx += x * x / joints.size(), xz += x * z / joints.size(), zz += z * z / joints.size();
  }
  float half = (xx + zz) / 2, apart = std::sqrt((xx - zz) * (xx - zz) / 4 + xz * xz), angle = std::atan2(2 * xz, xx - zz) / 2;
  float length = around + 1.1f * std::sqrt(half + apart), width = around + 0.8f * std::sqrt(std::max(half - apart, 0.f));
  Vec2 way{std::cos(angle), std::sin(angle)};
  return {middle, way * length, Vec2{-way.y, way.x} * width, low};
}

void Shadow::AddTo(Look& look) {
  if (!body) body = object().GetBelow<BodyView>();
  Spot spot;
  BodyView::Places joints;
  if (size_t count = body ? body->FindPlaces(joints) : 0) {
    spot = SpotOf(std::span(joints).first(count), size);
  } else {
    Vec3 at = object().WorldPosition();
    spot = {{at.x, at.z}, {size, 0}, {0, size}, at.y - size};
  }
  Vec3 middle{spot.middle.x, ground, spot.middle.y};
  if (!look.Sees(middle, spot.long_way.Length())) return;
  float fading = std::clamp(1.1f - (spot.height - ground) * 0.2f, 0.35f, 1.f);   // of what flies
  constexpr int kCorners = 24;
  constexpr float kHair = 0.0002f;
  middle.y += kHair * std::max(30 - int(look.shadows.size()) / (kCorners * 3), 0);
  auto corners = look.AddShadow(kCorners * 3);
  const uint32_t ink = color.WithAlpha(color.a * fading).Packed();
  auto rim = [&](int i) {
    float angle = i * 2 * 3.14159265f / kCorners;
    Vec2 at = spot.long_way * std::cos(angle) + spot.short_way * std::sin(angle);
    return Look::Corner{middle + Vec3{at.x, 0, at.y}, {}, ink};
  };
  for (int i = 0; i < kCorners; ++i) {
    corners[i * 3] = {middle, {}, ink};
    corners[i * 3 + 1] = rim(i);
    corners[i * 3 + 2] = rim(i + 1);
  }
}

}  // namespace engine
