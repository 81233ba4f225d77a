#pragma once
// The picture over the whole screen while something long is loaded, on wishes with the secretary and a tip that changes
// at each touch; newcomers begin with the first one. Meanwhile no screen hears of the back key, and the small signs of
// being busy are hidden.
//
//   NowLoadingImage::Instance().SetTipsActive(true);
//   NowLoadingImage::Instance().Enable();
//   ...
//   NowLoadingImage::Instance().Disable(true);
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine { class Image; class Text; }

namespace game {

class ExGauge;
class ImageLocalize;

class NowLoadingImage : public engine::Component {
 public:
  using CallbackFadeInTiming = engine::Callback<void()>;

  static NowLoadingImage& Instance();   // made hidden on first use
  static bool IsEnable();               // also while it waits for the fade

  void Enable();
  void Disable(bool fade);              // behind a fade, or at once
  void SetTipsActive(bool on);          // before Enable
  void SetTipsType(int mask) { m_tips_type = mask; }   // which kinds of tips
  void SetProgressActive(bool on);
  void SetProgress(int percent);
  void SetBGActive(bool on);
  void SettingBgTexure();               // anew, when there may be another picture
  void SetFadeInTimingCallback(CallbackFadeInTiming callback);   // called once, when the screen appears again

  engine::Ref<engine::GameObject> e_rootObject, eSecretaryObj, eLogoObject, e_bubble;
  std::vector<engine::Ref<engine::GameObject>> e_progress, e_withoutProgress;   // either these or those are shown
  engine::Ref<engine::Text> eTextTips;
  engine::Ref<ExGauge> e_gauge;
  engine::Ref<engine::Image> eBgTexture;
  engine::Ref<ImageLocalize> eBgImageLocalize;   // shows a campaign's picture, while there is one
  std::string eDefaultTexture, eTipsTexture;   // sprites for it: the second with tips and without progress
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;
  void CollectTips();
  void ShowNextTip();
  bool ShowCampaign();
  void Close();

  static inline engine::Ref<NowLoadingImage> m_instance;
  bool m_disable = false, m_tips = false;
  int m_tips_type = 3;
  size_t m_last_tips_no = 0;
  std::vector<std::string> m_tips_list;   // the texts' keys
  CallbackFadeInTiming m_callbackFadeInTiming;
};

}  // namespace game
