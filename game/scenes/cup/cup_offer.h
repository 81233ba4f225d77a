#pragma once
// The cups that the screen lists: those that the club plays in, those that it can enter or play at once, its guild's week,
// and those that come next.
//
//   for (const CupOffer& cup : CupOffer::FindAll()) Add(cup.name, cup.When());
#include <optional>
#include <string>
#include <vector>

#include "game/models/cup_rounds.h"

namespace game {

struct CupKey;

struct CupOffer {
  enum class Step { EnterLater, Enter, PlayLater, Play, Rest, Over };   // Rest: today's matches are played

  static std::vector<CupOffer> FindAll();   // as the server has told last

  CUP_TYPE type = CUP_TYPE::INVALID;        // INVALID: the guilds' cup, whose rounds are its days
  int id = 0;
  std::string name, description;
  int regulation_id = 0;                    // 0: any eleven may play
  std::vector<CupRound> rounds;
  std::optional<CurrentCup> entry;          // none: the club isn't in it
  int grade = 0;                            // for whose prizes it plays, or would; 0: there is one for all
  double entry_start = 0, entry_end = 0;    // UTC; 0: nobody has to enter
  bool can_enter = false;                   // now
  std::string why_not;                      // the club can't enter, though others can: whom it is for
  bool is_day_played = false;               // the guild's week has no match left today

  bool Is(CUP_TYPE other, int schedule) const { return type == other && id == schedule; }
  CupKey Key() const;                       // by which the server knows it
  Step NextStep() const;
  double NextTime() const;                  // when that can be done, or until when; UTC
  std::string When() const;                 // "Until 19 Mar"; or whom it is for
  bool IsGuilds() const { return type == CUP_TYPE::INVALID; }
  bool HasTable() const { return type != CUP_TYPE::PVP_CUP || entry; }
  const CupRound* RoundOn() const;          // none: nobody plays now
  const CupRound* NextRound() const;        // none: there is no other
  bool IsOut() const { return entry && entry->status == int(CurrentCup::STATUS::ALREADY); }   // it is over for the club

  // ---- with what the club has reached in it
  bool IsOf(const CupResult& result) const;
  int PresentRound(const std::optional<CupResult>& result) const;   // that counts now: the club's own, or whichever is on
  bool HasEnded(const CupRound& round, const CupResult& result) const;
  std::vector<int> UnseenRounds(const CupResult& result) const;   // that have ended, and he hasn't heard how

  struct Lines { int last_up = 0, first_down = 0; };   // places; 0: none
  Lines LinesAfter(int round, int grade) const;        // who goes through, or changes to other grades

  struct Prize {
    std::string places;                     // "3rd to 4th"
    std::vector<AwardItem> items;           // none: it is a heading for those that follow
  };
  std::vector<Prize> Prizes() const;        // of the whole cup, of the rounds that aren't over, and on the way
};

std::string PlacesText(int first, int last);
std::string DaysOf(const CupRound& round);  // "13–14 Mar", or its hours when it lasts less than a day
std::string DayOf(double utc, const char* text_key);   // with the day in its place

}  // namespace game
