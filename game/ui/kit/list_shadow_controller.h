#pragma once
// Shades the edges of a list behind which there is more of it. It stands beside the list's ScrollView.
#include "engine/core/object.h"

namespace engine { class Group; class Image; class ScrollBar; class ScrollView; }

namespace game {

class ListShadowController : public engine::Component {
 public:
  static constexpr float FADE_SPAN = 100;

  engine::Ref<engine::GameObject> eScrollTrans;   // as high as the list that is seen
  engine::Ref<engine::ScrollView> eScrollRect;
  engine::Ref<engine::Image> eImageMaskUp, eImageMaskDown, eImageMaskLeft, eImageMaskRight;   // each may lack
  engine::Ref<engine::Group> eCanvasGroup;
  engine::Ref<engine::ScrollBar> eScrollbar;      // of a list that scrolls up and down; hidden when all of it fits
  engine::Color ground;                           // on which the list lies
  float eStartFade = FADE_SPAN;                   // so near to its end, the shade of an edge begins to go
  bool eIsHorizontal = false;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnLateFrame() override;
  void Shade(const engine::Ref<engine::Image>& mask, float strength);
  void ShadeVertical();
  void ShadeHorizontal();
};

}  // namespace game
