#include "game/scenes/pvp/ranking/leader_board.h"

#include <algorithm>
#include <tuple>

#include "engine/core/component.h"
#include "engine/ui/text.h"
#include "game/app/game_common_manager.h"
#include "game/data/calendar.h"
#include "game/data/say.h"
#include "game/net/pvp_ranking_requesters.h"
#include "game/save/utility.h"
#include "game/session/game_state_manager.h"
#include "game/ui/switcher/switcher.h"
#include "game/ui/widgets/date_views.h"
#include "game/ui/widgets/plain_name.h"

namespace game {

using engine::Step;
using engine::Task;
using GameCommon = GameCommonManager;
using Weeks = GetWeeklyRankingApiRequester;
using enum RankingStatusType;

COMPONENT(PvpLeaderBoardPanel, engine::Component, e_rank, e_rankingSuffix, e_teamName, e_earnedGs, e_timesInFirstRank,
          e_timesInSecondRank, e_timesInThirdRank, e_participation, e_panelSwitcher, e_rankSwitcher, e_myPanelSwitcher,
          e_rankingStatusSwitcher)
COMPONENT(PvpLeaderBoardListController, engine::Component, e_scroll, e_contentsTemplate, e_ownedRankingPanel, e_leftArrow,
          e_rightArrow, nobody, e_pageNumText, e_period, winners, OnClickOlder, OnClickNewer)

using Calendar::kDay;

// ---- a club

static const char* TagOf(RankingStatusType status) {
  switch (status) {
    case RANK_UP: return "UP";
    case RANK_UNCHANGED: return "KEEP";
    case RANK_DOWN: return "DOWN";
    default: return "NONE";
  }
}
static std::string OwnName() {
  auto& club = GameStateManager::mUserData.mValue();
  return club ? club->club_name : "";
}
// A club without a record is the player's own: it is shown by its name, and without a place.
static UserRankingData AsShown(const UserRankingData& club) {
  if (club.Id) return club;
  return {.UserId = GameStateManager::mUserId(), .UserName = OwnName(), .EarnedToken = club.EarnedToken};
}
void PvpLeaderBoardPanel::Setup(const LeaderBoardRow* row) {
  if (!row) return;
  const UserRankingData club = AsShown(row->club);
  const bool has_place = club.Ranking >= 1 && club.Ranking <= GameCommon::PVP_RANKING_RANGE;
  e_panelSwitcher->GetSwitcher().OnUpdate(has_place && club.Ranking <= 3 ? std::to_string(club.Ranking) : BLUE_PANEL_TAG);
  e_rankSwitcher->GetSwitcher().OnUpdate(has_place);
  e_rank->SetText(has_place ? GameCommon::GetCommaString(club.Ranking) : Say("MSG_LEADER_BOARD_T_UNRANKED"));
  if (e_rankingSuffix) e_rankingSuffix->SetText(has_place ? GameCommon::GetRankEndString(club.Ranking) : "");
  const bool is_own = club.UserId == GameStateManager::mUserId();
  e_teamName->weight = is_own ? engine::Weight::Black : engine::Weight::ExtraBold;
  e_teamName->SetText(PlainName(club.UserName));
  e_earnedGs->SetText(Say("MSG_COMMON_TOKEN", GameCommon::GetCommaString(club.EarnedToken)));
  e_timesInFirstRank->SetText(GameCommon::GetCommaString(club.NumRank1));
  e_timesInSecondRank->SetText(GameCommon::GetCommaString(club.NumRank2));
  e_timesInThirdRank->SetText(GameCommon::GetCommaString(club.NumRank3));
  e_participation->SetText(GameCommon::GetCommaString(club.TotalEntryNum));
  e_myPanelSwitcher->GetSwitcher().OnUpdate(is_own);
  e_rankingStatusSwitcher->GetSwitcher().OnUpdate(TagOf(row->club.Id ? row->status : NONE));
}

// ---- who has risen

using Clubs = PvpLeaderBoardListController::Clubs;

static const UserRankingData* Find(const Clubs& clubs, int user) {
  auto found = std::ranges::find(clubs, user, &UserRankingData::UserId);
  return found == clubs.end() ? nullptr : &*found;
}
static RankingStatusType StatusOf(const UserRankingData& club, const Clubs& now, const Clubs& before) {
  if (before.empty()) return RANK_UNCHANGED;
  const UserRankingData* placed = club.Ranking ? &club : Find(now, club.UserId);
  const UserRankingData* earlier = Find(before, club.UserId);
  if (!placed) return earlier ? RANK_DOWN : RANK_UNCHANGED;
  if (!earlier || placed->Ranking < earlier->Ranking) return RANK_UP;
  return placed->Ranking > earlier->Ranking ? RANK_DOWN : RANK_UNCHANGED;
}

// ---- the list

static void ShowWinner(engine::GameObject& place, const UserRankingData* club) {
  place.SetActive(club != nullptr);
  if (!club) return;
  place.Find("Name")->Get<engine::Text>()->SetText(PlainName(club->UserName));
  place.Find("Tokens")->Get<engine::Text>()->SetText(Say("MSG_COMMON_TOKEN", GameCommon::GetCommaString(club->EarnedToken)));
}
void PvpLeaderBoardListController::ShowRows() {
  RecycleScrollViewController<PvpLeaderBoardPanel, LeaderBoardRow>(*e_scroll, *e_contentsTemplate).Setup(rows_);
  e_scroll->ResetPosition();
  nobody->SetActive(rows_.empty());
  for (size_t i = 0; i < winners.size(); ++i) ShowWinner(*winners[i], i < rows_.size() ? &rows_[i].club : nullptr);
}
// The list may know his place better than his own record does.
static UserRankingData AsListed(UserRankingData own, const Clubs& clubs) {
  if (auto* listed = Find(clubs, own.UserId)) own.Ranking = listed->Ranking;
  return own;
}
void PvpLeaderBoardListController::ShowOwn(const std::optional<UserRankingData>& own, const Clubs& clubs, RankingStatusType status) {
  static constexpr int kBelowAll = GameCommon::PVP_RANKING_RANGE + 1;
  const int user = GameStateManager::mUserId();
  const UserRankingData nowhere{.Id = user, .Ranking = kBelowAll, .UserId = user, .UserName = OwnName()};
  const LeaderBoardRow row{own ? AsListed(*own, clubs) : nowhere, status};
  e_ownedRankingPanel->Setup(&row);
}
void PvpLeaderBoardListController::Init(Clubs clubs, std::optional<UserRankingData> own) {
  ShowOwn(own, clubs, NONE);
  rows_.clear();
  for (auto& club : clubs) rows_.push_back({club});
  ShowRows();
}

// ---- weeks. They end with their Sunday, by universal time

static auto ThisWeek() { return Weeks::GetRecentTournamentPeriod(int64_t(GameTime::GetCurrentTime())); }

auto PvpLeaderBoardListController::AskForWeek() -> Task<RunningWeek> {
  const int64_t sunday = ThisWeek().second;
  auto week = std::make_shared<Weeks>(Weeks::ToRankingDate(sunday));
  co_return RunningWeek{.sunday = sunday, .clubs = co_await Ask(week, true) ? week : nullptr};
}
auto PvpLeaderBoardListController::AskForPagesAndWeek() -> Task<RunningWeek> {
  auto before = std::make_shared<GetBeforeWeeklyRankingApiRequester>(Weeks::ToRankingDate(ThisWeek().first));
  if (!co_await Ask(before, true)) co_return RunningWeek();
  RunningWeek week = co_await AskForWeek();
  week.pages = before->mPages;
  co_return week;
}
void PvpLeaderBoardListController::ExpectRunningWeek() { asked_ = AskForPagesAndWeek(); }
Step<> PvpLeaderBoardListController::ShowRunningWeek() {
  const RunningWeek week = co_await (asked_.run() ? std::exchange(asked_, {}) : AskForPagesAndWeek());
  if (!week.pages) co_return;
  mMaxPage = *week.pages;
  ShowRunning(week);
  if (rows_.empty() && mMaxPage > 1) co_await ShowLastWinners();
}
Step<> PvpLeaderBoardListController::ShowLastWinners() {
  const int64_t sunday = mCurrentPageDate - 7 * kDay;
  auto week = std::make_shared<GetBeforeWeeklyRankingApiRequester>(Weeks::ToRankingDate(sunday));
  if (co_await Ask(week, true) && !week->mWeeklyRankingBefore.empty()) ShowWeek(std::move(week->mWeeklyRankingBefore), sunday, 2);
}
Step<> PvpLeaderBoardListController::FetchRunningWeek() { ShowRunning(co_await AskForWeek()); }
void PvpLeaderBoardListController::ShowRunning(const RunningWeek& told) {
  if (!told.clubs) return;
  const Weeks& week = *told.clubs;
  Clubs now = week.mWeeklyRankingLatest;
  std::ranges::stable_sort(now, {}, &UserRankingData::Ranking);
  const auto& own = week.mWeeklyUserRankingLatest;
  if (now.empty() || !own) ShowOwn(std::nullopt, now, NONE);
  else ShowOwn(own, now, StatusOf(AsListed(*own, now), now, week.mWeeklyRankingDiff));
  rows_.clear();
  for (auto& club : now) rows_.push_back({club, StatusOf(club, now, week.mWeeklyRankingDiff)});
  ShowRows();
  ShowPeriod(told.sunday);
  ShowPage(1);
}

static auto ByTokens(const UserRankingData& club) {   // who comes first: the most of all but the last
  return std::tuple(~club.EarnedToken, -club.NumRank1, -club.NumRank2, -club.NumRank3, club.TotalEntryNum);
}
Step<> PvpLeaderBoardListController::TurnWeek(PeriodType type) {
  const int step = type == PeriodType::PREVIOUS ? 1 : -1;
  const int64_t sunday = mCurrentPageDate - step * 7 * kDay;
  auto week = std::make_shared<GetBeforeWeeklyRankingApiRequester>(Weeks::ToRankingDate(sunday));
  if (co_await Ask(week, true)) ShowWeek(std::move(week->mWeeklyRankingBefore), sunday, m_currentPage + step);
}
void PvpLeaderBoardListController::ShowWeek(Clubs clubs, int64_t sunday, int page) {
  std::ranges::stable_sort(clubs, {}, ByTokens);
  rows_.clear();
  for (auto& club : clubs) {
    club.Ranking = static_cast<int>(rows_.size()) + 1;
    rows_.push_back({club});
  }
  ShowRows();
  ShowPeriod(sunday);
  ShowPage(page);
}

void PvpLeaderBoardListController::ShowPeriod(int64_t sunday) {
  mCurrentPageDate = sunday;
  e_period->object().SetActive(true);
  e_period->SetTime(Utility::DateText(sunday - 6 * kDay), Utility::DateText(sunday + kDay - 1));
}
void PvpLeaderBoardListController::ShowPage(int page) {
  m_currentPage = page;
  e_leftArrow->SetActive(page < mMaxPage);
  e_rightArrow->SetActive(page > 1);
  e_pageNumText->object().SetActive(mMaxPage > 1);
  e_pageNumText->SetText(Say("MSG_COMMON_T_PAGES", page, mMaxPage));
}
void PvpLeaderBoardListController::OnClickOlder() {
  if (m_currentPage >= mMaxPage || turning_.running()) return;
  Sound::PlayDecideSE();
  turning_ = TurnWeek(PeriodType::PREVIOUS);
}
void PvpLeaderBoardListController::OnClickNewer() {
  if (m_currentPage <= 1 || turning_.running()) return;
  Sound::PlayDecideSE();
  turning_ = m_currentPage == 2 ? FetchRunningWeek() : TurnWeek(PeriodType::NEXT);
}

}  // namespace game
