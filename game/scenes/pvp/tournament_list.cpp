#include "game/scenes/pvp/tournament_list.h"

#include <algorithm>
#include <tuple>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/press.h"
#include "game/data/say.h"
#include "game/net/pvp_ranking_requesters.h"
#include "game/platform/sound.h"
#include "game/scenes/pvp/ranking/past_places.h"
#include "game/ui/regulation/regulation_window.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/date_views.h"

namespace game {

using Row = PvpScheduleDataManager::Row;

COMPONENT(PvpTournamentListController, engine::Component, e_panelType, e_scroll, panel, empty, e_rightArrow, e_leftArrow,
          e_pageNumText, rules, OnClicKRightButton, OnClickLeftButton)
COMPONENT(PvpTournamentPanelBase, engine::Component, ClickPanel)
COMPONENT(PvpBadgeView, engine::Component, m_badgeSwitcher)
COMPONENT(PvpPastTournamentInfoPanel, PvpTournamentPanelBase, e_tournamentName, e_date, cups, place)

// ---- the list

static void Order(std::vector<Row>& rows, bool are_past) {
  if (are_past) std::ranges::stable_sort(rows, std::greater(), [](auto& row) { return row->end_at; });
  else std::ranges::stable_sort(rows, {}, [](auto& row) { return std::tie(row->start_at, row->entry_token_cost, row->entry_start_at); });
}
void PvpTournamentListController::Init(const std::vector<int>& ids, ClickPanel clicked) {
  m_clickPanelAction = std::move(clicked);
  std::vector<Row> rows;
  for (int id : ids) if (auto row = PvpScheduleDataManager::Get(id)) rows.push_back(std::move(row));
  Order(rows, e_panelType == PanelType::PVP_RANKING);
  if (auto* places = Get<PastPlaces>()) places->Find(ids);
  RecycleScrollViewController<PvpTournamentPanelBase, PvpScheduleData>(*e_scroll, *panel).Setup(rows);
  if (empty) empty->SetActive(rows.empty());
  SetPageChange();
}

// ---- pages

void PvpTournamentListController::SetPageChange() {
  if (!e_pageNumText) return;
  e_pageNumText->object().SetActive(MaxPage > 1);
  e_leftArrow->SetActive(NowPage > START_PAGE);
  e_rightArrow->SetActive(NowPage < MaxPage);
  e_pageNumText->SetText(Say("MSG_COMMON_T_PAGES", NowPage, MaxPage));
}
engine::Step<> PvpTournamentListController::UpdatePage(int page) {
  Press press;
  if (!press || page < START_PAGE || page > MaxPage) co_return;
  Sound::PlayDecideSE();
  auto history = std::make_shared<GetPvpRankingHistoriesApiRequester>(page);
  if (!co_await Ask(history, true)) co_return;
  NowPage = page;
  Init(history->mTargetScheduleValues, m_clickPanelAction);
}

// ---- a panel

void PvpTournamentPanelBase::Setup(const PvpScheduleData* schedule) {
  m_pvpScheduleData = schedule;
  if (schedule) UpdatePanel(*schedule);
}
void PvpTournamentPanelBase::ClickPanel() {
  if (!m_pvpScheduleData) return;
  Sound::PlayDecideSE();
  list().OnClickPanel(*m_pvpScheduleData);
}
void PvpBadgeView::Setup(const PvpScheduleData* schedule) {
  m_badgeSwitcher->GetSwitcher().OnUpdate(schedule ? std::to_string(schedule->badge_type) : "Off");
}
void PvpPastTournamentInfoPanel::UpdatePanel(const PvpScheduleData& schedule) {
  e_tournamentName->SetText(schedule.name);
  e_date->SetTime(schedule.start_at, schedule.end_at);
  ShowPlace();
}
void PvpPastTournamentInfoPanel::OnCreate() {
  if (auto* places = object().GetAbove<PastPlaces>())
    places->OnFound().Subscribe(this, [this](int id) { if (m_pvpScheduleData && m_pvpScheduleData->id == id) ShowPlace(); });
}
void PvpPastTournamentInfoPanel::ShowPlace() {
  const auto* places = object().GetAbove<PastPlaces>();
  const int reached = places ? places->Of(m_pvpScheduleData->id).value_or(0) : 0;
  const int cup = std::min<int>(reached, cups.size());
  for (size_t i = 0; i < cups.size(); ++i) cups[i]->SetActive(cup == int(i) + 1);
  place->SetText(reached ? GameCommonManager::GetRankString(reached) : "");
}

}  // namespace game
