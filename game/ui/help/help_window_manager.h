#pragma once
// The help: seven subjects, lists of pages, and pages with text and pictures.
//
//   HelpWindowManager::Instance().Open(HelpDefine::HelpID::TEAM);   // NONE: the subjects
//
// One window at a time. It reads its tables when it opens and lets go of them when it closes.
#include <functional>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/event.h"
#include "engine/core/object.h"
#include "game/data/tables/guide_tables.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class HelpDescriptionPresenter;
class HelpSubListPresenter;
class SwitcherBehaviour;

class HelpWindowManager : public engine::Component {
 public:
  using HelpID = HelpDefine::HelpID;
  static constexpr const char *TAG_TOP = "TOP", *TAG_SUB_MENU = "SUB", *TAG_DESCRIPTION = "DESCRIPTION";
  static HelpWindowManager& Instance();   // made on first use, and again after it was closed
  static bool IsExistInstance() { return static_cast<bool>(m_instance); }

  void Open(HelpID id) { Open(static_cast<int>(id)); }
  void Open(int id);                      // an unknown page opens the subjects
  void ShowTop();
  void ShowHelp(int id, const std::string& title, bool isBack);   // isBack: the present page isn't gone back to
  void ShowHelp(int id);                  // as a press on it does
  void OnClickBack();
  void Close();
  static void CloseOpen();                // whoever leads the player elsewhere; none need be open
  using PageListener = engine::Callback<void(HelpID subject)>;
  void OnUpdatePageAsObservable(PageListener listener);   // told at once of the present one

  engine::Ref<engine::Text> e_title, e_question;   // e_question: above the subjects
  engine::Ref<SwitcherBehaviour> e_helpSwitcher;
  engine::Ref<HelpSubListPresenter> e_subList;
  engine::Ref<HelpDescriptionPresenter> e_description;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;
  static inline engine::Ref<HelpWindowManager> m_instance;
  std::vector<int> m_backIds;
  int m_currentId = 1;                    // -1: the subjects
  HelpID subject_ = HelpID::NONE;
  std::vector<PageListener> m_onUpdatePage;
};

// The seven subjects, as cells or as icons at the side. The one in view is marked.
class HelpTopPresenter : public engine::Component {
 public:
  void onClickIcon(int category);
  void focus(HelpDefine::HelpID category);
  // Both in the order of the subjects' ids, and neither has to be there.
  std::vector<engine::Ref<SwitcherBehaviour>> m_tabSwitchers;
  std::vector<engine::Ref<engine::Text>> m_names;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

// A row of the list.
class HelpItem : public engine::Component {
 public:
  void SetTitle(const std::string& title);
  void OnClick();
  int id = 0;
  engine::Ref<engine::Text> e_title;
  void Describe(engine::Fields& fields) override;
};
class HelpSubListPresenter : public engine::Component {
 public:
  void Setup(const std::vector<MasterRow<HelpMenuData>>& pages);
  engine::Ref<HelpItem> e_item;   // what each row is a copy of
  engine::Ref<engine::ScrollView> e_scroll;
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<engine::Ref<HelpItem>> m_helpItems;   // those that aren't needed are hidden
};

// A page: texts, pictures and gaps, one below the other. Without any, what was there stays.
class HelpDescriptionPresenter : public engine::Component {
 public:
  void ShowHelpText(int menu_id);
  void ShowWords(const std::string& words);   // a page of one text
  engine::Ref<engine::GameObject> e_text, e_image, e_blank;   // what each block is a copy of
  engine::Ref<engine::ScrollView> e_scroll;
  void Describe(engine::Fields& fields) override;

 private:
  void Clear();
  void AddBlock(const HelpTextData& block);
  void AddWords(const std::string& words);
  void Add(const engine::GameObject& original, const std::function<void(engine::GameObject&)>& fill);
  std::vector<engine::Ref<engine::GameObject>> blocks_;
};

// Opens the help at a page, or shows a guide once more.
class HelpOpenButton : public engine::Component {
 public:
  int m_SimpleTutorial = 9;       // a SimpleTutorialManager::Mode; MAX: none
  void OnClick(int page);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
