#include "game/scenes/match/result/stats_window_manager.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/data/say.h"
#include "game/scenes/match/result/club_line.h"
#include "game/scenes/match/result/stats_pages.h"
#include "game/session/game_state_manager.h"
#include "game/team/formation.h"
#include "game/ui/guidance/assistant_words.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/widgets/scroll/page_scroll_rect.h"

namespace game {

COMPONENT(StatsWindowManager, engine::Component, e_player, e_opponent, e_playerPoint, e_opponentPoint, e_playerFormation,
          e_opponentFormation, e_playerSupervisorEvaluationText, possession, skills, shots, set_plays, e_playerEvaluation,
          e_opponentEvaluation, e_pageScrollRect, e_scrollArrowL, e_scrollArrowR, OnClickSecretaryButton, OnClickArrow)

enum Page { ReviewUser, Stats, ReviewOpponent };

static std::string FormationName(int id) {
  const auto formation = FormationDataManager::Get(id);
  return formation ? formation->name : "";
}

void StatsWindowManager::Show(MatchStats stats) {
  stats_ = std::move(stats);
  m_pageResizeFlag = true;
  ShowNumbers();
  e_playerEvaluation->Show(stats_.ours);
  e_opponentEvaluation->Show(stats_.theirs);
}
void StatsWindowManager::ShowNumbers() {
  const MatchStats::Side &ours = stats_.ours, &theirs = stats_.theirs;
  e_player->Show(ours.club);
  e_opponent->Show(theirs.club);
  e_playerPoint->SetText(Say("MSG_MATCH_T_STATS_26", ours.score));
  e_opponentPoint->SetText(Say("MSG_MATCH_T_STATS_26_ENEMY", theirs.score));
  e_playerFormation->SetText(Say("MSG_MATCH_T_STATS_15", FormationName(ours.formation)));
  e_opponentFormation->SetText(Say("MSG_MATCH_T_STATS_21", FormationName(theirs.formation)));
  possession->Show(ours.possession, theirs.possession);
  skills->Show(ours.skills, theirs.skills);
  shots->Show(ours.shots, theirs.shots);
  set_plays->Show(ours.set_plays, theirs.set_plays);
  e_playerSupervisorEvaluationText->SetText(Say("MSG_MATCH_T_STATS_30", stats_.Coaching()));
}

void StatsWindowManager::OnFrame() {
  if (std::exchange(m_pageResizeFlag, false)) {
    e_pageScrollRect->AdjustPageSettingsFromScreenWidth();
    e_pageScrollRect->InitLockWindow(Stats);
    shown_page_ = -1;
  }
  if (const int page = e_pageScrollRect->GetCurrentPage(); page != shown_page_) ShowPage(page);
}
void StatsWindowManager::ShowPage(int page) {
  static constexpr const char* kTitles[] = {"MSG_MATCH_T_STATS_08", "MSG_MATCH_T_STATS_07", "MSG_MATCH_T_STATS_09"};
  shown_page_ = page;
  e_scrollArrowL->SetActive(page > ReviewUser);
  e_scrollArrowR->SetActive(page < ReviewOpponent);
  MenuCommon::Instance().UpdateSceneName(kTitles[page]);
}

void StatsWindowManager::OnClickArrow(int way) {
  if (way < 0) e_pageScrollRect->GoToLeft();
  else e_pageScrollRect->GoToRight();
}
void StatsWindowManager::OnClickSecretaryButton() { 
  AssistantSays(Say("MSG_TOP_S_ADVICE"), GameStateManager::GetAssistantMessage(stats_.Advice()), [] {});
}

}  // namespace game
