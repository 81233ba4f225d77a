#include "game/render/avatar/render_player.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "engine/render/camera.h"
#include "engine/render/mesh.h"
#include "engine/render/texture.h"
#include "engine/scene/templates.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "game/platform/singleton.h"
#include "game/render/avatar/face_pictures.h"

namespace game {

using PlayerAvatar::AvatarController;
using Picture = RenderPlayer::Picture;

COMPONENT(RenderPlayer, engine::Component, eBox, light, eCameraList)

// Of a frame, in seconds: the more are waiting, the longer. A list full of grey heads is worse than a short stumble.
static double TimeFor(size_t waiting) { return std::min(0.004 + 0.0005 * waiting, 0.012); }
static constexpr size_t kMostKept = 120, kPaintedAhead = 8;

RenderPlayer& RenderPlayer::GetInstance() {
  if (!m_instance) engine::Create("Common/GUI/RenderPlayer/RenderPlayerManager", &CommonObject::Instance().object());
  m_instance->object().SetActive(true);
  return *m_instance;
}
void RenderPlayer::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
  for (size_t i = 0; i < eRenderTexture.size(); ++i) eRenderTexture[i] = engine::Texture::MakeTarget(64 << i, 64 << i);
}

const char* RenderPlayer::GetDefaultMotionTag(CameraType type) {
  using enum CameraType;
  switch (type) {
    case DEFAULT: case FORMATION_PANEL: return ANIMATOR_STAND_B;
    case PROFILE_PANEL: return ANIMATOR_STAND_A;
    case SCOUT_RESULT: case TRANING: case ABROAD: return ANIMATOR_STAND_G;
    case CUP_AWARD1: case CUP_AWARD2: case ICON: return ANIMATOR_STATUS_STAND_C;
    case SHOP_ICON: return ANIMATOR_STAND_H;
    default: return nullptr;
  }
}

// ---- asking, and thinking better of it

uint32_t RenderPlayer::RenderRequest(AvatarController* avatar, const RenderSetting& setting, Callback callback, bool keep,
                                     Priority priority, const engine::GameObject* place) {
  if (!avatar || !callback) return REQUEST_HANDLE_NULL;
  if (++s_requestHandle == REQUEST_HANDLE_NULL) ++s_requestHandle;
  RenderQue que{avatar, setting, std::move(callback), keep, m_requestTag, s_requestHandle, place};
  m_list.insert(priority == Priority::TOP ? m_list.begin() : m_list.end(), std::move(que));
  object().SetActive(true);
  return s_requestHandle;
}
// Whoever waits is told after all of them have gone: he may ask anew.
template <class F> void RenderPlayer::Remove(const F& is_meant) {
  std::deque<RenderQue> stay, go;
  for (auto& que : m_list) (is_meant(que) ? go : stay).push_back(std::move(que));
  m_list = std::move(stay);
  if (m_que && is_meant(*m_que)) End(nullptr);
  for (auto& que : go) que.mCB(nullptr);
}
void RenderPlayer::RemoveRequest(RequestTag tag) {
  Remove([=](const RenderQue& que) { return que.m_RequestTag == tag; });
}
void RenderPlayer::RemoveRequest(uint32_t handle) {
  Remove([=](const RenderQue& que) { return que.m_RequestHandle == handle; });
}
void RenderPlayer::ClearRequest() {
  Remove([](const RenderQue&) { return true; });
}
void RenderPlayer::ResetTextureBackUp() {
  ClearRequest();
  m_texture_manager.clear();
}

// ---- one after the other

static int DistanceOf(const engine::GameObject* place) {   // on the screen, a swipe away, or on a hidden page
  if (!place) return 0;
  if (!place->active()) return 2;
  const engine::Vec2 at = engine::Touches::ToPixel(*place, {}), screen = engine::Screen::size();
  return at.x < 0 || at.y < 0 || at.x > screen.x || at.y > screen.y;
}
void RenderPlayer::OnLateFrame() {
  for (auto& que : m_list) que.distance = DistanceOf(que.place.Get());
  std::ranges::stable_sort(m_list, {}, &RenderQue::distance);
  PaintAhead();
  const double until = engine::Clock::Real() + TimeFor(m_list.size());
  while ((m_que || !m_list.empty()) && Serve() && engine::Clock::Real() < until) {}
  if (!m_que && m_list.empty()) object().SetActive(false);
}
void RenderPlayer::PaintAhead() {
  for (size_t i = 0; i < std::min(m_list.size(), kPaintedAhead); ++i)
    if (auto& avatar = m_list[i].mAvatar) FacePictures::Prepare(avatar->mInfomation());
}
bool RenderPlayer::Begin() {
  const auto last = m_list.begin() + std::min(m_list.size(), kPaintedAhead);
  const auto next = std::find_if(m_list.begin(), last, [this](const RenderQue& que) {
    return !que.mAvatar || FindKept(que) || FacePictures::IsReady(que.mAvatar->mInfomation());
  });
  if (next == last) return false;
  m_que = std::move(*next);
  m_list.erase(next);
  if (m_que->mAvatar && !FindKept(*m_que)) m_que->mAvatar->Generate(true, AvatarController::RenderPlayer);
  return true;
}
bool RenderPlayer::Serve() {
  if (!m_que && !Begin()) return false;
  auto& avatar = m_que->mAvatar;
  if (!avatar) return End(nullptr), true;
  if (Picture kept = FindKept(*m_que)) return End(std::move(kept)), true;
  if (!avatar->IsBuiltModel() && avatar->GetPlayerAvatar() && !avatar->CanBeBuilt()) return false;
  avatar->ForceBuiltModel();
  Picture picture = avatar->GetPlayerAvatar() ? TakePicture(*avatar->GetPlayerAvatar(), m_que->mSetting) : nullptr;
  if (picture && m_que->mUseTextureHolder) m_texture_manager.push_front({picture, avatar->mInfomation(), m_que->mSetting});
  if (m_texture_manager.size() > kMostKept) m_texture_manager.pop_back();
  return End(std::move(picture)), true;
}
void RenderPlayer::End(Picture picture) {
  const RenderQue que = *std::exchange(m_que, std::nullopt);
  if (que.mAvatar) que.mAvatar->CleanAvatar(AvatarController::RenderPlayer);
  que.mCB(std::move(picture));
}
Picture RenderPlayer::FindKept(const RenderQue& que) {
  return que.mUseTextureHolder ? GetKept(que.mAvatar->mInfomation(), que.mSetting) : nullptr;
}
Picture RenderPlayer::GetKept(const PlayerAvatar::AvatarInfomation& looks, const RenderSetting& setting) {
  auto found = std::ranges::find_if(m_texture_manager, [&](auto& kept) { return kept.mSetting == setting && kept.looks == looks; });
  if (found == m_texture_manager.end()) return nullptr;
  m_texture_manager.splice(m_texture_manager.begin(), m_texture_manager, found);
  return found->texture;
}

Picture RenderPlayer::TakePicture(const engine::GameObject& body, const RenderSetting& setting) {
  const size_t number = static_cast<size_t>(setting.mCameraType);
  engine::Camera* camera = number < eCameraList.size() ? eCameraList[number].Get() : nullptr;
  if (!camera || setting.mSize >= ResolutionSize::ALL) return nullptr;
  engine::GameObject& twin = body.Clone(eBox.Get());
  twin.SetActive(true);
  twin.Place({.scale = setting.mUseBodySize ? body.placement().scale : engine::Vec3{1, 1, 1}});
  twin.SetLayerBelow(eBox->layer());
  twin.Get<AvatarObject>()->SetVisible(true);
  auto* animator = twin.Get<engine::Animator>();
  animator->Enable(true);
  if (!setting.mAnimationController.empty()) animator->SetFile(setting.mAnimationController);
  if (!setting.mMotion.empty()) animator->Play(setting.mMotion, setting.mMotionNormalizedTime);
  light->Enable(true);   // whatever the hour outside
  camera->target = eRenderTexture[static_cast<size_t>(setting.mSize)];
  engine::Screen::Draw(*camera);
  light->Enable(false);
  twin.DestroyNow();
  return camera->target->Copy();
}

}  // namespace game
