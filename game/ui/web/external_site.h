#pragma once
// Pages that open in the phone's browser: external_site_urls has their addresses.
//
//   OpenExternalSite(TERMS_OF_USE);
namespace game {

enum ExternalSite { TERMS_OF_USE = 1, PRIVACY_POLICY = 2, CHAT_GROUP = 5, CONTACT = 6 };   // and EXTERNAL_URL_TYPE_... of game_constants
void OpenExternalSite(int url_type);   // nothing happens where it has no address

}  // namespace game
