#include "game/ui/news/news_list_dialog.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "engine/ui/text.h"
#include "game/app/alpha_animation.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/calendar.h"
#include "game/data/date_text.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/platform/sound.h"
#include "game/save/save_data.h"
#include "game/save/utility.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/news/dialog_utility.h"
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(NewsItem, engine::Component, e_text, e_dayText, e_readSwitcher, OnClick)
COMPONENT(NewsListDialog, Dialog, e_item, e_animator, e_animationControler, OnClickClose)

void NewsItem::SetText(const std::string& title, const std::string& start_at, const std::string& end_at) {
  e_text->SetText(title);
  e_dayText->SetText(Say("MSG_COMMON_TIME_T_PERIOD",
                         GameCommonManager::GetPeriod(start_at), GameCommonManager::GetPeriod(end_at)));
}
void NewsItem::UpdateSwitcher(bool is_read) { e_readSwitcher->GetSwitcher().OnUpdate(is_read ? "On" : "Off"); }

// ---- the list

static std::vector<int>& ReadPages() { return SaveDataManager::Data().mReadNewsIdList; }
static bool IsRead(int id) { return std::ranges::find(ReadPages(), id) != ReadPages().end(); }

NewsListDialog& NewsListDialog::Open(Callback callback) {
  return DialogManager::Instance().Open<NewsListDialog>(DialogCallType::News, DialogCanvas::BackDialog,
                                                        "News/NewsListDialog", std::move(callback), [](NewsListDialog&) {});
}
void NewsListDialog::OnStart() {
  Dialog::OnStart();
  e_animator->SetTrigger("In");
}
void NewsListDialog::Enter() {
  m_preReadNewsListCnt = ReadPages().size();
  m_webViewUrls = DialogUtility::GetNewsList(true);
  updateList();
}
void NewsListDialog::OnFrame() {
  if (!m_isClose) BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickClose(); });
}

void NewsListDialog::updateList() {
  std::ranges::stable_sort(m_webViewUrls, {}, [](const Page& page) {   // the newest first
    return std::pair(IsRead(page->id), -ParseDateTime(page->start_at).value_or(kNoDateTime));
  });
  m_newsItems.HideAll();
  for (auto& page : m_webViewUrls) updateItem(m_newsItems.Show(*e_item), page);
}
// Pages come and go by the club's own clock. Of one that stays for years, only its beginning is told.
static std::string InUtc(const WebViewUrlData& page, const std::string& text) {
  constexpr double kYear = 365 * Calendar::kDay;
  const auto time = GameTime::MomentOf(GameTime::TimeZoneType(page.time_zone_type), text);
  return time && *time < GameTime::GetCurrentTime() + kYear ? Utility::DateText(static_cast<int64_t>(*time)) : "";
}
void NewsListDialog::updateItem(NewsItem& line, const Page& page) {
  line.SetText(page->title, InUtc(*page, page->start_at), InUtc(*page, page->end_at));
  line.UpdateSwitcher(IsRead(page->id));
  line.on_click = {this, [this, page] { Read(page); }};
}
void NewsListDialog::Read(const Page& page) {
  if (m_isClose || DialogManager::Instance().IsExist(DialogCallType::WebView)) return;
  Sound::PlayDecideSE();
  const Callback closed = {this, [this](Dialog&, int result) {
    if (result == static_cast<int>(WebViewDialog::Result::Close)) close(true);
  }};
  DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::BothClose,
                                              Say("MSG_WEBNEWS_T_TITLE_TOP"), "", page->GetURL(), false,
                                              closed, true);
  if (IsRead(page->id)) return;
  ReadPages().push_back(page->id);
  updateList();   // last: the line that was pressed gets another page
}

// ---- the end

void NewsListDialog::close(bool immediately) {
  if (std::exchange(m_isClose, true)) return;
  if (immediately) return Finish(0);
  Sound::PlayCancelSE();
  CloseSlowly();
}
engine::Step<> NewsListDialog::CloseSlowly() {
  e_animationControler->m_IsFinish = false;
  e_animator->SetTrigger("Out");
  co_await engine::Until([this] { return e_animationControler->m_IsFinish; });
  Finish(0);
}
void NewsListDialog::Finish(int result) {
  if (ReadPages().size() > m_preReadNewsListCnt) SaveDataManager::Save();
  Dialog::Finish(result);
}

}  // namespace game
