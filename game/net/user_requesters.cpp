/*
 * Sends changes to the club's record and reads it back. Both ways to save end in the constructor
 * that takes ClubChanges; a whole record is first turned into one. It sets each field in the
 * request, since 0 or empty tells the server to leave a value alone. After a save only the decks
 * are taken out of the reply.
 */
#include "game/net/user_requesters.h"

#include "game/net/api_data_util.h"
#include "game/net/user_team.h"
#include "proto/user.pb.h"

namespace game {

// A field added to ClubChanges must be added here and in the constructor below, or it isn't sent.
static ClubChanges AllOf(const common::UserData& record) {
  return {
      .clubName = record.club_name(),
      .shortClubName = record.short_club_name(),
      .emblemItemId = record.emblem_item_id(),
      .nationalityId = record.nationality_id(),
      .clubPhraseId = record.club_phrase_id(),
      .nicknameId = record.nickname_id(),
      .tutorialStatus = record.v260_tutorial_status(),
      .gameStatus = record.game_status(),
      .fieldUniformItems = record.field_uniform_items(),
      .keeperUniformItems = record.keeper_uniform_items(),
      .assistantItemId = record.assistant_item_id(),
      .languageId = record.language_id(),
  };
}

SaveUserApiRequester::SaveUserApiRequester(const common::UserData& record) : SaveUserApiRequester(AllOf(record)) {}
SaveUserApiRequester::SaveUserApiRequester(const ClubChanges& changes)
    : ApiRequesterGateway(Network::Command::SaveUser, "user.UserService.SaveUser") {
  request.set_club_name(changes.clubName);
  request.set_short_club_name(changes.shortClubName);
  request.set_emblem_item_id(changes.emblemItemId);
  request.set_nationality_id(changes.nationalityId);
  request.set_club_phrase_id(changes.clubPhraseId);
  request.set_nickname_id(changes.nicknameId);
  request.set_v260_tutorial_status(changes.tutorialStatus);
  // Bit 31 makes this negative on the wire: 0x80000000 goes as -2147483648. CopyPlain gets the
  // bits back through uint32_t.
  request.set_game_status(static_cast<int32_t>(changes.gameStatus));
  request.set_field_uniform_items(changes.fieldUniformItems);
  request.set_keeper_uniform_items(changes.keeperUniformItems);
  request.set_assistant_item_id(changes.assistantItemId);
  request.set_language_id(changes.languageId);
}
void SaveUserApiRequester::onSuccess(const user::SaveUserResponse& reply) {
  mUserTeams = ApiDataUtil::SetResponseData<TeamData>(reply.user_teams());
}

GetUserApiRequester::GetUserApiRequester()
    : ApiRequesterGateway(Network::Command::GetUser, "user.UserService.GetMyData") {}

}  // namespace game
