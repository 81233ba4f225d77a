#include "game/scenes/career/world/career_area_select.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "game/app/career/areas_ahead.h"
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/app/career/last_match.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/net/tutorial_event_data.h"
#include "game/save/save_data.h"
#include "game/scenes/career/career_mode_scene.h"
#include "game/scenes/career/world/career_left_layout.h"
#include "game/scenes/career/world/career_news.h"
#include "game/session/game_state_manager.h"
#include "game/session/tilk_utility.h"
#include "game/team/regulation_data.h"
#include "game/ui/dialogs/closed.h"
#include "game/ui/dialogs/for_good.h"
#include "game/ui/guidance/simple_tutorial_manager.h"
#include "game/ui/menu/menu_common.h"
#include "game/ui/news/belongings.h"
#include "game/ui/result/untold_growth.h"
#include "game/ui/widgets/lock_widgets.h"

namespace game {

using engine::Step;
using engine::Task;
using ButtonType = BaseDialog::ButtonType;
using TabMode = CareerListSwitcher::TabMode;
using ListType = CareerListSwitcher::ListType;

COMPONENT(CareerAreaSelect, engine::Component, m_ListSwitcher, eLeftLayout, tour, special, eNewBadgeWorldTour,
          eNewBadgeSpecialArea, eSpecialAreaLockButton, again, OnTour, OnSpecial, OnClickLockButton, OnTryAgain)

static CareerDataManager& Career() { return CareerDataManager::Instance(); }
static auto ChosenType() { return static_cast<CareerDataManager::Type>(Career().mSelectTypeNo); }
static TabMode ChosenTab() { return ChosenType() == CareerDataManager::EVENT ? TabMode::SPECIALAREA : TabMode::WORLDTOUR; }
static bool IsMatchingTutorial() { return !HasReached(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_MATCH_END); }

static Task<> Hear(std::string title, std::string words) {   // from the assistant
  const engine::Ref<engine::GameObject> dialog = &DialogManager::Instance().CallSecretaryDialog(title, words);
  co_await engine::Until([dialog] { return !dialog; });
}
// With the first area of a difficulty comes the difficulty itself.
static MasterRow<CareerModeData> DifficultyThatComesWith(const AreaParam& entry) {
  const auto area = CareerAreasDataManager::Get(entry.mIsArea ? entry.mId : 0);
  if (!area || area->IsEventArea()) return nullptr;
  const auto open = CareerLists::Areas(CareerDataManager::NORMAL, area->career_mode_id);
  return !open.empty() && open.front().mId == area->id ? CareerModesDataManager::Get(area->career_mode_id) : nullptr;
}
static Task<> showAreaLeagueOpenDialog(AreaParam entry) {   // of a newcomer to the list
  const char* key = entry.mIsArea ? "MSG_AREA_S_AREAOPEN" : "MSG_LEAGUE_S_LEAGUEOPEN";
  co_await engine::Ended(Hear(Say("MSG_TOP_S_ADVICE"), Utility::StringFormat(GameStateManager::GetAssistantMessage(key), entry.mName)));
  if (const auto difficulty = DifficultyThatComesWith(entry))
    co_await engine::Ended(Hear(Say("MSG_DIFFICULTY_T_TITLE", difficulty->name), difficulty->text));
}

// ---- how it begins

void CareerAreaSelect::OnEnable() {
  m_ListSwitcher->fill = {this, [this](auto& panel, auto& entry) { ShowPanel(panel, entry); }};
  eLeftLayout->on_difficulty = {this, [this](int step) { SwitchDifficulty(step); }};
  m_ListSwitcher->announce = showAreaLeagueOpenDialog;
  m_ListSwitcher->on_detail = {this, [this](const AreaParam* entry) {
    const bool is_about_it = entry || ChosenTab() == TabMode::SPECIALAREA;   // the globe stays where it is
    if (m_ListSwitcher->type() == ListType::AREA && is_about_it) eLeftLayout->setAreaName(entry ? entry->mId : 0);
    if (IsMatchingTutorial()) GuideToLeague(entry != nullptr);
  }};
  MenuCommon::Instance().ChangeMenuType(IsMatchingTutorial() ? MenuCommon::MENU_TYPE::NORETURN_NOFOOTER
                                                             : MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetOnButtonClickReturnCallback({this, [this] { OnButtonClickBack(); }});
  if (GameStateManager::mIsClubInformation && area_of_leagues_) return ShowAgain();
  has_offered_ = {};
  Do(Begin());
}
// He has looked at a line-up, from a club's page that still lies over this one.
void CareerAreaSelect::ShowAgain() {
  if (*area_of_leagues_) ShowLeagues(*area_of_leagues_, Career().EntriedLeagueId(ChosenType()).value_or(0));
  else ShowAreas();
}
void CareerAreaSelect::OnTryAgain() { Do(Begin()); }
void CareerAreaSelect::OfferToTryAgain() {
  area_of_leagues_.reset();
  m_ListSwitcher->Clear();
  again->SetActive(true);
}

// The kind of areas that he has looked at last, unless the club is in a league of the other kind alone.
static void ChooseTypeUnderWay() {
  const auto last = ChosenType(), other = last == CareerDataManager::EVENT ? CareerDataManager::NORMAL : CareerDataManager::EVENT;
  if (last && !Career().EntriedAreaId(last) && Career().EntriedAreaId(other)) Career().mSelectTypeNo = other;
}
Step<> CareerAreaSelect::Begin() {
  area_of_leagues_.reset();
  again->SetActive(false);
  const bool has_closed = std::exchange(Career().mIsEventLeagueTimeUp, false);
  const bool returns = std::exchange(Career().mIsLeagueClear, false) && !has_closed;
  Career().ParamLoad();
  if (!co_await AreasAhead::Take()) co_return OfferToTryAgain();
  if (!returns) ChooseTypeUnderWay();
  co_await engine::Until([] { return !SceneChanger::Instance().IsCovered(); });   // the list comes as the screen appears
  if (IsMatchingTutorial()) co_return co_await LeadToFirstLeague();
  if (co_await TellOfLastMatch()) co_return;
  co_await RenewAfterLeftMatch();   // with a touring club
  co_await TellUntoldGrowth();
  const Type last = ChosenType();
  m_selectModeId = 0;   // that of the area which he has looked at last, or of one that has opened
  ChooseType(last);
  has_offered_[ChosenType()] = last == Type::INVALID;   // he has never chosen one: he can't carry on
  if (returns && Career().GetSelectArea() && !HasOpenedNewAreas()) co_await OpenArea(Career().GetAreaId());
  else co_await OpenTab(ChosenType());
}
// What happened while the game was closed. True: it has led to more than a new table.
Step<bool> CareerAreaSelect::TellOfLastMatch() {
  const auto match = co_await LastMatch::Hear();
  if (!match) co_return false;
  co_await engine::Until([] { return !SceneChanger::Instance().IsSceneChanging(); });   // it may lead on
  co_await RenewBelongings({});
  co_await TellHowItEnded(*match);
  LastMatch::Heard();
  co_await TellUntoldGrowth();
  const bool leads_on = Career().mIsLeagueResult;
  if (Career().m_isPromoted) SceneChanger::Instance().SceneChange(SceneName::LEAGUE_PROMOTION_RESULT, true);
  else if (leads_on) CareerModeScene::Instance()->OpenResult();
  co_return leads_on;
}
// The leagues of the area that the club is in, with the offer to go on there; else the areas.
Step<> CareerAreaSelect::OpenTab(Type type) {
  const std::optional<int> area = Career().EntriedAreaId(type);
  if (!area || HasOpenedNewAreas()) co_return ShowAreas();
  if (!co_await FetchLeagues(*area)) co_return OfferToTryAgain();
  ShowLeagues(*area, Career().EntriedLeagueId(type).value_or(0));
  if (!std::exchange(has_offered_[type], true) && co_await OfferToGoOn(*area)) co_await CareerRoad::GetLeagueInfo();
}
Task<bool> CareerAreaSelect::OfferToGoOn(int area_id) {
  const AreaParam league = CareerLists::League(Career().mAreaStatusResponse.current_league_id.value_or(0));
  auto area = CareerAreasDataManager::Get(area_id);
  if (!league.mId || !area) co_return false;
  const std::string question = Say("MSG_CAREER_D_CONFIRM_MATCH", area->name, league.mName);
  const bool goes_on = co_await Answer({.text = question, .buttons = ButtonType::YesNoClose}) == BaseDialog::Result::Yes;
  if (goes_on) Career().PlayIn(league);
  co_return goes_on;
}

// ---- what is open

static CareerNews::Panels& KnownAreas() {
  auto& status = Career().mCareerStatusResponse;
  return ChosenType() == CareerDataManager::EVENT ? status.mOpenEventAreas : status.mOpenNormalAreas;
}
std::vector<AreaParam> CareerAreaSelect::getSeasonData() const {
  return CareerLists::Areas(ChosenType(), ChosenType() == Type::EVENT ? 0 : m_selectModeId);
}
bool CareerAreaSelect::HasOpenedNewAreas() const { return !CareerNews::Newcomers(KnownAreas(), getSeasonData()).empty(); }

// Special areas need a club that has got on, and one that is open.
static bool AreThereSpecialAreas() {
  return !TilkUtility::IsLockedEventArea() && !CareerLists::Areas(CareerDataManager::EVENT, 0).empty();
}
void CareerAreaSelect::ChooseType(Type type) {
  Career().mSelectTypeNo = type == Type::EVENT && AreThereSpecialAreas() ? Type::EVENT : Type::NORMAL;
  auto area = CareerAreasDataManager::Get(Career().mSelectAreaNo[Type::NORMAL]);
  const std::vector<int> modes = CareerLists::Modes();
  const auto is_known = [&](int mode) { return std::ranges::find(modes, mode) != modes.end(); };
  if (!is_known(m_selectModeId))
    m_selectModeId = area && is_known(area->career_mode_id) ? area->career_mode_id : modes.empty() ? 0 : modes.front();
  ShowTabs();
}
void CareerAreaSelect::ShowTabs() {
  const bool has_special = AreThereSpecialAreas();
  listens_ = false;
  (ChosenType() == Type::EVENT ? special : tour)->Set(true);
  listens_ = true;
  eSpecialAreaLockButton->SetActive(!has_special);
  special->Get<LockToggle>()->SetLocked(TilkUtility::IsLockedEventArea());
  eNewBadgeWorldTour->SetActive(CareerNews::IsExistNewAddedArea(Type::NORMAL));
  eNewBadgeSpecialArea->SetActive(has_special && CareerNews::IsExistNewAddedArea(Type::EVENT));
}

void CareerAreaSelect::GuideToLeague(bool sees_its_stars) const {
  const char* advice = sees_its_stars ? "MSG_TUTORIAL_S_SECRETARY00056" : "MSG_TUTORIAL_S_SECRETARY00050";
  eLeftLayout->Say(GameStateManager::GetAssistantMessage(advice));
}
// A new club has one league to choose from, and nothing to lose.
Step<> CareerAreaSelect::LeadToFirstLeague() {
  ChooseType(Type::NORMAL);
  eSpecialAreaLockButton->SetActive(false);
  for (auto& tab : {tour, special}) tab->SetInteractable(false);
  const auto areas = CareerLists::Areas(Type::NORMAL, 0);
  if (areas.empty() || !co_await FetchLeagues(areas.front().mId)) co_return OfferToTryAgain();
  ShowLeagues(areas.front().mId, 0);
  GuideToLeague(false);
  const auto leagues = CareerLists::Leagues(areas.front().mId);
  if (auto* first = leagues.empty() ? nullptr : m_ListSwitcher->Find(leagues.front().mId)) first->TapHere(true);
}

// ---- what the player chooses

void CareerAreaSelect::OnTour(bool on) {
  if (!on || !listens_) return;
  if (IsBusy()) return ShowTabs();
  Sound::PlayDecideSE();
  ChooseType(Type::NORMAL);
  Do(OpenTab(Type::NORMAL));
}
void CareerAreaSelect::OnSpecial(bool on) {
  if (!on || !listens_) return;
  if (IsBusy()) return ShowTabs();
  Sound::PlayDecideSE();
  Do(OpenSpecialAreas());
}
void CareerAreaSelect::OnClickLockButton() { if (!IsBusy()) Do(OpenSpecialAreas()); }

// One may have opened since the server was asked.
static bool HasSpecialAreaOpenedMeanwhile() {
  auto& known = Career().mCareerStatusResponse.mOpenEventAreas;
  return std::ranges::any_of(CareerAreasDataManager::MakeList(CareerAreasData::EVENT), [&](auto& area) {
    return std::ranges::find(known, area->id, &CareerRecords::PanelData::id) == known.end();
  });
}
Step<> CareerAreaSelect::OpenSpecialAreas() {
  const bool is_locked = TilkUtility::IsLockedEventArea();
  if (!is_locked && HasSpecialAreaOpenedMeanwhile() && !co_await CareerRoad::AskForAreas()) co_return ShowTabs();
  ChooseType(Type::EVENT);
  if (ChosenType() == Type::EVENT) {
    co_await OpenTab(Type::EVENT);
    co_return (void)SimpleTutorialManager::CheckShow(SimpleTutorialManager::Mode::SpecialArea);
  }
  const auto how = UnlockContentStageManager::GetUnlockConditionText(TilkUtility::Stage::STAGE_2);
  co_await Answer({.text = is_locked && how ? *how : Say("MSG_GAME_D_FINISHEVENT_SPECIAL")});
}
void CareerAreaSelect::SwitchDifficulty(int step) {
  const std::vector<int> modes = CareerLists::Modes();
  const auto present = std::ranges::find(modes, m_selectModeId);
  if (modes.size() < 2 || present == modes.end() || IsBusy() || m_ListSwitcher->IsMoving()) return;
  Sound::PlayDecideSE();
  m_selectModeId = modes[(present - modes.begin() + step + modes.size()) % modes.size()];
  ShowAreas();
}

static bool HasClosed(const AreaParam& entry) {
  auto league = CareerLeaguesDataManager::Get(entry.mIsArea ? 0 : entry.mId);
  auto area = CareerAreasDataManager::Get(entry.mIsArea ? entry.mId : league ? league->career_area_id : 0);
  return area && area->IsEventArea() && !area->IsOpen();
}
static bool CheckSpecialAreaRemainingTime(const AreaParam& entry) {
  if (!HasClosed(entry)) return false;
  DialogManager::Instance().CallAppliDialogBase(Say("MSG_GAME_D_FINISHEVENT_02"), ButtonType::Ok,
                                                [](Dialog&, int) { CareerRoad::GotoCareerBlankToBack(); });
  return true;
}
void CareerAreaSelect::OnButtonClickBack() {
  if (IsBusy()) return;
  if (m_ListSwitcher->type() != ListType::LEAGUE) return MenuCommon::Instance().DefaultOnButtonClickReturn();
  if (!CheckSpecialAreaRemainingTime({.mId = area_of_leagues_.value_or(0), .mIsArea = true})) ShowAreas();
}
void CareerAreaSelect::OnPanel(CareerAreaItemPanel& panel, Button button) {
  const AreaParam entry = panel.ContentArea();
  if (IsBusy()) return;
  Sound::PlayDecideSE();
  if (CheckSpecialAreaRemainingTime(entry)) return;
  switch (button) {
    case Button::SELECT: return Do(entry.mIsArea ? OpenArea(entry.mId) : ChooseLeague(entry));
    case Button::DETAIL: return m_ListSwitcher->SwitchDetail(panel);
    case Button::RETIRE: return Do(Retire(entry));
    case Button::RANK: return Do(Look(entry));
    case Button::DISABLE: return (void)DialogManager::Instance().CallAppliDialogBase(Say("MSG_TUTORIAL_D_END00"), ButtonType::Ok);
  }
}

Step<bool> CareerAreaSelect::FetchLeagues(int area_id) {
  if (!co_await AreasAhead::TakeLeagues(area_id)) co_return false;
  CareerNews::SaveNewAddedLeague(area_id);
  co_return true;
}
Step<> CareerAreaSelect::OpenArea(int area_id) {
  if (!co_await FetchLeagues(area_id)) co_return OfferToTryAgain();
  if (CheckSpecialAreaRemainingTime({.mId = area_id, .mIsArea = true})) co_return;
  ShowLeagues(area_id, Career().EntriedLeagueId(ChosenType()).value_or(0));
}

// What entering a league means: its rule, and the one that the club has to leave for it.
static std::string WhatItMeans(const AreaParam& league, std::optional<int> under_way) {
  auto row = CareerLeaguesDataManager::Get(league.mId);
  auto rule = row && row->regulation_id ? RegulationDataManager::Get(row->regulation_id) : nullptr;
  std::string text = rule ? Say("MSG_LEAGUE_D_PARTICIPATION02", league.mName, rule->name)
                          : Say("MSG_LEAGUE_D_PARTICIPATION01", league.mName);
  auto former = CareerLeaguesDataManager::Get(under_way.value_or(0));
  auto area = CareerAreasDataManager::Get(former ? former->career_area_id : 0);
  if (former) text += Say("MSG_CAREER_D_CONFIRM_RETIRE", area ? area->name : "", former->name);
  return text;
}
Step<> CareerAreaSelect::ChooseLeague(AreaParam league) {
  const Type type = ChosenType();
  const std::optional<int> area = Career().EntriedAreaId(type);
  if (area && !Career().EntriedLeagueId(type) && !co_await FetchLeagues(*area)) co_return;   // the status names the area alone
  const std::optional<int> under_way = Career().EntriedLeagueId(type);
  if (under_way == league.mId) {
    Career().PlayIn(league);
  } else {
    const Question question{.text = WhatItMeans(league, under_way), .buttons = ButtonType::YesNoClose};
    const bool agrees = IsMatchingTutorial() || co_await (under_way ? AnswerForGood(question) : Answer(question)) == BaseDialog::Result::Yes;
    if (!agrees) co_return;
    if (CheckSpecialAreaRemainingTime(league)) co_return;   // before the other one is given up for it
    const bool is_in = co_await CareerRoad::EnterLeague(league);
    if (!is_in && HasClosed(league)) CareerRoad::GotoCareerBlankToBack();   // the player has been told
    if (!is_in) co_return;
  }
  co_await CareerRoad::GetLeagueInfo();
}
Step<> CareerAreaSelect::Retire(AreaParam entry) {
  const Type type = ChosenType();
  if (!Career().EntriedLeagueId(type) && !co_await FetchLeagues(entry.mId)) co_return;   // the status names the area alone
  auto league = CareerLeaguesDataManager::Get(Career().EntriedLeagueId(type).value_or(0));
  auto area = CareerAreasDataManager::Get(league ? league->career_area_id : 0);
  if (!league) co_return;
  const std::string question =
      Say("MSG_CAREER_D_CONFIRM_RETIRE_ANOTHER", area ? area->name : "", league->name);
  if (co_await AnswerForGood({.text = question, .buttons = ButtonType::YesNoClose}) != BaseDialog::Result::Yes) co_return;
  if (co_await CareerRoad::SendRetireLeague(league->id)) m_ListSwitcher->Refresh();
}
Step<> CareerAreaSelect::Look(AreaParam league) {
  Career().PlayIn(league);
  const bool is_known = co_await CareerRoad::AskForStandings(league.mId);
  is_known ? CareerModeScene::Instance()->OpenSituation() : CareerRoad::GotoCareerBlankToBack();
}

// ---- what is shown

void CareerAreaSelect::ShowPanel(CareerAreaItemPanel& panel, const AreaParam& entry) {
  const Type type = ChosenType();
  const std::optional<int> entered = entry.mIsArea ? Career().EntriedAreaId(type) : Career().EntriedLeagueId(type);
  panel.on_press = {this, [this](auto& pressed, Button button) { OnPanel(pressed, button); }};
  const bool is_new = entry.mIsArea ? CareerNews::IsNewAddedArea(entry.mId) : CareerNews::IsNewAddedLeague(entry.mId);
  panel.Show(entry, {.is_entered = entered == entry.mId, .is_new = is_new, .is_only = choices_ == 1});
}
void CareerAreaSelect::ShowAreas() {
  area_of_leagues_ = 0;
  const auto areas = getSeasonData();
  std::vector<AreaParam> contents = areas;
  if (ChosenType() == Type::NORMAL) std::ranges::copy(CareerLists::ClosedAreas(m_selectModeId), std::back_inserter(contents));
  choices_ = static_cast<int>(areas.size());
  const auto last = std::ranges::find(areas, Career().GetAreaId(), &AreaParam::mId);
  again->SetActive(false);
  ShowTabs();
  eLeftLayout->SwitchTab(ChosenTab());
  eLeftLayout->setDifficultyImageAndText(ChosenType() == Type::EVENT ? 0 : m_selectModeId, CareerLists::Modes().size() > 1);
  m_ListSwitcher->SwitchList(
      {.tab = ChosenTab(), .type = ListType::AREA, .contents = std::move(contents),
       .start = last != areas.end() ? last->mId : areas.empty() ? 0 : areas.front().mId,
       .insert_order = CareerNews::TakeNewcomers(KnownAreas(), areas)});
}
// Ways back lead here again, and from here to its neighbours.
void CareerAreaSelect::ChooseArea(int area_id) {
  const Type type = ChosenType();
  SaveData& save = SaveDataManager::Data();
  (type == Type::EVENT ? save.career_select_event_area : save.career_select_normal_area) = area_id;
  Career().mSelectAreaNo[type] = area_id;
  const auto area = CareerAreasDataManager::Get(area_id);
  if (area && type == Type::NORMAL) m_selectModeId = area->career_mode_id;
}
void CareerAreaSelect::ShowLeagues(int area_id, int start) {
  const auto leagues = CareerLists::Leagues(area_id);
  ChooseArea(area_id);
  again->SetActive(false);
  area_of_leagues_ = area_id;
  choices_ = static_cast<int>(leagues.size());
  eLeftLayout->SwitchTab(ChosenTab());
  eLeftLayout->setDifficultyImageAndText(ChosenType() == Type::EVENT ? 0 : m_selectModeId, false);
  m_ListSwitcher->SwitchList({.tab = ChosenTab(), .type = ListType::LEAGUE, .contents = leagues, .start = start,
                              .insert_order = CareerNews::TakeNewcomers(Career().mAreaStatusResponse.leagues, leagues)});
  eLeftLayout->setAreaName(area_id);
}

}  // namespace game
