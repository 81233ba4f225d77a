#include "game/scenes/formation/start/enemy_info.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/session/session_state.h"
#include "game/session/team_manager.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

COMPONENT(EnemyInfo, engine::Component, e_teamName, e_record, e_victory, e_penalty, e_unionScore, e_recordObj, e_emblem,
          e_nationality)

using Mode = SessionState::GameMode;
using Arena = SessionState::ArenaMatchType;

// Nobody keeps a table of friendly matches, of touring clubs, of a single day, and of clubs that are only visited.
static bool HasRecord(FormationMenu::Type type) {
  using enum FormationMenu::Type;
  if (type == SURVEY) return false;
  const bool is_in_match = type == SELECT || type == SCORE || type == PVP_SCORE;
  if (SessionState::mGameMode == Mode::Career && is_in_match)
    return SessionState::mIsCareerMatchType == SessionState::CareerMatchType::Official;
  return SessionState::mGameMode != Mode::Pvp1Day && SessionState::mGameMode != Mode::FriendlyMatch &&
         SessionState::mArenaMatchType != Arena::Promotion;
}

void EnemyInfo::Init(FormationMenu::Type type) {
  const auto& team = TeamManager::GetInstance().mOpposingTeam;
  if (!team) return;
  e_teamName->SetText(Say("MSG_FORMATION_T_ENEMY_TEAM_01", PlainName(team->mTeamName)));
  GameCommonManager::SetEmblemItemImage(e_emblem.Get(), team->mEmblermID);
  GameCommonManager::SetNationalityImage(e_nationality.Get(), team->mNationalityID);
  if (const bool has_record = HasRecord(type); has_record != e_recordObj->active_self()) {
    const float room = e_recordObj->placement().size.y;   // without a record the panel is shorter
    object().SetSize(object().placement().size + engine::Vec2{0, has_record ? room : -room});
    e_recordObj->SetActive(has_record);
  }
  SessionState::mGameMode == Mode::Guild ? ShowGuildScore() : ShowRecord(SessionState::mArenaMatchType == Arena::None);
}
void EnemyInfo::ShowRecord(bool with_points) {
  const TeamResult& result = TeamManager::GetInstance().mOpposingTeam->mResult;
  e_record->SetText(Say("MSG_COMMON_T_RESULT02", result.mWin, result.mDraw, result.mLoose));
  e_victory->SetText(with_points ? Say("MSG_COMMON_T_RESULT04_PTS", result.mWinPts) : "");
  e_penalty->SetText(with_points ? Say("MSG_COMMON_T_RESULT03_GD", result.mGoalPts) : "");
  e_unionScore->SetText("");
}
void EnemyInfo::ShowGuildScore() {
  e_record->SetText(Say("MSG_MATCH_BEFORE_T_UNION_SCORE_01"));
  e_unionScore->SetText(Say("MSG_MATCH_BEFORE_T_UNION_SCORE_02", Say("MSG_COMMON_T_HYPHEN")));
  e_victory->SetText("");
  e_penalty->SetText("");
}

}  // namespace game
