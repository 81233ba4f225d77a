#include "game/ui/pvp/pvp_lock_view.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/session/app_locker.h"
#include "game/ui/pvp/pvp_way.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/ui_button.h"

namespace game {

COMPONENT(PvpLockView, engine::Component, m_pvpSwitcher, m_pvpLockText)

void PvpLockView::OnCreate() {
  const std::string why_not = PvpWay::WhyNot();
  m_pvpLockText->SetText(why_not);
  Get<UiButton>()->why = why_not;
}
void PvpLockView::Refresh() {
  if (m_pvpSwitcher) m_pvpSwitcher->GetSwitcher().OnUpdate(AppLocker::CanPlayPvp());
}

}  // namespace game
