#include "game/net/identity.h"

#include "engine/core/json.h"
#include "engine/device/http.h"
#include "game/data/say.h"
#include "game/features.h"
#include "game/net/network_define.h"
#include "game/net/network_manager.h"
#include "game/net/server_error.h"

namespace game {
namespace {

struct AuthAsk {
  std::string ClientId, AuthFlow;
  std::map<std::string, std::string> AuthParameters;
  FIELDS(ClientId, AuthFlow, AuthParameters)
};
struct AuthReply {
  IdentityTokens AuthenticationResult;
  FIELDS(AuthenticationResult)
};
struct UserAsk {
  std::string AccessToken;
  FIELDS(AccessToken)
};

IdentityResultCode WhyRefused(const std::string& body) {
  const std::pair<const char*, IdentityResultCode> known[] = {
      {"InvalidParameterException", IdentityResultCode::InvalidParameter},
      {"NotAuthorizedException", IdentityResultCode::NotAuthorized},
      {"ExpiredCodeException", IdentityResultCode::ExpiredToken},
  };
  for (auto& [name, code] : known)
    if (body.find(name) != body.npos) return code;
  return IdentityResultCode::OtherError;
}

void Fail(IdentityResultCode code, const IdentityFailureListener& on_failure) {
  if (on_failure && on_failure(code)) return;
  ServerError error = ErrorOf(static_cast<int>(code));
  error.message = Say("MSG_ERROR_IDENTITY", error.code);
  ShowInTurn(error);
}

template <class Reply>
engine::Task<> Call(std::string operation, std::string body, std::function<void(const Reply&)> on_success,
                    IdentityFailureListener on_failure) {
  engine::HttpRequest request{.url = Network::NetworkDefine::GetInitialAmazonCognitoRegionEndpoint() + operation,
                              .method = "POST",
                              .headers = {{"Content-Type", "application/json"}},
                              .body = std::move(body),
                              .authorities = NetworkManager::TrustedAuthorities()};
  const engine::HttpCall call(std::move(request));
  const engine::HttpReply reply = co_await call;
  Reply record;
  if (!reply.ok()) Fail(WhyRefused(reply.body), on_failure);
  else if (!engine::FromJson(reply.body, record)) Fail(IdentityResultCode::OtherError, on_failure);
  else if (on_success) on_success(record);
}

}  // namespace

engine::Task<> CognitoInitiateAuth::Send(std::function<void(const IdentityTokens&)> on_success,
                                         IdentityFailureListener on_failure) const {
  const AuthAsk ask{
      .ClientId = Network::NetworkDefine::GetInitialAmazonCognitoClientId(),
      .AuthFlow = request.refleshToken.empty() ? "USER_PASSWORD_AUTH" : "REFRESH_TOKEN_AUTH",
      .AuthParameters = {{"USERNAME", request.emailAddress},
                         {"PASSWORD", request.password},
                         {"REFRESH_TOKEN", request.refleshToken}},
  };
  auto unpack = [on_success](const AuthReply& reply) { if (on_success) on_success(reply.AuthenticationResult); };
  return Call<AuthReply>("InitiateAuth", engine::ToJson(ask), unpack, std::move(on_failure));
}

engine::Task<> CognitoGetUserRequest::Send(std::function<void(const IdentityUser&)> on_success,
                                           IdentityFailureListener on_failure) const {
  return Call<IdentityUser>("GetUser", engine::ToJson(UserAsk{request}), std::move(on_success), std::move(on_failure));
}

}  // namespace game
