#include "game/ui/help/help_window_manager.h"

#include "engine/core/component.h"
#include "engine/scene/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/bundles/load_picture.h"
#include "game/data/say.h"
#include "game/data/string_format.h"
#include "game/platform/singleton.h"
#include "game/platform/sound.h"
#include "game/ui/guidance/simple_tutorial_manager.h"
#include "game/ui/switcher/switcher.h"

namespace game {

COMPONENT(HelpWindowManager, engine::Component, e_title, e_question, e_helpSwitcher, e_subList, e_description,
          OnClickBack, Close)
COMPONENT(HelpTopPresenter, engine::Component, m_tabSwitchers, m_names, onClickIcon)
COMPONENT(HelpItem, engine::Component, e_title, OnClick)
COMPONENT(HelpSubListPresenter, engine::Component, e_item, e_scroll)
COMPONENT(HelpDescriptionPresenter, engine::Component, e_text, e_image, e_blank, e_scroll)
COMPONENT(HelpOpenButton, engine::Component, m_SimpleTutorial, OnClick)

// ---- the window

HelpWindowManager& HelpWindowManager::Instance() {
  if (!m_instance) engine::Create("Help/HelpWindow", &CommonObject::Instance().object());
  return *m_instance;
}
void HelpWindowManager::OnCreate() {
  if (m_instance) return object().Destroy();
  m_instance = this;
}
void HelpWindowManager::OnDestroy() {
  if (BackButtonManager::IsInstance()) BackButtonManager::Instance().DeleteList(&object());
}
void HelpWindowManager::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { Close(); });
}

void HelpWindowManager::Open(int id) {
  BackButtonManager::Instance().AddList(&object(), false);
  HelpMenuDataManager::LoadIfEmpty();
  HelpTextDataManager::LoadIfEmpty();
  const auto row = HelpMenuDataManager::GetData(id);
  row ? ShowHelp(row->id, row->text, true) : ShowTop();
}
void HelpWindowManager::ShowTop() {
  m_currentId = -1;
  m_backIds.clear();
  e_title->SetText(Say("MSG_HELPCONTENTS_T_TITLE"));
  const auto question = HelpTextDataManager::GetHelpTextDataList(0);
  e_question->SetText(question.empty() ? "" : Utility::WithLineBreaks(question[0]->text));
  e_helpSwitcher->GetSwitcher().OnUpdate(TAG_TOP);
}
void HelpWindowManager::ShowHelp(int id) {
  const auto row = HelpMenuDataManager::GetData(id);
  if (!row) return;
  Sound::PlayDecideSE();
  ShowHelp(row->id, row->text, false);
}
static HelpDefine::HelpID SubjectOf(int page) {
  auto row = HelpMenuDataManager::GetData(page);
  while (row && row->parent_help_menu_id) row = HelpMenuDataManager::GetData(row->parent_help_menu_id);
  return row ? static_cast<HelpDefine::HelpID>(row->id) : HelpDefine::HelpID::NONE;
}
void HelpWindowManager::ShowHelp(int id, const std::string& title, bool isBack) {
  if (!isBack && m_currentId != -1 && m_currentId != id) m_backIds.push_back(m_currentId);
  e_title->SetText(title);
  const auto pages = HelpMenuDataManager::GetSubMenuList(id);
  e_helpSwitcher->GetSwitcher().OnUpdate(pages.empty() ? TAG_DESCRIPTION : TAG_SUB_MENU);
  pages.empty() ? e_description->ShowHelpText(id) : e_subList->Setup(pages);
  m_currentId = id;
  subject_ = SubjectOf(id);
  for (auto& listener : m_onUpdatePage) listener(subject_);
}
void HelpWindowManager::OnUpdatePageAsObservable(PageListener listener) {
  listener(subject_);
  m_onUpdatePage.push_back(std::move(listener));
}
void HelpWindowManager::OnClickBack() {
  Sound::PlayDecideSE();
  if (m_backIds.empty()) return ShowTop();
  const auto row = HelpMenuDataManager::GetData(m_backIds.back());
  m_backIds.pop_back();
  row ? ShowHelp(row->id, row->text, true) : ShowTop();
}
void HelpWindowManager::Close() {
  Sound::PlayCancelSE();
  CloseOpen();
}
void HelpWindowManager::CloseOpen() {
  if (!m_instance) return;
  HelpMenuDataManager::Instance().Reset();
  HelpTextDataManager::Instance().Reset();
  std::exchange(m_instance, nullptr)->object().Destroy();
}

// ---- the subjects

void HelpTopPresenter::OnStart() {
  HelpWindowManager::Instance().OnUpdatePageAsObservable({this, [this](HelpDefine::HelpID subject) { focus(subject); }});
  for (size_t i = 0; i < m_names.size(); ++i)
    if (auto subject = HelpMenuDataManager::GetData(static_cast<int>(i) + 1)) m_names[i]->SetText(subject->text);
}
void HelpTopPresenter::onClickIcon(int category) { HelpWindowManager::Instance().ShowHelp(category); }
void HelpTopPresenter::focus(HelpDefine::HelpID category) {
  for (size_t i = 0; i < m_tabSwitchers.size(); ++i)
    m_tabSwitchers[i]->GetSwitcher().OnUpdate(static_cast<int>(i) + 1 == static_cast<int>(category));
}

// ---- a list of pages

void HelpItem::SetTitle(const std::string& title) { e_title->SetText(title); }
void HelpItem::OnClick() { HelpWindowManager::Instance().ShowHelp(id); }

void HelpSubListPresenter::Setup(const std::vector<MasterRow<HelpMenuData>>& pages) {
  while (m_helpItems.size() < pages.size())
    m_helpItems.push_back(e_item->object().Clone(e_item->object().parent()).Get<HelpItem>());
  for (size_t i = 0; i < m_helpItems.size(); ++i) {
    m_helpItems[i]->object().SetActive(i < pages.size());
    if (i >= pages.size()) continue;
    m_helpItems[i]->object().name = pages[i]->text;
    m_helpItems[i]->id = pages[i]->id;
    m_helpItems[i]->SetTitle(pages[i]->text);
  }
  e_scroll->SetNormalizedPosition({0, 1});
}

// ---- a page

void HelpDescriptionPresenter::ShowHelpText(int menu_id) {
  const auto page = HelpTextDataManager::GetHelpTextDataList(menu_id);
  if (page.empty()) return;
  Clear();
  for (auto& block : page) AddBlock(*block);
}
void HelpDescriptionPresenter::ShowWords(const std::string& words) {
  Clear();
  AddWords(words);
}
void HelpDescriptionPresenter::Clear() {
  for (auto& block : blocks_) if (block) block->Destroy();
  blocks_.clear();
  e_scroll->SetNormalizedPosition({0, 1});
}
void HelpDescriptionPresenter::AddWords(const std::string& words) {
  Add(*e_text, [&](engine::GameObject& copy) {
    copy.GetBelow<engine::Text>()->SetText(
        Say("MSG_HELPCONTENTS_T_HELPABOUT", Utility::WithLineBreaks(words)));
  });
}
void HelpDescriptionPresenter::AddBlock(const HelpTextData& block) {
  switch (block.type) {
    case HelpTextData::TYPE::TEXT: return AddWords(block.text);
    case HelpTextData::TYPE::IMAGE: {
      auto picture = LoadPicture("bundles/help" + std::to_string(block.assetbundle_no) + "/" + block.image);
      if (!picture) return;
      return Add(*e_image, [&](engine::GameObject& copy) { copy.GetBelow<engine::RawImage>()->SetTexture(picture); });
    }
    case HelpTextData::TYPE::SPACE:
      for (int i = 0; i < block.space; ++i) Add(*e_blank, [](auto&) {});
      return;
    case HelpTextData::TYPE::NONE: return;
  }
}
void HelpDescriptionPresenter::Add(const engine::GameObject& original,
                                   const std::function<void(engine::GameObject&)>& fill) {
  engine::GameObject& copy = original.Clone(original.parent());
  fill(copy);
  copy.SetActive(true);
  blocks_.push_back(&copy);
}

// ---- from elsewhere

void HelpOpenButton::OnClick(int page) {
  const auto mode = static_cast<SimpleTutorialManager::Mode>(m_SimpleTutorial);
  if (mode < SimpleTutorialManager::Mode::MAX) SimpleTutorialManager::Show(mode);
  else HelpWindowManager::Instance().Open(page);
}

}  // namespace game
