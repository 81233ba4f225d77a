#pragma once
// The tournament screen: a page to enter, one with what the club plays now, and one with what is still to come. The two
// large buttons lead to the first two, and count down to the end of what they offer, or to its beginning.
#include "engine/core/step.h"
#include "game/data/scene_name.h"
#include "game/models/pvp_results.h"
#include "game/models/pvp_tables.h"

namespace engine { class Text; }

namespace game {

class FieldEffectUiPresenter;
class GetPvPInfoApiRequester;
class PvpAwardDescriptionWindowPresenter;
class PvpEntryUiPresenter;
class PvpHeaderUiPresenter;
class PvpTournamentFilterPresenter;
class PvpTournamentListController;
class RegulationWindow;
class TimeActivationButton;

// A large button that leads to a page: with a scarf while that is shown, and with a lock while there is nothing on it.
class PageButton : public engine::Component {
 public:
  void Show(bool is_on_page);
  engine::Ref<TimeActivationButton> time;
  engine::Ref<engine::GameObject> chosen, plain, lock;
  void Describe(engine::Fields& fields) override;
};

class PvpTournamentDetailsMenuPresenter : public engine::Component {
 public:
  enum class EButtonType { SCHEDULE, ENTRY, PLAY };
  engine::Task<> InitializeAsync();   // ends when all is there, or could not be had
  void LookAgain();                   // others open and close than the one that a button counts down to
  void ChangeContentsMode(EButtonType mode);

  // What the screen's buttons call.
  void clickScheduleCheckButton();
  void clickRuleCheckButton() { showWebViewDialog("URL_WEBVIEW_TYPE_PVP_RULE", "MSG_PVP_D_TITLE_RULE"); }
  void clickRankingTournamentSelectionButton() { GoTo(SceneName::PVP_RANKING_TOURNAMENT_SELECTION); }
  void ClickLeaderBoardButton() { GoTo(SceneName::PVP_LEADER_BOARD_SCENE); }
  void clickPlayTournamentButton() { Play(); }
  void clickEntryButton() { Enter(); }
  void clickFilterButton();

  engine::Ref<PageButton> e_entryActivationButton, e_playActivationButton;
  std::vector<engine::Ref<engine::GameObject>> pages;   // by EButtonType
  engine::Ref<PvpHeaderUiPresenter> e_headerUiPresenter;
  engine::Ref<engine::Text> page_title;                 // of the pages without tabs
  engine::Ref<engine::GameObject> e_filterButton;       // only beside what can be entered
  engine::Ref<PvpEntryUiPresenter> e_entryUiPresenter;
  engine::Ref<PvpTournamentListController> e_playList, e_scheduleList;
  engine::Ref<FieldEffectUiPresenter> e_fieldEffectUiPresenter;
  engine::Ref<PvpTournamentFilterPresenter> e_pvpTournamentFilterPresenter;
  engine::Ref<PvpAwardDescriptionWindowPresenter> award_window;
  engine::Ref<RegulationWindow> m_regulationWindow;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  engine::Task<bool> getPvPInfoApiAsync();
  void Show(const GetPvPInfoApiRequester& info);
  void ShowHeader();
  void ShowSchedule();
  void ShowTab(int tab);
  void setTimeActivateButton();
  // To the end of what is open, or to the beginning of what comes next; both may be empty.
  void CountDown(PageButton& button, const char* label, const std::string& open_until, const std::string& next_from);
  engine::Step<> updateActivateButton();
  engine::Step<> Enter();
  engine::Step<> Play();
  engine::Step<> PlayIn(int schedule_id);
  void GoTo(SceneName scene);
  void showWebViewDialog(const char* type, const char* title);

  std::vector<UserPvpResult> current_;   // of those that the club plays in
  std::vector<int> next_;                // those that it has entered, and that haven't begun
  EButtonType m_currentContentsMode = EButtonType::ENTRY;
  bool is_updating_ = false;
};

}  // namespace game
