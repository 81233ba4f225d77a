#include "game/ui/items/fitting_room.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/core/component.h"
#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/render/texture.h"
#include "engine/scene/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "game/render/avatar/avatar_controller.h"
#include "game/ui/profile/preview_footballer.h"
#include "game/ui/widgets/flick.h"

namespace game {

COMPONENT(FittingRoom, engine::Component, e_flick, e_flickMagnification, height)

// Rooms that are open together stand apart: who comes first to a place has it until he leaves.
static int FreePlaceFor(engine::GameObject& stage) {
  static std::vector<engine::Ref<engine::GameObject>> places;
  auto free = std::ranges::find_if(places, [](auto& taken) { return !taken; });
  if (free == places.end()) free = places.emplace(places.end());
  *free = &stage;
  return static_cast<int>(free - places.begin());
}

void FittingRoom::Open() {
  static constexpr float kApart = 20;   // metres
  static constexpr float kFiner = 1.5f;   // than the canvas: phones have more pixels
  stage_ = engine::Create("Items/FittingStage");
  stage_->SetPosition(stage_->placement().position + engine::Vec3{kApart * FreePlaceFor(*stage_), 0, 0});
  turntable_ = stage_->Find("Turntable");
  camera_ = stage_->GetBelow<engine::Camera>();
  camera_->view_angle = 2 * std::atan(height / 2 / camera_->object().placement().position.z) * 180 / M_PI;
  light_ = stage_->GetBelow<engine::Daylight>();
  const engine::Vec2 size = object().RectSize() * kFiner;
  camera_->target = engine::Texture::MakeTarget(int(size.x), int(size.y));
  Get<engine::RawImage>()->SetTexture(camera_->target);
}
void FittingRoom::Dress(const FieldUniformItems& field, const KeeperUniformItems& keeper, bool is_field_player) {
  if (!stage_) Open();
  const bool is_same = std::exchange(shown_, is_field_player) == is_field_player;
  const int who = is_same ? -1 : FootballerUtility::GetPreviewFootballerId(is_field_player);
  turntable_->Get<ClubInfoClient::Footballer>()->Init(field, keeper, who, is_field_player);
}
void FittingRoom::OnDisable() {
  if (stage_) stage_->Destroy();
  Get<engine::RawImage>()->SetTexture(nullptr);
  shown_ = -1;
}

bool FittingRoom::IsTouched() const {
  if (!e_flick->IsTouching() || !e_flick->IsFlicking()) return false;
  const auto fingers = engine::Touches::Now();
  return !fingers.empty() && fingers.front().pressed && fingers.front().pressed->IsBelow(object());
}
void FittingRoom::OnFrame() {
  if (!turntable_ || !IsTouched()) return;
  const float angle = turntable_->placement().rotation.Angles().y - e_flick->GetDeltaPosition().x * e_flickMagnification;
  turntable_->SetRotation(engine::Quat::FromAngles({0, angle, 0}));
}
void FittingRoom::OnLateFrame() {
  if (!camera_) return;
  light_->Enable(true);   // whatever the hour outside
  engine::Screen::Draw(*camera_);
  light_->Enable(false);
}

}  // namespace game
