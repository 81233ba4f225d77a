#pragma once
// The club's own record: changing parts of it, and reading it.
#include "game/net/api_requester.h"
#include "game/models/team_data.h"

namespace common { class UserData; }
namespace user {
class GetMyDataRequest;
class GetMyDataResponse;
class SaveUserRequest;
class SaveUserResponse;
}

namespace game {

// What is missing, 0 or empty stays as it was.
struct ClubChanges {
  std::string clubName, shortClubName;
  int emblemItemId = 0, nationalityId = 0, clubPhraseId = 0, nicknameId = 0;
  int tutorialStatus = 0;
  int64_t gameStatus = 0;   // first-time flags; the server keeps the low 32
  std::string fieldUniformItems, keeperUniformItems;   // see GetUserUniformItemSetJsonString
  int assistantItemId = 0, languageId = 0;
};

class SaveUserApiRequester : public ApiRequesterGateway<user::SaveUserRequest, user::SaveUserResponse> {
 public:
  explicit SaveUserApiRequester(const ClubChanges& changes);
  explicit SaveUserApiRequester(const common::UserData& record);   // all of it
  std::vector<TeamData> mUserTeams;

 private:
  void onSuccess(const user::SaveUserResponse& reply) override;
};

// Its Response() has the record as user_data.
class GetUserApiRequester : public ApiRequesterGateway<user::GetMyDataRequest, user::GetMyDataResponse> {
 public:
  GetUserApiRequester();
};

}  // namespace game
