#include "game/scenes/match/result/result_window_manager.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/button_exclusive_control.h"
#include "game/data/say.h"
#include "game/match/match.h"
#include "game/scenes/match/match_scene.h"
#include "game/scenes/match/result/club_line.h"
#include "game/scenes/match/result/guild_score_evaluate.h"
#include "game/scenes/match/result/settlement.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using engine::GameObject;
using engine::Text;
using Lock = ButtonExclusiveControl;

COMPONENT(ResultWindowManager, engine::Component, e_player, e_opponent, e_playerPoint, e_opponentPoint, e_winObj,
          e_loseObj, e_drawObj, e_scorer, e_playerPointPanael, e_opponentPointPanel, e_rectTransformArea, e_stats,
          e_scoreEvaluate, e_scrollRect, PushStatsButton, PushEvaluateButton, PushNextButton)

// ---- the score

// The table is told anew once the match is settled: until then this match is added to it here. A tournament's report has
// already brought the player's own record.
static MatchDay::Side WithResult(MatchDay::Side side, int difference) {
  if (side.standing) ++(difference > 0 ? side.standing->win : difference < 0 ? side.standing->lose : side.standing->draw);
  return side;
}
void ResultWindowManager::Show(const MatchDay& day) {
  const Match& match = TheGame::Current()->match;
  const int ours = match.mGameResult.playerTeamScore, theirs = match.mGameResult.opposingTeamScore;
  e_player->Show(day.type == MatchDay::Type::PVP_TOURNAMENT ? day.ours : WithResult(day.ours, ours - theirs));
  e_opponent->Show(WithResult(day.theirs, theirs - ours));
  e_playerPoint->SetText(Say("MSG_MATCH_RESULT_D_LAYOUT_42", ours));
  e_opponentPoint->SetText(Say("MSG_MATCH_RESULT_D_LAYOUT_42_ENEMY", theirs));
  e_stats->SetActive(day.type != MatchDay::Type::PVP_TOURNAMENT && day.type != MatchDay::Type::PVP_1DAY);
  e_scoreEvaluate->SetActive(day.type == MatchDay::Type::GUILD);
  ShowMarker(ours - theirs);
  ShowScorers(match);
}
void ResultWindowManager::ShowMarker(int difference) {
  e_winObj->SetActive(difference > 0);
  e_loseObj->SetActive(difference < 0);
  e_drawObj->SetActive(difference == 0);
}

// ---- who scored

int ResultWindowManager::ListGoals(GameObject& column, const Team& side, const GameResult::OfGoals& members,
                                   const GameResult::OfGoals& minutes, bool is_readable) {
  for (GameObject* old : column.Children()) old->Destroy();
  int count = 0;
  for (int goal = 0; goal < GameResult::kGoals; ++goal) {
    const Player* scorer = members[goal] ? side.SearchPlayerData(members[goal]) : nullptr;
    if (!scorer) continue;
    GameObject& row = e_scorer->Clone(&column);
    row.SetActive(true);
    row.Find("NameText")->Get<Text>()->SetText(
        Say("MSG_COMMON_T_PLAYERNAME", PlainName(GameResult::GetPlayerName(scorer, is_readable)), scorer->mPlayingYear));
    row.Find("TimeText")->Get<Text>()->SetText(Say("MSG_MATICH_RESULT_T_GOAL_TIME_01", minutes[goal]));
    ++count;
  }
  return count;
}
void ResultWindowManager::ShowScorers(const Match& match) {
  static constexpr int kUsual = 3, kMost = 5;   // rows that the panel has room for; more scroll
  const GameResult& result = match.mGameResult;
  const int ours = ListGoals(*e_playerPointPanael, *match.mPlayerTeam, result.playerTeamScoredPlayer, result.playerTeamScoredTime, true);
  const int theirs = ListGoals(*e_opponentPointPanel, *match.mOpposingTeam, result.opposingTeamScoredPlayer,
                               result.opposingTeamScoredTime, match.mIsSameLanguage);
  const int rows = std::max({ours, theirs, kUsual});
  const bool scrolls = rows > kMost;
  const float row = e_scorer->RectSize().y;
  e_rectTransformArea->SetSize({0, row * rows});
  engine::GameObject& panel = *e_scrollRect->object().parent();
  const float taller = row * std::min(rows, kMost) - e_scrollRect->object().RectSize().y;
  panel.SetSize(panel.placement().size + engine::Vec2{0, taller});
  e_scrollRect->vertical = scrolls;
  e_scrollRect->SetNormalizedPosition({0, 1});
}

// ---- on

engine::Task<> ResultWindowManager::TellWhoHasGrown() {
  const auto game = TheGame::Current();
  const bool is_told = game->has_told_growth;   // he has looked elsewhere, and is back
  co_await TakeOverGrowth(game);
  if (!is_told && TheGame::Current() == game && e_scoreEvaluate->active_self()) co_await GuildScoreEvaluate::Tell();
}

MatchScene& ResultWindowManager::Screen() const { return *object().GetAbove<MatchScene>(); }
void ResultWindowManager::PushStatsButton() { Screen().GoToStatsWindow(); }
void ResultWindowManager::PushEvaluateButton() { GuildScoreEvaluate::Tell(); }
void ResultWindowManager::PushNextButton() {
  goes_to_.reset();
  if (Lock::GetInstance().Lock(Lock::Layer::Global)) GoOn();
}
void ResultWindowManager::LeaveTo(SceneName where) {
  if (!Lock::GetInstance().Lock(Lock::Layer::Global)) return;
  goes_to_ = where;
  GoOn();
}
engine::Task<> ResultWindowManager::GoOn() {
  const auto game = TheGame::Current();
  const Settlement settled = co_await Settle(game);
  if (TheGame::Current() != game) co_return;   // he has been led away meanwhile
  if (!settled.refused.empty()) {
    co_await Answer({.text = settled.refused});
    if (!settled.is_final) co_return Lock::GetInstance().Unlock(Lock::Layer::Global);
  }
  co_await HandOver(settled);
  if (TheGame::Current() != game) co_return;
  RememberAsTold(settled);
  goes_to_ ? Screen().GoTo(*goes_to_) : Screen().ReturnAnyMode();
}

}  // namespace game
