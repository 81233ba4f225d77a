#pragma once
// A limit breaks: the footballer stands in the dark, his pin shrinks into him, it gets light, and he smiles. Meanwhile
// nothing else is seen; a tap or the back key ends it.
#include <vector>

#include "engine/core/component.h"
#include "game/render/avatar/avatar_infomation.h"

namespace engine { class Camera; class Canvas; class Image; }

namespace game {

namespace PlayerAvatar { class AvatarController; }

class SpilitEffect : public engine::Component {
 public:
  static constexpr double ENTER_FADE_DURATION = 0.8, START_DELAY = 2.5, SPILIT_ICON_DURATION = 1,
                          SPILIT_ICON_FADEIN_DURATION = 0.2, SPILIT_ICON_FADEOUT_DURATION = 0.1, BLOOM_DURATION = 1,
                          EXIT_FADE_DURATION = 0.3, FADEOUT_TO_EXIT_DELAY = 0.4, FACE_LOOK_ANIM_DURATION = 0.2,
                          FIRE_START_DELAY = 0.3, FACE_LOOK_ANIM_DELAY = 2.2;
  static constexpr float SPILIT_ICON_FADE_ALPHA = 0.3f, BLOOM_INTENSITY_MAX = 1;

  static SpilitEffect& StartEffect(MasterRow<CommonFootballerData> footballer, int number, int item_id,
                                   engine::Callback<void()> ended);
  void OnSkipButtonClicked() { End(); }

  engine::Ref<engine::Image> eFadeImage, light;
  engine::Ref<engine::GameObject> eFootballer, eSpilitIcon, telop, eGrowParticle, eFireFarParticle;
  engine::Ref<engine::Camera> eCamera;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;
  void HideScreen();
  void ShowScreen();                      // whatever became of the effect
  void End();                             // once
  engine::Step<> Play();
  engine::Step<> ShowPin();
  engine::Step<> GetLight();
  engine::Step<> LightFire();

  MasterRow<CommonFootballerData> m_pcData;
  engine::Ref<PlayerAvatar::AvatarController> m_avatarController;
  engine::Callback<void()> m_endCallback;
  std::vector<engine::Ref<engine::Camera>> m_activeCameras;
  std::vector<engine::Ref<engine::Canvas>> m_activeCanvases;
};

}  // namespace game
