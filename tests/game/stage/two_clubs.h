#pragma once
// A match between two clubs of the tables, each in a kit of its own, ready for kick-off.
//
//   SetUpMatchTables();
//   auto game = BeginMatch(11);
#include "engine/device/files.h"
#include "game/app/match/the_game.h"
#include "game/data/data_define.h"
#include "game/models/opponent_data.h"
#include "game/session/game_state_manager.h"
#include "tests/game/match/clubs.h"

namespace game {

inline void SetUpMatchTables() {
  for (IManagerBase* table : DataDefine::AllManager())
    for (auto* name : {"pc_footballers", "items", "skill_emit_positions", "game_constants", "match_constants"})
      if (table->DatabaseName() == name)
        table->Setup(engine::ReadFile("content/tables/" + std::string(name) + (table->IsDefineLanguage() ? ".en.csv" : ".csv")).value(), 1);
}

inline std::shared_ptr<TheGame> BeginMatch(uint32_t seed, int opponent = 9) {
  const UniformItemSet home{51106, 52007, 53106, 54005, 55000}, away{51008, 52004, 53008, 54005, 55000};
  const UniformItemSet keeper{56003, 57005, 58005, 59005, 50004};
  GameStateManager::mGameMode = GameStateManager::GameMode::Arena;   // halves are played here
  auto game = TheGame::Begin(testing_match::Clubs::Make(5), testing_match::Clubs::Make(opponent), seed);
  game->mStadiumId = 8;
  for (auto& side : {game->match.mPlayerTeam, game->match.mOpposingTeam}) {
    const bool is_home = side == game->match.mPlayerTeam;
    side->mTeamType = TeamDefine::OPPOSE;   // neither is the session's club
    OpponentData source;
    source.user.field_uniform_items = is_home ? home : away;
    source.user.keeper_uniform_items = keeper;
    side->UpdateFieldAndSubUniformNumber();
    side->mEmblermID = is_home ? 6001 : 6005;
    side->mTeamSource = std::make_shared<OpponentData>(source);
  }
  return game;
}

}  // namespace game
