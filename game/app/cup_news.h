#pragma once
// What cups bring, and how matches have ended without their player, is told once, at whatever moment a phone closes the game:
// the server goes on telling it until it hears that he has closed the window, and this device remembers that he has.
//
//   co_await CallCampaignItemDialog(gifts);
//   CupNews::Heard(gifts);
#include "engine/core/step.h"
#include "game/models/guild.h"
#include "game/models/left_match.h"
#include "game/net/legacy/requests/cups.h"

namespace game {

struct CupNews {
  static void Heard(const Records<CupGift>& gifts);
  static void Heard(const FinishedGuildCupResult& week);
  static void Heard(const std::vector<LeftMatch>& matches);
  static std::vector<LeftMatch> UntoldMatches();   // but for a league's that career is about to tell of: last_match.h
  // How the rounds of this cup have ended: now the player gets their prizes. None: the server doesn't answer, and will be told
  // at the next visit.
  static engine::Task<std::optional<CupResult>> Heard(CupKey cup);
  static engine::Task<> TellServer();   // what it may not know yet. Before it is asked what is new
};

}  // namespace game
