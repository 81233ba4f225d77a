// Shirt numbers: the one that each asked for, if nobody before him has it, else the smallest that is free.
#include "game/team/team.h"

namespace game {

static void Fill(std::vector<int>& numbers) {
  for (int& number : numbers)
    for (int free = 1; number < 1 && free <= 99; ++free)
      if (std::ranges::find(numbers, free) == numbers.end()) number = free;
}

void Team::UpdateFieldAndSubUniformNumber() {
  PlayerList players{mGoalKeeper.get()};
  for (auto& player : mFieldPlayers) players.push_back(player.get());
  for (auto& player : mSubPlayers) players.push_back(player.get());
  mUniformNumberList.clear();
  for (Player* player : players) {
    const int wish = player && !player->IsHelper() ? player->mOtherUniformNumber : -1;
    const bool is_taken = std::ranges::find(mUniformNumberList, wish) != mUniformNumberList.end();
    mUniformNumberList.push_back(is_taken ? -1 : wish);
  }
  Fill(mUniformNumberList);
  for (size_t i = 0; i < players.size(); ++i) if (players[i]) players[i]->mUniformNumber = mUniformNumberList[i];
}

}  // namespace game
