#pragma once
// A scout who is ready: where he goes, some whom he hopes to meet, his price, and the button that sends him.
#include <vector>

#include "engine/core/object.h"

namespace engine { class Image; class Text; }

namespace game {

class FootballerCard;
class ScoutBannerView;
class UiButton;

class ScoutDetail : public engine::Component {
 public:
  void SetGachaId(int schedule_id);
  void ShowPrice();   // anew, after a change of what the club has

  engine::Ref<ScoutBannerView> e_scoutBannerView;
  engine::Ref<engine::GameObject> e_lineup, finger;   // the cards' parent; what new clubs are led by
  engine::Ref<engine::Text> e_costInfoText, e_costItemNumText, held;
  engine::Ref<engine::Image> e_costItemImage;
  engine::Ref<UiButton> e_detailButton;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { Guide(); }
  void ShowPickups();
  void Guide();
  int m_gachaId = 0;
  bool has_spoken_ = false;   // the assistant, on the first visit
  std::vector<engine::Ref<FootballerCard>> cards_;
};

}  // namespace game
