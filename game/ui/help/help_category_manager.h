#pragma once
// The help as one list that unfolds, with the page in view beside it. Until a page is chosen it greets; a subject without
// words of its own tells which version of the game this is.
//
//   engine::Create<HelpCategoryManager>("Help/Accordion", parent)->Open(112);   // 0: nothing is unfolded
#include <string>
#include <vector>

#include "engine/core/step.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class HelpDescriptionPresenter;
class HelpToggleButton;
struct HelpMenuData;

class HelpCategoryManager : public engine::Component {
 public:
  void Open(int page);                     // once; unfolds the way to a page and scrolls there
  void UpdateTextView(int page);
  void Select(HelpToggleButton& button);   // of the pages without others below them, one is chosen

  engine::Ref<HelpToggleButton> e_row;     // what each row is a copy of
  engine::Ref<engine::ScrollView> e_list;
  engine::Ref<engine::Text> e_title;
  engine::Ref<HelpDescriptionPresenter> e_page;
  void Describe(engine::Fields& fields) override;

 private:
  void SetupCategorys(int parent, engine::GameObject& place);
  HelpToggleButton* Find(int page) const;
  engine::Step<> GoTo(int page);
  std::vector<engine::Ref<HelpToggleButton>> rows_;
  engine::Ref<HelpToggleButton> selected_;
  bool m_isOpen = false;
};

// A row, and below it those that it unfolds.
class HelpToggleButton : public engine::Component {
 public:
  static constexpr float ARROW_ANIMATION_TIME = 0.083f;
  void Setup(const HelpMenuData& row);
  void OnValueChanged(bool on);
  void OnClick();
  bool HasChildren() const;
  int mHelpID = 0;
  engine::Ref<engine::Text> e_label;
  engine::Ref<engine::GameObject> e_arrow, e_mark, e_collapse;
  void Describe(engine::Fields& fields) override;

 private:
  bool is_on_ = false;
};

}  // namespace game
