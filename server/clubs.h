#pragma once
// Users and their clubs, from the first start to the club's first day. All of it happens within a call, for its user.
#include <string>
#include <vector>

#include "server/call.h"

namespace common { class UserData; }
namespace footballer { class UserFootballer; }

namespace game::server {

void ReadUser(const Call& call, common::UserData& record);   // the whole record that travels with every reply
void AgreeToTerms(Call& call);                               // to those that hold in the club's region now
std::vector<footballer::UserFootballer> ReadSquad(const Call& call);      // without those in the club house
std::vector<footballer::UserFootballer> ReadClubHouse(const Call& call);
// In either of them. Refuses one whom the club hasn't got.
footballer::UserFootballer FindFootballer(const Call& call, int64_t id, ResultCode otherwise = ResultCode::UserNotOwnedFootballer);
bool IsInClubHouse(const Call& call, int64_t footballer);
int FreePlaces(const Call& call);   // in the squad, at the club's level; below 0: some are too many
std::string LanguageOf(const Call& call);   // of its tables: "en" or "ja"
bool IsGuided(const Call& call);    // through its first steps
int OpenStage(const Call& call);    // how far the game is open, as its level and its best side have it now
int TeacherOf(const Call& call);    // 0: nobody, also once he has left the game
int64_t HelperOf(const Call& call);   // whom the club lends to others: its choice, or its most experienced; 0: nobody

// Match points come back one by one up to what the club's level allows; snacks may bring more at once.
int MatchPoints(const Call& call);
int MostMatchPoints(const Call& call);
void SetMatchPoints(Call& call, int points);
bool TakeMatchPoints(Call& call, int cost);   // false, and nothing happens, when the club has fewer

// Somebody without a club yet, but with all that is needed to choose its colours. Becomes the call's user.
void MakeUser(Call& call, int64_t owner, int region, int language);
// The first footballers, formations and deck. Names and places are the caller's business.
void FoundClub(Call& call);
std::vector<int> FirstSquad(const Tables& tables);   // the cards of those footballers

}  // namespace game::server
