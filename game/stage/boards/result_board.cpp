#include "game/stage/boards/result_board.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/match/match.h"
#include "game/platform/sound.h"
#include "game/save/common_param.h"

namespace game {

COMPONENT(ResultBordManager, engine::Component, ePlayerTeamName, eOpposingTeamName, score, scarf)

// Jingles after those that have a name.
static constexpr int kWon = static_cast<int>(Sound::JINGLE::NUM), kLost = kWon + 1;

void ResultBordManager::Show(const Match& match) {
  const GameResult& result = match.mGameResult;
  ePlayerTeamName->SetText(Say("MSG_MATCH_AFTER_T_RESULT_TEAM_NAME_01", match.mPlayerTeam->mTeamName));
  eOpposingTeamName->SetText(Say("MSG_MATCH_AFTER_T_RESULT_TEAM_NAME_02", match.mOpposingTeam->mTeamName));
  score->SetText(Say("MSG_MATCH_NOW_T_SCORE_01", result.playerTeamScore, result.opposingTeamScore));
  const int ahead = result.playerTeamScore - result.opposingTeamScore;
  if (ahead == 0) {
    Sound::Play(Sound::BGM::ID_003, true);   // a goal in the last chance may have stopped it
  } else {
    Sound::StopBgm();   // the band plays one thing at a time
    Sound::PlayJingle(ahead > 0 ? kWon : kLost);
  }
  scarf->SetActive(ahead > 0);
  const engine::GameObject* screen = object().parent();
  const float taller = screen ? std::max(0.f, screen->RectSize().y - CommonParam::GAME_SCREEN_HEIGHT) : 0;   // their feet, too, are further down
  const engine::Vec3 there = scarf->placement().position - engine::Vec3{0, taller * 0.7f, 0};
  scarf->SetPosition(there - engine::Vec3{screen ? screen->RectSize().x : 0, 0, 0});   // above are their faces, below are buttons
  engine::MoveTo(*scarf, there, {.seconds = 0.5, .ease = engine::Ease::OutCubic, .delay = 0.6});
}

}  // namespace game
