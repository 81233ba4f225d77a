#pragma once
// The phone's own news under the home screen's bar: the time, how good the network is, how full the battery, and where the
// player lives. They are looked at once a second.
#include "engine/core/component.h"
#include "engine/device/device.h"

namespace engine { class Image; class Text; }

namespace game {

class HeaderStatus : public engine::Component {
 public:
  void UpdateTime();
  void UpdateBattery();    // hidden where there is none
  void UpdateNetWorkLevel();
  void UpdateDivision();   // only when it has changed
  void UpdateRegion();

  engine::Ref<engine::Text> e_TimeText, e_RegionText, e_DivText, e_BatteryText;
  engine::Ref<engine::Image> e_Wifi, e_BatteryNormal;
  engine::Ref<engine::GameObject> eDivBase, e_BatteryBg;
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr double UPDATE_TIME = 1;
  void OnCreate() override;
  void OnFrame() override;
  double m_subUpdateTime = 0;
  int m_CurrentDivision = 0;
  std::optional<std::pair<engine::Reachability, int>> shown_;   // the network, and how good it was
};

}  // namespace game
