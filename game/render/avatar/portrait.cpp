#include "game/render/avatar/portrait.h"

#include "engine/ui/image.h"
#include "game/render/avatar/kits.h"

namespace game {

using PlayerAvatar::AvatarController;

COMPONENT(Portrait, engine::Component, camera, resolution, motion, moment)

// From the front a footballer looks the same whatever number he wears: all screens share his picture.
static PlayerAvatar::AvatarInfomation FromTheFront(PlayerAvatar::AvatarInfomation looks) {
  looks.uniformNumber = looks.footballer_id = 0;
  return looks;
}
// A bust lets his arms hang: the card would cut elbows off, and shoulders with them.
static std::string MotionFor(RenderPlayer::CameraType camera) {
  if (camera == RenderPlayer::CameraType::FORMATION_PANEL) return RenderPlayer::ANIMATOR_STATUS_STAND_C;
  const char* usual = RenderPlayer::GetDefaultMotionTag(camera);
  return usual ? usual : RenderPlayer::ANIMATOR_STAND_B;
}
static bool IsClubsKit(const UniformImage& kit) {
  return kit == UniformTextures::GetFeildPlayerBodyTexture(false) || kit == UniformTextures::GetGoalKeeperBodyTexture(false);
}
void Portrait::Show(const PlayerAvatar::AvatarInfomation& whole) {
  const PlayerAvatar::AvatarInfomation looks = FromTheFront(whole);
  kit_ = looks.bodyTextureArray;
  is_clubs_kit_ = IsClubsKit(kit_);
  if (avatar_ && avatar_->mInfomation() == looks && (request_ || IsShown())) return;
  Withdraw();
  RenderPlayer& stage = RenderPlayer::GetInstance();
  const RenderPlayer::RenderSetting setting{.mMotion = !motion.empty() ? motion : MotionFor(camera),
                                            .mMotionNormalizedTime = moment, .mCameraType = camera, .mSize = resolution};
  if (!avatar_) avatar_ = &AvatarController::Create(looks, &stage.object(), AvatarController::Build::Later);
  avatar_->mInfomation(looks);
  SetPicture(stage.GetKept(looks, setting));
  if (IsShown()) return;
  RenderPlayer::RenderSetting other = setting;   // until his own has come: it may be known in another size
  using enum RenderPlayer::ResolutionSize;
  for (auto size : {SIZE_512, SIZE_256, SIZE_128})
    if (other.mSize = size; auto known = stage.GetKept(looks, other)) {
      SetPicture(std::move(known));
      break;
    }
  request_ = stage.RenderRequest(avatar_.Get(), setting, {this, [this](RenderPlayer::Picture picture) {
    request_ = RenderPlayer::REQUEST_HANDLE_NULL;
    SetPicture(std::move(picture));
  }}, true, RenderPlayer::Priority::LAST, &object());
}
void Portrait::WearNewKit() {
  for (auto* portrait : engine::GameObject::Root().AllBelow<Portrait>()) {
    if (!portrait->is_clubs_kit_ || !portrait->avatar_) continue;
    PlayerAvatar::AvatarInfomation looks = portrait->avatar_->mInfomation();
    const Kit kit = Kit::OfClub(looks.playerType == PlayerAvatar::PlayerType::GoalKeeper);
    looks.SetInfomation(kit.uniform, kit.image);
    portrait->Show(looks);
  }
}
void Portrait::Clear() {
  kit_ = nullptr;
  is_clubs_kit_ = false;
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
