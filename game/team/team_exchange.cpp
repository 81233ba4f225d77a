// Footballers who change their places. A place is counted as positions are: field slots from 0, the bench from 10, the
// reserves from 17. The goal is -1, for the keeper's position is 0 as well.
#include "game/team/team.h"

namespace game {
namespace {
constexpr int kGoal = -1, kBench = TeamDefine::INDEX_START_BENCH, kReserves = TeamDefine::INDEX_START_RESERVER;
bool IsField(int place) { return place >= 0 && place < kBench; }
}  // namespace

int Team::PlaceOf(const Player& player) const {
  auto is_he = [&](auto& other) { return other.get() == &player; };
  if (is_he(mGoalKeeper)) return kGoal;
  for (int i = 0; i < int(mFieldPlayers.size()); ++i) if (is_he(mFieldPlayers[i])) return i;
  for (int i = 0; i < int(mSubPlayers.size()); ++i) if (is_he(mSubPlayers[i])) return kBench + i;
  return kReserves + int(std::ranges::find_if(mReserves, is_he) - mReserves.begin());   // the end: he isn't here
}
bool Team::CanStand(const Player& player, int place) const {
  const bool is_keeper = dynamic_cast<const GoalKeeper*>(&player);
  return place >= kBench ? place < kReserves + GetReserveNum() : is_keeper == (place == kGoal);
}

std::shared_ptr<Player> Team::Take(int place) {
  if (place == kGoal) return std::exchange(mGoalKeeper, nullptr);
  if (IsField(place)) return std::exchange(mFieldPlayers[place], nullptr);
  return std::exchange(place < kReserves ? mSubPlayers[place - kBench] : mReserves[place - kReserves], nullptr);
}
void Team::Put(int place, std::shared_ptr<Player> player) {
  if (place == kGoal) mGoalKeeper = std::static_pointer_cast<GoalKeeper>(player);
  else if (IsField(place)) mFieldPlayers[place] = std::static_pointer_cast<FieldPlayer>(player);
  else (place < kReserves ? mSubPlayers[place - kBench] : mReserves[place - kReserves]) = std::move(player);
}

bool Team::ChangePlayer(Player* target, Player* source, bool by_user) {
  const bool has_changed = target && source ? Exchange(*target, *source)
                           : target         ? MoveToReserves(*target)
                                            : source && MoveToBench(*source);
  if (!has_changed) return false;
  SetupPosition();
  MarkRoles();
  if (by_user && on_edit) on_edit();
  return true;
}

bool Team::Exchange(Player& one, Player& other) {
  const int here = PlaceOf(one), there = PlaceOf(other);
  if (here == there || !CanStand(one, there) || !CanStand(other, here)) return false;
  auto first = Take(here), second = Take(there);
  Put(here, std::move(second));
  Put(there, std::move(first));
  std::swap(one.mStartingListIndex, other.mStartingListIndex);
  if (IsField(here) && IsField(there))
    for (int& position : mRolePositions) position = position == here ? there : position == there ? here : position;
  for (Player* player : {&one, &other})
    if (auto* keeper = dynamic_cast<GoalKeeper*>(player)) keeper->CancelBonusCaptaincy();
  return true;
}

bool Team::MoveToBench(Player& player) {
  auto free = std::ranges::find(mSubPlayers, nullptr);
  if (free == mSubPlayers.end()) return false;
  auto reserve = RemoveReserve(player);
  if (!reserve) return false;
  *free = std::move(reserve);
  return true;
}
bool Team::MoveToReserves(Player& player) {
  const int place = PlaceOf(player);
  if (place >= kReserves) return false;
  AddReserve(Take(place));
  return true;
}

void Team::AddReserve(std::shared_ptr<Player> player) {
  mReserves.push_back(std::move(player));
  Place();
}
std::shared_ptr<Player> Team::RemoveReserve(const Player& player) {
  auto found = std::ranges::find(mReserves, &player, &std::shared_ptr<Player>::get);
  if (found == mReserves.end()) return nullptr;
  auto removed = std::move(*found);
  mReserves.erase(found);
  Place();
  return removed;
}

void Team::Refresh() {
  std::erase(mReserves, nullptr);
  for (auto& place : mSubPlayers) {
    if (place || mReserves.empty()) continue;
    place = std::move(mReserves.front());
    mReserves.erase(mReserves.begin());
  }
  Place();
}

}  // namespace game
