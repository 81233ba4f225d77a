#include "game/scenes/title/first_bench.h"

#include <algorithm>

#include "game/net/legacy/requests/footballers.h"
#include "game/net/team_requesters.h"
#include "game/session/edit_team_data.h"
#include "game/session/game_state_manager.h"

namespace game {

static bool HasTooFew(EditTeamData& first) {
  const auto& club = GameStateManager::mUserData.mValue();
  const TeamData* deck = first.m_CurrentTeamData();
  if (!club || !club->CompletedTutorial() || !deck) return false;
  return std::ranges::count(deck->subPlayers, 0, &OwnedFootballerInfo::userFootballerId) > std::ssize(first.mReserves);
}

engine::Task<> FillFirstBench() {
  EditTeamData first;
  if (!HasTooFew(first)) co_return;
  const auto more = std::make_shared<MessageAddUserFootballer>();
  more->is_in_passing = true;
  if (!co_await Ask(more) || !more->mUserFootballers || !more->mUserTeams) co_return;
  GameStateManager::OwnedFootballerDataReSetup(*more->mUserFootballers);
  GameStateManager::UpdateTeamData(*more->mUserTeams);

  first.Reset();
  first.AfterSetup();
  TeamData* deck = first.m_CurrentTeamData();
  if (!deck) co_return;
  const auto before = deck->subPlayers;
  first.AddBenchInTutorial();
  if (deck->subPlayers == before) co_return;   // there is nobody else
  deck->WorkToParam();
  const auto save = std::make_shared<SaveUserTeamApiRequester>(deck->deck_num, *deck);
  if (co_await AskQuietly(save, false)) GameStateManager::UpdateTeamData(save->mUserTeams);
}

}  // namespace game
