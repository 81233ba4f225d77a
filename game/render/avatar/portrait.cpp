#include "game/render/avatar/portrait.h"

#include "engine/ui/image.h"

namespace game {

using PlayerAvatar::AvatarController;

COMPONENT(Portrait, engine::Component, camera, resolution, motion, moment)

void Portrait::Show(const PlayerAvatar::AvatarInfomation& looks) {
  if (avatar_ && avatar_->mInfomation() == looks && (request_ || IsShown())) return;
  Withdraw();
  RenderPlayer& stage = RenderPlayer::GetInstance();
  const char* usual = RenderPlayer::GetDefaultMotionTag(camera);
  const RenderPlayer::RenderSetting setting{.mMotion = !motion.empty() ? motion : usual ? usual : RenderPlayer::ANIMATOR_STAND_B,
                                            .mMotionNormalizedTime = moment, .mCameraType = camera, .mSize = resolution};
  if (!avatar_) avatar_ = &AvatarController::Create(looks, &stage.object(), AvatarController::Build::Later);
  avatar_->mInfomation(looks);
  SetPicture(stage.GetKept(looks, setting));
  if (IsShown()) return;
  request_ = stage.RenderRequest(avatar_.Get(), setting, [self = engine::Ref(this)](RenderPlayer::Picture picture) {
    if (!self) return;
    self->request_ = RenderPlayer::REQUEST_HANDLE_NULL;
    self->SetPicture(std::move(picture));
  }, true);
}
void Portrait::Clear() {
  Withdraw();
  SetPicture(nullptr);
}
void Portrait::Withdraw() {
  const uint32_t request = std::exchange(request_, RenderPlayer::REQUEST_HANDLE_NULL);
  if (request && RenderPlayer::IsExistInstance()) RenderPlayer::GetInstance().RemoveRequest(request);
}
void Portrait::OnDestroy() {
  Withdraw();
  if (avatar_) avatar_->object().Destroy();
}

void Portrait::SetPicture(RenderPlayer::Picture picture) {
  picture_ = std::move(picture);
  if (auto* raw = Get<engine::RawImage>()) {
    raw->Enable(IsShown());
    raw->SetTexture(picture_);
  } else if (auto* image = Get<engine::Image>()) {
    if (IsShown()) image->SetPicture(picture_);
    else image->SetSprite(image->sprite);
  }
}

}  // namespace game
