/*
 * Keeps a footballer's looks and manages the body made from them. Generate hands the shared looks
 * to AvatarGenerator and sizes the body that comes back; updates of the uniform write to those
 * looks first and then tell the body. Bits in m_GenerateFlag record who needs the body, and it
 * goes when the last bit is cleared. Motions and moods work on the present body and do nothing
 * without one.
 */
#include "game/render/avatar/avatar_controller.h"

#include <algorithm>

#include "engine/core/world.h"
#include "engine/motion/animator.h"
#include "game/render/avatar/avatar_generator.h"

namespace game::PlayerAvatar {

using engine::GameObject;

COMPONENT(AvatarController, engine::Component, m_avatar, m_GenerateFlag)

// ---- whom

AvatarController& AvatarController::Create(const AvatarInfomation& looks, GameObject* parent, Build build) {
  GameObject& object = parent ? parent->AddChild("Avatar") : GameObject::Make("Avatar");
  auto& avatar = object.Add<AvatarController>();
  avatar.mInfomation(looks);
  if (build != Build::Later) avatar.Generate(build == Build::Soon, Normal);
  return avatar;
}
AvatarController& AvatarController::CreateDummy(const UniformAvatarInfomation& uniform, UniformImage image, GameObject* parent) {
  AvatarInfomation looks;
  looks.SetInfomationDummy();
  looks.SetInfomation(uniform, std::move(image));
  return Create(looks, parent);
}
GameObject* AvatarController::CopyAvatar(const GameObject* source, GameObject* parent) {
  if (!source) return nullptr;
  auto* original = source->Get<AvatarController>();
  // Finishes a body that may still be waiting in the generator's queue, so that the clone is taken
  // from a complete one.
  if (original) original->ForceBuiltModel();
  GameObject& copy = source->Clone(parent);
  auto* avatar = copy.Get<AvatarController>();
  // An object without a controller is still copied, as a plain clone.
  if (!original || !avatar) return &copy;
  // The looks must be in place before CopyAvatarData, which is given the copy's own record.
  avatar->mInfomation(original->mInfomation());
  if (original->m_avatar && avatar->m_avatar) avatar->m_avatar->CopyAvatarData(*original->m_avatar, avatar->m_infomation);
  return &copy;
}
// Overwrites the record instead of replacing the pointer, because the body was handed that same
// pointer.
void AvatarController::mInfomation(const AvatarInfomation& looks) { *m_infomation = looks; }

// ---- his body

static float ScaleOf(int size) {
  const auto model = static_cast<AvatarDefine::ModelSize>(size);
  return model == AvatarDefine::ModelSize::Large   ? AvatarDefine::LARGE_PLAYER_SIZE
         : model == AvatarDefine::ModelSize::Small ? AvatarDefine::SMALL_PLAYER_SIZE
                                                   : 1;
}
void AvatarController::Generate(bool async, AccessFlag access) {
  // Must be worked out before the new bit is added, or the flag would never be None here. With a
  // body held by Normal (1), a RenderPlayer request (2) makes the flag 3 and keeps the body; a
  // Normal request always builds anew.
  const bool is_there = access == RenderPlayer && m_GenerateFlag != None && m_avatar;
  m_GenerateFlag |= access;
  if (is_there) return;
  cleanAvatar();
  m_avatar = AvatarGenerator::Instance().Generate(m_infomation, object(), async);
  // The bit stays set even if no body could be made; IsClean then still answers true, because it
  // looks at the body as well.
  if (!m_avatar) return;
  GameObject& body = m_avatar->object();
  const float scale = ScaleOf(m_infomation->mBodySize);
  body.name = NAME_AVATAR;
  body.SetScale({scale, scale, scale});
  body.SetLayerBelow(object().layer());
}
void AvatarController::CleanAvatar(AccessFlag access) {
  // With flag 3, clearing RenderPlayer leaves 1 and the body stays; clearing Normal too leaves 0
  // and it goes.
  m_GenerateFlag &= ~access;
  if (m_GenerateFlag == None) cleanAvatar();
}
// Leaves the bits alone, as Generate calls this right after setting one.
void AvatarController::cleanAvatar() {
  if (m_avatar) m_avatar->object().DestroyNow();
}
bool AvatarController::IsClean(AccessFlag access) const { return !(m_GenerateFlag & access) || !m_avatar; }
void AvatarController::ForceBuiltModel() {
  if (m_avatar) m_avatar->BuildModel();
}
GameObject* AvatarController::GetPlayerAvatar() const { return m_avatar ? &m_avatar->object() : nullptr; }
void AvatarController::SetVisible(bool on) {
  if (m_avatar) m_avatar->SetVisible(on);
}

void AvatarController::UpdateUniform(const UniformAvatarInfomation& uniform, UniformImage image) {
  // Without a body the change isn't lost: the next Generate reads it from the looks.
  m_infomation->SetInfomation(uniform, std::move(image));
  if (m_avatar) m_avatar->UpdateUniform();
}
void AvatarController::UpdateUniformNumber(int number) {
  m_infomation->uniformNumber = number;
  if (m_avatar) m_avatar->UpdateUniform();
}
// ---- his motions

static const std::string& LabelOf(AnimationId id) { return LabelAttributeExtensions::GetLabel(id); }

engine::Animator* AvatarController::GetAnimation() const { return m_avatar ? m_avatar->Animation() : nullptr; }
bool AvatarController::IsPlayingAnimation(std::optional<AnimationId> id) const {
  auto* animator = GetAnimation();
  return animator && animator->enabled() && !animator->finished() && (!id || animator->IsIn(LabelOf(*id)));
}
void AvatarController::PlayAnimation(std::optional<AnimationId> id) {
  auto* animator = GetAnimation();
  if (!animator) return;
  // StopAnimation disables the animator, so it has to be enabled before anything can play. Without
  // an id, the animator's own file is set again.
  animator->Enable(true);
  if (id) animator->Play(LabelOf(*id));
  else animator->SetFile(animator->File());
}
void AvatarController::CrossFadeAnimation(AnimationId id, bool backwards, double seconds) {
  auto* animator = GetAnimation();
  if (!animator) return;
  animator->Enable(true);
  // Only the sign changes: a speed of 1.5 becomes -1.5 backwards, and 1.5 again at the next
  // forward fade.
  animator->speed = std::copysign(animator->speed, backwards ? -1 : 1);
  animator->CrossFade(LabelOf(id), seconds);
}
void AvatarController::CrossFadeAnimator(AnimationId id, bool backwards, double share) {
  // For a motion of 2 seconds, a share of 0.25 fades over 0.5 seconds.
  if (auto* animator = GetAnimation()) CrossFadeAnimation(id, backwards, share * animator->length());
}
void AvatarController::StopAnimation(std::optional<AnimationId> id) {
  auto* animator = GetAnimation();
  if (animator && (!id || animator->IsIn(LabelOf(*id)))) animator->Enable(false);
}

// ---- his mood

namespace {
// A footballer's three digits for eyes or mouth: how far right, how far down, how strong.
struct Bent {
  engine::Vec2 offset;
  float strength = 0;
  // Code 453 with magnitude 9: the digit 4 is the middle, so 0 sideways; 5 gives 1/64 down; 3
  // gives a strength of 9 * (4 + 3) * 0.2 / 100 = 0.126. A last digit of 0 means no strength at
  // all, without the added 4.
  Bent(int code, int magnitude) {
    constexpr int kMiddle = 4, kAdded = 4, kSide = 64;
    constexpr float kMost = 0.2f;
    offset = {float(code / 100 - kMiddle) / kSide, float(code / 10 % 10 - kMiddle) / kSide};
    if (code % 10 != 0) strength = magnitude * (kAdded + code % 10) * kMost / 100;
  }
  Bent() = default;
};
}  // namespace

void AvatarController::SetFaceLook(AvatarDefine::FaceLookType look, const CommonFootballerData* footballer, double wait,
                                   double duration) {
  if (!m_avatar) return;
  // An earlier change that is still growing would otherwise go on overwriting the new face.
  bending_.Stop();
  if (look == AvatarDefine::FaceLookType::NORMAL) return m_avatar->SetFaceLookDistortion(0, 0);
  m_avatar->SetFaceLookTexture(look);
  // Every look except NORMAL and SMILE uses the sad values. Without footballer data, offsets and
  // strengths stay 0.
  const bool smile = look == AvatarDefine::FaceLookType::SMILE;
  Bent eye, mouth;
  if (footballer) {
    eye = {smile ? footballer->face_param_smile_eye : footballer->face_param_sad_eye, 9};
    mouth = {smile ? footballer->face_param_smile_mouth : footballer->face_param_sad_mouth, 8};
  }
  m_avatar->SetFaceLookOffset(eye.offset, mouth.offset);
  if (wait <= 0 && duration <= 0) m_avatar->SetFaceLookDistortion(eye.strength, mouth.strength);
  else bending_ = Bend(eye.strength, mouth.strength, wait, duration);
}
// At 0.1 seconds a frame, a duration of 0.5 gives shares of 0.2, 0.4 and so on; the limit of 1
// makes it end exactly at full strength. A duration of 0 gets there in the first round.
engine::Step<> AvatarController::Bend(float eye, float mouth, double wait, double duration) {
  if (wait > 0) co_await engine::Seconds(wait);
  for (double elapsed = 0, share = 0; share < 1; co_await engine::NextFrame{}) {
    elapsed += engine::Clock::delta;
    share = duration > 0 ? std::min(elapsed / duration, 1.0) : 1;
    // Tested in every round, because the body can be removed between frames.
    if (m_avatar) m_avatar->SetFaceLookDistortion(eye * share, mouth * share);
  }
}

}  // namespace game::PlayerAvatar
