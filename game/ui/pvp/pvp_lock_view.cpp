#include "game/ui/pvp/pvp_lock_view.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"
#include "game/session/app_locker.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(PvpLockView, engine::Component, m_pvpSwitcher, m_pvpLockText)

void PvpLockView::OnCreate() {
  const std::string when = Utility::StringFormat(TextDataManager::Change("MSG_REQUIRED_PVP_LEVEL"), AppLocker::GetRequiredPvpLevel());
  m_pvpLockText->SetText(when);
  Get<UiButton>()->why = when;
}
void PvpLockView::Refresh() {
  if (m_pvpSwitcher) m_pvpSwitcher->GetSwitcher().OnUpdate(AppLocker::CanPlayPvp());
}

}  // namespace game
