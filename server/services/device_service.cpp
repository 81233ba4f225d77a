// The older login, and everything about the devices that a club is played on.
#include "game/models/cups.h"
#include "game/net/legacy/requests/account.h"
#include "proto/common.pb.h"
#include "server/accounts.h"
#include "server/clubs.h"
#include "server/command.h"
#include "server/decks.h"
#include "server/devices.h"
#include "server/json_records.h"
#include "server/passwords.h"
#include "server/sessions.h"

namespace game::server {
namespace {

struct Device {
  std::string uuid;
  FIELDS(uuid)
};

// ---- sessions

struct LoginReply {
  std::string session_id;
  std::vector<TeamData> user_teams;
  std::vector<OwnedFootballerData> user_footballers;
  std::vector<int> user_formations;
  std::vector<EntryCup> entry_cups;
  int use_agreement = 1;
  std::string jwt;
  int refund_state = -1;
  UserBadges user_badges;
  FIELDS(session_id, user_teams, user_footballers, user_formations, entry_cups, use_agreement, jwt, refund_state,
         user_badges)
};
void Login(Call& call, const Device& ask, LoginReply& reply) {
  call.user = 0;   // an earlier session doesn't count
  const int user = ClubOn(call, ask.uuid);
  Require(user != 0, StatusCode::OWNER_NOT_FOUND, "a device without a club");
  TakeOver(call, user, ask.uuid, true);   // nobody begins here
  reply.session_id = OpenSession(call, user);
  reply.user_teams = DeckRecords(call);
  reply.user_footballers = SquadRecords(call);
  reply.user_formations = ReadFormations(call);
}

// ---- the clubs of a device

struct UserList {
  std::vector<DivisionUser> user_list;
  std::vector<int> division_list;
  int active_division_id = 0;
  FIELDS(user_list, division_list, active_division_id)
};
struct DivisionRow {
  int id = 0;
  FIELDS(id)
};

#define TAKE(record, field) user.field = record.field();
DivisionUser Listed(Call& call, int id) {
  Call other{call.state};
  other.user = id;
  common::UserData record;
  ReadUser(other, record);
  DivisionUser user{.user_id = id, .played_at = TimeText(record.played_at())};
  EACH(TAKE, record, division_id, emblem_item_id, club_name, short_club_name, level, nationality_id, hometown_id,
       tutorial_status, language_id, region_id, invitation_id)
  return user;
}
std::vector<DivisionUser> ListClubs(Call& call, const std::string& uuid) {
  std::vector<DivisionUser> all;
  for (int club : ClubsOn(call, uuid)) all.push_back(Listed(call, club));
  return all;
}

void GetUserList(Call& call, const Device& ask, UserList& reply) {
  reply.user_list = ListClubs(call, ask.uuid);
  Require(!reply.user_list.empty(), StatusCode::OWNER_NOT_FOUND, "a device without a club");
  for (const DivisionRow& row : call.tables.All<DivisionRow>("divisions")) reply.division_list.push_back(row.id);
  reply.active_division_id = static_cast<int>(call.db.Number(
      "SELECT coalesce(nullif(division_id, 0), ?) FROM devices WHERE uuid = ?", reply.user_list[0].division_id,
      ask.uuid));
}

struct Choice {
  std::string uuid;
  int division_id = 0;
  FIELDS(uuid, division_id)
};
void SaveUserActiveDivision(Call& call, const Choice& ask, Nothing&) {
  Require(ClubOn(call, ask.uuid) != 0, StatusCode::OWNER_NOT_FOUND, "a device without a club");
  Require(call.tables.Has("divisions", ask.division_id), StatusCode::DIVISION_NOT_MATCH, "no such division");
  call.db.Run("UPDATE devices SET division_id = ? WHERE uuid = ?", ask.division_id, ask.uuid);
}

// ---- a club moves

struct Password {
  std::string password;
  FIELDS(password)
};
struct Changed {
  std::string terminal_changed_at;
  FIELDS(terminal_changed_at)
};
std::string TextOf(int64_t time) { return time ? TimeText(time) : ""; }

void SaveUserPassword(Call& call, const Password& ask, Changed& reply) {
  reply.terminal_changed_at = TextOf(TimesOf(call, call.user).moved_at);
  try {
    SetTransferPassword(call, ask.password);
  } catch (const Refusal& refusal) {
    call.result = refusal.code;   // the reply tells when it will be possible
  }
}

struct MoveAsk {
  std::string uuid, invitation_id, password;
  int is_rewriting = 0;
  FIELDS(uuid, invitation_id, password, is_rewriting)
};
struct MoveReply {
  std::string terminal_changed_at, password_banned_at;
  std::vector<DivisionUser> user_list;
  std::vector<int> division_list;
  FIELDS(terminal_changed_at, password_banned_at, user_list, division_list)
};
void TryToMove(Call& call, const MoveAsk& ask, MoveReply& reply) {
  const int user = OpenWithPassword(call, ask.invitation_id, ask.password, ask.uuid);
  const bool is_here = call.db.Number("SELECT 1 FROM device_clubs WHERE uuid = ? AND user_id = ? AND NOT has_moved", ask.uuid, user);
  Require(!is_here, StatusCode::TERMINAL_CHANGE_UUID_IS_EQUAL, "the club is here already");
  if (Rival(call, user, ask.uuid) && !ask.is_rewriting) {
    reply.user_list = ListClubs(call, ask.uuid);
    throw Refusal{static_cast<ResultCode>(StatusCode::TERMINAL_CHANGE_UUID_ALREADY_EXIST), "another club is here"};
  }
  Move(call, user, ask.uuid);
  reply.user_list = {Listed(call, user)};
  reply.division_list = {reply.user_list[0].division_id};
}
void ChangeUserTerminal(Call& call, const MoveAsk& ask, MoveReply& reply) {
  Require(!ask.uuid.empty() && ask.uuid.size() <= 64, StatusCode::INVALID_REQUEST_PARAMETER, "no device id");
  call.user = 0;
  try {
    TryToMove(call, ask, reply);
  } catch (const Refusal& refusal) {
    call.result = refusal.code;
  }
  const TransferTimes times = TimesOf(call, call.user);
  const bool closes_now = call.result == static_cast<ResultCode>(StatusCode::TERMINAL_CHANGE_PASSWORD_ERROR_COUNT);
  reply.terminal_changed_at = TextOf(closes_now ? call.now + Guesses::kSecondsClosed : times.moved_at);   // the game tells until when
  reply.password_banned_at = TextOf(times.closed_until);
  call.user = 0;   // nobody has a session yet
}

struct ChoiceAsk {
  std::string uuid, access_token;
  int is_data_check = 0, is_rewriting = 0;
  FIELDS(uuid, access_token, is_data_check, is_rewriting)
};
// A club has moved in, and the account that signs in has one already: tells both, the account's first, or takes the
// choice. Rewriting: the account plays the new one from now on.
void SocialChangeUserTerminal(Call& call, const ChoiceAsk& ask, MoveReply& reply) {
  call.user = 0;
  const auto account = AccountOf(call.state, ask.access_token);
  Require(account && !account->waits_for_code, StatusCode::SOCIAL_LOGIN_SNS_IDENTIFICATION_UNREGISTERED, "an unknown token");
  const int64_t owner = call.db.Number("SELECT id FROM owners WHERE account_id = ?", account->id);
  const int own = static_cast<int>(call.db.Number("SELECT id FROM users WHERE owner_id = ?", owner));
  const int moved = MovedClub(call, ask.uuid);
  Require(own && moved, StatusCode::OWNER_NOT_FOUND, "there is nothing to choose");
  reply.user_list = {Listed(call, own), Listed(call, moved)};
  if (!ask.is_data_check) Choose(call, ask.uuid, owner, ask.is_rewriting != 0);
}

const Commands commands{
    {Command::Login, Login, For::Anyone},
    {Command::GetUserList, GetUserList, For::Anyone},
    {Command::SaveUserActiveDivision, SaveUserActiveDivision, For::Anyone},
    {Command::SaveUserPassword, SaveUserPassword},
    {Command::ChangeUserTerminal, ChangeUserTerminal, For::Anyone},
    {Command::SocialChangeUserTerminal, SocialChangeUserTerminal, For::Anyone},
};

}  // namespace
}  // namespace game::server
