// Who somebody is, and what the club calls and wears itself.
#include "engine/core/json.h"
#include "proto/user.pb.h"
#include "server/accounts.h"
#include "server/clocks.h"
#include "server/clubs.h"
#include "server/decks.h"
#include "server/devices.h"
#include "server/guilds.h"
#include "server/login_bonus.h"
#include "server/mailbox.h"
#include "server/names.h"
#include "server/rewards.h"
#include "server/sessions.h"

namespace game::server {
namespace {

// The owner of a club is an account of the partner, or a device that has never signed in there.
struct Owner {
  const char* column;   // of "owners"
  Bound key;
};
template <class Ask> Owner Identify(Call& call, const Ask& ask) {
  Require(ask.uuid().size() <= 64, ResultCode::UnknownError, "a long device id");   // it is kept
  if (ask.zqid().empty() && ask.access_token().empty()) {
    Require(!ask.uuid().empty(), ResultCode::UnknownError, "no device id");
    return {"uuid", ask.uuid()};
  }
  // This refusal makes the game forget the token and sign in anew.
  auto account = AccountOf(call.state, ask.access_token());
  bool known = account && std::to_string(account->id) == ask.zqid();
  Require(known, ResultCode::ZqProfileApiErrFailed, "the partner doesn't know this token");
  Require(!account->waits_for_code, ResultCode::ZqbridgeMfaRequierdErr, "the second step is missing");
  return {"account_id", account->id};
}
int64_t Find(Call& call, const Owner& owner) {
  return call.db.Number(std::string("SELECT id FROM owners WHERE ") + owner.column + " = ?", owner.key);
}

template <class Reply> void AddClub(Call& call, Reply& reply) {
  reply.mutable_user_badges()->set_user_box_cnt(static_cast<int>(ReadMailbox(call).size()));
  for (auto& deck : ReadDecks(call)) *reply.add_user_teams() = deck;
  for (auto& footballer : ReadSquad(call)) *reply.add_user_footballers() = footballer;
  for (int formation : ReadFormations(call)) reply.add_user_formations(formation);
}

// A clock that was wrong for a while has noted days to come: nobody waits for them.
void ForgetTheFuture(Call& call) {
  constexpr int kDay = 86400;
  const int64_t today = LoginDay(call, call.now);
  call.db.Run("UPDATE users SET match_point_at = ?1 WHERE id = ?2 AND match_point_at > ?1", call.now, call.user);
  call.db.Run("UPDATE users SET login_day = ? WHERE id = ? AND played_at > ?", today, call.user, call.now);
  call.db.Run("UPDATE login_stamps SET received_at = ?1 - ?3, login_day = ?4 WHERE user_id = ?2 AND received_at > ?1", call.now, call.user,
              kDay, today - 1);
}

// An owner whom the server has never seen chooses a country first, and so does one whose club has moved away. One whose
// club is gone founds the next right away, and one who finds two clubs chooses between them: SocialChangeUserTerminal.
void Login(Call& call, const user::LoginRequest& ask, user::LoginResponse& reply) {
  call.user = 0;   // an earlier session doesn't count
  const bool goes_on = ask.is_relogin() || !ask.common().request_data().session_id().empty();   // the phone came by itself
  Owner who = Identify(call, ask);
  if (MovedClub(call, ask.uuid())) {
    call.db.Run(std::string("INSERT OR IGNORE INTO owners(") + who.column + ") VALUES(?)", who.key);
    const bool is_settled = HandOver(call, ask.uuid(), Find(call, who)), has_player = !goes_on && !ask.access_token().empty();
    Require(is_settled || !has_player, ResultCode::UserAlreadyExists, "a second club has moved in");
  }
  int64_t owner = Find(call, who);
  Require(owner != 0, ResultCode::OwnerNotFound, "somebody new");
  int user = static_cast<int>(call.db.Number("SELECT id FROM users WHERE owner_id = ?", owner));
  Require(user || !(goes_on || IsLeft(call, ask.uuid())), ResultCode::UserNotFound, "its club has moved, or is no more");
  if (!user) return;
  TakeOver(call, user, ask.uuid(), goes_on);
  reply.set_session_id(OpenSession(call, user));
  PlayOn(call, ask.uuid());
  ReplaceForgotten(call);
  ForgetTheFuture(call);
  CountLogin(call);
  if (!ask.is_relogin()) StampToday(call);   // else the phone came by itself, and nobody would see it
  AddClub(call, reply);
}

void CreateDummyUser(Call& call, const user::CreateDummyUserRequest& ask, user::CreateDummyUserResponse& reply) {
  Owner who = Identify(call, ask);
  call.db.Run(std::string("INSERT OR IGNORE INTO owners(") + who.column + ") VALUES(?)", who.key);
  int64_t owner = Find(call, who);
  bool exists = call.db.Number("SELECT 1 FROM users WHERE owner_id = ?", owner);
  Require(!exists, ResultCode::UserAlreadyExists, "there is a user already");
  MakeUser(call, owner, ask.region_id(), ask.language_id());
  TakeOver(call, call.user, ask.uuid(), false);
  reply.set_session_id(OpenSession(call, call.user));
  PlayOn(call, ask.uuid());
  CountLogin(call);
}

struct Hometown {
  int id = 0, area_id = 0;
  FIELDS(id, area_id)
};
struct Area {
  int id = 0, nationality_id = 0;
  FIELDS(id, nationality_id)
};
void CheckHome(Call& call, int nationality, int hometown) {
  auto town = call.tables.Get<Hometown>("hometowns", hometown);
  auto area = town ? call.tables.Get<Area>("areas", town->area_id) : nullptr;
  Require(area && area->nationality_id == nationality, ResultCode::UnknownError, "a town in another country");
}

void SignUp(Call& call, const user::SignUpRequest& ask, user::SignUpResponse& reply) {
  Require(ReadDecks(call).empty(), ResultCode::UserAlreadyExists, "the club exists");
  CheckClubName(call, ask.club_name());
  CheckShortClubName(call, ask.short_club_name());
  CheckHome(call, ask.nationality_id(), ask.hometown_id());
  call.db.Run("UPDATE users SET club_name = ?, short_club_name = ?, nationality_id = ?, hometown_id = ? WHERE id = ?",
              ask.club_name(), ask.short_club_name(), ask.nationality_id(), ask.hometown_id(), call.user);
  FoundClub(call);
  ReachStep(call, StepId(call, "V260_TUTORIAL_STATUS_SIGN_UP"));
  AddClub(call, reply);
}

struct Kit {
  int shirt_item_id = 0, pants_item_id = 0, socks_item_id = 0, shoes_item_id = 0, gloves_item_id = 0;
  FIELDS(shirt_item_id, pants_item_id, socks_item_id, shoes_item_id, gloves_item_id)
};
struct Wearable {
  int id = 0, category = 0, avatar_part_type = 0;
  FIELDS(id, category, avatar_part_type)
};
constexpr int kClothes = 5, kEmblem = 6, kAssistant = 9;   // item categories

bool Owns(Call& call, int item_id, int category, int part = 0) {
  auto item = call.tables.Get<Wearable>("items", item_id);
  return item && item->category == category && item->avatar_part_type == part && CountOf(call, item_id) > 0;
}
std::string CheckedKit(Call& call, const std::string& text, const std::string& before) {
  Kit kit, worn;
  Require(text.size() < 1000 && engine::FromJson(text, kit), ResultCode::UnknownError, "an unreadable kit");
  engine::FromJson(before, worn);
  int part = 0;
  for (auto place : {&Kit::shirt_item_id, &Kit::pants_item_id, &Kit::socks_item_id, &Kit::shoes_item_id, &Kit::gloves_item_id}) {
    const int item = kit.*place;
    const bool is_his = Owns(call, item, kClothes, ++part) || item == worn.*place;   // tables change, and shoes can't be chosen
    Require(is_his, ResultCode::InvalidItemNotFound, "clothes " + std::to_string(item));
  }
  return engine::ToJson(kit);
}

// What isn't given stays as it is. What is given as it already is needs no check.
class Profile {
 public:
  explicit Profile(Call& call) : call_(call) { ReadUser(call, before_); }
  const common::UserData& before() const { return before_; }

  void Set(const char* column, int value, int before, bool allowed) {
    if (!value || value == before) return;
    Require(allowed, ResultCode::UnknownError, column);
    Write(column, value);
  }
  void Write(const char* column, const Bound& value) {
    call_.db.Run(std::string("UPDATE users SET ") + column + " = ? WHERE id = ?", value, call_.user);
  }

 private:
  Call& call_;
  common::UserData before_;
};

void SaveUser(Call& call, const user::SaveUserRequest& ask, user::SaveUserResponse& reply) {
  Profile profile(call);
  auto& now = profile.before();
  if (!ask.club_name().empty() && ask.club_name() != now.club_name()) {
    CheckClubName(call, ask.club_name());
    profile.Write("club_name", ask.club_name());
  }
  if (!ask.short_club_name().empty() && ask.short_club_name() != now.short_club_name()) {
    CheckShortClubName(call, ask.short_club_name());
    profile.Write("short_club_name", ask.short_club_name());
  }
  int emblem = ask.emblem_item_id(), assistant = ask.assistant_item_id();
  profile.Set("emblem_item_id", emblem, now.emblem_item_id(), Owns(call, emblem, kEmblem));
  profile.Set("assistant_item_id", assistant, now.assistant_item_id(), Owns(call, assistant, kAssistant));
  auto choose = [&](const char* column, int id, int before, const char* table) {
    profile.Set(column, id, before, call.tables.Has(table, id));
  };
  choose("nationality_id", ask.nationality_id(), now.nationality_id(), "nationalities");
  choose("club_phrase_id", ask.club_phrase_id(), now.club_phrase_id(), "club_phrases");
  profile.Set("nickname_id", ask.nickname_id(), now.nickname_id(), HasTitle(call, ask.nickname_id()));
  choose("language_id", ask.language_id(), now.language_id(), "languages");
  // Flags are only ever raised. An older save, or another phone's, doesn't know the latest.
  profile.Set("game_status", ask.game_status() | now.game_status(), now.game_status(), true);
  if (ask.v260_tutorial_status()) ReachStep(call, ask.v260_tutorial_status());
  if (!ask.field_uniform_items().empty())
    profile.Write("field_uniform_items", CheckedKit(call, ask.field_uniform_items(), now.field_uniform_items()));
  if (!ask.keeper_uniform_items().empty())
    profile.Write("keeper_uniform_items", CheckedKit(call, ask.keeper_uniform_items(), now.keeper_uniform_items()));
  for (auto& deck : ReadDecks(call)) *reply.add_user_teams() = deck;
}

void SaveUseAgreement(Call& call, const user::SaveUseAgreementRequest&, user::SaveUseAgreementResponse&) {
  AgreeToTerms(call);
  ReachStep(call, StepId(call, "V260_TUTORIAL_STATUS_SAVE_USE_AGREEMENT"));
}

void AccountDelete(Call& call, const user::AccountDeleteRequest&, user::AccountDeleteResponse&) {
  LeaveGuild(call, call.user);
  call.db.Run("DELETE FROM users WHERE id = ?", call.user);
  call.user = 0;
}

template <class Ask, class Reply> void OwnRecord(Call& call, const Ask&, Reply& reply) {
  ReadUser(call, *reply.mutable_user_data());
}

const Service service("user.UserService", {
  {"Login", Login, For::Anyone},
  {"CreateDummyUser", CreateDummyUser, For::Anyone},
  {"SaveUseAgreement", SaveUseAgreement},
  {"SignUp", SignUp},
  {"SaveUser", SaveUser},
  {"AccountDelete", AccountDelete},
  {"SignIn", OwnRecord<user::SignInRequest, user::SignInResponse>},
  {"GetUser", OwnRecord<user::GetUserRequest, user::GetUserResponse>},
  {"GetMyData", OwnRecord<user::GetMyDataRequest, user::GetMyDataResponse>},
});

}  // namespace
}  // namespace game::server
