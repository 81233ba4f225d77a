#include "game/scenes/formation/front_board_manager.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/match/the_game.h"
#include "game/data/say.h"
#include "game/session/game_state_manager.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(FrontBoardManager, engine::Component, eScoreBoard, eOwnEmblem, eOppEmblem, ePlayerScore, eOpposeScore)

using Type = FormationMenu::Type;

static const char* HeadlineOf(Type type) {
  switch (type) {
    case Type::EDIT:
      return GameStateManager::mGameMode == GameStateManager::GameMode::Arena ? "MSG_ARENA_T_FORMATION_HEADLINE"
                                                                              : "MSG_FORMATION_T_FORMATION_HEADLINE";
    case Type::SELECT: case Type::REMATCH: case Type::BRIEFING: case Type::PVP_SELECT:
      return "MSG_FORMATION_T_FORMATION_HEADLINE_02";
    case Type::ENTRY: case Type::PVP_ENTRY: return "MSG_FORMATION_T_FORMATION_HEADLINE_03";
    case Type::SCORE: case Type::PVP_SCORE: return "MSG_FORMATION_T_HEADER_STATE_05";
    default: return nullptr;   // as the header has it
  }
}

static std::string Score(const char* key, int goals) {
  return Say(key, goals);
}
void FrontBoardManager::ShowScore(Type type, const TheGame* game) {
  if (const char* headline = HeadlineOf(type)) MenuCommon::Instance().UpdateSceneName(headline);
  const bool has_score = game && FormationMenu::IsHalfTime(type);
  eScoreBoard->SetActive(has_score);
  if (!has_score) return;
  const GameResult& result = game->match.mGameResult;
  ePlayerScore->SetText(Score("MSG_FORMATION_T_POINT_01", result.playerTeamScore));
  eOpposeScore->SetText(Score("MSG_FORMATION_T_POINT_03", result.opposingTeamScore));
  GameCommonManager::SetEmblemItemImage(eOwnEmblem.Get(), game->match.mPlayerTeam->mEmblermID);
  GameCommonManager::SetEmblemItemImage(eOppEmblem.Get(), game->match.mOpposingTeam->mEmblermID);
}

}  // namespace game
