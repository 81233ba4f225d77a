#include "game/scenes/title/partner_sign_in.h"

#include <algorithm>
#include <random>

#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/http.h"
#include "engine/device/web_address.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/web_tables.h"
#include "game/features.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/server_error.h"
#include "game/save/local_login_data.h"
#include "game/save/save_data.h"
#include "game/save/storage.h"
#include "game/save/utility.h"
#include "game/scenes/title/deep_links.h"
#include "game/scenes/title/title_scene.h"
#include "game/session/browser_tabs.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/web/browser.h"

namespace game {

using DeepLinkCustomScheme::DeepLinkCustomSchemeManager;
using Network::NetworkDefine;

COMPONENT(PartnerSignIn, engine::Component)

void PartnerSignIn::OnStart() {
  engine::Device::link_opened.Add(this, [this](const engine::Argument& link) { DeepLinkLoginProcess(link.text); });
}

// ---- on the way out

static std::string NewSecret() {
  std::random_device random;
  std::string bytes;
  for (int i = 0; i < 16; ++i) bytes += static_cast<char>(random());
  return Utility::BytesToHexString(bytes);
}
std::string PartnerSignIn::NewRedirect() {
  const std::string back = DeepLinkCustomSchemeManager::RedirectAddress();
  expected_ = NewSecret();
  return (back.empty() ? "" : "redirect_uri=" + back + "&") + "state=" + expected_;
}

void PartnerSignIn::WayfarerLoginProcess() {
  m_isWayfarerMFA = false;
  if (UseDeveloperAccount()) return;
  WebViewUrlDataManager::Instance().Load();
  const int type = GameConstantDataManager::GetOrDefault("URL_WEBVIEW_ZQ_INTRODUCTION", 302);
  auto page = WebViewUrlDataManager::GetUrlFromUrlType(0, {}, type, false);
  if (!page) return OpenSignIn();
  ask::tracking.report("PreWayfarerAnnounce");
  auto* before = DialogManager::Instance().CallWebViewDialog(
      WebViewDialog::ButtonType::BottomCloseOnly, page->title, "", page->GetURL(), false,
      {this, [this] {
        ask::tracking.report("PostWayfarerAnnounce");
        OpenSignIn();
      }});
  if (before) before->SetLowerButtonName("MSG_TITLE_B_SIGN_IN");
}
// Whoever has never played here most likely has no account yet.
void PartnerSignIn::OpenSignIn() {
  ask::tracking.report("PreLoginWayfarer");
  const std::string parameters = Say("MSG_ZQ_LOGIN_PARAMETER");
  const std::string step = SaveDataManager::Data().m_MakeUserData ? "" : "&step=open";
  OpenBrowser(NetworkManager::Instance().mWayfarerURL + "?" + parameters + step + "&" + NewRedirect());
}

// The token may travel to the hosts that this build knows, and only where nobody listens.
static bool MayHearTokens(const std::string& address) {
  const auto site = engine::SiteOf(address);
  if (!site || (site->scheme != "https" && !(site->scheme == "http" && site->IsThisMachine()))) return false;
  return site->IsThisMachine() || std::ranges::any_of(NetworkDefine::SERVER_ENVS(), [&](auto& known) {
    const auto ours = engine::SiteOf(known.wayfarerLoginURL);
    return ours && ours->host == site->host && ours->port == site->port;
  });
}
void PartnerSignIn::WayfarerMFALoginProcess() {
  m_isWayfarerMFA = true;
  const std::string address = NetworkManager::Instance().mWayfarerURL;
  if (!MayHearTokens(address)) {
    engine::LogError("sign-in", "the second step has no address that may be trusted");
    return Tell(ErrorOf(ResultCode::ZqbridgeAccessErr, "").message);
  }
  const std::string token = engine::EscapeValue(LocalLoginDataManager::Data().m_AccessToken);
  OpenBrowser(address + "?step=mfa&access_token=" + token + "&" + NewRedirect());
}

// Whoever comes back without having signed in finds the title, where Start begins anew.
void PartnerSignIn::OpenBrowser(const std::string& address) {
  Get<TitleScene>()->ResetState(TitleScene::State::TITLE, false);
  if (!ChromeCustomTabs::OpenURL(address)) TellNoBrowser(address);
}
void PartnerSignIn::Tell(const std::string& message) {
  expected_.clear();
  m_isWayfarerMFA = false;
  Get<TitleScene>()->ResetState(TitleScene::State::TITLE, false);
  DialogManager::Instance().CallAppliDialogError(message, BaseDialog::ButtonType::Ok, {}, 0);
}

// ---- on the way back

void PartnerSignIn::DeepLinkLoginProcess(const std::string& address) {
  const Link link = Link::Read(address);
  auto state = link.values.find("state");
  if (expected_.empty() || state == link.values.end() || state->second != expected_) {
    engine::LogInfo("no sign-in waits for the link " + link.scheme + "://" + link.host);
    return;
  }
  expected_.clear();
  if (object().active()) Get<TitleScene>()->CloseWindows();   // whatever the player has opened meanwhile
  Accept(link, std::exchange(m_isWayfarerMFA, false));
}
void PartnerSignIn::Accept(const Link& link, bool is_second_step) {
  auto value = [&](const char* name) {
    auto found = link.values.find(name);
    return found == link.values.end() ? std::string() : found->second;
  };
  const std::string status = value("status"), token = value("data[access_token]"), user = value("data[me]");
  const bool is_whole = status == "SUCCESS" ? is_second_step || (!token.empty() && !user.empty()) : !status.empty();
  if (!is_whole) return Tell(ErrorOf(ResultCode::ZqbridgeResponseStatusErr, "").message);
  if (status != "SUCCESS") return is_second_step ? WayfarerMFALoginProcess() : WayfarerLoginProcess();
  if (!is_second_step) LocalLoginDataManager::SetWayfarerLoginData(token, user);
  Get<TitleScene>()->GoOnWithLogin();
}

// ---- for developers

#ifdef DEVELOPMENT
struct WayfarerLoginData {
  std::string uiid, accessToken;
  FIELDS(uiid, accessToken)
};
// On the servers for development a file among this device's documents stands in for the sign-in.
bool PartnerSignIn::UseDeveloperAccount() {
  if (NetworkDefine::serverEnv().serverType != Network::SERVER_TYPE::DEVELOP) return false;
  WayfarerLoginData account;
  const auto json = engine::ReadFile(Utility::GetDocumentPath() + "Wayfarer/LoginData.json");
  const bool is_read = json && engine::FromJson(*json, account);
  if (!is_read || account.uiid.empty() || account.accessToken.empty()) {
    Tell(Say("MSG_TITLE_D_NO_DEVELOPER"));
    return true;
  }
  LocalLoginDataManager::SetWayfarerLoginData(account.accessToken, account.uiid);
  Get<TitleScene>()->GoOnWithLogin();
  return true;
}
#else
bool PartnerSignIn::UseDeveloperAccount() { return false; }
#endif

}  // namespace game
