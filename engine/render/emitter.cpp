#include "engine/render/emitter.h"

#include <random>

#include "engine/core/changes.h"
#include "engine/core/component.h"
#include "engine/render/texture.h"

namespace engine {

COMPONENT(Emitter, WorldGraphic, burst, rate, seconds, plays, area, speed, spread, weight, drag, life, vary, size, grow, colors,
          fades, glows, soft, sprite, stretch, turns)

static constexpr size_t kMostFlying = 500;

static float Random(float from, float to) {   // the same at every start: pictures can be compared
  static std::minstd_rand source;
  return from + (to - from) * (source() - source.min()) / float(source.max() - source.min());
}

void Emitter::OnEnable() {
  WorldGraphic::OnEnable();
  if (plays) Play();
}
void Emitter::OnDisable() {
  Stop();
  flying_.clear();
  WorldGraphic::OnDisable();
}
void Emitter::Play() {
  playing_ = true;
  played_ = due_ = 0;
  for (int i = 0; i < burst; ++i) Emit();
}
void Emitter::Stop() { playing_ = false; }

void Emitter::Emit() {
  if (flying_.size() >= kMostFlying) return;
  Matrix place = object().ToWorld();
  auto varied = [&](double value) { return value * Random(1 - vary, 1 + vary); };
  float aside = std::sqrt(Random(0, 1)) * spread * 3.14159265f / 180, around = Random(0, 2 * 3.14159265f);
  Vec3 way{std::sin(aside) * std::cos(around), std::cos(aside), std::sin(aside) * std::sin(around)};
  Spark& spark = flying_.emplace_back();
  spark.at = place * (area * Vec3(Random(-0.5f, 0.5f), Random(-0.5f, 0.5f), Random(-0.5f, 0.5f)));
  spark.velocity = place.Direction(way).Normalized() * varied(speed);
  spark.axis = Vec3(Random(-1, 1), Random(-1, 1), Random(-1, 1)).Normalized();
  spark.life = varied(life);
  spark.size = varied(size);
  spark.angle = Random(0, 360);
  spark.color = colors.empty() ? 0 : std::min<size_t>(Random(0, colors.size()), colors.size() - 1);
}
void Emitter::OnFrame() {
  const double passed = Clock::delta;
  if (playing_) {
    played_ += passed;
    for (due_ += passed * rate; due_ >= 1; --due_) Emit();
    if (rate <= 0 || (seconds > 0 && played_ >= seconds)) Stop();
  }
  if (flying_.empty()) return;
  const float kept = std::exp(-drag * passed);
  for (Spark& spark : flying_) {
    spark.age += passed;
    spark.velocity = (spark.velocity + Vec3(0, -9.81f * weight * passed, 0)) * kept;
    spark.at += spark.velocity * passed;
    spark.angle += turns * 360 * passed;
  }
  std::erase_if(flying_, [](const Spark& spark) { return spark.age >= spark.life; });
  world_changed = true;
}

static const std::shared_ptr<Texture>& SoftSpot() {
  static const auto spot = [] {
    constexpr int kSide = 32;
    Pixels pixels(kSide, kSide);
    for (int y = 0; y < kSide; ++y)
      for (int x = 0; x < kSide; ++x) {
        float away = Vec2{(x + 0.5f) / kSide * 2 - 1, (y + 0.5f) / kSide * 2 - 1}.Length();
        uint8_t* pixel = pixels.At(x, y);
        std::fill(pixel, pixel + 3, 255);
        pixel[3] = std::clamp((1 - away) * 2.5f, 0.f, 1.f) * 255;
      }
    return Texture::Make(std::move(pixels));
  }();
  return spot;
}
void Emitter::AddTo(Look& look) {
  if (flying_.empty()) return;
  const Sprite* picture = sprite.empty() ? nullptr : found_.Load(sprite);
  auto corners = look.AddLoose(picture ? picture->texture : soft ? SoftSpot() : nullptr, flying_.size() * 6, object().WorldPosition());
  for (size_t i = 0; i < flying_.size(); ++i)
    AddSpark(look, flying_[i], picture ? picture->uv : Rect{0, 0, 1, 1}, corners.subspan(i * 6, 6));
}
void Emitter::AddSpark(Look& look, const Spark& spark, const Rect& uv, std::span<Look::Corner> corners) const {
  const float share = spark.age / spark.life, half = spark.size * (grow.empty() ? 1 : grow.At(share)) / 2;
  Vec3 right = look.right * half, up = look.up * half;
  if (turns != 0) {
    Quat turn = Quat::About(spark.axis, spark.angle);
    right = turn * Vec3(half, 0, 0), up = turn * Vec3(0, half * 0.6f, 0);
  } else if (stretch > 0) {
    up = spark.velocity * (stretch / 2);
    right = Cross(up, spark.at - look.eye).Normalized() * half;
  }
  Color color = colors.empty() ? Color() : colors[spark.color];
  if (fades) color.a *= std::min(1.f, (1 - share) * 2.5f);
  uint32_t ink = color.Packed();
  if (glows) ink &= 0xFFFFFF;   // without covering anything
  const Look::Corner four[] = {{spark.at - right - up, {uv.x, uv.top()}, ink}, {spark.at + right - up, {uv.right(), uv.top()}, ink},
                               {spark.at + right + up, {uv.right(), uv.y}, ink}, {spark.at - right + up, {uv.x, uv.y}, ink}};
  const int order[] = {0, 1, 2, 0, 2, 3};
  for (int i = 0; i < 6; ++i) corners[i] = four[order[i]];
}

}  // namespace engine
