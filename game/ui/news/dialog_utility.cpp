#include "game/ui/news/dialog_utility.h"

#include <algorithm>

#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/net/network_define.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/news/news_dialog.h"
#include "game/ui/news/news_list_dialog.h"

namespace game {

using NewsPage = MasterRow<WebViewUrlData>;
using Pages = std::vector<NewsPage>;

static int Division() {
  const auto& club = GameStateManager::mUserData.mValue();
  return club ? club->division_id : SaveDataManager::Data().division_id;
}
static Pages PagesOf(int type) {
  return WebViewUrlDataManager::MakeList(Division(), GameStateManager::mUserRegionGroup, type, true);
}
Pages DialogUtility::GetNewsList(bool isAllList) {
  WebViewUrlDataManager::LoadIfEmpty();
  Pages pages = PagesOf(GameConstantDataManager::Get("URL_WEBVIEW_TYPE_KWT_NEWS")->intValue);
  if (isAllList)
    std::ranges::copy(PagesOf(GameConstantDataManager::GetOrDefault("URL_WEBVIEW_TYPE_KWT_NEWS_ONLY", 301)),
                      std::back_inserter(pages));
  return pages;
}

template <class News> static engine::Task<> OpenInTurn(Dialog::Callback callback) {
  co_await engine::Until([] { return !DialogManager::Instance().IsExist(DialogCallType::News); });
  if (GameStateManager::mUserData.mValue()) News::Open(std::move(callback));
}
void DialogUtility::ShowNewsList(Dialog::Callback callback) { OpenInTurn<NewsListDialog>(std::move(callback)); }
void DialogUtility::ShowNewsOfOthers(Dialog::Callback callback) { OpenInTurn<NewsDialog>(std::move(callback)); }

// ---- one after the other

static void Show(Pages pages, size_t index) {
  if (index >= pages.size() || DialogManager::Instance().IsExist(DialogCallType::WebView)) return;
  const NewsPage page = pages[index];
  Dialog::Callback next = {engine::kAlways, [pages = std::move(pages), index](Dialog&, int result) {
    if (result == static_cast<int>(WebViewDialog::Result::BottomClose)) Show(pages, index + 1);
  }};
  auto* dialog = DialogManager::Instance().CallWebViewDialog(
      WebViewDialog::ButtonType::BothClose, Say("MSG_WEBNEWS_T_TITLE_TOP"), "", page->GetURL(), false,
      std::move(next), true, true);
  if (dialog) dialog->SetWebViewUrlDataId(page->id);
}
void DialogUtility::ShowNews() {
  Pages pages = GetNewsList(false);
  const auto& hidden = SaveDataManager::Data().mHideNewsIdList;
  std::erase_if(pages, [&](const NewsPage& page) { return std::ranges::find(hidden, page->id) != hidden.end(); });
  Show(std::move(pages), 0);
}

void DialogUtility::OpenFrontPage() {
  WebViewUrlDataManager::LoadIfEmpty();
  const auto& club = GameStateManager::mUserData.mValue();
  const auto page = WebViewUrlDataManager::GetUrlFromUrlType(
      Division(), GameStateManager::mUserRegionGroup, GameConstantDataManager::Get("URL_WEBVIEW_TYPE_NEWS")->intValue, true);
  if (!page || !club) return;
  const std::string address =
      Utility::StringFormat(page->GetURL(), club->region_id, club->division_id, Network::NetworkDefine::CLIENT_VERSION);
  DialogManager::Instance().CallWebViewDialog(WebViewDialog::ButtonType::Close,
                                              Say("MSG_WEBNEWS_T_TITLE_TOP"), "", address, false);
}

}  // namespace game
