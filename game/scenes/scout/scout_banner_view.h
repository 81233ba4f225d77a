#pragma once
// A scout's banner: where he goes, whom he hopes to meet, and what it costs. Scout/Banner has one.
#include "engine/core/object.h"

namespace engine { class Image; class Text; }

namespace game {

struct GachaSchedulesData;

class ScoutBannerView : public engine::Component {
 public:
  void Setup(const GachaSchedulesData* scout);   // none: an empty banner

  engine::Ref<engine::GameObject> e_banner;      // a RawImage
  engine::Ref<engine::Text> e_title, e_description, e_costNum;   // the price may lack
  engine::Ref<engine::Image> e_costIcon;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
