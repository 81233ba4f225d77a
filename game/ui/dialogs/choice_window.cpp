#include "game/ui/dialogs/choice_window.h"

#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/say.h"
#include "game/platform/sound.h"

namespace game {

COMPONENT(ChoiceWindowBase, engine::Component, e_ObjChoicePanel, e_ObjScrollArea, e_ScrollRect,
          e_TextTitle, e_TextSubTitle)
COMPONENT(ChoicePanel, engine::Component, e_TextName, OnClick)
COMPONENT(ChoiceWindow, ChoiceWindowBase, OnClickCloseBtn)
COMPONENT(CustomChoiceWindow, ChoiceWindow)
COMPONENT(ChoiceOkPanel, engine::Component, e_TextName, e_Toggle, OnToggleValueChanged)
COMPONENT(ChoiceOkWindow, ChoiceWindowBase, e_TextInfo, OnClickOkBtn, OnClickCloseBtn)

// ---- what both kinds share

void ChoiceWindowBase::OnCreate() { e_ObjChoicePanel->SetActive(false); }
void ChoiceWindowBase::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnClickCloseBtn(); });
}
void ChoiceWindowBase::OnDestroy() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
}

void ChoiceWindowBase::Open() {
  m_isCancel = false;
  m_selectedIndex = 0;
  object().SetActive(true);
  BackButtonManager::Instance().AddList(&object(), false);
}
engine::Task<std::optional<int>> ChoiceWindowBase::Chosen() {
  co_await engine::Until([this] { return IsEnd(); });
  co_return m_isCancel ? std::nullopt : std::optional(m_selectedIndex);
}
void ChoiceWindowBase::ClearList() {
  for (auto& entry : entries_) {
    if (!entry) continue;
    entry->SetActive(false);   // the list is measured before it has gone
    entry->Destroy();
  }
  entries_.clear();
  UpdateScrollArea();
}
void ChoiceWindowBase::CloseList() {
  BackButtonManager::Instance().DeleteList(&object());
  ClearList();
}

void ChoiceWindowBase::ShowTitle(std::string_view key) {
  if (e_TextTitle) e_TextTitle->SetText(key.empty() ? "" : Say(key));
}
void ChoiceWindowBase::SetSubTitle(const std::string& text) {
  if (e_TextSubTitle) e_TextSubTitle->SetText(text);
}

void ChoiceWindowBase::Add(const std::vector<std::string>& texts) {
  for (auto& text : texts) AddEntry(text);
  UpdateScrollArea();
}
void ChoiceWindowBase::AddEntry(const std::string& text) {
  engine::GameObject& entry = e_ObjChoicePanel->Clone(e_ObjScrollArea.Get());
  entry.name = text;
  entry.SetActive(true);
  InitEntry(entry, entries_.size(), text);
  entries_.push_back(&entry);
}

void ChoiceWindowBase::UpdateScrollArea() { e_ScrollRect->SetNormalizedPosition({0, 1}); }

// ---- one tap

void ChoicePanel::SetName(const std::string& text) { e_TextName->SetText(text); }
void ChoicePanel::OnClick() {
  if (!m_window) return;
  Sound::PlayDecideSE();
  m_window->Select(m_index);
}

void ChoiceWindow::SetTitle(TitleType type) {
  static constexpr std::string_view kKeys[]{"MSG_TITLESELECT_T_TITLE", "MSG_SALUTATIONSELECT_T_TITLE",
                                            "MSG_WEBCONTACT_01", ""};
  ShowTitle(kKeys[static_cast<int>(type)]);
}
void ChoiceWindow::InitEntry(engine::GameObject& entry, int index, const std::string& text) {
  auto* panel = entry.Get<ChoicePanel>();
  panel->SetWindow(this, index);
  panel->SetName(text);
}
void ChoiceWindow::Select(int index) {
  m_selectedIndex = index;
  Close();
}
void ChoiceWindow::Close() {
  CloseList();
  Hide();
}
void ChoiceWindow::OnClickCloseBtn() {
  Sound::PlayCancelSE();
  m_isCancel = true;
  Close();
}

void CustomChoiceWindow::Select(int index) {
  m_selectedIndex = index;
  if (m_flagForceClose) Close();
  OnSelect(index);
}
void CustomChoiceWindow::OnSelect(int index) {
  m_selectIndexCallback(index);
}
void CustomChoiceWindow::ForceClose() {
  m_closeCallback();
  Close();
}

// ---- a mark, then OK

void ChoiceOkPanel::SetName(const std::string& text) { e_TextName->SetText(text); }
void ChoiceOkPanel::OnToggleValueChanged(bool on) {
  if (on && m_window) m_window->Select(m_index, true);
}

void ChoiceOkWindow::OpenWindow(CloseCallback callback) {
  m_closeCallback = std::move(callback);
  Open();
}
void ChoiceOkWindow::SetTitle(TitleType type) {
  static constexpr std::string_view kKeys[]{
      "MSG_COMMON_T_SEARCH_TITLE_NATIONALITY", "MSG_COMMON_T_SEARCH_TITLE_CATEGORY",
      "MSG_COMMON_T_SEARCH_TITLE_COUNTRY", "MSG_COMMON_T_SEARCH_TITLE_CITY", "MSG_COMMON_T_SEARCH_TITLE_HOMETOWN",
      "MSG_COMMON_T_SORT_TITLE_CATEGORY", "MSG_COMMON_T_SORT_TITLE_LASTDATE", "MSG_COMMON_T_SORT_TITLE_CLUBLV",
      "MSG_COMMON_T_TITLE_LANGUAGE", "MSG_COMMON_T_TITLE_STANCE", "MSG_COMMON_T_SORT_TITLE_CATEGORY",
      "MSG_TICKET_D_REFINE_TITLE", ""};
  ShowTitle(kKeys[static_cast<int>(type)]);
}
void ChoiceOkWindow::SetInfoText(const std::string& text) {
  if (e_TextInfo) e_TextInfo->SetText(text);
}
void ChoiceOkWindow::InitEntry(engine::GameObject& entry, int index, const std::string& text) {
  auto* panel = entry.Get<ChoiceOkPanel>();
  panel->SetWindow(this, index);
  panel->SetName(text);
}

void ChoiceOkWindow::SnsAdd(const std::vector<std::string>& texts) {
  ClearList();
  Add(texts);
}
void ChoiceOkWindow::Select(int index, bool playSound) {
  if (playSound && index != m_selectedIndex) Sound::PlayDecideSE();
  m_selectedIndex = index;
  for (size_t i = 0; i < entries_.size(); ++i)
    if (entries_[i]) entries_[i]->Get<ChoiceOkPanel>()->e_Toggle->Set(static_cast<int>(i) == index);
}
void ChoiceOkWindow::SetScrollPosition() {
  if (m_selectedIndex < 0 || m_selectedIndex >= static_cast<int>(entries_.size())) return;
  e_ScrollRect->ScrollTo(*entries_[m_selectedIndex], engine::ScrollView::Place::Begin);
}

void ChoiceOkWindow::OnClickOkBtn() {
  Sound::PlayDecideSE();
  CloseWindow(ButtonType::OK);
}
void ChoiceOkWindow::OnClickCloseBtn() {
  Sound::PlayCancelSE();
  m_isCancel = true;
  CloseWindow(ButtonType::CLOSE);
}
void ChoiceOkWindow::CloseWindow(ButtonType button) {
  CloseList();
  Hide();   // before the callback, which may open it again
  m_closeCallback(button, m_selectedIndex);
}

}  // namespace game
