// Shirt numbers: the one that each asked for, if nobody before him has it, else the smallest that is free.
#include "game/team/team.h"

namespace game {

static bool IsTaken(const std::vector<int>& numbers, int number) {
  return std::ranges::find(numbers, number) != numbers.end();
}
static int FirstFree(const std::vector<int>& numbers) {
  int number = 1;
  while (IsTaken(numbers, number)) ++number;
  return number;
}

void Team::UpdateFieldAndSubUniformNumber() {
  PlayerList players{mGoalKeeper.get()};
  for (auto& player : mFieldPlayers) players.push_back(player.get());
  for (auto& player : mSubPlayers) players.push_back(player.get());
  mUniformNumberList.clear();
  for (Player* player : players) {
    const int wish = player && !player->IsHelper() ? player->mOtherUniformNumber : -1;
    mUniformNumberList.push_back(IsTaken(mUniformNumberList, wish) ? -1 : wish);
  }
  for (int& number : mUniformNumberList) if (number < 1) number = FirstFree(mUniformNumberList);
  for (size_t i = 0; i < players.size(); ++i) if (players[i]) players[i]->mUniformNumber = mUniformNumberList[i];
}

std::vector<int> Team::GetUniformNumberList() const {
  std::vector<int> list = mUniformNumberList;
  list.resize(TeamDefine::PITCH_PLAYER_NUM + mReserves.size(), -1);
  return list;
}
int Team::GetUniformNumber(int footballer_id, std::vector<int>& list) const {
  for (size_t i = 0; i < mReserves.size(); ++i) {
    const size_t place = TeamDefine::PITCH_PLAYER_NUM + i;
    if (mReserves[i]->m_PcFootballerID != footballer_id || place >= list.size()) continue;
    const int wish = mReserves[i]->mOtherUniformNumber;
    if (list[place] == -1) list[place] = wish == -1 || IsTaken(list, wish) ? FirstFree(list) : wish;
    return list[place];
  }
  for (const PlayerList& players : {SubstitutePlayers(), PlayersOnThePitch()})
    for (Player* player : players) if (player->m_PcFootballerID == footballer_id) return player->mUniformNumber;
  return 1;
}
int Team::GetUniformNumber(const OwnedFootballerInfo& info) const {
  for (Player* player : PlayersOnThePitch()) if (player->mOwnedFootballerInfo == info) return player->mUniformNumber;
  return 0;
}

int Team::GetDummyIndexInTeam(FootballerPositionType position) {
  return position == FootballerPositionType::FW ? 9 : position == FootballerPositionType::MF ? 4 : 1;
}
int Team::GetUniformNumber(FootballerPositionType position) {
  const bool is_in_field = position >= FootballerPositionType::FW && position <= FootballerPositionType::DF;
  return is_in_field ? GetDummyIndexInTeam(position) + UNIFORM_NUMBER_OFFSET : 1;
}

}  // namespace game
