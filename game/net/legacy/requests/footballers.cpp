/*
 * Builds the requests about footballers, decks and the club house, and reads their replies.
 * ClubReply and FootballerReply hold the common reading, through the functions of club_in_reply,
 * and a message overrides Read where its reply differs. StockReply does the same for pages of the
 * club house, where it also sets the owner and passes the names on to FootballerNames.
 */
#include "game/net/legacy/requests/footballers.h"

#include "game/session/footballer_names.h"

namespace game {

using Network::Body;
using Network::Command;
using Network::Reply;
using Network::StatusCode;

// Both readers are called with their defaults, so everything is taken as the player's own. A
// message that may concern another club has to override this.
void ClubReply::Read(const Reply& reply) {
  mUserTeams = ReadDecks(reply);
  mUserFootballers = ReadFootballers(reply);
}
void FootballerReply::Read(const Reply& reply) { mOwnedFootballer = ReadFootballer(reply); }

// The user is kept as well as sent, because Read needs to know whose club the reply describes.
MessageGetUserTeam::MessageGetUserTeam(std::optional<int> targetUserId, std::optional<int> deckType)
    : ClubReply(Command::GetUserTeam, {{"user_id", targetUserId}, {"deck_type", deckType}}), m_userId(targetUserId) {}
void MessageGetUserTeam::Read(const Reply& reply) {
  reply.Get("cup_type", mCupType);
  reply.Get("target_schedule_value", mTargetScheduleValue);
  // This replaces ClubReply::Read, which would mark another club's decks as the player's. With a
  // target of 42 the decks get m_isUser false, the footballers get owner 42, and no formations are
  // read. Without a target all three are read as the player's.
  mUserTeams = ReadDecks(reply, !m_userId);
  mUserFootballers = ReadFootballers(reply, m_userId.value_or(0));
  if (!m_userId) mFormationIds = ReadFormations(reply);
}

MessageSaveUserFootballer::MessageSaveUserFootballer(int64_t user_footballer_id,
                                                     const std::optional<std::string>& other_user_footballer_name,
                                                     std::optional<int> other_uniform_number,
                                                     std::optional<int> other_protect)
    : ClubReply(Command::SaveUserFootballer, {{"user_footballer_id", user_footballer_id},
                                              {"other_user_footballer_name", other_user_footballer_name},
                                              {"other_uniform_number", other_uniform_number},
                                              {"other_protect", other_protect}}) {}

// Points are matched to keys by position alone: points[0] goes out as ability_finish and
// points[16] as ability_coaching. The order of kKeys must therefore stay that of Points, and the
// spelling is part of the request, ability_deffense included.
MessageAssignBonusPoints::MessageAssignBonusPoints(int64_t user_footballer_id, const Points& points)
    : FootballerReply(Command::AssignBonusPoints, {{"user_footballer_id", user_footballer_id}}) {
  static constexpr const char* kKeys[] = {
      "ability_finish", "ability_heading", "ability_control", "ability_assist", "ability_vision", "ability_deffense",
      "ability_tackle", "ability_kick_power", "ability_kick_accuracy", "ability_speed", "ability_toughness",
      "ability_stamina", "ability_saving", "ability_jump", "ability_positioning", "ability_reaction",
      "ability_coaching"};
  // Catches a key added or removed without changing Points, but not two keys that have changed
  // places.
  static_assert(std::size(kKeys) == std::tuple_size_v<Points>);
  for (size_t i = 0; i < points.size(); ++i) body_.Add({kKeys[i], points[i]});
}

void MessageAwakening::Read(const Reply& reply) {
  // The base fills mOwnedFootballer; without this call only the item stacks would be read.
  FootballerReply::Read(reply);
  reply.Strict("items", m_UserItemStacks);
}

// ---- the club house

StockReply::StockReply(Command command, Body body, const StockFilter& filter)
    : Message(command, std::move(body), {.read_also = {StatusCode::FILTER_RESULT_NOT_FOUND}}) {
  // The order must match StockFilter::positions. As the size is given, a name left out would still
  // compile, leaving a null pointer at the end that the joining of strings below cannot take.
  static constexpr const char* kPlaces[StockFilter::kPositions] = {"CB",  "LB", "RB", "DMF", "CMF", "CAM", "SS",
                                                                   "LWB", "RWB", "LM", "RM",  "LAM", "RAM", "FW",
                                                                   "LW",  "RW", "CF", "ST",  "GK"};
  body_.Add({"limit", filter.limit});
  // Each position gets a key of its own: positions[0] is sent as is_filter_position_bonus_CB and
  // positions[18] as is_filter_position_bonus_GK.
  for (int i = 0; i < StockFilter::kPositions; ++i)
    body_.Add({std::string("is_filter_position_bonus_") + kPlaces[i], filter.positions[i]});
  body_.Add({"filter_type", filter.filterType}).Add({"filter_value", filter.filterValue});
  body_.Add({"sort_keyword", filter.sortKeyword}).Add({"sort_type", filter.sortType}).Add({"offset", filter.offset});
}
void StockReply::Read(const Reply& reply) {
  // FILTER_RESULT_NOT_FOUND gets this far for every stock message, but only the reply to
  // ReceiveUserFootballerStocks is read then. For the others the list stays empty and both counts
  // stay 0.
  if (reply.status && mCommand != Command::ReceiveUserFootballerStocks) return;
  reply.Plain("user_footballer_stocks", mUserFootballerStocks);
  OwnedFootballers told;
  for (auto& footballer : mUserFootballerStocks) {
    if (!footballer) continue;
    // The owner is set before OwnedFootballerInfo is asked for, the same order as in
    // ReadFootballers.
    SetOwner(*footballer, 0);
    // Assignment lets a later footballer with the same key replace the earlier one in `told`,
    // where ReadFootballers would throw. The list itself keeps both.
    told[footballer->OwnedFootballerInfo()] = footballer;
  }
  FootballerNames::Learn(told);
  reply.Get("total_count", mTotalCount);
  reply.Get("filter_count", m_FilterCount);
}

// Only userFootballerId is sent of each; order and repeats stay as the caller gave them, and an
// empty list gives an empty one.
static std::vector<int64_t> IdsOf(const std::vector<OwnedFootballerInfo>& footballers) {
  std::vector<int64_t> ids;
  for (auto& footballer : footballers) ids.push_back(footballer.userFootballerId);
  return ids;
}
MessageSendUserFootballerStocks::MessageSendUserFootballerStocks(
    const std::vector<OwnedFootballerInfo>& userFootballerIds)
    : ClubReply(Command::SendUserFootballerStocks, {{"user_footballer_ids", IdsOf(userFootballerIds)}}) {}

// ---- skills

MessageUseItemFootballerGiveSkill::MessageUseItemFootballerGiveSkill(int64_t user_footballer_id, int item_id,
                                                                     int skill_slot_number)
    : ClubReply(Command::GetUseItemFootballerGiveSkill, {{"user_footballer_id", user_footballer_id},
                                                         {"item_id", item_id},
                                                         {"normal_skill_slot_number", skill_slot_number}}),
      RequestGiveSkill{user_footballer_id, item_id, skill_slot_number} {}

// The values are kept in const fields beside the body, so whoever handles the reply can tell which
// skill was to go.
MessageUseItemFootballerDelSkill::MessageUseItemFootballerDelSkill(int64_t user_footballer_id, int item_id,
                                                                   int skill_ball_type, int slot_number)
    : ClubReply(Command::UseItemFootballerDelSkill, {{"user_footballer_id", user_footballer_id},
                                                     {"item_id", item_id},
                                                     {"skill_ball_type", skill_ball_type},
                                                     {"normal_skill_slot_number", slot_number}}),
      UserFootballerId(user_footballer_id), ItemId(item_id), SkillballType(skill_ball_type), Slot(slot_number) {}

}  // namespace game
