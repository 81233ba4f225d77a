#pragma once
// Cups, from the entry to the last round. In each round a club plays in a group of its own, whose other clubs meet each
// other on the same days. A round is over with the club's last match, or with its time: whoever hasn't come has lost.
//
//   Cup cup = ReadCup(call, {1, 272051});          // brought up to date
//   EndDay(call, cup, {2, 1}, others);             // after a match
#include "game/models/cup_rounds.h"
#include "game/models/user_badges.h"
#include "game/net/legacy/requests/cups.h"
#include "server/call.h"
#include "server/rivals.h"
#include "server/standings.h"

namespace game::server {

struct CupName {   // as requests and matches name one
  int cup_type = 0, schedule = 0;
  int Key() const { return cup_type * kTypes + schedule; }
  static CupName Of(int key) { return {key / kTypes, key % kTypes}; }
  static CupName Checked(int cup_type, int schedule);   // refuses what can't be one

 private:
  static constexpr int kTypes = 100'000'000;
};

struct Cup {
  CupResult result;                   // as its player hears of it
  int is_halfway = 0;
  int round = 0;                      // 0: none has begun; without rivals, the club has missed it
  int day = 0;                        // of this round: so many matches are over
  std::vector<int> rivals, powers;    // clubs of the tables, in the order in which the club meets them
  GroupTable table;
  int games = 0, wins = 0;            // in all rounds
  int place = 0;                      // among all clubs of the cup, once it is over for this one
  std::string ends_at;                // of the last round, as a clock of UTC shows it
  bool is_left = false;               // its entry was taken back: nothing else is known then
  FIELDS(result, is_halfway, round, day, rivals, powers, table, games, wins, place, ends_at, engine::MayLack(is_left))

  CupName Name() const { return {*result.cup_type, *result.target_schedule_value}; }
  int Rival() const { return day % static_cast<int>(rivals.size()); }   // whom it meets next, by his place in the lists
};

std::vector<CupRound> RoundsOf(const Call& call, const CupName& cup);
bool IsOn(const Call& call, const CupRound& round);

// Which cups there are for the club: those that it can enter, or that have begun.
std::vector<CupName> FindCups(const Call& call);
std::vector<CupName> FindNextSteps(const Call& call);   // that it can enter before all others, once their time has come
int FirstGradeIn(const Call& call, const CupName& name);   // 0: it hasn't come through the step before, or needn't
std::vector<Cup> EnteredCups(Call& call);             // those that are on, or whose prizes wait
std::vector<CupGift> EnterCup(Call& call, const CupName& name);   // with what that brings; refuses when it is too late
void LeaveCup(Call& call, const CupName& name);       // before it begins. Whoever comes back has had what an entry brings

// As it stands by now. Refuses one that the club isn't in; those without an entry take it as it comes.
Cup ReadCup(Call& call, const CupName& name);
const CupRound& PresentRound(const std::vector<CupRound>& rounds, const Cup& cup);   // refuses when there is none, or all is played
int PowerOf(const Call& call);   // what the club's main eleven can do
std::vector<int> DrawRivals(const Call& call, bool is_in_country, int count);   // clubs of the tables, compatriots first if so
std::shared_ptr<Team> MakeRival(State& state, const Cup& cup, int rival);

// Nothing may have been written before the others play.
std::vector<RivalScore> PlayOthers(Call& call, const CupName& name);
std::vector<CupGift> EndDay(Call& call, Cup& cup, OwnScore own, const std::vector<RivalScore>& others);

void TellOfCups(Call& call, UserBadges& badges);

}  // namespace game::server
