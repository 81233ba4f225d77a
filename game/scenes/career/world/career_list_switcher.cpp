#include "game/scenes/career/world/career_list_switcher.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "game/scenes/career/world/career_area_item_panel.h"
#include "game/scenes/career/world/career_list_transition.h"

namespace game {

using engine::GameObject;
using engine::Ref;
using engine::Step;
using enum CareerListTransition::TransitionType;
using Pivot = CareerListTransition::AccordionPivot;

COMPONENT(CareerListSwitcher, engine::Component, lists, list_template, mask, up, down)

static constexpr double TRANSITION_DURATION_LIST = 0.4, TRANSITION_DURATION_DIFFICULTY = 0.2;
static constexpr double TRANSITION_DURATION_SCROLL = 0.5, TRANSITION_DURATION_INSERT = 0.4;
static constexpr double kUntilNext = 0.06;          // between panels that slide in one by one
static constexpr double kToLookAtNewcomer = 0.4;

// ---- lists

void CareerListSwitcher::OnCreate() {
  list_template->SetActive(false);
  Clear();
}
// Whoever leaves in the middle of a movement finds everything ready when he comes back.
void CareerListSwitcher::OnDisable() { Clear(); }
void CareerListSwitcher::Clear() {
  StopSteps();   // also those that `moving_` waits for
  for (auto* list : {&leaving_, &list_})
    if (*list) (*list)->SetActive(false), (*list)->Destroy();
  leaving_ = list_ = nullptr;
  open_ = nullptr;
  shown_ = {};
  for (auto& object : {mask, up, down}) object->SetActive(false);
}

engine::ScrollView* CareerListSwitcher::View() const { return list_ ? list_->Get<engine::ScrollView>() : nullptr; }
static std::vector<CareerAreaItemPanel*> PanelsOf(const Ref<GameObject>& list) {
  return list ? list->AllBelow<CareerAreaItemPanel>(false) : std::vector<CareerAreaItemPanel*>();
}
CareerAreaItemPanel* CareerListSwitcher::Find(int id) const {
  for (auto* panel : PanelsOf(list_)) if (panel->ContentArea().mId == id) return panel;
  return nullptr;
}
void CareerListSwitcher::Refresh() {
  for (auto* panel : PanelsOf(list_)) fill(*panel, AreaParam(panel->ContentArea()));
  if (open_) SwitchDetail(*open_);
}

GameObject& CareerListSwitcher::MakeList(const List& list) {
  GameObject& made = list_template->Clone(lists.Get());
  made.SetActive(true);
  auto& view = *made.Get<engine::ScrollView>();
  auto* panel_template = made.GetBelow<CareerAreaItemPanel>();
  for (const AreaParam& entry : list.contents) {
    auto& panel = *panel_template->object().Clone(view.content.Get()).Get<CareerAreaItemPanel>();
    panel.object().name = "Entry" + std::to_string(entry.mId);
    panel.object().SetActive(true);
    panel.body->SetActive(std::ranges::find(list.insert_order, entry.mId) == list.insert_order.end());
    fill(panel, entry);
  }
  panel_template->object().DestroyNow();
  view.moved.Add(this, [this] { ShowArrows(), alignExpandedPanelOutOfRect(); });
  return made;
}
void CareerListSwitcher::SwitchList(List list) {
  StopSteps();   // also those that `moving_` waits for
  if (leaving_) leaving_->Destroy();
  leaving_ = list_;
  open_ = nullptr;
  list_ = &MakeList(list);
  moving_ = Move(std::move(list));
}

Step<> CareerListSwitcher::Move(List list) {
  const Kind before = std::exchange(shown_, {list.tab, list.type});
  if (!leaving_ && list.insert_order.empty()) {
    startOpenTransition(list.start);   // the thumb needn't wait for it
    co_return;
  }
  mask->SetActive(true);
  if (leaving_) co_await startListTransition(before);
  else co_await startOpenTransition(0);
  for (int id : list.insert_order) co_await startInsertTransition(id);
  if (auto* start = Find(list.start)) co_await JointDetailPanel(*start);
  mask->SetActive(false);
  ShowArrows();
}

// ---- how they follow each other

// One panel after the other from the right, one of them with its details. Newcomers keep their places free.
Step<> CareerListSwitcher::startOpenTransition(int opened) {
  std::vector<Ref<GameObject>> bodies;
  for (auto* panel : PanelsOf(list_)) if (panel->body->active_self()) bodies.push_back(panel->body);
  for (auto& body : bodies) body->SetActive(false);
  co_await engine::NextFrame();   // in which all get their places
  if (auto* panel = Find(opened)) {
    panel->body->SetActive(true);   // what is hidden has no height
    JointDetailPanel(*panel).Finish();
    panel->body->SetActive(false);
  }
  engine::Tween last;
  for (auto& body : bodies) {
    last = CareerListTransition::StartTransition(*body, ENTER_WIPE_BACK, TRANSITION_DURATION_INSERT);
    co_await engine::Seconds(kUntilNext);
  }
  ShowArrows();
  co_await last;
}

namespace {
struct Change {
  CareerListTransition::TransitionType enter, leave;
  Pivot enter_pivot = Pivot::RIGHT, leave_pivot = Pivot::RIGHT;
  bool in_turn = false;   // the old list is gone before the new one comes
};
constexpr Change kToSpecial{ENTER_ACCORDION, EXIT_ACCORDION, Pivot::RIGHT, Pivot::LEFT};
constexpr Change kToTour{ENTER_ACCORDION, EXIT_ACCORDION, Pivot::LEFT, Pivot::RIGHT};
constexpr Change kToLeagues{ENTER_WIPE, EXIT_FADE}, kToAreas{ENTER_FADE, EXIT_WIPE};
constexpr Change kToDifficulty{ENTER_ACCORDION, EXIT_ACCORDION, Pivot::MIDDLE, Pivot::MIDDLE, true};
}  // namespace

Step<> CareerListSwitcher::startListTransition(Kind before) {
  const Change& change = before.tab != shown_.tab    ? shown_.tab == TabMode::SPECIALAREA ? kToSpecial : kToTour
                         : before.type == shown_.type ? kToDifficulty
                         : shown_.type == ListType::LEAGUE ? kToLeagues : kToAreas;
  const double seconds = change.in_turn ? TRANSITION_DURATION_DIFFICULTY : TRANSITION_DURATION_LIST;
  list_->SetActive(!change.in_turn);
  auto leave = CareerListTransition::StartTransition(*leaving_, change.leave, seconds, change.leave_pivot);
  if (change.in_turn) co_await leave;
  co_await CareerListTransition::StartTransition(*list_, change.enter, seconds, change.enter_pivot);
  leaving_->Destroy();
  leaving_ = nullptr;
}

// Something has opened: the list goes there, it slides in, and the player is told.
Step<> CareerListSwitcher::startInsertTransition(int id) {
  Ref<CareerAreaItemPanel> panel = Find(id);
  if (!panel) co_return;
  alignExpandedPanelInOfRect(*panel, TRANSITION_DURATION_SCROLL);
  co_await engine::Seconds(TRANSITION_DURATION_SCROLL);
  co_await CareerListTransition::StartTransition(*panel->body, ENTER_WIPE_BACK, TRANSITION_DURATION_INSERT);
  co_await JointDetailPanel(*panel);
  co_await engine::Seconds(kToLookAtNewcomer);
  co_await engine::Ended(announce(panel->ContentArea()));
}

// ---- details

void CareerListSwitcher::SwitchDetail(CareerAreaItemPanel& panel) {
  if (!IsMoving()) moving_ = expandPanel(&panel);
}
Step<> CareerListSwitcher::expandPanel(Ref<CareerAreaItemPanel> panel) {
  mask->SetActive(true);   // buttons move under the thumb
  co_await (panel->IsOpen() ? UnjointDetailPanel() : JointDetailPanel(*panel));
  mask->SetActive(false);
}
engine::Tween CareerListSwitcher::JointDetailPanel(CareerAreaItemPanel& panel) {
  if (open_ && open_ != &panel) open_->CloseDetail([] {});
  open_ = &panel;
  on_detail(&panel.ContentArea());
  return panel.OpenDetail({this, [this, panel = Ref(&panel)] { alignExpandedPanelInOfRect(*panel, 0), ShowArrows(); }});
}
engine::Tween CareerListSwitcher::UnjointDetailPanel() {
  on_detail(nullptr);
  return std::exchange(open_, nullptr)->CloseDetail({this, [this] { ShowArrows(); }});
}

// ---- what is in view

namespace {
struct Span {   // canvas units below the view's upper edge
  float from = 0, to = 0;
};
Span PlaceOf(const CareerAreaItemPanel& panel, const engine::ScrollView& view) {
  const engine::Placement& place = panel.object().placement();
  const float height = panel.object().RectSize().y;
  const float from = -place.position.y - height * (1 - place.pivot.y) - view.content->placement().position.y;
  return {from, from + height};
}
}  // namespace

void CareerListSwitcher::alignExpandedPanelInOfRect(const CareerAreaItemPanel& panel, double seconds) {
  View()->ScrollTo(panel.object(), engine::ScrollView::Place::Near, seconds);
  if (panel.IsOpen()) KeepClearOfArrow(panel);
}
// Its details end where the list does, and their last line would lie under the arrow.
void CareerListSwitcher::KeepClearOfArrow(const CareerAreaItemPanel& panel) {
  auto& view = *View();
  const Span place = PlaceOf(panel, view);
  const float height = view.object().RectSize().y, arrow = down->placement().position.y + down->RectSize().y;
  const engine::Vec3 at = view.content->placement().position;
  const float below = view.content->RectSize().y - at.y - height;
  view.content->SetPosition(at + engine::Vec3(0, std::max(0.f, std::min({place.to + arrow - height, place.from, below}))));
}
// The panels that are seen stay where they are.
void CareerListSwitcher::alignExpandedPanelOutOfRect() {
  if (!open_ || IsMoving()) return;
  auto* view = View();
  const Span place = PlaceOf(*open_, *view);
  if (place.to >= 0 && place.from <= view->object().RectSize().y) return;
  const float before = open_->object().RectSize().y;
  const Ref<CareerAreaItemPanel> panel = open_;
  UnjointDetailPanel().Finish();
  const float shrunk = before - panel->object().RectSize().y;
  if (place.to < 0) view->content->SetPosition(view->content->placement().position - engine::Vec3(0, shrunk));
}
void CareerListSwitcher::ShowArrows() {
  static constexpr float SCROLL_ARROW_DISP_THERESHOLD = 8;
  auto* view = View();
  if (!view) return;
  const float above = view->content->placement().position.y;
  const float below = view->content->RectSize().y - above - view->object().RectSize().y;
  up->SetActive(above > SCROLL_ARROW_DISP_THERESHOLD);
  down->SetActive(below > SCROLL_ARROW_DISP_THERESHOLD);
}

}  // namespace game
