#pragma once
// What the match that is about to be played asks of the eleven, or the tournament that is about to be entered. One answer
// for the start button, for the marks on cards, and for whoever wants to read the rules.
#include "game/team/pvp_regulation_data.h"

namespace game {

class TheGame;

struct RulesOfPlay {
  static RulesOfPlay Of(const TheGame* game);   // none: nobody is about to play

  PvpRegulationData regulation{nullptr};        // which may ask for nothing
  std::vector<PvpRegulationData::Category> ignored;   // a club may have grown since it entered
};

}  // namespace game
