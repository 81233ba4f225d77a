#pragma once
// From a league to its next match, and on after it. Any screen may begin these: each asks the server, fills
// CareerDataManager and opens the screen that follows. Where something has ended meanwhile, that is career's own.
//
//   CareerRoad::GetLeagueInfo();                    // the club plays on: the match screen, with the next opponent
//   co_await CareerRoad::AfterMatch(settled);       // once the server has counted the match
//   CareerRoad::GoOn();                             // what the league has brought; the next opponent, or the final table
#include <memory>

#include "engine/core/step.h"
#include "game/app/career/career_records.h"

namespace game {

class SaveLeagueMatchApiRequester;

struct CareerRoad {
  static engine::Task<> GetLeagueInfo();
  static engine::Task<> GotoMatchScene();          // how the club stands is known already
  static void GotoCareerBlankToBack();             // to career's first list, anew

  // Both end with false when the server refuses; the player has been told.
  static engine::Task<bool> EnterLeague(AreaParam league);   // gives up the one of the same kind that the club is in
  static engine::Task<bool> SendRetireLeague(int league_id);

  static engine::Task<> AfterMatch(std::shared_ptr<SaveLeagueMatchApiRequester> settled);
  static void GoOn();
  static engine::Task<> GotoCareerScene();         // back from a touring club's match, to wherever the club plays

  // What others need to know first. False: it isn't known, or the league is over for the club.
  static engine::Task<bool> AskForAreas();
  static engine::Task<bool> AskForLeagues(int area_id);
  static engine::Task<bool> AskForStandings(int league_id);
};

}  // namespace game
