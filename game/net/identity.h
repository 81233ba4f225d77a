#pragma once
// Signing in at the identity service with a mail address and a password, and reading who has signed in.
// What comes back goes to the listener only: nothing here keeps or logs a token.
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/core/field_list.h"
#include "engine/core/step.h"

namespace game {

struct CognitoLoginUserData {
  std::string emailAddress, password;
  std::string refleshToken;   // renews an earlier sign-in; empty: signs in with the password
};

enum class IdentityResultCode {
  Success, InvalidParameter, NotAuthorized, ExpiredToken, NotFoundRefreshToken, OtherError
};
using IdentityFailureListener = std::function<bool(IdentityResultCode)>;   // true: handled, so no error is shown

struct IdentityTokens {
  std::string AccessToken, IdToken, RefreshToken;
  int ExpiresIn = 0;   // seconds
  FIELDS(AccessToken, IdToken, RefreshToken, ExpiresIn)
};
struct IdentityUser {
  struct Attribute {
    std::string Name, Value;
    FIELDS(Name, Value)
  };
  std::string Username;
  std::vector<Attribute> UserAttributes;
  FIELDS(Username, UserAttributes)
};

class CognitoInitiateAuth {
 public:
  using CognitoInitiateAuthResultCode = IdentityResultCode;
  CognitoInitiateAuth(const std::string& email, const std::string& password) : request{email, password, ""} {}
  explicit CognitoInitiateAuth(const std::string& refresh_token) : request{"", "", refresh_token} {}
  const CognitoLoginUserData request;
  engine::Task<> Send(std::function<void(const IdentityTokens&)> on_success,
                      IdentityFailureListener on_failure = {}) const;
};

class CognitoGetUserRequest {
 public:
  using CognitoGetUserRequestResultCode = IdentityResultCode;
  explicit CognitoGetUserRequest(const std::string& access_token) : request(access_token) {}
  const std::string request;
  engine::Task<> Send(std::function<void(const IdentityUser&)> on_success,
                      IdentityFailureListener on_failure = {}) const;
};

}  // namespace game
