#include "game/ui/help/help_category_manager.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"
#include "game/data/say.h"
#include "game/data/tables/guide_tables.h"
#include "game/data/tables/region_tables.h"
#include "game/net/network_define.h"
#include "game/platform/app_version.h"
#include "game/platform/sound.h"
#include "game/ui/help/help_window_manager.h"

namespace game {

using engine::GameObject;

COMPONENT(HelpCategoryManager, engine::Component, e_row, e_list, e_title, e_page)
COMPONENT(HelpToggleButton, engine::Component, e_label, e_arrow, e_mark, e_collapse, OnClick)

// ---- the list

void HelpCategoryManager::Open(int page) {
  if (std::exchange(m_isOpen, true)) return;
  HelpMenuDataManager::LoadIfEmpty();
  HelpTextDataManager::LoadIfEmpty();
  UpdateTextView(0);
  SetupCategorys(0, *e_row->object().parent());
  if (page > 0) GoTo(page);
}
void HelpCategoryManager::SetupCategorys(int parent, GameObject& place) {
  auto pages = HelpMenuDataManager::GetSubMenuList(parent);
  std::ranges::stable_sort(pages, {}, [](auto& page) { return page->seq; });
  for (auto& page : pages) {
    HelpToggleButton& row = *e_row->object().Clone(&place).Get<HelpToggleButton>();
    rows_.push_back(&row);
    SetupCategorys(page->id, *row.e_collapse);
    row.Setup(*page);
  }
}
HelpToggleButton* HelpCategoryManager::Find(int page) const {
  auto found = std::ranges::find(rows_, page, [](auto& row) { return row->mHelpID; });
  return found == rows_.end() ? nullptr : found->Get();
}

engine::Step<> HelpCategoryManager::GoTo(int page) {
  const engine::Ref row = Find(page);
  for (auto menu = HelpMenuDataManager::GetData(page); menu; menu = HelpMenuDataManager::GetData(menu->parent_help_menu_id))
    if (auto* above = Find(menu->id)) above->OnValueChanged(true);
  UpdateTextView(page);
  co_await engine::Seconds(HelpToggleButton::ARROW_ANIMATION_TIME);   // the list has its new height by then
  if (row) e_list->ScrollTo(row->object(), engine::ScrollView::Place::Begin);
}

// ---- the page

static std::string VersionText() {
  static constexpr int kEdition = 2;
  ClientEditionGroupsDataManager::LoadIfEmpty();
  const auto edition = ClientEditionGroupsDataManager::GetFromClientEdition(kEdition);
  return Say("MSG_HELPCONTENTS_T_VERSION", AppVersion::GetAppVersionName(), Network::NetworkDefine::CLIENT_VERSION, "0",
             edition ? edition->publisher : 1);
}
void HelpCategoryManager::UpdateTextView(int page) {
  const auto menu = HelpMenuDataManager::GetData(page);
  e_title->SetText(menu ? Say("MSG_HELPCONTENTS_T_LITTLE_TITLE", menu->text) : "");
  if (HelpTextDataManager::GetHelpTextDataList(page).empty()) e_page->ShowWords(VersionText());
  else e_page->ShowHelpText(page);
}
void HelpCategoryManager::Select(HelpToggleButton& button) {
  if (selected_ && selected_.Get() != &button) selected_->OnValueChanged(false);
  selected_ = &button;
}

// ---- a row

bool HelpToggleButton::HasChildren() const { return e_collapse->ChildCount() > 0; }
void HelpToggleButton::Setup(const HelpMenuData& row) {
  mHelpID = row.id;
  object().name = row.text;
  e_label->SetText(Say("MSG_HELPCONTENTS_T_BIGBUTTON", row.text));
  e_arrow->SetActive(HasChildren());
  object().SetActive(true);
}
void HelpToggleButton::OnClick() {
  Sound::PlayDecideSE();
  OnValueChanged(!is_on_ || !HasChildren());
}
void HelpToggleButton::OnValueChanged(bool on) {
  if (std::exchange(is_on_, on) == on) return;
  e_collapse->SetActive(on && HasChildren());
  e_mark->SetActive(on && !HasChildren());
  const auto turn = [arrow = e_arrow](float degrees) { arrow->SetRotation(engine::Quat::About({0, 0, 1}, degrees)); };
  engine::TweenValue(*e_arrow, on ? 0.f : -90.f, on ? -90.f : 0.f, turn, {.seconds = ARROW_ANIMATION_TIME});
  auto* help = object().GetAbove<HelpCategoryManager>();
  if (!on || !help) return;
  if (!HasChildren()) help->Select(*this);
  help->UpdateTextView(mHelpID);
}

}  // namespace game
