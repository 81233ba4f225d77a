#include "server/devices.h"

#include "server/command.h"
#include "server/passwords.h"

namespace game::server {
namespace {

struct Transfer {
  KeptPassword password;
  Guesses guesses;
  int64_t moved_at = 0;
};
Transfer Read(const Call& call, int user) {
  Rows rows = call.db.Ask("SELECT salt, password, wrong_tries, closed_until, moved_at FROM transfers WHERE user_id = ?",
                          user);
  if (!rows.Next()) return {};
  return {{rows.Text(0), rows.Text(1)}, {static_cast<int>(rows.Int(2)), rows.Int(3)}, rows.Int(4)};
}

bool IsFit(const std::string& password) {
  const auto has = [&](int (*kind)(int)) {
    return std::ranges::any_of(password, [kind](unsigned char c) { return c < 128 && kind(c); });
  };
  const bool is_plain = std::ranges::all_of(password, [](unsigned char c) { return c < 128 && std::isalnum(c); });
  return is_plain && password.size() >= 8 && password.size() <= 16 && has(std::islower) && has(std::isupper) &&
         has(std::isdigit);
}

// Counts although the call is refused.
[[noreturn]] void RefuseTry(Call& call, int user, Guesses guesses) {
  guesses.CountWrong(call.now);
  call.kept.push_back([&call, user, guesses] {
    call.db.Run("UPDATE transfers SET wrong_tries = ?, closed_until = ? WHERE user_id = ?", guesses.wrong,
                guesses.closed_until, user);
  });
  throw Refusal{static_cast<ResultCode>(guesses.AreClosed(call.now)
                                            ? StatusCode::TERMINAL_CHANGE_PASSWORD_ERROR_COUNT
                                            : StatusCode::TERMINAL_CHANGE_USER_PASSWORD_IS_NOT_CORRECT),
                "a wrong password"};
}

void RequireOpen(const Call& call, const Transfer& transfer) {
  Require(!transfer.guesses.AreClosed(call.now), StatusCode::TERMINAL_CHANGE_USER_PASSWORD_BANNED,
          "closed after wrong passwords");
}
void RequireSettled(const Call& call, const Transfer& transfer) {
  constexpr int kHour = 3600;
  Require(transfer.moved_at + kHour <= call.now, StatusCode::TERMINAL_CHANGE_USER_BANNED, "moved lately");
}

// From now on it has no owner, and plays nowhere.
void TakeFromOwner(Call& call, int user) {
  call.db.Run("INSERT INTO owners DEFAULT VALUES");
  call.db.Run("UPDATE users SET owner_id = last_insert_rowid(), played_on = '' WHERE id = ?", user);
  call.db.Run("UPDATE devices SET is_left = 1 WHERE uuid IN (SELECT uuid FROM device_clubs WHERE user_id = ?)", user);
  call.db.Run("DELETE FROM device_clubs WHERE user_id = ?", user);
  call.db.Run("DELETE FROM sessions WHERE user_id = ?", user);
}

}  // namespace

void TakeOver(Call& call, int user, const std::string& uuid, bool goes_on) {
  const bool is_elsewhere = call.db.Number("SELECT 1 FROM users WHERE id = ? AND played_on NOT IN ('', ?)", user, uuid);
  Require(!is_elsewhere || !goes_on, ResultCode::UserAlreadyExists, "another phone plays this club now");
  if (is_elsewhere) call.db.Run("DELETE FROM sessions WHERE user_id = ?", user);
  call.db.Run("UPDATE users SET played_on = ? WHERE id = ?", uuid, user);
}
void PlayOn(Call& call, const std::string& uuid) {
  call.db.Run("INSERT INTO devices(uuid) VALUES(?) ON CONFLICT(uuid) DO UPDATE SET is_left = 0", uuid);
  call.db.Run("DELETE FROM device_clubs WHERE uuid = ?1 AND user_id != ?2 AND NOT has_moved AND "
              "(SELECT division_id FROM users WHERE id = user_id) = (SELECT division_id FROM users WHERE id = ?2)", uuid, call.user);
  call.db.Run("INSERT OR IGNORE INTO device_clubs(uuid, user_id) VALUES(?, ?)", uuid, call.user);
}
bool IsLeft(const Call& call, const std::string& uuid) {
  return call.db.Number("SELECT is_left FROM devices WHERE uuid = ?", uuid) != 0;
}
std::vector<int> ClubsOn(const Call& call, const std::string& uuid) {
  std::vector<int> clubs;
  Rows rows = call.db.Ask("SELECT user_id FROM device_clubs JOIN users ON users.id = user_id WHERE uuid = ? "
                          "ORDER BY division_id, played_at DESC", uuid);
  while (rows.Next()) clubs.push_back(static_cast<int>(rows.Int()));
  return clubs;
}
int ClubOn(const Call& call, const std::string& uuid) {
  return static_cast<int>(call.db.Number(
      "SELECT user_id FROM device_clubs JOIN devices USING(uuid) JOIN users ON users.id = user_id WHERE uuid = ? "
      "ORDER BY users.division_id = devices.division_id DESC, has_moved, played_at DESC", uuid));
}

int MovedClub(const Call& call, const std::string& uuid) {
  return static_cast<int>(call.db.Number("SELECT user_id FROM device_clubs WHERE uuid = ? AND has_moved", uuid));
}
bool HandOver(Call& call, const std::string& uuid, int64_t owner) {
  if (call.db.Number("SELECT 1 FROM users WHERE owner_id = ? AND club_name != ''", owner)) return false;
  if (const int begun = static_cast<int>(call.db.Number("SELECT id FROM users WHERE owner_id = ?", owner))) TakeFromOwner(call, begun);
  call.db.Run("UPDATE users SET owner_id = ? WHERE id = ?", owner, MovedClub(call, uuid));
  call.db.Run("UPDATE device_clubs SET has_moved = 0 WHERE uuid = ?", uuid);
  return true;
}
void Choose(Call& call, const std::string& uuid, int64_t owner, bool moved_one) {
  if (moved_one) {
    TakeFromOwner(call, static_cast<int>(call.db.Number("SELECT id FROM users WHERE owner_id = ?", owner)));
    HandOver(call, uuid, owner);
  } else {
    call.db.Run("UPDATE transfers SET moved_at = 0 WHERE user_id = ?", MovedClub(call, uuid));   // it may go on at once
    call.db.Run("DELETE FROM device_clubs WHERE uuid = ? AND has_moved", uuid);
  }
}

int Rival(const Call& call, int user, const std::string& uuid) {
  return static_cast<int>(call.db.Number(
      "SELECT user_id FROM device_clubs JOIN users ON users.id = user_id WHERE uuid = ? AND user_id != ? AND club_name != '' AND "
      "division_id = (SELECT division_id FROM users WHERE id = ?)", uuid, user, user));
}

void SetTransferPassword(Call& call, const std::string& password) {
  const Transfer transfer = Read(call, call.user);
  Require(IsFit(password), StatusCode::USER_PASSWORD_FORMAT_ERROR, "an unfit password");
  RequireSettled(call, transfer);
  const bool is_same = IsPassword(call.db, password, transfer.password);
  Require(!is_same, StatusCode::USER_PASSWORD_IS_EQUAL, "the same password again");
  const KeptPassword kept = KeepPassword(call.db, password);
  call.db.Run("INSERT INTO transfers(user_id, salt, password) VALUES(?, ?, ?) ON CONFLICT(user_id) DO UPDATE SET "
              "salt = excluded.salt, password = excluded.password, wrong_tries = 0, closed_until = 0",
              call.user, Blob{kept.salt}, Blob{kept.digest});
}

int OpenWithPassword(Call& call, const std::string& invitation_id, const std::string& password,
                     const std::string& uuid) {
  const int user = static_cast<int>(call.db.Number("SELECT id FROM users WHERE invitation_id = ?", invitation_id));
  Require(user != 0, StatusCode::OWNER_NOT_FOUND, "nobody with this number");
  const Transfer transfer = Read(call, user);
  Require(!transfer.password.digest.empty(), StatusCode::TERMINAL_CHANGE_USER_PASSWORD_NOT_SET, "no password");
  call.user = user;   // whose times a refusal tells
  RequireOpen(call, transfer);
  const bool is_right = IsPassword(call.db, password, transfer.password);
  const Transfer now = Read(call, user);   // others have tried meanwhile
  RequireOpen(call, now);
  if (!is_right) RefuseTry(call, user, now.guesses);
  if (MovedClub(call, uuid) != user) RequireSettled(call, now);
  return user;
}

void Move(Call& call, int user, const std::string& uuid) {
  if (const int rival = Rival(call, user, uuid)) TakeFromOwner(call, rival);
  TakeFromOwner(call, user);
  call.db.Run("INSERT INTO devices(uuid) VALUES(?) ON CONFLICT(uuid) DO UPDATE SET is_left = 0", uuid);
  call.db.Run("INSERT INTO device_clubs(uuid, user_id, has_moved) VALUES(?, ?, 1)", uuid, user);
  call.db.Run("UPDATE transfers SET moved_at = ?, wrong_tries = 0 WHERE user_id = ?", call.now, user);
}

TransferTimes TimesOf(const Call& call, int user) {
  const Transfer transfer = Read(call, user);
  return {transfer.moved_at, transfer.guesses.closed_until};
}

}  // namespace game::server
