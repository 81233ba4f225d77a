#pragma once
// Pages that open in the phone's browser, as the terms of use: external_site_urls has them by their kind.
namespace game {

void OpenExternalSite(int url_type);   // nothing happens where it has no address

}  // namespace game
