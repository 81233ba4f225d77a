#include "game/stage/ground.h"

#include "engine/core/fields.h"
#include "engine/device/files.h"
#include "engine/motion/animator.h"
#include "engine/render/mesh.h"
#include "engine/render/model.h"
#include "engine/render/texture.h"

namespace game {

using engine::Color;

COMPONENT(Ground, engine::Component, house, hour, has_crowd)

// What the crowd's picture was painted with, at home and as guests.
static const Ground::Colors kPrinted[] = {{{0x5b / 255.f, 0x2a / 255.f, 0x6b / 255.f}, {1, 0xb2 / 255.f, 0x5e / 255.f}},
                                          {{0x2b / 255.f, 0xb5 / 255.f, 0xa5 / 255.f}, {1, 1, 1}}};

// Whoever only watches stands back behind those who play: the brighter a colour, the more of the dusk is in it.
static engine::Vec3 Calm(const Color& c) {
  const engine::Vec3 dusk{0x3b / 255.f, 0x36 / 255.f, 0x55 / 255.f};
  const float share = 0.32f + 0.30f * (0.3f * c.r + 0.59f * c.g + 0.11f * c.b);
  return engine::Vec3{c.r, c.g, c.b} * (1 - share) + dusk * share;
}

static std::string Lower(std::string_view word) {
  std::string lower(word);
  lower[0] = std::tolower(lower[0]);
  return lower;
}
void Ground::OnCreate() {
  engine::GameObject* place = object().Find("House");
  const engine::Model* model = engine::Model::Find("stadium");
  if (place && model && !place->ChildCount()) {   // a copy brings its own
    engine::GameObject* stands = model->Make(*place, "Stadium_" + Lower(engine::EnumName(house)));
    if (stands) stands->SetPosition({});
    for (auto* part : {"Crowd_A", "Crowd_B", "Guests_A", "Guests_B", "Banners"})
      if (auto* people = place->FindBelow(part)) people->SetActive(has_crowd);
  }
  SetHour(hour);
}
void Ground::SetHour(Hour now) {
  hour = now;
  for (Hour each : {Hour::Afternoon, Hour::Evening})
    if (auto* light = object().Find(engine::EnumName(each))) light->SetActive(each == hour);
  if (auto* glow = object().Find("Evening/Glow")) glow->SetActive(house == House::Large);   // of its floodlights
}

// A second picture tells how much of a pixel is in a club's first colour (red) and in its second (green), and whether that
// club is the visitors' (blue).
void Ground::Dress(const Colors& home, const Colors& guests) {
  const std::pair wanted(home, guests);
  if (std::exchange(worn_, wanted) == wanted) return;   // each scene of a match asks for them
  std::shared_ptr<engine::Material> material;
  for (auto* view : object().AllBelow<engine::MeshView>(false)) {
    if (!view->material || view->material->name != "crowd") continue;
    if (!material) {
      material = std::make_shared<engine::Material>(*view->material);
      if (!printed_) printed_ = material->texture;
    }
    view->material = material;
  }
  const engine::Pixels shares = engine::DecodePicture(engine::ReadContent("bodies/crowd_colors.png").value_or(""));
  if (!material || !printed_ || shares.width != printed_->width() || shares.height != printed_->height()) return;
  auto change = [](const Colors& from, const Colors& to) {
    return std::pair(Calm(to.first) - Calm(from.first), Calm(to.second) - Calm(from.second));
  };
  const std::array changes{change(kPrinted[0], home), change(kPrinted[1], guests)};
  engine::Pixels crowd = printed_->Read();
  for (size_t at = 0; at < crowd.rgba.size(); at += 4) {
    const uint8_t* share = &shares.rgba[at];
    if (!share[0] && !share[1]) continue;
    auto& [first, second] = changes[share[2] > 127];
    const engine::Vec3 more = first * share[0] + second * share[1];
    for (int i = 0; i < 3; ++i) crowd.rgba[at + i] = std::clamp(crowd.rgba[at + i] + (&more.x)[i], 0.f, 255.f);
  }
  material->texture = engine::Texture::Make(std::move(crowd));
  material->texture->Repeat(true);
}

engine::Task<> Ground::Cheer(Side side) {
  auto* crowd = object().GetBelow<engine::Animator>();
  if (!crowd) co_return;
  const char* joy = side == Side::Home ? "Cheer" : "GuestsCheer";
  crowd->SetBool(joy, true);
  co_await engine::Seconds(12);
  crowd->SetBool(joy, false);
}

}  // namespace game
