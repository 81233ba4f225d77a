#include "game/scenes/pvp/one_day/ranking.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/session/game_state_manager.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using GameCommon = GameCommonManager;
using Status = BigPvpScheduleData::EStatus;

COMPONENT(Pvp1DayRankingCell, engine::Component, m_rank, m_name, m_point, m_played, m_win, m_lose, m_draw, m_match, m_goal,
          m_goalAgainst, m_goalDiff, m_nationalityIcon, m_rankSwitcher, m_selfSwitcher)
COMPONENT(Pvp1DayRankingPresenter, engine::Component, m_cell, m_myRecord, m_scroller, m_title, m_schedule, m_scheduleTitle)
COMPONENT(Pvp1DayRankingHeadlinePresenter, engine::Component, m_rankingPresenter, m_isTopOnly, OnClickShowAll)

static void Write(const engine::Ref<engine::Text>& text, const std::string& words) { if (text) text->SetText(words); }
static void Write(const engine::Ref<engine::Text>& text, int number) { Write(text, std::to_string(number)); }

// ---- a club

void Pvp1DayRankingCell::Setup(const Pvp1DayRankingData* club) {
  if (!club) return;
  Write(m_rank, club->Rank < 1 ? Say("MSG_PVP1DAY_RANKING_NOT_FOUND") : GameCommon::GetRankString(club->Rank));
  const bool is_own = club->UserId == GameStateManager::mUserId();
  if (m_name) m_name->weight = is_own ? engine::Weight::Black : engine::Weight::ExtraBold;
  Write(m_name, PlainName(club->Name));
  Write(m_point, Say("PVP_1DAY_POINT_FORMAT", club->WinPoint));
  Write(m_match, Say("MSG_PVP1DAY_MATCH_FORMAT", club->Win, club->Draw, club->Lose));
  Write(m_played, club->Played());
  Write(m_win, club->Win);
  Write(m_draw, club->Draw);
  Write(m_lose, club->Lose);
  Write(m_goal, club->GoalFor);
  Write(m_goalAgainst, club->GoalAgainst);
  Write(m_goalDiff, GameCommon::GetSignedString(club->GoalDiff()));
  if (m_nationalityIcon) m_nationalityIcon->SetActive(GameCommon::SetNationalityImage(m_nationalityIcon.Get(), club->NationalityId));
  const bool is_placed = club->Rank >= 1 && club->Rank <= 3;
  if (m_rankSwitcher) m_rankSwitcher->GetSwitcher().OnUpdate(is_placed ? std::to_string(club->Rank) : "OTHER");
  if (m_selfSwitcher) m_selfSwitcher->GetSwitcher().OnUpdate(is_own);
}

// ---- the table

void Pvp1DayRankingPresenter::Setup(const OneDayTable& table) {
  clubs_ = table.clubs;
  RecycleScrollViewController<Pvp1DayRankingCell, Pvp1DayRankingData>(*m_scroller, *m_cell).Setup(clubs_);
  const BigPvpScheduleData& edition = *table.edition;
  Write(m_title, Say(table.status == Status::InProgress ? "MSG_PVP1DAY_RANKING_TITLE_IN_PROGRESS" : "MSG_PVP1DAY_RANKING_TITLE_IN_ENTRY"));
  Write(m_schedule, Say("MSG_PVP1DAY_RANKING_SCHEDULE", GameCommon::GetPeriod(edition.start_at), GameCommon::GetPeriod(edition.end_at)));
  Write(m_scheduleTitle, Say("MSG_PVP1DAY_SCHEDULE_TITLE", edition.name));
  if (m_myRecord) m_myRecord->Setup(table.own);
}

void Pvp1DayRankingHeadlinePresenter::Setup(OneDayTable table, engine::GameObject* windows) {
  table_ = std::move(table);
  windows_ = windows;
  OneDayTable shown = table_;
  if (m_isTopOnly && shown.clubs.size() > 3) shown.clubs.resize(3);
  m_rankingPresenter->Setup(shown);
}
void Pvp1DayRankingHeadlinePresenter::OnClickShowAll() {
  if (!table_.edition) return;
  Sound::PlayDecideSE();
  engine::Create<Pvp1DayRankingPresenter>("Pvp/OneDay/Table", windows_.Get())->Setup(table_);
}

}  // namespace game
