#pragma once
// Founding a club, and giving up its account.
#include "game/net/login_api_requester.h"

namespace common { class UserData; }
namespace user {
class AccountDeleteRequest;
class AccountDeleteResponse;
class CreateDummyUserRequest;
class CreateDummyUserResponse;
class SaveUseAgreementRequest;
class SaveUseAgreementResponse;
class SignInRequest;
class SignInResponse;
class SignUpRequest;
class SignUpResponse;
}

namespace game {

// For a device and a partner account that have no club yet. It takes region and language from the save.
class CreateDummyUserApiRequester
    : public ApiRequesterGateway<user::CreateDummyUserRequest, user::CreateDummyUserResponse> {
 public:
  CreateDummyUserApiRequester(const std::string& uuid, const std::string& zqid, const std::string& access_token);
  std::string mSessionId;

 private:
  void onSuccess(const user::CreateDummyUserResponse& reply) override;
};

// Founds the club: of the record it sends the names, the hometown, the nationality and the tutorial's step.
class SignUpApiRequester : public ApiRequesterGateway<user::SignUpRequest, user::SignUpResponse> {
 public:
  explicit SignUpApiRequester(const UserData& club);
  std::optional<UserBadges> mUserBadges;
  std::vector<TeamData> mUserTeams;
  OwnedFootballers mUserFootballers;
  std::vector<int> mUserFormations;

 private:
  void onSuccess(const user::SignUpResponse& reply) override;
};

class AccountDeleteApiRequester : public ApiRequesterGateway<user::AccountDeleteRequest, user::AccountDeleteResponse> {
 public:
  AccountDeleteApiRequester();
};

// The player has accepted the terms.
class SaveUseAgreementApiRequester
    : public ApiRequesterGateway<user::SaveUseAgreementRequest, user::SaveUseAgreementResponse> {
 public:
  SaveUseAgreementApiRequester();
};

// Reads the club's record.
class SignInApiRequester : public ApiRequesterGateway<user::SignInRequest, user::SignInResponse> {
 public:
  SignInApiRequester();
  const common::UserData* mUserData() const;   // none when the reply has none
};

}  // namespace game
