#include "game/scenes/career/world/career_earth_manager.h"

#include <numbers>

#include "engine/core/component.h"
#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/render/texture.h"
#include "engine/ui/image.h"
#include "game/app/career/career_tables.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/string_format.h"
#include "game/data/tables/small_tables.h"

namespace game {

using engine::Material;
using engine::Mesh;
using engine::Quat;
using engine::Vec3;

COMPONENT(CareerEarthManager, engine::Component, e_Earth, road, shade, e_Camera, e_EarthDefaultAnimationSpeed,
          e_AnimationDisplayAnimationTime, e_FieldOfViewAnimationTime, turning_time, e_MoveToPositionX)

// ---- its shape

// At 0 degrees north and east it faces -z, where the camera stands.
static Vec3 PlaceOnEarth(float north, float east) {
  static constexpr float kRadian = std::numbers::pi_v<float> / 180;
  const float ring = std::cos(north * kRadian);
  return {ring * std::sin(east * kRadian), std::sin(north * kRadian), -ring * std::cos(east * kRadian)};
}
// From the north pole so many degrees down, with a map that begins at 180 degrees west.
static std::shared_ptr<Mesh> MakeDome(float degrees, float radius) {
  static constexpr uint32_t kRings = 32, kSectors = 64, kRow = kSectors + 1;
  std::vector<Mesh::Vertex> vertices;
  std::vector<uint32_t> indices;
  for (uint32_t ring = 0; ring <= kRings; ++ring)
    for (uint32_t sector = 0; sector <= kSectors; ++sector) {
      const float down = degrees * ring / kRings, round = float(sector) / kSectors;
      const Vec3 normal = PlaceOnEarth(90 - down, 360 * round - 180);
      vertices.push_back({normal * radius, normal, {round, down / 180}});
      if (ring == kRings || sector == kSectors) continue;
      const uint32_t here = ring * kRow + sector, below = here + kRow;
      indices.insert(indices.end(), {here, below, below + 1, here, below + 1, here + 1});
    }
  return std::make_shared<Mesh>(std::move(vertices), std::move(indices));
}
static void Cover(engine::GameObject& object, float degrees, float radius, Material material) {
  auto& view = object.Add<engine::MeshView>();
  view.mesh = MakeDome(degrees, radius);
  material.lit = material.in_fog = false;
  view.material = std::make_shared<Material>(std::move(material));
}

void CareerEarthManager::OnCreate() {
  static constexpr float kShaded = 70.4f;   // how far the shade reaches
  s_instance = this;
  m_defaultFieldOfView = e_Camera->view_angle;
  Cover(*e_Earth, 180, 1, {.texture = LoadPicture("sprites/globe")});
  Cover(*road, 180, 1.002f, {.cover = Material::Cover::Glass});
  Cover(*shade, kShaded, 1.004f, {.color = {0, 0, 0, 0.12f}, .cover = Material::Cover::Glass});
  ShowRoad(nullptr);
  object().SetLayerBelow(engine::GameObject::Layer("Globe"));
  object().SetActive(false);
}

// ---- how it turns

void CareerEarthManager::OnEnable() {   // a large picture: only while somebody looks at it
  e_Camera->target = engine::Texture::MakeTarget(960, 960);
  if (m_rawImage) m_rawImage->SetTexture(e_Camera->target);
}
void CareerEarthManager::OnFrame() {
  if (!m_isAutoRotate) return;
  const float degrees = e_EarthDefaultAnimationSpeed * engine::Clock::delta;
  e_Earth->SetRotation(e_Earth->placement().rotation * Quat::About({0, 1, 0}, -degrees));
}
void CareerEarthManager::OnDisable() {   // it turns freely when it is seen again
  if (m_rawImage) m_rawImage->SetTexture(nullptr);
  e_Camera->target = nullptr;
  zoom_.Stop();
  turn_.Stop();
  e_Camera->view_angle = m_defaultFieldOfView;
  m_isAutoRotate = true;
  m_currentDisplayLocationDataId = 0;
  ShowRoad(nullptr);
}
// So that the place faces the camera, and north is up.
static Quat Facing(const Vec3& rotation) {
  return Quat::Looking(PlaceOnEarth(rotation.x, rotation.y) * -1, {0, 1, 0}).Inverse();
}
void CareerEarthManager::LookAt(int area_id) {
  auto area = CareerAreasDataManager::Get(area_id);
  auto location = EarthLocationDataManager::Get(area ? area->earth_location_id : 0);
  const int id = location ? location->id : 0;
  if (std::exchange(m_currentDisplayLocationDataId, id) == id) return;
  m_lookAtRoutine.Stop();
  turn_.Stop();
  ShowRoad(location.get());
  if (location) {
    m_lookAtRoutine = lookAt(Facing(location->Rotation()), location->camera_field_of_view);
  } else {
    m_isAutoRotate = true;
    animationFieldOfView(m_defaultFieldOfView);
  }
}
void CareerEarthManager::ShowRoad(const EarthLocationData* location) {
  const std::string mask = location ? Utility::StringFormat("bundles/career_area_mask{0}/{1}",
                                                            location->target_area_image_assetbundle_no,
                                                            location->target_area_image) : "";
  auto texture = location ? LoadPicture(mask) : nullptr;
  road->SetActive(texture != nullptr);
  if (!texture) return;
  road->Get<engine::MeshView>()->SetTexture(std::move(texture));
  road->Get<engine::MeshView>()->SetColor(location->TargetColor());
}
engine::Step<> CareerEarthManager::lookAt(Quat rotation, float view_angle) {
  if (!std::exchange(m_isAutoRotate, false)) co_await animationFieldOfView(m_defaultFieldOfView);
  turn_ = engine::TurnTo(*e_Earth, rotation, {.seconds = turning_time, .ease = engine::Ease::InOutCubic});
  co_await turn_;
  co_await animationFieldOfView(view_angle);
}
engine::Tween CareerEarthManager::animationFieldOfView(float target) {
  zoom_.Stop();
  return zoom_ = engine::FieldTo(*e_Camera, "view_angle", target,
                                 {.seconds = e_FieldOfViewAnimationTime, .ease = engine::Ease::OutQuad});
}

// ---- on the screen

void CareerEarthManager::Slide(bool in, bool animate) {
  if (!m_rawImage) return;
  auto& picture = m_rawImage->object();
  const float y = picture.placement().position.y, away = m_imageDefaultX + e_MoveToPositionX;
  const auto end = [this, in] { m_rawImage->object().SetActive(in), object().SetActive(in); };
  slide_.Stop();
  if (in) object().SetActive(true), picture.SetActive(true);
  if (in && animate) picture.SetPosition({away, y});
  slide_ = engine::MoveTo(picture, {in ? m_imageDefaultX : away, y},
                          {.seconds = e_AnimationDisplayAnimationTime, .ease = engine::Ease::OutQuad, .on_end = end});
  if (!animate) slide_.Finish();
}
void CareerEarthManager::SetRawImage(engine::RawImage& image) {
  if (!s_instance) return;
  s_instance->m_rawImage = &image;
  s_instance->m_imageDefaultX = image.object().placement().position.x;
}
void CareerEarthManager::LookAtAreaById(int area_id) { if (s_instance) s_instance->LookAt(area_id); }
void CareerEarthManager::Show(bool animate) { if (s_instance) s_instance->Slide(true, animate); }
void CareerEarthManager::Hide(bool animate) { if (s_instance) s_instance->Slide(false, animate); }

}  // namespace game
