#pragma once
// What the title asks before anyone has logged in, and the partner's profile.
#include <optional>

#include "game/net/api_requester.h"
#include "game/net/app_state.h"

namespace app_state {
class GetApplicationStatusRequest;
class GetMasterPacksRequest;
class GetMasterVersionsRequest;
class GetUrlRedirectRequest;
}
namespace user { class SignInRequest; class SignInResponse; }
namespace zqhttp { class GetZQUserProfileRequest; class GetZQUserProfileResponse; }

namespace game {

bool HasBundle(int id);   // its file is on this device

// The addresses of web pages, as a reply of either kind brings them: into their table, and into the save once that is
// good. Throws std::runtime_error when it isn't.
void KeepWebPages(const std::vector<WebViewUrlData>& rows);

class GetURLRedirectApiRequester
    : public ApiRequesterGateway<app_state::GetUrlRedirectRequest, app_state::GetUrlRedirectResponse> {
 public:
  GetURLRedirectApiRequester();
  ServerAddresses mAddresses;   // for NetworkManager::SetURLRedirect

 private:
  void onSuccess(const app_state::GetUrlRedirectResponse& reply) override;
};

class GetApplicationStatusApiRequester
    : public ApiRequesterGateway<app_state::GetApplicationStatusRequest, app_state::GetApplicationStatusResponse> {
 public:
  GetApplicationStatusApiRequester();
  ApplicationStatus mStatus;

 private:
  void onSuccess(const app_state::GetApplicationStatusResponse& reply) override;
};

// The current versions of these master tables, and where their files lie. Also refreshes the addresses of web pages in
// the save.
class GetMasterVersionsApiRequester
    : public ApiRequesterGateway<app_state::GetMasterVersionsRequest, app_state::GetMasterVersionsResponse> {
 public:
  explicit GetMasterVersionsApiRequester(const std::vector<std::string>& master_data_name);
  std::vector<Versions> mVersionsList;
  const Versions* GetVersionData(std::string_view table) const;

 private:
  void onSuccess(const app_state::GetMasterVersionsResponse& reply) override;
};

// The same for every table; also the packs in which they come together, and how much there is to download besides.
class GetMasterPacksApiRequester
    : public ApiRequesterGateway<app_state::GetMasterPacksRequest, app_state::GetMasterPacksResponse> {
 public:
  GetMasterPacksApiRequester();
  std::vector<Versions> mVersionsList;
  std::vector<MasterPack> mPacks;
  int mAssetbundleDlSize = 0;   // bytes

 private:
  void onSuccess(const app_state::GetMasterPacksResponse& reply) override;
};

struct PartnerProfile {
  std::string email, display_name;
};
class GetZQUserProfileApiRequester
    : public ApiRequesterGateway<zqhttp::GetZQUserProfileRequest, zqhttp::GetZQUserProfileResponse> {
 public:
  explicit GetZQUserProfileApiRequester(const std::string& zqid);
  std::optional<PartnerProfile> mProfile;   // none: the partner knows nobody of this name

 private:
  void onSuccess(const zqhttp::GetZQUserProfileResponse& reply) override;
};

// Tells the server that this device is here, and keeps nothing of its reply.
class GetIpCountryApiRequester : public ApiRequesterGateway<user::SignInRequest, user::SignInResponse> {
 public:
  GetIpCountryApiRequester();
};

}  // namespace game
