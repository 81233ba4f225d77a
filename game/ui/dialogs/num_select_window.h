#pragma once
// A list of whole numbers, as years or months, of which one is picked. However long it is, it uses a few cells again
// and again: those that leave the window on one side come back on the other.
#include <deque>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine { class ScrollBar; class ScrollView; class Text; class Toggle; }

namespace game {

class NumSelectWindow : public engine::Component {
 public:
  using OnNumValueChange = engine::Callback<void(int number)>;

  // Both ends belong to the range. False, and nothing is laid out, when `currNum` lies outside of it.
  bool init(int startNum, int endNum, int currNum);
  int getSelectNum() const { return m_currSelNum; }
  OnNumValueChange mOnNumValueChange;   // when the player picks another number

  void OnScrollValueChanged();          // the scroll view calls it
  void OnClickToggle(const std::string& text);

  engine::Ref<engine::GameObject> eContentTrans;
  int eShowCellNum = 4;                 // in the window at once
  float eCellSpacing = 12;
  std::vector<engine::Ref<engine::Toggle>> eToggles;   // the cells
  std::vector<engine::Ref<engine::Text>> eCellTexts;
  engine::Ref<engine::ScrollView> e_scrollRect;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void ShowFrom(int first);
  void ShowCell(size_t cell, int place);
  void UpdateToggle();
  int m_startNum = 0, m_endNum = -1, m_currSelNum = 0;
  size_t m_availCellNum = 0;
  int first_ = 0;                       // the place of the first cell in use, counted from the range's start
  std::deque<size_t> m_cells;           // from top to bottom
  float m_cellHeight = 0;
  bool m_isToggleUpdating = false;
};

}  // namespace game
