#pragma once
// What the server leaves to chance.
#include "game/team/game_random.h"

namespace game::server {

template <class T> void Shuffle(std::vector<T>& list) {
  GameRandom random;
  for (int i = static_cast<int>(list.size()); i > 1; --i) std::swap(list[i - 1], list[random.RandomInt(0, i)]);
}

// One of these rows, each as often as its weight says. nullptr: none weighs anything.
template <class Row> const Row* DrawByWeight(const std::vector<Row>& rows) {
  int all = 0;
  for (const Row& row : rows) all += row.weight;
  int drawn = all > 0 ? GameRandom().RandomInt(0, all) : 0;
  for (const Row& row : rows) if ((drawn -= row.weight) < 0) return &row;
  return nullptr;
}

}  // namespace game::server
