#include "game/team/free_places.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/models/owned_footballer_data.h"

namespace game {
namespace {

constexpr int kBenchToFill = 5;
enum class Place { Field, Goal, Bench };

bool Fits(const OwnedFootballerData& footballer, Place place) {
  static constexpr auto kInitial = "INITIAL_NON_NFT_FOOTBALLER";
  const auto& row = footballer.pcData;
  if (!row || row->nft_type != GameConstantDataManager::Get(kInitial)->intValue) return false;
  return place == Place::Bench || row->IsGoalKeeper() == (place == Place::Goal);
}

// Somebody without a place. The eleven may take somebody from the bench, too.
OwnedFootballerInfo GetInitialPossessionPlayer(TeamData& deck, const OwnedFootballers& squad, Place place) {
  for (auto& [info, footballer] : squad)
    if (!deck.IsPlayerInTeam(info) && Fits(*footballer, place)) return info;
  if (place == Place::Bench) return {};
  for (auto& [info, footballer] : squad) {
    auto on_bench = std::ranges::find(deck.subPlayers, info);
    if (on_bench != deck.subPlayers.end() && Fits(*footballer, place)) return std::exchange(*on_bench, {});
  }
  return {};
}

}  // namespace

bool AddTeamDataEmpty(std::vector<TeamData>& teamDatas, const OwnedFootballers& squad) {
  bool was_free = false;
  for (TeamData& deck : teamDatas) {
    deck.ParamToWork(false, squad);
    const auto fill = [&](OwnedFootballerInfo& info, Place place) {
      if (info.userFootballerId) return;
      was_free = true;
      info = GetInitialPossessionPlayer(deck, squad, place);
    };
    for (auto& info : deck.fieldPlayers) fill(info, Place::Field);
    fill(deck.goalKeeper, Place::Goal);
    for (int i = 0; i < kBenchToFill; ++i) fill(deck.subPlayers[i], Place::Bench);
    deck.WorkToParam();
  }
  return was_free;
}

}  // namespace game
