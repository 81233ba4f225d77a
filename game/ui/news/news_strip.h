#pragma once
// The strip under home's header: what is on passes by, and a tap lists all of it.
#include "engine/core/component.h"
#include "engine/core/step.h"

namespace game {

class CampaignTelopScroll;

class NewsStrip : public engine::Component {
 public:
  void OnClick();
  engine::Ref<CampaignTelopScroll> e_telop;
  engine::Ref<engine::GameObject> e_new;   // shown while there is a page that nobody has opened on this device
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
  engine::Step<> FollowDays();
  void ShowNew();
};

}  // namespace game
