#include "game/ui/menu/header_status.h"

#include <ctime>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/session/game_state_manager.h"
#include "game/ui/kit/colors.h"

namespace game {

using engine::Reachability;

COMPONENT(HeaderStatus, engine::Component, e_TimeText, e_RegionText, e_DivText, e_BatteryText, e_Wifi,
          e_BatteryNormal, eDivBase, e_BatteryBg)

void HeaderStatus::OnCreate() {
  if (eDivBase) eDivBase->SetActive(false);
  UpdateDivision();
  UpdateRegion();
}
void HeaderStatus::OnFrame() {
  m_subUpdateTime -= engine::Clock::unscaled_delta;
  if (m_subUpdateTime > 0) return;
  m_subUpdateTime = UPDATE_TIME;
  UpdateTime();
  UpdateBattery();
  UpdateNetWorkLevel();
  UpdateDivision();
}

void HeaderStatus::UpdateTime() {
  const int64_t now = std::time(nullptr);   // as the phone itself shows it
  e_TimeText->SetText(Say("MSG_HEADER_T_005", FormatDate(LocalTimeZone::ConvertToLocalTime(now), "HH:mm")));
}
void HeaderStatus::UpdateBattery() {
  static constexpr engine::Color kCharged = Hex(0x8fc7a2), kLow = Hex(0xe5484d);
  const auto level = engine::Device::Battery();
  e_BatteryBg->SetActive(level.has_value());
  if (!level) return;
  e_BatteryText->SetText(std::to_string(*level));
  e_BatteryNormal->SetFill(*level / 100.f);
  e_BatteryNormal->SetColor(*level > 20 ? kCharged : kLow);
}
void HeaderStatus::UpdateNetWorkLevel() {
  Reachability network = engine::Device::Info().reachability;
  int level = network == Reachability::None ? 0 : std::clamp(engine::Device::Info().signal, 0, 4);
  if (std::exchange(shown_, std::pair{network, level}) == std::pair{network, level}) return;
  e_Wifi->SetSprite((network == Reachability::Wifi ? "sprites/WIFI_0" : "sprites/CARRIER_0") + std::to_string(level));
}
void HeaderStatus::UpdateDivision() {
  auto& club = GameStateManager::mUserData.mValue();
  if (GameStateManager::disableDivisionFlag || !club || club->division_id == m_CurrentDivision) return;
  m_CurrentDivision = club->division_id;
  e_DivText->SetText(Say("MSG_COMMON_T_DIVISION", m_CurrentDivision));
  eDivBase->SetActive(true);
}
void HeaderStatus::UpdateRegion() {
  std::string zone = LocalTimeZone::GetTimeZoneName();
  e_RegionText->SetText(Say("MSG_HEADER_T_004", zone.empty() ? "UTC" : zone));
}

}  // namespace game
