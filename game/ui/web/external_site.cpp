/*
 * Looks up the address for a kind of site, loading the table first if it is empty, and plays the
 * sound and opens the browser only when there is one.
 */
#include "game/ui/web/external_site.h"

#include "game/data/tables/web_tables.h"
#include "game/platform/sound.h"
#include "game/ui/web/browser.h"

namespace game {

void OpenExternalSite(int url_type) {
  ExternalSiteUrlDataManager::LoadIfEmpty();
  const auto site = ExternalSiteUrlDataManager::GetUrlFromUrlType(url_type);
  const std::string address = site ? site->GetURL() : "";
  if (address.empty()) return;
  Sound::PlayDecideSE();
  OpenInBrowser(address);
}

}  // namespace game
