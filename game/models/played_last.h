#pragma once
// An order for lists of records that name a club: who played last comes first, then those without a club, then none.
#include "game/data/date_text.h"

namespace game {

template <class T, class Club> int ComparePlayedLast(const T* a, const T* b, Club T::*club) {
  const auto rank = [=](const T* each) { return !each ? 2 : each->*club ? 0 : 1; };
  if (rank(a) || rank(b)) return rank(a) - rank(b);
  const auto first = ParseDateTime((a->*club)->played_at), second = ParseDateTime((b->*club)->played_at);
  return (second > first) - (second < first);
}

}  // namespace game
