#pragma once
// Opens a session, and brings all that a club starts with.
#include "game/net/api_requester.h"
#include "game/models/team_data.h"
#include "game/models/user_badges.h"

namespace user { class LoginRequest; class LoginResponse; }

namespace game {

class LoginApiRequester : public ApiRequesterGateway<user::LoginRequest, user::LoginResponse> {
 public:
  // `relogin`: how often the game has logged in by itself for the same call; none for every other login.
  LoginApiRequester(const std::string& uuid, const std::string& zqid, const std::string& access_token,
                    std::optional<int> relogin = std::nullopt);

  // Without m_UserData there is no club yet, nor a session. Else hand that to NetworkManager::StartSession.
  std::string m_SessionId;
  std::optional<UserBadges> m_UserBadges;
  std::vector<TeamData> m_TeamDataList;
  OwnedFootballers mOwnedFootballers;
  std::vector<int> m_Formations;
  int m_UseAgreement = 0;   // 0: the terms are to be accepted, again or for the first time

 private:
  void onSuccess(const user::LoginResponse& reply) override;
  const std::optional<int> m_isRelogin;
};

}  // namespace game
