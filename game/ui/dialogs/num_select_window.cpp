#include "game/ui/dialogs/num_select_window.h"

#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"

namespace game {

COMPONENT(NumSelectWindow, engine::Component, eContentTrans, eShowCellNum, eCellSpacing, eToggles, eCellTexts,
          e_scrollRect, OnScrollValueChanged)

void NumSelectWindow::OnCreate() {
  for (size_t i = 0; i < eToggles.size(); ++i)
    eToggles[i]->changed.Add(this, [this, i](const engine::Argument& on) {
      if (on.number != 0) OnClickToggle(eCellTexts[i]->text);
    });
}

bool NumSelectWindow::init(int startNum, int endNum, int currNum) {
  int pool = eToggles.size();
  if (pool < eShowCellNum || currNum < startNum || currNum > endNum) return false;
  m_startNum = startNum;
  m_endNum = endNum;
  m_currSelNum = currNum;
  int count = endNum - startNum + 1;
  m_availCellNum = std::min(pool, count);
  m_cellHeight = eToggles[0]->object().RectSize().y + eCellSpacing;
  m_cells.clear();
  for (size_t i = 0; i < eToggles.size(); ++i) {
    eToggles[i]->object().SetActive(i < m_availCellNum);
    if (i < m_availCellNum) m_cells.push_back(i);
  }

  int top = std::clamp(currNum - startNum, 0, std::max(0, count - eShowCellNum));
  eContentTrans->SetSize({eContentTrans->placement().size.x, m_cellHeight * count});
  eContentTrans->SetPosition({eContentTrans->placement().position.x, m_cellHeight * top});
  if (e_scrollRect) e_scrollRect->StopMovement();
  first_ = -static_cast<int>(m_availCellNum);   // nothing that could be kept
  OnScrollValueChanged();
  return true;
}

// As many spare cells above the window as below it, but none beyond the range.
void NumSelectWindow::OnScrollValueChanged() {
  if (m_cells.empty()) return;
  int cells = m_availCellNum, spare = std::max(0, cells - eShowCellNum) / 2;
  int top = std::floor(eContentTrans->placement().position.y / m_cellHeight);
  ShowFrom(std::clamp(top - spare, 0, m_endNum - m_startNum + 1 - cells));
}

void NumSelectWindow::ShowFrom(int first) {
  int cells = m_availCellNum, way = first - first_;
  if (way == 0) return;
  first_ = first;
  for (int i = 0; i < std::min(std::abs(way), cells); ++i) {
    if (way > 0) {
      m_cells.push_back(m_cells.front());
      m_cells.pop_front();
    } else {
      m_cells.push_front(m_cells.back());
      m_cells.pop_back();
    }
  }
  int moved = std::min(std::abs(way), cells);
  for (int i = 0; i < moved; ++i) {
    int place = way > 0 ? cells - moved + i : i;
    ShowCell(m_cells[place], first + place);
  }
  UpdateToggle();
}
void NumSelectWindow::ShowCell(size_t cell, int place) {
  engine::GameObject& object = eToggles[cell]->object();
  object.SetPosition({object.placement().position.x, -m_cellHeight * place});
  eCellTexts[cell]->SetText(std::to_string(m_startNum + place));
}

// The picked number can't be tapped again.
void NumSelectWindow::UpdateToggle() {
  m_isToggleUpdating = true;
  std::string picked = std::to_string(m_currSelNum);
  for (size_t cell : m_cells) {
    bool is_picked = eCellTexts[cell]->text == picked;
    eToggles[cell]->Set(is_picked);
    eToggles[cell]->SetInteractable(!is_picked);
  }
  m_isToggleUpdating = false;
}
void NumSelectWindow::OnClickToggle(const std::string& text) {
  if (m_isToggleUpdating || text == std::to_string(m_currSelNum)) return;
  m_currSelNum = std::stoi(text);
  UpdateToggle();
  mOnNumValueChange(m_currSelNum);
}

}  // namespace game
