#include "game/scenes/pvp/tournament_menu.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/fade_while.h"
#include "game/app/press.h"
#include "game/data/constants.h"
#include "game/data/date_text.h"
#include "game/data/say.h"
#include "game/data/tables/web_tables.h"
#include "game/net/network_manager.h"
#include "game/net/pvp_requesters.h"
#include "game/platform/sound.h"
#include "game/scenes/pvp/awards_window.h"
#include "game/scenes/pvp/entry_lists.h"
#include "game/scenes/pvp/pvp_header.h"
#include "game/scenes/pvp/tournament_calls.h"
#include "game/scenes/pvp/tournament_filter.h"
#include "game/scenes/pvp/tournament_list.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/profile/field_effect_view.h"
#include "game/ui/pvp/pvp_way.h"
#include "game/ui/regulation/regulation_window.h"
#include "game/ui/result/untold_growth.h"
#include "game/ui/web/web_contact_manager.h"
#include "game/ui/widgets/time_activation_button.h"

namespace game {

using engine::Step;
using engine::Task;
using Header = PvpHeaderUiPresenter;
using Schedules = PvpScheduleDataManager;

COMPONENT(PageButton, engine::Component, time, chosen, plain, lock)
COMPONENT(PvpTournamentDetailsMenuPresenter, engine::Component, e_entryActivationButton, e_playActivationButton, pages,
          e_headerUiPresenter, page_title, e_filterButton, e_entryUiPresenter, e_playList, e_scheduleList, e_fieldEffectUiPresenter,
          e_pvpTournamentFilterPresenter, award_window, m_regulationWindow, clickScheduleCheckButton, clickRuleCheckButton,
          clickRankingTournamentSelectionButton, ClickLeaderBoardButton, clickPlayTournamentButton, clickEntryButton,
          clickFilterButton)

void PageButton::Show(bool is_on_page) {
  const bool is_open = time->m_buttonObject->interactable;
  chosen->SetActive(is_open && is_on_page);
  plain->SetActive(!chosen->active_self());
  lock->SetActive(!is_open);
}

// ---- what there is

void PvpTournamentDetailsMenuPresenter::OnCreate() {
  e_headerUiPresenter->SetTabInfo({Say("MSG_PVP_T_CAN_ENTRY_COMPETITION"), Say("MSG_PVP_T_ENTERED_COMPETITION")});
  e_headerUiPresenter->SetButtonText(Say("MSG_PVP_B_COMPETITION_EXPLANATION"));
  e_headerUiPresenter->OnClickExplanationAsObservable().Subscribe(this, [this] {
    showWebViewDialog("URL_WEBVIEW_TYPE_PVP_SCHEDULE", "MSG_PVP_D_TITLE_SCHEDULE");
  });
  e_fieldEffectUiPresenter->OnClickDescriptionAsObservable().Subscribe(this, [this](auto& schedule) {
    m_regulationWindow->CallRegulationWindow(PvpRegulationData(nullptr), schedule.field_effect_group, {});
  });
  for (auto* list : object().AllBelow<PvpTournamentListController>())
    list->OnClickAwardDescriptionAsObservable().Subscribe(this, [this](auto& schedule) { award_window->Setup(schedule); });
}

Task<bool> PvpTournamentDetailsMenuPresenter::getPvPInfoApiAsync() {
  auto info = std::make_shared<GetPvPInfoApiRequester>();
  if (!co_await AskAbout(info, GameStateManager::mCurrentPvpTournamentData.mSelectCupScheId)) co_return false;
  Show(*info);
  co_return true;
}
Task<> PvpTournamentDetailsMenuPresenter::InitializeAsync() {
  e_fieldEffectUiPresenter->Setup(FieldEffectScheduleDataManager::Instance().GetCurrent());
  e_entryUiPresenter->ChangeMode(e_entryUiPresenter->CurrentMode());
  CountDown(*e_entryActivationButton, "MSG_PVP_TOURNAMENT_DETAILS_ENTRY_BUTTON", "", "");
  CountDown(*e_playActivationButton, "MSG_PVP_TOURNAMENT_DETAILS_PLAY_BUTTON", "", "");
  ChangeContentsMode(m_currentContentsMode);   // after a visit to a line-up, the one that he has left
  if (const auto told = PvpWay::TakeAnswer()) Show(*told);
  else co_await getPvPInfoApiAsync();
  co_await HearOfLeftMatch();
}
void PvpTournamentDetailsMenuPresenter::Show(const GetPvPInfoApiRequester& info) {
  current_ = info.mCurrentUserPvpResult;
  next_ = info.mNextPvpScheduleId;
  e_entryUiPresenter->Initialize(next_);
  std::vector<int> playing;
  for (auto& result : current_) playing.push_back(result.pvp_schedule_id);
  e_playList->Init(playing, {this, [this](auto& chosen) { PlayIn(chosen.id); }});
  setTimeActivateButton();
}

// ---- the pages

void PvpTournamentDetailsMenuPresenter::ChangeContentsMode(EButtonType mode) {
  m_currentContentsMode = mode;
  for (int i = 0; i < static_cast<int>(pages.size()); ++i) pages[i]->SetActive(i == static_cast<int>(mode));
  e_entryActivationButton->Show(mode == EButtonType::ENTRY);
  e_playActivationButton->Show(mode == EButtonType::PLAY);
  ShowHeader();
}
void PvpTournamentDetailsMenuPresenter::ShowHeader() {
  const bool has_tabs = m_currentContentsMode == EButtonType::ENTRY;
  if (has_tabs) e_headerUiPresenter->ChangeMode(Header::TAB | Header::TIMER, {this, [this](int tab, auto done) { ShowTab(tab), done(); }});
  else e_headerUiPresenter->ChangeMode(Header::EXPLANATION | Header::TIMER);
  e_filterButton->SetActive(has_tabs && e_entryUiPresenter->CurrentMode() == PvpEntryUiPresenter::EListType::CAN_ENTRY_LIST);
  page_title->object().parent()->SetActive(!has_tabs);
  page_title->SetText(Say(m_currentContentsMode == EButtonType::PLAY ? "MSG_PVP_T_PLAYING" : "MSG_PVP_T_COMING"));
}
void PvpTournamentDetailsMenuPresenter::ShowTab(int tab) {
  e_entryUiPresenter->ChangeMode(static_cast<PvpEntryUiPresenter::EListType>(tab));
  ShowHeader();
}

void PvpTournamentDetailsMenuPresenter::clickScheduleCheckButton() {
  Press press;
  if (!press) return;
  Sound::PlayDecideSE();
  ShowSchedule();
}
void PvpTournamentDetailsMenuPresenter::ShowSchedule() {
  std::vector<int> coming;
  for (auto& schedule : Schedules::GetPvpScheduleDatas()) coming.push_back(schedule->id);
  ChangeContentsMode(EButtonType::SCHEDULE);
  e_scheduleList->Init(coming);
}
Step<> PvpTournamentDetailsMenuPresenter::Enter() {
  Press press;
  if (!press) co_return;
  Sound::PlayDecideSE();
  if (co_await getPvPInfoApiAsync()) ChangeContentsMode(EButtonType::ENTRY);
}
void PvpTournamentDetailsMenuPresenter::clickFilterButton() {
  Sound::PlayDecideSE();
  e_pvpTournamentFilterPresenter->Setup({this, [this](int regulation, int field_effect) {
    e_entryUiPresenter->SetFilterSetting(regulation, field_effect);
    getPvPInfoApiAsync();   // some may have closed meanwhile
  }});
}

// ---- playing

// With a single tournament there is nothing to choose.
Step<> PvpTournamentDetailsMenuPresenter::Play() {
  Press press;
  if (!press) co_return;
  Sound::PlayDecideSE();
  if (!co_await getPvPInfoApiAsync() || current_.empty()) co_return;
  if (current_.size() > 1) co_return ChangeContentsMode(EButtonType::PLAY);
  if (co_await FadeWhile(TakeTable(current_.front().pvp_schedule_id))) press.LeadTo(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY);
}
Step<> PvpTournamentDetailsMenuPresenter::PlayIn(int schedule_id) {
  Press press;
  if (press && co_await FadeWhile(TakeTable(schedule_id))) press.LeadTo(SceneName::PVP_RANKING_DETAILS_LEAGUE_ONLY);
}

// ---- the two large buttons

// The earliest of some tournaments' times; empty without any. Their texts sort as the times do.
template <class Ids> static std::string Earliest(const Ids& ids, std::string PvpScheduleData::*time) {
  std::string earliest;
  for (int id : ids)
    if (auto row = Schedules::Get(id); row && (earliest.empty() || (*row).*time < earliest)) earliest = (*row).*time;
  return earliest;
}
void PvpTournamentDetailsMenuPresenter::setTimeActivateButton() {
  const auto open = Schedules::GetHeldPeriodData(), next = Schedules::GetNextPvpTournamentEntryStartList();
  CountDown(*e_entryActivationButton, "MSG_PVP_TOURNAMENT_DETAILS_ENTRY_BUTTON", open ? open->entry_end_at : "", next ? next->entry_start_at : "");
  std::vector<int> playing;
  for (auto& result : current_) playing.push_back(result.pvp_schedule_id);
  CountDown(*e_playActivationButton, "MSG_PVP_TOURNAMENT_DETAILS_PLAY_BUTTON", Earliest(playing, &PvpScheduleData::end_at),
            Earliest(next_, &PvpScheduleData::start_at));
  const bool has_nothing_to_play = playing.empty() && m_currentContentsMode == EButtonType::PLAY;
  if (has_nothing_to_play || m_currentContentsMode == EButtonType::SCHEDULE) ShowSchedule();
  else ChangeContentsMode(m_currentContentsMode);
}
void PvpTournamentDetailsMenuPresenter::CountDown(PageButton& button, const char* label, const std::string& open_until,
                                                  const std::string& next_from) {
  const bool is_open = !open_until.empty(), has_time = is_open || !next_from.empty();
  button.time->m_timeLimitTextObject->object().SetActive(has_time);
  if (!has_time) return button.time->DisenableButton(Say(label), "");
  button.time->InitSetting(is_open, Say(label), Say("MSG_PVP_DEADLINE_TEXT"), Say("MSG_PVP_NEXT_START_TIME_TEXT"),
                           {this, [this] { updateActivateButton(); }}, 0, is_open ? open_until : next_from, false);
}
Step<> PvpTournamentDetailsMenuPresenter::updateActivateButton() {
  if (std::exchange(is_updating_, true)) co_return;
  co_await getPvPInfoApiAsync();
  is_updating_ = false;
}
void PvpTournamentDetailsMenuPresenter::LookAgain() {
  e_fieldEffectUiPresenter->Setup(FieldEffectScheduleDataManager::Instance().GetCurrent());
  updateActivateButton();
}

// ---- elsewhere

void PvpTournamentDetailsMenuPresenter::GoTo(SceneName scene) {
  Press press;
  if (!press) return;
  Sound::PlayDecideSE();
  press.LeadTo(scene);
}
void PvpTournamentDetailsMenuPresenter::showWebViewDialog(const char* type, const char* title) {
  Press press;
  if (!press) return;
  Sound::PlayDecideSE();
  WebViewUrlDataManager::LoadIfEmpty();
  auto page = WebContactManager::GetWebViewDataByUrlType(GameConstantDataManager::Get(type)->intValue);
  if (!page) return;
  const std::string now = FormatDate(static_cast<int64_t>(GameTime::GetCurrentTime()), "yyyyMMddHHmm");   // no old copy
  DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::Close, Say(title), "",
                                              NetworkManager::Instance().mWebviewURL + page->url + "?" + now, false);
}

}  // namespace game
