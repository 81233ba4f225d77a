#pragma once
// Footballers who stay in the club house belong to the club, but to no squad, until they are called back.
//
//   if (ClubHouse::TellWhyNotSend(player)) co_return;
//   if (co_await ClubHouse::Send({player.mOwnedFootballerInfo})) ShowSquad();
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/step.h"
#include "game/models/owned_footballer_data.h"

namespace game {

class Player;

struct ClubHouse {
  using Footballers = std::vector<std::shared_ptr<OwnedFootballerData>>;
  static int Capacity();
  static bool TellWhyNotSend(const Player& player);                 // false: he may go, and the player is told nothing
  static void TellItIsFull();
  static engine::Task<std::optional<int>> AskForCount(bool in_passing = false);   // none: the server didn't say; nobody is told
  static engine::Task<std::optional<Footballers>> AskForAll();
  // When these have succeeded, session, decks and the own side know it.
  static engine::Task<bool> Send(std::vector<OwnedFootballerInfo> footballers);
  static engine::Task<bool> CallBack(Footballers footballers);
  static engine::Task<bool> Swap(OwnedFootballerInfo goes, std::shared_ptr<OwnedFootballerData> comes);   // also when all is full
};

}  // namespace game
