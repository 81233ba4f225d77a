#pragma once
// A grid for lists of any length: a few cells are alive, and show other items as the list scrolls.
//
//   grid->Reset();
//   grid->Init([](const auto& cell) { Fill(*cell.mViewObject, cell.mDataObject.As<Club>()); });
//   for (auto& club : clubs) {
//     if (grid->IsPanelLimitOver()) grid->AddDataObject(&club);
//     else grid->AddPanel(MakeCell(club), &club);
//   }
//
// Rows above and below the cells are blank: the grid's own margins stand in for them.
#include <functional>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/object.h"
#include "game/ui/widgets/data_object.h"

namespace engine { class GridGroup; }

namespace game {

class ScrollGridViewControlReuseObject : public engine::Component {
 public:
  struct CellObject {
    engine::Ref<engine::GameObject> mViewObject;
    DataObject mDataObject;   // what it shows now; none: show nothing
  };
  using UpdateDataCallback = engine::Callback<void(const CellObject&)>;

  void Init(UpdateDataCallback refill);
  bool IsPanelLimitOver() const { return int(m_viewObjectList.size()) >= e_limitCount; }
  void AddPanel(engine::GameObject* cell, const DataObject& item);   // a filled cell, which is the list's from here on
  void AddDataObject(const DataObject& item);                        // one that waits for a cell

  void DeleteDataObject(const DataObject& item);
  void DeletePanel(const CellObject& panel, bool force);   // its item goes; with `force` the cell too
  bool ChangePlayer(int index, const DataObject& item);    // shown from the next time that a cell takes it up
  DataObject GetDataObject(int index) const;
  int GetDataObjectIndex(const DataObject& item) const;    // -1: it is not in the list
  engine::GameObject* GetScrollPanel(int index) const;     // by its place among the cells

  void Reset();           // an empty list, which wants an Init
  void ResetPosition();   // to the list's beginning

  int mLength() const { return m_dataObjectList.size(); }
  const std::vector<DataObject>& mFullList() const { return m_dataObjectList; }
  const std::vector<CellObject>& mViewObjectList() const { return m_viewObjectList; }
  bool mInitialized() const { return m_initialized; }
  engine::GameObject* mRectTransform() const { return e_contentPanel.Get(); }
  engine::GridGroup* mLayout() const;
  float mItemScale() const;            // from one row to the next
  float m_anchoredPosition() const;    // of the content; falls while the list scrolls on

  engine::Ref<engine::GameObject> e_contentPanel;   // with a GridGroup; sits below the ScrollView's viewport
  bool e_vertical = true;
  int e_limitCount = 0;                             // as many cells as the view has room for, and two rows more
  void Describe(engine::Fields& fields) override;

 protected:
  void OnLateFrame() override;
  void OnDestroy() override;
  // Calls `fill` for each cell with the item that belongs there, also when it shows that already.
  void RefillCells(const std::function<void(engine::GameObject& cell, const DataObject& item)>& fill);
  std::vector<DataObject> m_dataObjectList;
  std::vector<CellObject> m_viewObjectList;   // cell i shows item m_currentItemNo + i

 private:
  int Columns() const;
  int Rows(int items) const { return (items + Columns() - 1) / Columns(); }
  int LastFirstRow() const { return Rows(std::max(0, mLength() - int(m_viewObjectList.size()))); }
  void Follow(float position);
  void ShowFrom(int row);
  void TurnCells(int way);
  void Fit();
  void SetContentLength(float length);

  UpdateDataCallback m_updateDataCallback;
  int m_currentItemNo = 0, m_topOffset = 0, m_bottomOffset = 0;
  float m_diffPreFramePosition = 0;
  bool m_initialized = false, m_update = false;
};

}  // namespace game
