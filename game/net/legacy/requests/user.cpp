/*
 * Builds the requests that save the profile and ask for badges, and reads replies about the club,
 * its notices, awards and adverts. Decks and footballers come through the shared helpers ReadDecks
 * and ReadFootballers. ReadAdStatuses turns the server's object of adverts, keyed by kind, into a
 * list with fixed places, for both badges and saved advert states.
 */
#include "game/net/legacy/requests/user.h"

#include <nlohmann/json.hpp>

#include "game/save/json_helper.h"

namespace game {

using Network::Command;
using Network::Reply;

Records<AdStatus> ReadAdStatuses(const Reply& reply) {
  constexpr int kKinds = 4;
  // The result always has four places, one for each kind, and a kind without a status stays a null
  // pointer. Callers must test a place before using it.
  Records<AdStatus> slots(kKinds);
  auto found = reply.object().find("ad_statuses");
  // A reply without adverts, or with something other than an object there, is no error: all four
  // places stay null.
  if (found == reply.object().end() || !found->is_object()) return slots;
  for (auto& [key, value] : found->items()) {
    int kind = 0;
    // The key is a number written as text. "3" fills slots[2], while "0", "5" or a word ends in
    // the exception. The range is tested after ReadText has succeeded, since kind means nothing
    // before that.
    const bool is_kind = engine::ReadText(kind, key) && kind >= 1 && kind <= kKinds;
    if (!is_kind) throw std::runtime_error("an advert of no known kind: " + key);
    // A value that isn't an object, such as null, leaves its place empty, but its key must still
    // be a known kind.
    if (value.is_object()) slots[kind - 1] = std::make_shared<AdStatus>(JsonHelper::JsonToObject<AdStatus>(value));
  }
  return slots;
}

// -1 becomes an empty optional, 5 stays 5, and an empty optional passes through unchanged because
// it doesn't equal -1.
static std::optional<int> KnownLanguage(std::optional<int> id) { return id == -1 ? std::nullopt : id; }
MessageSaveUser::MessageSaveUser(const ProfileChanges& changes)
    : Message(Command::SaveUser, {{"club_name", changes.clubName},
                                  {"short_club_name", changes.shortClubName},
                                  {"emblem_item_id", changes.emblemItemId},
                                  {"hometown_id", changes.hometownId},
                                  {"nationality_id", changes.nationalityId},
                                  {"club_phrase_id", changes.clubPhraseId},
                                  {"nickname_id", changes.nicknameId},
                                  {"v260_tutorial_status", changes.tutorialStatus},
                                  {"game_status", changes.gameStatus},
                                  {"field_uniform_items", changes.fieldUniformItems},
                                  {"keeper_uniform_items", changes.keeperUniformItems},
                                  {"assistant_item_id", changes.assistantItemId},
                                  {"language_id", KnownLanguage(changes.language_id)}}) {}
void MessageSaveUser::Read(const Reply& reply) {
  reply.Plain("get_items", mGetItems);
  reply.Plain("get_awards", mGetAwards);
  mUserTeams = ReadDecks(reply);
  mUserFootballers = ReadFootballers(reply);
}

// The power is sent as text: 4500 goes out as "4500", and 0 as the word "null" in quotes, not as a
// JSON null.
MessageGetBadge::MessageGetBadge(int max_team_power, std::vector<std::string> version_list)
    : Message(Command::GetBadge, {{"max_team_power", max_team_power ? std::to_string(max_team_power) : "null"}},
              {.version_list = std::move(version_list)}) {}
void MessageGetBadge::Read(const Reply& reply) {
  reply.Get("user_badges", mUserBadges);
  mAdSatuses = ReadAdStatuses(reply);
}

void MessageGetUserNotices::Read(const Reply& reply) {
  reply.Strict("user_notices", mUserNotices);
  reply.Get("total_count", mTotalCount);
}

void MessageReceiveAchievementAward::Read(const Reply& reply) {
  reply.Plain("award_results", mAwardResults);
  mUserTeams = ReadDecks(reply);
  mUserFootballers = ReadFootballers(reply);
}

void MessageSaveUserAdStatus::Read(const Reply& reply) {
  reply.Plain("rewards", mRewards);
  // This is the whole list of four places, not just the advert that was saved.
  mAdStatus = ReadAdStatuses(reply);
}

}  // namespace game
