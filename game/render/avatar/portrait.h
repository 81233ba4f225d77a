#pragma once
// A footballer's picture on a card or in a list, in the image beside it as soon as it has been taken. Until then one sees
// the image's own sprite.
//
//   <Object name="Face" size="112 112"><Image sprite="face_unknown"/><Portrait camera="ICON"/></Object>
//
//   face.Show(AvatarInfomation::Of(*footballer, number));   // as often as the list scrolls: those seen lately are there at once
//
// Whoever is shown in the club's own kit changes with the club.
#include "game/render/avatar/render_player.h"

namespace game {

class Portrait : public engine::Component {
 public:
  RenderPlayer::CameraType camera = RenderPlayer::CameraType::FORMATION_PANEL;
  RenderPlayer::ResolutionSize resolution = RenderPlayer::ResolutionSize::SIZE_256;
  std::string motion;                                  // none: what suits the camera
  float moment = 0.5f;                                 // of the motion, as a share
  void Show(const PlayerAvatar::AvatarInfomation& looks);
  void Clear();                                        // nobody is on the card
  bool IsShown() const { return picture_ != nullptr; } // the picture has come
  const UniformImage& kit() const { return kit_; }     // that he wears; none: nobody is on the card
  static void WearNewKit();                            // the club's, on all cards
  void Describe(engine::Fields& fields) override;

 private:
  void OnDestroy() override;
  void Withdraw();
  void SetPicture(RenderPlayer::Picture picture);
  engine::Ref<PlayerAvatar::AvatarController> avatar_;   // without a body
  RenderPlayer::Picture picture_;
  UniformImage kit_;
  bool is_clubs_kit_ = false;
  uint32_t request_ = RenderPlayer::REQUEST_HANDLE_NULL;
};

}  // namespace game
