#include "game/scenes/pvp/one_day/page.h"

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/app/press.h"
#include "game/data/say.h"
#include "game/models/cups.h"
#include "game/net/one_day_requesters.h"
#include "game/scenes/pvp/one_day/field_effects.h"
#include "game/session/game_state_manager.h"
#include "game/ui/regulation/regulation_summary.h"

namespace game {

using engine::Step;

COMPONENT(Pvp1DayPresenter, engine::Component, m_1dayInformation, m_fieldEffectUi, m_regulationUi, m_rankingHeadlinePresenter,
          m_selfRanking, no_table, closed, until_when)

static std::string UntilWhen() {
  const auto next = BigPvpScheduleDataManager::GetNext();
  return next ? Say("MSG_PVP1DAY_T_NEXT", GameCommonManager::GetPeriod(next->entry_start_at)) : Say("MSG_PVP1DAY_T_WHY_INTERVAL");
}
Step<> Pvp1DayPresenter::SetupAsync(Edition edition, Status status, engine::Ref<engine::GameObject> windows) {
  edition_ = edition;
  status_ = status;
  const bool is_on = status != Status::Interval;
  if (m_fieldEffectUi) m_fieldEffectUi->object().SetActive(is_on), m_fieldEffectUi->Setup(*edition, windows.Get());
  if (m_regulationUi) m_regulationUi->object().SetActive(is_on), m_regulationUi->Setup(RegulationDataManager::Get(edition->regulation_id), windows.Get());
  if (closed) closed->SetActive(!is_on), until_when->SetText(UntilWhen());
  Step<> informing;   // beside the table
  if (m_1dayInformation) {
    m_1dayInformation->OnClickPlayButton().Add(this, [this] { Play(); });
    informing = m_1dayInformation->SetupAsync(edition, status, windows);
  }
  const auto table = co_await FetchTable(edition, status);
  co_await engine::Ended(informing);
  if (table) ShowTable(*table, windows);
}

// ---- the table

engine::Task<std::optional<Pvp1DayRankingData>> Pvp1DayPresenter::GetSelfRankingAsync(int edition) {
  auto result = std::make_shared<GetUserPvp1DayResultApiRequester>(edition);
  auto& club = GameStateManager::mUserData.mValue();
  if (!co_await Ask(result, true) || !club) co_return std::nullopt;
  Pvp1DayRankingData own = result->mUserBigPvpResult.value_or(Pvp1DayRankingData{.UserId = GameStateManager::mUserId()});
  own.Name = club->club_name;
  own.NationalityId = club->nationality_id.value_or(0);
  co_return own;
}

engine::Task<std::optional<OneDayTable>> Pvp1DayPresenter::FetchTable(Edition edition, Status status) {
  if (status == Status::InEntry) edition = BigPvpScheduleDataManager::GetPrevious(edition);
  if (!edition) co_return std::nullopt;
  auto ranking = std::make_shared<GetPvp1DayRankingApiRequester>(edition->id);
  const auto asking = Ask(ranking, true);
  const auto own = co_await GetSelfRankingAsync(edition->id);
  if (!co_await asking || !own) co_return std::nullopt;
  co_return OneDayTable{edition, status, *own, ranking->mBigPvpRankings};
}
void Pvp1DayPresenter::ShowTable(const OneDayTable& table, engine::Ref<engine::GameObject> windows) {
  const bool is_on = table.edition->GetStatus(GameTime::GetCurrentTime()) == Status::InProgress;
  if (is_on && table.own.Played() >= table.edition->required_user_count && m_1dayInformation) m_1dayInformation->AllPlayed();
  if (table.clubs.empty()) return;
  if (no_table) no_table->SetActive(false);
  if (m_rankingHeadlinePresenter) {
    m_rankingHeadlinePresenter->object().SetActive(true);
    m_rankingHeadlinePresenter->Setup(table, windows.Get());
  }
  if (!m_selfRanking) return;
  m_selfRanking->Setup(table.own);
  m_selfRanking->object().SetActive(table.own.Rank < 1 || table.own.Rank > 3);   // else it is above
}

// ---- on

void Pvp1DayPresenter::Play() {
  Press press;
  if (!press) return;
  Sound::PlayDecideSE();
  if (edition_->GetStatus(GameTime::GetCurrentTime()) != status_) return press.LeadTo(SceneName::PVP_1DAY);   // its hour has passed
  auto& chosen = GameStateManager::mCurrentPvpTournamentData;
  GameStateManager::mGameMode = GameStateManager::GameMode::Pvp1Day;
  chosen.mSelectCupType = CUP_TYPE::PVP_1DAY;
  chosen.mSelectCupScheId = edition_->id;
  GameStateManager::mIsDeckSignUp = status_ != Status::InProgress;
  press.LeadTo(GameStateManager::mIsDeckSignUp ? SceneName::FORMATION : SceneName::PVP_1DAY_MATCH);
}

}  // namespace game
