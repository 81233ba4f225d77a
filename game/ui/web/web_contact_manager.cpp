/*
 * Lists the contact pages and opens the chosen one in the browser. The dialog filters a fixed
 * table by scene and country and notes which rows it has put in; the choice comes back later as a
 * position in the window and is turned into a row through these notes. Addresses are looked up by
 * division and region, taken from the club or, while there is none, from the save data.
 */
#include "game/ui/web/web_contact_manager.h"

#include "engine/scene/templates.h"
#include "game/data/constants.h"
#include "game/data/say.h"
#include "game/data/tables/region_tables.h"
#include "game/net/network_define.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"
#include "game/ui/dialogs/choice_window.h"
#include "game/ui/web/browser.h"

namespace game {

COMPONENT(WebContactManager, engine::Component, m_choiceWindow)

namespace {

struct Entry {
  const char* text;
  const char* page;
  // The defaults let an entry appear everywhere, so the table names only the exceptions.
  bool in_title = true, only_japan = false;
  bool has_code = false;               // the form wants to know which game it is
};
constexpr Entry kEntries[] = {
    {"MSG_WEBCONTACT_02", "URL_WEBVIEW_TYPE_FAQ"},
    {.text = "MSG_WEBCONTACT_09_CONTACT", .page = "URL_WEBVIEW_TYPE_WEB_CONTACT", .has_code = true},
    {.text = "MSG_WEBCONTACT_07", .page = "URL_WEBVIEW_TYPE_REFUND_CONTACT", .in_title = false},
    {.text = "MSG_WEBCONTACT_08", .page = "URL_WEBVIEW_TYPE_PARENT_CONTACT", .only_japan = true},
    {.text = "MSG_WEBCONTACT_12_CONTACT_FOR_JAPANESE_PREPAYMENT_LAW",
     .page = "URL_WEBVIEW_TYPE_PREPAYMENT_LAW_CONTAC", .only_japan = true},
};

// A region that isn't in the table counts as outside Japan, so entries for Japan alone are left
// out then.
bool IsInJapan() {
  const auto& club = GameStateManager::mUserData.mValue();
  const auto region = RegionDataManager::Get(club ? club->region_id : SaveDataManager::Data().region_id);
  return region && region->country_code == "JP";
}

MasterRow<WebViewUrlData> Find(int type, bool check_time) {
  if (WebViewUrlDataManager::Count() == 0) WebViewUrlDataManager::Instance().LocalSetup();
  if (const auto& club = GameStateManager::mUserData.mValue())
    return WebViewUrlDataManager::GetUrlFromUrlType(club->division_id, GameStateManager::mUserRegionGroup, type,
                                                    check_time);
  const SaveData& save = SaveDataManager::Data();
  std::vector<int> groups;
  for (auto& group : RegionGroupDataManager::GetFromRegionId(save.region_id)) groups.push_back(group->region_group);
  return WebViewUrlDataManager::GetUrlFromUrlType(save.division_id, groups, type, check_time);
}

}  // namespace

WebContactManager& WebContactManager::Instance() {
  // Creating the object runs OnCreate, which sets s_instance; the line below depends on that
  // having happened.
  if (!s_instance) engine::Create<WebContactManager>(RESOURCE);
  return *s_instance;
}
void WebContactManager::OnCreate() {
  s_instance = this;
  CommonObject::Attach(object());
}

MasterRow<WebViewUrlData> WebContactManager::GetWebViewUrlData(std::string_view game_constant_data_name) {
  return Find(GameConstantDataManager::Get(game_constant_data_name)->intValue, true);
}
MasterRow<WebViewUrlData> WebContactManager::GetWebViewDataByUrlType(int urlType) { return Find(urlType, false); }

void WebContactManager::ShowChoiceDialog(bool isTitleScene) {
  m_choiceWindow->SetForceCloseEnabled(false);
  m_choiceWindow->SetSelectIndexCallback({this, [this](int index) { Choose(index); }});
  m_choiceWindow->OpenWindow();
  m_choiceWindow->SetTitle(ChoiceWindow::TitleType::WEB_CONTACT);
  m_choiceWindow->SetSubTitle("");
  shown_.clear();
  const bool is_in_japan = IsInJapan();
  for (int i = 0; i < int(std::size(kEntries)); ++i) {
    const Entry& entry = kEntries[i];
    if ((isTitleScene && !entry.in_title) || (entry.only_japan && !is_in_japan)) continue;
    // Pushed together with the window's own entry, so that positions agree. On the title screen in
    // Japan shown_ becomes 0, 1, 3, 4, and the third choice, index 2, leads to row 3.
    shown_.push_back(i);
    m_choiceWindow->Add(Say(entry.text));
  }
}

void WebContactManager::CloseOpen() {
  // Asks s_instance and not Instance(), which would create the whole manager just to close a
  // window that was never opened.
  if (s_instance && !s_instance->m_choiceWindow->IsEnd()) s_instance->m_choiceWindow->Close();
}

void WebContactManager::Choose(int index) const {
  // An index outside the shown entries makes at() throw, where a plain subscript would read past
  // the list.
  const Entry& entry = kEntries[shown_.at(index)];
  // Looked up at the moment of the choice: a page that has closed since the list was made isn't
  // found, and nothing opens.
  const auto page = GetWebViewUrlData(entry.page);
  if (!page) return;
  std::string address = page->GetURL();
  if (entry.has_code) address.append(Network::NetworkDefine::ContactCode()).append("?id=");
  OpenInBrowser(address);
}

}  // namespace game
