/*
 * Hands an address to the phone's browser and returns at once whether it opened, without waiting
 * for the message shown if it didn't. That message carries the address, and the clipboard gets it,
 * only when it is a web address and holds none of the player's present login values.
 */
#include "game/ui/web/browser.h"

#include <algorithm>
#include <array>

#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/device/web_address.h"
#include "game/data/say.h"
#include "game/data/tables/web_tables.h"
#include "game/save/local_login_data.h"
#include "game/ui/dialogs/answer.h"

namespace game {

bool OpenInBrowser(const std::string& address) {
  const bool is_open = engine::Device::OpenBrowser(address);
  if (!is_open) TellNoBrowser(address);
  return is_open;
}

// Some addresses tell who asks: whoever reads them over his shoulder, or in what was copied, could play his club.
static bool HoldsSecret(const std::string& address) {
  const PageValues values = PageValues::present();
  const std::array secrets{values.user_id, engine::EscapeValue(values.session_id),
                           engine::EscapeValue(LocalLoginDataManager::Data().m_AccessToken)};
  // An empty value is skipped because find reports it in any address, and then no address at all
  // could be shown.
  return std::ranges::any_of(secrets, [&](auto& secret) { return !secret.empty() && address.find(secret) != address.npos; });
}
engine::Task<> TellNoBrowser(std::string address) {
  const bool may_show = engine::IsWebAddress(address) && !HoldsSecret(address);
  if (may_show) engine::Device::CopyText(address);
  co_await Answer({.text = may_show ? Say("MSG_COMMON_D_NO_BROWSER_HERE", address) : Say("MSG_COMMON_D_NO_BROWSER")});
}

}  // namespace game
