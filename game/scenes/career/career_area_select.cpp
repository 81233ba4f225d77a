#include "game/scenes/career/career_area_select.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/career/career_lists.h"
#include "game/app/career/career_road.h"
#include "game/app/game_common_manager.h"
#include "game/app/session/game_state_manager.h"
#include "game/app/session/tilk_utility.h"
#include "game/data/string_format.h"
#include "game/data/tables/text_data_manager.h"
#include "game/net/tutorial_event_data.h"
#include "game/save/save_data.h"
#include "game/scenes/career/career_entry.h"
#include "game/scenes/career/career_mode_scene.h"
#include "game/team/regulation_data.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/menu/menu_common.h"

namespace game {

using engine::Step;
using engine::Task;
using ButtonType = BaseDialog::ButtonType;

COMPONENT(CareerAreaSelect, engine::Component, title, words, difficulty_name, picture, difficulty, difficulty_picture,
          content, again, tour, special, list, entry, OnTour, OnSpecial, SwitchDifficulty, OnTryAgain)

static CareerDataManager& Career() { return CareerDataManager::Instance(); }
static std::string Words(std::string_view key) { return TextDataManager::Change(key); }
static bool IsFirstTrip() {
  return GameStateManager::TutorialStatus() <
         EventFlagExtensions::ToID(TutorialData::Define::EventFlag::V260_TUTORIAL_STATUS_MATCH_END);
}

// ---- how it begins

void CareerAreaSelect::OnEnable() {
  entry->object().SetActive(false);
  for (auto& tab : {tour, special}) tab->SetInteractable(true);
  MenuCommon::Instance().ChangeMenuType(IsFirstTrip() ? MenuCommon::MENU_TYPE::NORETURN_NOFOOTER
                                                      : MenuCommon::MENU_TYPE::OTHER_NOFOOTER);
  MenuCommon::Instance().SetOnButtonClickReturnCallback([self = engine::Ref(this)] { if (self) self->OnButtonClickBack(); });
  Do(Begin());
}
void CareerAreaSelect::OnTryAgain() { Do(Begin()); }
void CareerAreaSelect::OfferToTryAgain() {
  ShowList({});
  again->SetActive(true);
}

Step<> CareerAreaSelect::Begin() {
  again->SetActive(false);
  const bool has_closed = std::exchange(Career().mIsEventLeagueTimeUp, false);
  const bool returns = std::exchange(Career().mIsLeagueClear, false) && !has_closed;
  Career().ParamLoad();
  if (!co_await CareerRoad::AskForAreas()) co_return OfferToTryAgain();
  if (IsFirstTrip()) co_return co_await LeadToFirstLeague();
  const int wanted = std::exchange(InitializeArea, int(Type::INVALID));
  ChooseType(static_cast<Type>(wanted ? wanted : Career().mSelectTypeNo));
  const std::optional<int> area = Career().EntriedAreaId(static_cast<Type>(Career().mSelectTypeNo));
  if (returns && Career().GetSelectArea()) co_await OpenArea(Career().GetAreaId());
  else if (area) co_await GoOnWith(*area);
  else ShowAreas();
}

// Special areas need a club that has got on, and one that is open.
void CareerAreaSelect::ChooseType(Type type) {
  const bool is_possible = !TilkUtility::IsLockedEventArea() && !CareerLists::Areas(Type::EVENT, 0).empty();
  Career().mSelectTypeNo = type == Type::EVENT && is_possible ? Type::EVENT : Type::NORMAL;
  auto area = CareerAreasDataManager::Get(Career().mSelectAreaNo[Type::NORMAL]);
  const std::vector<int> modes = CareerLists::Modes();
  const bool is_known = area && std::ranges::find(modes, area->career_mode_id) != modes.end();
  mode_ = is_known ? area->career_mode_id : modes.empty() ? 0 : modes.front();
  listens_ = false;
  (Career().mSelectTypeNo == Type::EVENT ? special : tour)->Set(true);
  listens_ = true;
}

// A new club has one league to choose from, and nothing to lose.
Step<> CareerAreaSelect::LeadToFirstLeague() {
  ChooseType(Type::NORMAL);
  for (auto& tab : {tour, special}) tab->SetInteractable(false);
  const auto areas = CareerLists::Areas(Type::NORMAL, 0);
  if (areas.empty() || !co_await CareerRoad::AskForLeagues(areas.front().mId)) co_return OfferToTryAgain();
  ShowLeagues(areas.front().mId);
  words->SetText(GameStateManager::GetAssistantMessage("MSG_TUTORIAL_S_SECRETARY00050"));
  if (auto* first = content->GetBelow<CareerEntry>(false)) first->TapHere(true);
}

Step<> CareerAreaSelect::GoOnWith(int area_id) {
  if (!co_await CareerRoad::AskForLeagues(area_id)) co_return OfferToTryAgain();
  const AreaParam league = CareerLists::League(Career().mAreaStatusResponse.current_league_id.value_or(0));
  auto area = CareerAreasDataManager::Get(area_id);
  ShowLeagues(area_id);
  if (!league.mId || !area) co_return;
  const std::string question = Utility::StringFormat(Words("MSG_CAREER_D_CONFIRM_MATCH"), area->name, league.mName);
  if (co_await Answer({.text = question, .buttons = ButtonType::YesNoClose}) != BaseDialog::Result::Yes) co_return;
  Career().PlayIn(league);
  co_await CareerRoad::GetLeagueInfo();
}

// ---- what the player chooses

void CareerAreaSelect::OnTour(bool on) {
  if (!on || !listens_) return;
  ChooseType(Type::NORMAL);
  ShowAreas();
}
void CareerAreaSelect::OnSpecial(bool on) {
  if (!on || !listens_) return;
  ChooseType(Type::EVENT);
  ShowAreas();
  if (Career().mSelectTypeNo == Type::EVENT) return;
  const auto how = UnlockContentStageManager::GetUnlockConditionText(TilkUtility::Stage::STAGE_2);
  DialogManager::Instance().CallAppliDialogBase(
      TilkUtility::IsLockedEventArea() && how ? *how : Words("MSG_GAME_D_FINISHEVENT_SPECIAL"), ButtonType::Ok);
}
void CareerAreaSelect::SwitchDifficulty(int step) {
  const std::vector<int> modes = CareerLists::Modes();
  const auto present = std::ranges::find(modes, mode_);
  if (modes.size() < 2 || present == modes.end()) return;
  mode_ = modes[(present - modes.begin() + step + modes.size()) % modes.size()];
  ShowAreas();
}
void CareerAreaSelect::OnButtonClickBack() {
  if (IsBusy()) return;
  shows_leagues_ ? ShowAreas() : MenuCommon::Instance().DefaultOnButtonClickReturn();
}

bool CareerAreaSelect::HasClosed(const AreaParam& chosen) const {
  auto league = CareerLeaguesDataManager::Get(chosen.mIsArea ? 0 : chosen.mId);
  auto area = CareerAreasDataManager::Get(chosen.mIsArea ? chosen.mId : league ? league->career_area_id : 0);
  return area && area->IsEventArea() && !area->IsOpen();
}
void CareerAreaSelect::Choose(const AreaParam& chosen) {
  if (IsBusy()) return;
  Sound::PlayDecideSE();
  if (HasClosed(chosen)) {
    DialogManager::Instance().CallAppliDialogBase(Words("MSG_GAME_D_FINISHEVENT_02"), ButtonType::Ok,
                                                  [](Dialog&, int) { CareerRoad::GotoCareerBlankToBack(); });
  } else {
    Do(chosen.mIsArea ? OpenArea(chosen.mId) : ChooseLeague(chosen));
  }
}
Step<> CareerAreaSelect::OpenArea(int area_id) {
  const int type = Career().mSelectTypeNo;
  SaveData& save = SaveDataManager::Data();
  if (!co_await CareerRoad::AskForLeagues(area_id)) co_return OfferToTryAgain();
  (type == Type::EVENT ? save.career_select_event_area : save.career_select_normal_area) = area_id;
  Career().mSelectAreaNo[type] = area_id;
  ShowLeagues(area_id);
}

// What entering a league means: its rule, and the one that the club has to leave for it.
static std::string WhatItMeans(const AreaParam& league, std::optional<int> under_way) {
  auto row = CareerLeaguesDataManager::Get(league.mId);
  auto rule = row && row->regulation_id ? RegulationDataManager::Get(row->regulation_id) : nullptr;
  std::string text = rule ? Utility::StringFormat(Words("MSG_LEAGUE_D_PARTICIPATION02"), league.mName, rule->name)
                          : Utility::StringFormat(Words("MSG_LEAGUE_D_PARTICIPATION01"), league.mName);
  auto former = CareerLeaguesDataManager::Get(under_way.value_or(0));
  auto area = CareerAreasDataManager::Get(former ? former->career_area_id : 0);
  if (former) text += Utility::StringFormat(Words("MSG_CAREER_D_CONFIRM_RETIRE"), area ? area->name : "", former->name);
  return text;
}
Step<> CareerAreaSelect::ChooseLeague(AreaParam league) {
  const std::optional<int> under_way = Career().EntriedLeagueId(static_cast<Type>(Career().mSelectTypeNo));
  if (under_way == league.mId) {
    Career().PlayIn(league);
  } else {
    const Question question{.text = WhatItMeans(league, under_way), .buttons = ButtonType::YesNoClose};
    if (!IsFirstTrip() && co_await Answer(question) != BaseDialog::Result::Yes) co_return;
    if (!co_await CareerRoad::EnterLeague(league)) co_return;
  }
  co_await CareerRoad::GetLeagueInfo();
}
Step<> CareerAreaSelect::LeaveLeague(AreaParam league) {
  const std::string question = Utility::StringFormat(Words("MSG_GAME_D_RETIRE"), league.mName);
  if (co_await Answer({.text = question, .buttons = ButtonType::YesNoClose}) != BaseDialog::Result::Yes) co_return;
  if (!co_await CareerRoad::SendRetireLeague(league.mId)) co_return;
  co_await OpenArea(Career().GetAreaId());
}
Step<> CareerAreaSelect::Look(AreaParam league) {
  Career().PlayIn(league);
  const bool is_known = co_await CareerRoad::AskForStandings(league.mId);
  is_known ? CareerModeScene::Instance()->OpenSituation() : CareerRoad::GotoCareerBlankToBack();
}

// ---- what is shown

void CareerAreaSelect::ShowAreas() {
  shows_leagues_ = false;
  const int type = Career().mSelectTypeNo;
  const auto areas = CareerLists::Areas(type, type == Type::EVENT ? 0 : mode_);
  ShowList(areas);
  ShowDifficulty();
  const auto last = std::ranges::find(areas, Career().GetAreaId(), &AreaParam::mId);
  ShowArea(last != areas.end() ? last->mId : areas.empty() ? 0 : areas.front().mId);
}
void CareerAreaSelect::ShowLeagues(int area_id) {
  shows_leagues_ = true;
  ShowList(CareerLists::Leagues(area_id));
  difficulty->SetActive(false);
  ShowArea(area_id);
}
void CareerAreaSelect::ShowList(const std::vector<AreaParam>& entries) {
  again->SetActive(false);
  for (auto* old : content->Children()) if (old != &entry->object()) old->Destroy();
  const auto type = static_cast<Type>(Career().mSelectTypeNo);
  for (const AreaParam& each : entries) {
    auto& row = *entry->object().Clone(content.Get()).Get<CareerEntry>();
    row.object().SetActive(true);
    row.Show(each, !each.mIsArea && Career().EntriedLeagueId(type) == each.mId);
    row.on_choose = [this](const AreaParam& chosen) { Choose(chosen); };
    row.on_look = [this](const AreaParam& league) { if (!IsBusy()) Do(Look(league)); };
    row.on_leave = [this](const AreaParam& league) { if (!IsBusy()) Do(LeaveLeague(league)); };
  }
  list->SetNormalizedPosition({0, 1});
}
void CareerAreaSelect::ShowArea(int area_id) {
  auto area = CareerAreasDataManager::Get(area_id);
  title->SetText(area ? area->name : "");
  words->SetText(area ? area->text : "");
  picture->SetActive(area && GameCommonManager::ChangeImage(picture.Get(), area->LoadPanel()));
}
void CareerAreaSelect::ShowDifficulty() {
  auto mode = CareerModesDataManager::Get(mode_);
  difficulty->SetActive(mode && Career().mSelectTypeNo == Type::NORMAL && CareerLists::Modes().size() > 1);
  if (!mode) return;
  difficulty_name->SetText(mode->name);
  GameCommonManager::ChangeImage(difficulty_picture.Get(), mode->LoadPanel());
}

}  // namespace game
