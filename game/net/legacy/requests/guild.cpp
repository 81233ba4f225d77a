/*
 * Builds the two large guild requests and copies the answers of the guild messages into their
 * members. A Read mostly names one key for each member; footballers, decks, opponents and helpers
 * go through shared readers instead. Where a message extends a base, its Read calls the base's
 * first and then adds its own fields, with the received guild box as the exception. Two answers
 * are held to more: the member lists are stored together, and a received box must bring
 * footballers.
 */
#include "game/net/legacy/requests/guild.h"

namespace game {

using Network::OrNull;
using Network::Reply;
using Network::StatusCode;

// ---- a guild

MessageGuildSignUp::MessageGuildSignUp(const Founding& guild)
    : Message(Command::GuildSignUp, {{"guild_name", OrNull(guild.guild_name)},
                                     {"field_guild_uniform_items", OrNull(guild.field_uniform)},
                                     {"keeper_guild_uniform_items", OrNull(guild.keeper_uniform)},
                                     {"nationality_id", guild.nationality_id},
                                     {"language_id", guild.language_id},
                                     {"guild_emblem_guild_item_id", guild.emblem_guild_item_id},
                                     {"guild_stance_id", guild.guild_stance_id},
                                     {"guild_comment", guild.comment},
                                     {"guild_chat_room_no", OrNull(guild.chat_room_no)}}) {}

// No value goes through OrNull here, unlike in MessageGuildSignUp, because a missing change has to
// differ from a value. An optional that holds 0 counts as given: language_id = 0 is a change,
// nullopt is none. Wrapping these in OrNull would blur the rule that what isn't given stays.
MessageSaveGuild::MessageSaveGuild(const Changes& changes)
    : Message(Command::SaveGuild, {{"field_guild_uniform_items", changes.field_uniform},
                                   {"keeper_guild_uniform_items", changes.keeper_uniform},
                                   {"nationality_id", changes.nationality_id},
                                   {"language_id", changes.language_id},
                                   {"guild_emblem_guild_item_id", changes.emblem_guild_item_id},
                                   {"guild_stance_id", changes.guild_stance_id},
                                   {"guild_comment", changes.comment},
                                   {"master_user_id", changes.master_user_id},
                                   {"sub_master1_user_id", changes.sub_master1_user_id},
                                   {"sub_master2_user_id", changes.sub_master2_user_id}}) {}

// The key guild_notices is plural here, while MessageGetGuildNotices reads guild_notice into a
// member of the same name. The two keys can't be swapped.
void MessageGetGuild::Read(const Reply& reply) {
  reply.Get("guild", mGuild);
  reply.Get("guild_inviting_count", mGuildInvitingCount);
  reply.Get("current_guild_cup_schedule_id", mCurrentGuildCupScheduleId);
  reply.Get("current_guild_cup_result", mCurrentGuildCupResult);
  reply.Plain("guild_notices", mGuildNotice);
  reply.Get("total_count", mTotalCount);
}
void MessageGetGuildUsers::Read(const Reply& reply) {   // all three or none
  std::vector<GuildMember> members, inviting, invited;
  reply.Strict("guild_members", members);
  reply.Strict("guild_inviting", inviting);
  reply.Strict("guild_invited", invited);
  // The members are untouched up to here, so if one of the Strict calls throws, an earlier result
  // stays whole. Reading straight into them could leave new members beside old proposals.
  mGuildMembers = std::move(members);
  mGuildInviting = std::move(inviting);
  mGuildInvited = std::move(invited);
}
void MessageGetGuildUserProposals::Read(const Reply& reply) {
  // The override hides the base's Read, so without this call mGuildStatuses would stay empty.
  GuildStatusesReply::Read(reply);
  reply.Get("guild_scout_user", mGuildScoutUser);
}

// ---- what it owns

void MessageGetGuildBoxItems::Read(const Reply& reply) {
  reply.Strict("items", mItems);
  // Comes from the server and isn't the size of mItems, which may hold just a part when limit or
  // offset was given.
  reply.Get("total_count", mTotalCount);
  reply.Get("processing_guild_box_count", mProcessingGuildBoxCount);
}
// Doesn't call ClubReply::Read, but fills the footballers and the teams itself, because here the
// footballers are required.
void MessageReceiveGuildBoxItem::Read(const Reply& reply) {
  mUserFootballers = ReadFootballers(reply);
  // Checked before the decks are read, so a reply without footballers throws while mUserTeams
  // still has its old value. By then mUserFootballers has already been overwritten with the empty
  // result.
  if (!mUserFootballers) throw std::runtime_error("a club without footballers");
  mUserTeams = ReadDecks(reply);
}
// Both lists are read whatever type was asked for, so a caller needn't know which one the server
// fills.
void MessageGetGuildBoxHistories::Read(const Reply& reply) {
  PageReply::Read(reply);
  reply.Plain("guild_box_send_histories", mGuildBoxSendHistories);
  reply.Plain("guild_box_receive_histories", mGuildBoxReceiveHistories);
}
void MessageGetGuildAchievements::Read(const Reply& reply) {
  reply.Plain("guild_get_achievements", mGuildGetAchievements);
  reply.Plain("guild_achievement_statuses", mGuildAchievementStatuses);
}
void MessageGetGuildNotices::Read(const Reply& reply) {
  reply.Plain("guild_notice", mGuildNotice);
  reply.Get("total_count", mTotalCount);
}

// ---- its cups

MessageGetGuildCupInfo::MessageGetGuildCupInfo()
    : Message(Command::GetGuildCupInfo, {},
              {.read_also = {StatusCode::GUILD_CUP_NOT_JOIN, StatusCode::GUILD_NOT_BELONG}}) {}
// Also runs for the two refusals named under read_also, when a club has no cup or no guild.
// Callers must therefore expect any of these members to be empty.
void MessageGetGuildCupInfo::Read(const Reply& reply) {
  reply.Get("guild", mGuild);
  reply.Get("current_user_guild_cup_result", mCurrentUserGuildCupResult);
  reply.Get("current_guild_cup_result", mCurrentGuildCupResult);
  reply.Get("finished_guild_cup_result", mFinishedGuildCupResult);
  reply.Get("current_guild_cup_schedule_id", mCurrentGuildCupScheduleId);
}
void GuildCupOpponentReply::Read(const Reply& reply) {
  mOpponent = ReadOpponent(reply);
  reply.Get("opponent_guild_ranking", mOpponentGuildRanking);
  reply.Get("opponent_week_max_point", mOpponentWeekMaxPoint);
  // Read with Find where its neighbours use Get: the member starts at 0, and 0 is a meaning of its
  // own, a club led by somebody.
  reply.Find("club_power", mClubPower);
}
// The base reads the opponent; the key is added here because MessageChangeGuildCupMatchOpponent,
// which shares that base, doesn't read one.
void MessageGetGuildCupMatchOpponent::Read(const Reply& reply) {
  GuildCupOpponentReply::Read(reply);
  reply.Get("transaction_key", mTransactionKey);
}
void MessageGetGuildCupHelpers::Read(const Reply& reply) {
  ReadHelpers(reply, mHelpers);
  // Field and keeper uniforms are different types, but the opponent's and the player's are the
  // same, so the compiler won't notice if those two are mixed up.
  reply.Get("opponent_field_guild_uniform_items", mOpponentFieldGuildUniformItems);
  reply.Get("opponent_keeper_guild_uniform_items", mOpponentKeeperGuildUniformItems);
  reply.Get("field_guild_uniform_items", mFieldGuildUniformItems);
  reply.Get("keeper_guild_uniform_items", mKeeperGuildUniformItems);
}
// Reads the same two keys as MessageGetGuildCupInfo, so its results can take the place of those
// fetched before the rematch.
void MessageUseRematchGuildCup::Read(const Reply& reply) {
  reply.Get("current_user_guild_cup_result", mCurrentUserGuildCupResult);
  reply.Get("current_guild_cup_result", mCurrentGuildCupResult);
}
void MessageGetUserGuildCupHelperSetting::Read(const Reply& reply) {
  // HelperSetting has its own Read, the counterpart of the ToBody used for saving, so the
  // setting's keys are kept in one place.
  mSetting = HelperSetting::Read(reply);
  ReadHelpers(reply, mHelpers);
  reply.Get("guild", mGuild);
}

}  // namespace game
