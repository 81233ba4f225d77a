#include "game/scenes/scout/scout_scene.h"

#include "game/app/half_hour.h"
#include "game/app/scene_changer.h"
#include "game/data/say.h"
#include "game/data/tables/footballer_tables.h"
#include "game/platform/sound.h"
#include "game/render/fader.h"
#include "game/scenes/scout/items/item_gacha_detail_presenter.h"
#include "game/scenes/scout/items/item_gacha_player_presenter.h"
#include "game/scenes/scout/reveal/scout_director_controller.h"
#include "game/scenes/scout/scout_candidate.h"
#include "game/scenes/scout/scout_detail.h"
#include "game/scenes/scout/scout_histories.h"
#include "game/scenes/scout/scout_result.h"
#include "game/scenes/scout/scout_top.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/answer.h"
#include "game/ui/menu/menu_common.h"

namespace game {

COMPONENT(ScoutScene, SceneBaseInMenuCommon, top, detail, candidates, histories, result, items, eScoutBackGround, ClickDetailButton,
          ClickCandidateOkButton, ClickHistoriesButton, ClickNextPageButton, ClickPrevPageButton, GachaStart,
          ClickRetryButton, ClickOkButton, ClickBackButton)

// ---- its life

void ScoutScene::OnStart() {
  top->on_choose = {this, [this](int schedule_id) { ClickScoutButton(schedule_id); }};
  items->on_close = {this, [this] { Show(State::TOP); }};
  GameStateManager::mItemStack.mOnSetup().Subscribe(this, [this](auto& bag) { if (bag && active()) ShowPrice(); });
}
void ScoutScene::init() {
  SceneBaseInMenuCommon::init();
  eScoutBackGround->SetActive(true);
  MenuCommon::Instance().SetFooterLastScene(MenuCommon::FOOTER_MENUS::SCOUT);
  Sound::Play(Sound::BGM::ID_000, true);
  top->ShowFirstTab();
}
void ScoutScene::afterInit() {
  SceneBaseInMenuCommon::afterInit();
  const auto wanted = GachaSchedulesDataManager::Get(std::exchange(GameStateManager::mGachaJumpScheduleId, 0));
  Messanger::scouts.clear();   // another club's
  if (wanted && wanted->IsOpen()) top->ShowTabOf(*wanted), Open(*wanted), refreshing_ = RefreshTickets();
  else Show(State::TOP);
  StayCurrent();
}
void ScoutScene::EndLoadScene() { ShowTitle(); }
void ScoutScene::exit() {
  going_.Stop(), refreshing_.Stop(), watching_.Stop();
  ScoutDirectorController::Unload();
  HideAll();
  MenuCommon::Instance().SetRayCasterEnable(true);
  MenuCommon::Instance().SetButtonLock(true);
  SceneBaseInMenuCommon::exit();
  GachaUnitsDataManager::Instance().Reset();   // the largest tables wait in the cache for the next visit
  MaxFootballerDataManager::Instance().Reset();
}

// ---- one screen at a time

engine::GameObject& ScoutScene::ScreenOf(State state) const {
  switch (state) {
    case State::DETAIL: return detail->object();
    case State::CANDIDATE: return candidates->object();
    case State::HISTORY: return histories->object();
    case State::RESULT: return result->object();
    case State::ITEMS: return items->object();
    default: return top->object();
  }
}
void ScoutScene::HideAll() {
  for (int i = 0; i < static_cast<int>(State::NUM); ++i) ScreenOf(static_cast<State>(i)).SetActive(false);
}
void ScoutScene::Show(State state) {
  state_ = state;
  HideAll();
  ScreenOf(state).SetActive(true);
  ShowTitle();
  MenuCommon& menu = MenuCommon::Instance();
  menu.ChangeMenuType(MenuCommon::MENU_TYPE::OTHER_NOFOOTER);   // a reveal hides it
  if (state == State::TOP) menu.SetOnButtonClickReturnCallback({&menu, [&menu] { menu.DefaultOnButtonClickReturn(); }});
  else menu.SetOnButtonClickReturnCallback({this, [this] { ClickBackButton(); }});
  if (state == State::TOP) refreshing_ = RefreshTickets();
  watching_.Stop();
  if (state != State::TOP && state != State::HISTORY) watching_ = WatchEnd();
}
void ScoutScene::ShowTitle() const {
  static constexpr const char* kTitles[] = {"MSG_HEADER_SCENE_GACHA_TOP", "MSG_HEADER_SCENE_GACHA_TOP",
                                            "MSG_GACHADETAIL_T_SCOUTINFO", "MSG_GACHAHISTORY_T_01",
                                            "MSG_HEADER_SCENE_GACHA_RESULT", "MSG_HEADER_SCENE_GACHA_TOP"};
  MenuCommon::Instance().UpdateSceneName(kTitles[static_cast<int>(state_)]);
}
engine::Step<> ScoutScene::RefreshTickets() {
  if (co_await Messanger::GetPlayGachas()) ShowPrice();
}
void ScoutScene::ShowPrice() {
  if (state_ == State::TOP) top->Guide();
  if (state_ == State::DETAIL) detail->ShowPrice();
  if (state_ == State::ITEMS) items->detail->ShowPrice();
}

// ---- presses

bool ScoutScene::IsBusy() const {
  return going_.running() || items->IsPlaying() || Fader::Instance().IsFade() ||
         DialogManager::Instance().IsExistDialogAll();
}
bool ScoutScene::TakesPress() {
  if (IsBusy()) return false;
  Sound::PlayDecideSE();
  return true;
}

void ScoutScene::ClickScoutButton(int schedule_id) {
  const auto scout = GachaSchedulesDataManager::Get(schedule_id);
  if (scout && TakesPress()) Open(*scout);
}
void ScoutScene::Open(const GachaSchedulesData& scout) {
  m_gachaId = scout.id;
  Show(scout.IsItemGacha() ? State::ITEMS : State::DETAIL);
  if (scout.IsItemGacha()) items->Open(scout.id);
  else detail->SetGachaId(scout.id);
}
void ScoutScene::ClickDetailButton() {
  if (!TakesPress()) return;
  Show(State::CANDIDATE);
  candidates->SetGachaId(m_gachaId);
}
void ScoutScene::ClickCandidateOkButton() {
  if (TakesPress()) Show(State::DETAIL);
}
void ScoutScene::ClickBackButton() {
  if (IsBusy()) return;
  if (state_ == State::ITEMS) return items->Close();
  if (state_ == State::RESULT) going_ = GoBackToTop();
  else Show(state_ == State::CANDIDATE ? State::DETAIL : State::TOP);
}

// ---- earlier trips

void ScoutScene::ClickHistoriesButton() {
  if (TakesPress()) going_ = ShowHistory(1);
}
void ScoutScene::ClickNextPageButton() {
  if (TakesPress()) going_ = ShowHistory(std::min(histories->page().now + 1, histories->page().last));
}
void ScoutScene::ClickPrevPageButton() {
  if (TakesPress()) going_ = ShowHistory(std::max(histories->page().now - 1, 1));
}
engine::Step<> ScoutScene::ShowHistory(int page) {
  auto lines = co_await Messanger::GachaFootballerHistories(page, top->HistoryType());
  if (!GameStateManager::mUserData.mValue()) co_return;   // a failure has led to the title
  if (state_ != State::HISTORY) Show(State::HISTORY);
  histories->Show(lines.value_or(GachaHistoryPage()));
}

// ---- seasons begin and end

engine::Step<> ScoutScene::StayCurrent() {
  for (HalfHour seen;; seen = {}) {
    co_await engine::Until([&] { return seen.IsOverFor(object()) && !IsBusy(); });
    if (state_ == State::TOP) top->Rebuild();
  }
}

engine::Step<> ScoutScene::WatchEnd() {
  const auto scout = GachaSchedulesDataManager::Get(m_gachaId);
  if (!scout) co_return;
  double left = 0;   // also of one who left while he was being chosen
  if (GameTime::IsWithinTheTime(scout->time_zone_type, scout->start_at, scout->end_at, left)) co_await engine::Seconds(left);
  co_await engine::Until([this] { return !IsBusy(); });
  const bool has_travelled = state_ == State::RESULT || items->ShowsPrize();   // whom or what he has brought stays in sight
  if (has_travelled) result->SetAgain(false, false), items->SetAgain(false);
  co_await Answer({.text = Say("MSG_GACHA_D_ENDED")});
  if (!has_travelled) Show(State::TOP);
}

}  // namespace game
