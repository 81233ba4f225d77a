#pragma once
// The scouts: who is ready to travel, whom he may bring and at what price; the trip itself, whom it has brought, and
// earlier ones. One screen is shown at a time. While something is under way, presses are ignored.
#include "engine/core/step.h"
#include "game/app/scene_base.h"
#include "game/data/tables/gacha_tables.h"
#include "game/scenes/scout/scout_messanger.h"

namespace game {

class ItemGachaPlayerPresenter;
class ScoutCandidate;
class ScoutDetail;
class ScoutHistories;
class ScoutResult;
class ScoutTop;
enum class GachaHistoryType;

class ScoutScene : public SceneBaseInMenuCommon {
 public:
  enum class State { TOP, DETAIL, CANDIDATE, HISTORY, RESULT, ITEMS, NUM };   // ITEMS: a scout who looks for things
  State m_nowState() const { return state_; }

  // What the screens' buttons call.
  void ClickScoutButton(int schedule_id);
  void ClickDetailButton();
  void ClickCandidateOkButton();
  void ClickHistoriesButton();
  void ClickNextPageButton();
  void ClickPrevPageButton();
  void GachaStart();
  void ClickRetryButton();
  void ClickOkButton();
  void ClickBackButton();

  static engine::Task<bool> Confirm(MasterRow<GachaSchedulesData> scout);   // whether the player pays his price

  engine::Ref<ScoutTop> top;
  engine::Ref<ScoutDetail> detail;
  engine::Ref<ScoutCandidate> candidates;
  engine::Ref<ScoutHistories> histories;
  engine::Ref<ScoutResult> result;
  engine::Ref<engine::GameObject> eScoutBackGround;   // of all screens, but not of the reveal
  engine::Ref<ItemGachaPlayerPresenter> items;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void init() override;
  void afterInit() override;
  void EndLoadScene() override;
  void exit() override;

  bool IsBusy() const;
  bool TakesPress();                 // with its sound
  void Show(State state);
  void Open(const GachaSchedulesData& scout);
  void ShowTitle() const;
  void HideAll();
  engine::GameObject& ScreenOf(State state) const;
  engine::Step<> RefreshTickets();
  void ShowPrice();                  // anew, after a change of what the club has
  engine::Step<> ShowHistory(int page);
  engine::Step<> WatchEnd();         // of the scout that is shown
  engine::Step<> StayCurrent();      // of the list

  // The trip, from the press to whom it has brought. Whoever can't or won't pay stays where he is.
  engine::Step<> Draw(bool is_retry);
  engine::Step<> Travel(bool is_retry);
  engine::Step<> Reveal();           // behind the cover, at its beginning and at its end
  engine::Task<> TellGifts() const;  // of those who were at their top already
  engine::Task<> TellStep() const;   // how far he is, if each trip leads to the next
  engine::Task<> TellBonus() const;  // what came with the step
  engine::Step<> GoBackToTop();

  State state_ = State::TOP;
  int m_gachaId = -1;
  GachaTrip trip_;
  engine::Step<> going_, refreshing_, watching_;
};

}  // namespace game
