#include "game/scenes/pvp/one_day/history.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/session/game_state_manager.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/plain_name.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

COMPONENT(Pvp1DayHistoryCell, engine::Component, m_no, m_selfName, m_opponentName, m_selfScore, m_opponentScore, m_nationIcon,
          m_resultSwitcher)
COMPONENT(Pvp1DayHistoryUiPresenter, engine::Component, m_cell, m_scroll, nothing)

void Pvp1DayHistoryCell::Setup(const UserBigPvpLog& match) {
  auto& club = GameStateManager::mUserData.mValue();
  m_no->SetText(Say("MSG_PVP1DAY_MATCH_NO", match.No));
  m_selfName->SetText(club ? PlainName(club->club_name) : "");
  m_opponentName->SetText(PlainName(NameOfClub(match.OpponentName)));
  m_selfScore->SetText(std::to_string(match.UserScore));
  m_opponentScore->SetText(std::to_string(match.OpponentScore));
  m_nationIcon->SetActive(GameCommonManager::SetNationalityImage(m_nationIcon.Get(), match.OpponentNationalityId));
  const int lead = match.UserScore - match.OpponentScore;
  m_resultSwitcher->GetSwitcher().OnUpdate(lead > 0 ? "Win" : lead < 0 ? "Lose" : "Draw");
}

void Pvp1DayHistoryUiPresenter::Setup(std::vector<UserBigPvpLog> matches) {
  std::ranges::stable_sort(matches, std::greater(), &UserBigPvpLog::No);
  nothing->SetActive(matches.empty());
  for (auto& match : matches) m_scroll->AddObjectFromTemplate(*m_cell).Setup(match);
}

}  // namespace game
