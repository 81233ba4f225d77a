#include "game/ui/pvp/pvp_lock_view.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"
#include "game/session/app_locker.h"
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(PvpLockView, engine::Component, m_pvpSwitcher, m_pvpLockText)

void PvpLockView::OnCreate() {
  m_pvpLockText->SetText(Utility::StringFormat(TextDataManager::Change("MSG_REQUIRED_PVP_LEVEL"), AppLocker::GetRequiredPvpLevel()));
}
void PvpLockView::Refresh() {
  if (m_pvpSwitcher) m_pvpSwitcher->GetSwitcher().OnUpdate(AppLocker::CanPlayPvp());
}

}  // namespace game
