#pragma once
// Who has won the most tokens: in a week, page by page into the past, and of all time. The player's own row stands above.
//
//   board->ShowRunningWeek();        // or, on another one
//   board->Init(reply->mTotalRanking, reply->mUserTotalRanking);
#include <optional>
#include <vector>

#include "engine/core/step.h"
#include "game/models/pvp_ranking.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Text; }

namespace game {

class GetWeeklyRankingApiRequester;
class PeriodView;
class SwitcherBehaviour;

enum class RankingStatusType { RANK_UP, RANK_UNCHANGED, RANK_DOWN, KIND, NONE };
struct LeaderBoardRow {
  UserRankingData club;
  RankingStatusType status = RankingStatusType::NONE;   // since the server's last look
};

class PvpLeaderBoardPanel : public engine::Component, public IRecyclableView<LeaderBoardRow> {
 public:
  static constexpr const char* BLUE_PANEL_TAG = "BLUE";   // of all but the first three
  void Setup(const LeaderBoardRow* row) override;
  engine::Ref<engine::Text> e_rank, e_rankingSuffix, e_teamName, e_earnedGs, e_timesInFirstRank, e_timesInSecondRank,
      e_timesInThirdRank, e_participation;
  engine::Ref<SwitcherBehaviour> e_panelSwitcher;         // "1", "2", "3" or BLUE_PANEL_TAG
  engine::Ref<SwitcherBehaviour> e_rankSwitcher, e_myPanelSwitcher;
  engine::Ref<SwitcherBehaviour> e_rankingStatusSwitcher; // "UP", "KEEP", "DOWN" or "NONE"
  void Describe(engine::Fields& fields) override;
};

class PvpLeaderBoardListController : public engine::Component {
 public:
  using Clubs = std::vector<UserRankingData>;
  enum class PeriodType { NEXT, PREVIOUS };   // a newer week, an older one
  void ExpectRunningWeek();                   // asks for it already, before anything is seen
  engine::Step<> ShowRunningWeek();           // or the last one, until somebody has won anything in this
  void Init(Clubs clubs, std::optional<UserRankingData> own);
  void OnClickOlder();
  void OnClickNewer();

  int mMaxPage = 0;                           // 1 is the running week
  engine::Ref<ScrollGridViewControlReuseObject> e_scroll;
  engine::Ref<PvpLeaderBoardPanel> e_contentsTemplate, e_ownedRankingPanel;
  engine::Ref<engine::GameObject> e_leftArrow, e_rightArrow, nobody;   // `nobody`: shown without any row
  engine::Ref<engine::Text> e_pageNumText;
  engine::Ref<PeriodView> e_period;
  std::vector<engine::Ref<engine::GameObject>> winners;                // the first three, each beside a cup
  void Describe(engine::Fields& fields) override;

 private:
  struct RunningWeek {
    int64_t sunday = 0;
    std::shared_ptr<const GetWeeklyRankingApiRequester> clubs;   // none: the server didn't say
    std::optional<int> pages;
  };
  static engine::Task<RunningWeek> AskForWeek();
  static engine::Task<RunningWeek> AskForPagesAndWeek();
  engine::Step<> FetchRunningWeek();
  void ShowRunning(const RunningWeek& week);
  engine::Step<> ShowLastWinners();
  engine::Step<> TurnWeek(PeriodType type);
  void ShowWeek(Clubs clubs, int64_t sunday, int page);
  void ShowPeriod(int64_t sunday);
  void ShowPage(int page);
  void ShowOwn(const std::optional<UserRankingData>& own, const Clubs& clubs, RankingStatusType status);
  void ShowRows();
  std::vector<LeaderBoardRow> rows_;
  int m_currentPage = 1;
  int64_t mCurrentPageDate = 0;               // the shown week's Sunday
  engine::Task<RunningWeek> asked_;
  engine::Step<> turning_;
};

}  // namespace game
