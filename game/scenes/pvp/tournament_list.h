#pragma once
// A list of tournaments of any length. Its template is Pvp/List; the panel in it says how one looks.
//
//   list->Init(reply->mNextPvpScheduleId, {this, [this](const PvpScheduleData& chosen) { Open(chosen); }});
//
// Past tournaments come by pages (PVP_RANKING): whoever fills the list first says how many there are, and from then on it
// turns them itself.
#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "engine/core/stream.h"
#include "game/models/pvp_tables.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Text; }

namespace game {

class PeriodView;
class PvpTournamentPanelBase;
class RegulationWindow;
class SwitcherBehaviour;

class PvpTournamentListController : public engine::Component {
 public:
  enum class PanelType { PVP_ENTRY, PVP_ALREADY_ENTRY, PVP_PLAY, PVP_SCHEDULE, PVP_RANKING };
  static constexpr int START_PAGE = 1;
  using ClickPanel = engine::Callback<void(const PvpScheduleData&)>;

  // Those that the tables don't have are left out. The latest past one stands first, else the one that begins soonest.
  void Init(const std::vector<int>& ids, ClickPanel clicked = {});
  void OnClickPanel(const PvpScheduleData& schedule) { m_clickPanelAction(schedule); }
  engine::Stream<PvpScheduleData>& OnClickAwardDescriptionAsObservable() { return m_onClickAwardDescription; }
  void OpenAwardDescription(const PvpScheduleData& schedule) { m_onClickAwardDescription.Emit(schedule); }

  int NowPage = START_PAGE, MaxPage = START_PAGE;
  void OnClicKRightButton() { UpdatePage(NowPage + 1); }
  void OnClickLeftButton() { UpdatePage(NowPage - 1); }

  PanelType e_panelType = PanelType::PVP_ENTRY;
  engine::Ref<ScrollGridViewControlReuseObject> e_scroll;
  engine::Ref<PvpTournamentPanelBase> panel;              // what each is a copy of
  engine::Ref<engine::GameObject> empty;                  // shown without any
  engine::Ref<engine::GameObject> e_rightArrow, e_leftArrow;
  engine::Ref<engine::Text> e_pageNumText;
  engine::Ref<RegulationWindow> rules;                    // of the screen; none: panels don't open it
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override { SetPageChange(); }
  void SetPageChange();
  engine::Step<> UpdatePage(int page);
  ClickPanel m_clickPanelAction;
  engine::Stream<PvpScheduleData> m_onClickAwardDescription;
};

// A tournament in such a list.
class PvpTournamentPanelBase : public engine::Component, public IRecyclableView<PvpScheduleData> {
 public:
  void Setup(const PvpScheduleData* schedule) override;
  void ClickPanel();
  void Describe(engine::Fields& fields) override;

 protected:
  virtual void UpdatePanel(const PvpScheduleData&) {}
  PvpTournamentListController& list() const { return *object().GetAbove<PvpTournamentListController>(); }
  const PvpScheduleData* m_pvpScheduleData = nullptr;   // what it shows now; kept alive by the list
};

class PvpBadgeView : public engine::Component {   // what kind of tournament it is
 public:
  void Setup(const PvpScheduleData* schedule);
  engine::Ref<SwitcherBehaviour> m_badgeSwitcher;   // a group for each kind, by its number
  void Describe(engine::Fields& fields) override;
};

// One that is over: what it was called, when, and how the club came out of it.
class PvpPastTournamentInfoPanel : public PvpTournamentPanelBase {
 public:
  engine::Ref<engine::Text> e_tournamentName, place;
  engine::Ref<PeriodView> e_date;
  std::vector<engine::Ref<engine::GameObject>> cups;   // for the first places, and a rosette for all others
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void UpdatePanel(const PvpScheduleData& schedule) override;
  void ShowPlace();
};

}  // namespace game
