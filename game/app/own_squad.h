#pragma once
// The club's footballers, formations and decks, once the server has told how they are now:
//
//   auto squad = std::make_shared<GetUserTeamApiRequester>(GameStateManager::mUserId());
//   if (co_await AskQuietly(squad, false)) TakeOverSquad(*squad);

namespace game {

class GetUserTeamApiRequester;

void TakeOverSquad(const GetUserTeamApiRequester& squad);

}  // namespace game
