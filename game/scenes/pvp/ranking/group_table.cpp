#include "game/scenes/pvp/ranking/group_table.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "game/app/game_common_manager.h"
#include "game/session/game_state_manager.h"
#include "game/ui/profile/say.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using GameCommon = GameCommonManager;
using engine::Text;

COMPONENT(PvpRankingPanel, engine::Component, e_ranking, e_rankingSuffix, e_clubName, e_point, e_gamesNum, e_win, e_draw,
          e_lose, e_score, e_conceded, e_goal_diff, e_emblem, e_panelSwitcher, e_rankSwitcher, e_myPanelSwitcher)
COMPONENT(PvpRankingPanelController, engine::Component, e_pvpRankingPanel, e_panelParent, list)

// ---- a club

void PvpRankingPanel::SetText(const PvpRankingData& club) {
  const int place = club.ranking;
  e_panelSwitcher->GetSwitcher().OnUpdate(place >= 1 && place <= 3 ? std::to_string(place) : BLUE_PANEL_TAG);
  e_rankSwitcher->GetSwitcher().OnUpdate(place >= 1 && place <= GameCommon::PVP_RANKING_RANGE);
  if (place && e_ranking) e_ranking->SetText(GameCommon::GetCommaString(place));
  if (place && e_rankingSuffix) e_rankingSuffix->SetText(GameCommon::GetRankEndString(place));
  const OtherUser owner = club.other_user.value_or(OtherUser());
  GameCommon::SetEmblemItemImage(e_emblem.Get(), owner.emblem_item_id);
  const bool is_own = owner.user_id == GameStateManager::mUserId();
  e_clubName->weight = is_own ? engine::Weight::Black : engine::Weight::ExtraBold;
  e_clubName->SetText(PlainName(owner.club_name));
  e_myPanelSwitcher->GetSwitcher().OnUpdate(is_own);

  const auto& result = club.pvp_result;
  const auto write = [&](const engine::Ref<Text>& text, auto words) {
    if (text) text->SetText(result ? words(*result) : Say("MSG_COMMON_T_NODATA"));
  };
  write(e_point, [](auto& is) { return GameCommon::GetCommaString(is.point); });
  write(e_gamesNum, [](auto& is) { return GameCommon::GetCommaString(is.win + is.lose + is.draw); });
  write(e_win, [](auto& is) { return GameCommon::GetCommaString(is.win); });
  write(e_draw, [](auto& is) { return GameCommon::GetCommaString(is.draw); });
  write(e_lose, [](auto& is) { return GameCommon::GetCommaString(is.lose); });
  write(e_score, [](auto& is) { return GameCommon::GetCommaString(is.goal_for); });
  write(e_conceded, [](auto& is) { return GameCommon::GetCommaString(is.goal_against); });
  write(e_goal_diff, [](auto& is) { return GameCommon::GetSignedString(is.goal_diff); });
}

// ---- the table

// Whoever has no place yet stands below.
static bool IsBefore(const std::shared_ptr<PvpRankingData>& one, const std::shared_ptr<PvpRankingData>& other) {
  const bool has_place = one->ranking > 0, other_has = other->ranking > 0;
  return has_place != other_has ? has_place : one->ranking < other->ranking;
}
void PvpRankingPanelController::Init(Clubs clubs) {
  std::ranges::stable_sort(clubs, IsBefore);
  for (auto& old : std::exchange(m_rankingPanels, {})) if (old) old->Destroy();
  int own = 0;
  for (auto& club : clubs) {
    if (club->other_user && club->other_user->user_id == GameStateManager::mUserId()) own = static_cast<int>(m_rankingPanels.size());
    engine::GameObject& row = e_pvpRankingPanel->object().Clone(e_panelParent.Get());
    row.Get<PvpRankingPanel>()->SetText(*club);
    row.SetActive(true);
    m_rankingPanels.push_back(&row);
  }
  FindOwnRow(own);
}
engine::Step<> PvpRankingPanelController::FindOwnRow(int row) {
  co_await engine::EndOfFrame();   // the old rows are gone by then
  if (!m_rankingPanels.empty()) list->ScrollTo(*m_rankingPanels[row], engine::ScrollView::Place::Middle);
}

}  // namespace game
