#include "game/scenes/pvp/ranking/group_table.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/session/game_state_manager.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/plain_name.h"
#include "game/ui/widgets/scroll/scroll_view_control.h"

namespace game {

using GameCommon = GameCommonManager;
using engine::Text;

COMPONENT(PvpRankingPanel, engine::Component, e_ranking, e_rankingSuffix, e_clubName, e_point, e_gamesNum, e_win, e_draw,
          e_lose, e_score, e_conceded, e_goal_diff, e_emblem, e_panelSwitcher, e_rankSwitcher, e_myPanelSwitcher)
COMPONENT(PvpRankingPanelController, engine::Component, e_pvpRankingPanel, e_panelParent)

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
  e_panelParent->ClearList();
  const engine::GameObject* own = nullptr;
  for (auto& club : clubs) {
    auto& row = e_panelParent->AddObjectFromTemplate(*e_pvpRankingPanel);
    row.SetText(*club);
    if (club->other_user && club->other_user->user_id == GameStateManager::mUserId()) own = &row.object();
  }
  if (own) e_panelParent->Get<engine::ScrollView>()->ScrollTo(*own, engine::ScrollView::Place::Middle);
}

}  // namespace game
