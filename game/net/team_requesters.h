#pragma once
// A club's decks at the server: reading all of them, and saving one.
#include <optional>
#include <vector>

#include "game/models/team_data.h"
#include "game/net/api_requester.h"

namespace team {
class GetUserTeamRequest;
class GetUserTeamResponse;
class SaveUserTeamRequest;
class SaveUserTeamResponse;
}

namespace game {

// Without a user the player's own decks, without a type (a game constant, DECK_TYPE_MAIN, ...) all of them.
class GetUserTeamApiRequester : public ApiRequesterGateway<team::GetUserTeamRequest, team::GetUserTeamResponse> {
 public:
  explicit GetUserTeamApiRequester(std::optional<int> user_id = {}, std::optional<int> deck_type = {});
  std::vector<TeamData> mUserTeams;
  OwnedFootballers mUserFootballers;
  std::vector<int> mFormationIds;   // those that the club knows

 private:
  void onSuccess(const team::GetUserTeamResponse& reply) override;
  void onRefused(const team::GetUserTeamResponse& reply) override { onSuccess(reply); }
};

// Saves the deck's flat form under this number. Which deck is the main one, and how strong it is, the server knows.
class SaveUserTeamApiRequester : public ApiRequesterGateway<team::SaveUserTeamRequest, team::SaveUserTeamResponse> {
 public:
  SaveUserTeamApiRequester(int deck_num, const TeamData& deck);
  // All decks as the server has them now, also when it has refused this one because somebody in it has left the club.
  std::vector<TeamData> mUserTeams;

 private:
  void onSuccess(const team::SaveUserTeamResponse& reply) override;
  void onRefused(const team::SaveUserTeamResponse& reply) override;
};

}  // namespace game
