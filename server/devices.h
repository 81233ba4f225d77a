#pragma once
// Which clubs a device plays, for the older requests, which name nobody else; and how a club moves to another device.
#include <string>
#include <vector>

#include "server/call.h"

namespace game::server {

// ---- for logins

// One phone at a time plays a club: the one on which its player has pressed Start last. Whoever merely goes on elsewhere,
// `goes_on`, is refused.
void TakeOver(Call& call, int user, const std::string& uuid, bool goes_on);
// The call's user plays there from now on, in place of whoever did in his division.
void PlayOn(Call& call, const std::string& uuid);
bool IsLeft(const Call& call, const std::string& uuid);   // its club has moved to another one, and none has come since
int ClubOn(const Call& call, const std::string& uuid);   // of the division that was chosen, or played last; 0: none

// A club that has moved to this device waits there for the next owner who signs in. False: he has one already. Nobody misses
// one that was begun and never founded.
int MovedClub(const Call& call, const std::string& uuid);   // 0: none waits
bool HandOver(Call& call, const std::string& uuid, int64_t owner);
// He has chosen between both. The other one belongs to nobody, and waits for its own transfer password.
void Choose(Call& call, const std::string& uuid, int64_t owner, bool moved_one);

// ---- the move

std::vector<int> ClubsOn(const Call& call, const std::string& uuid);
void SetTransferPassword(Call& call, const std::string& password);   // refuses one that is unfit or the same again
// Whose they are, and who may move to this device. Refuses a wrong password, and all of them for some time after several
// wrong ones.
int OpenWithPassword(Call& call, const std::string& invitation_id, const std::string& password, const std::string& uuid);
int Rival(const Call& call, int user, const std::string& uuid);      // which founded club plays there in its division; 0: none
// In place of its rival. Neither has an owner or a session any more: the rival waits for its own transfer password.
void Move(Call& call, int user, const std::string& uuid);

struct TransferTimes {
  int64_t moved_at = 0, closed_until = 0;   // seconds since 1970; 0: never
};
TransferTimes TimesOf(const Call& call, int user);

}  // namespace game::server
