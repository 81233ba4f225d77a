#pragma once
// A grid with one object per item, for short lists. Its content is as long as the rows that it has.
#include <vector>

#include "engine/core/object.h"

namespace engine { class GridGroup; }

namespace game {

class ScrollGridViewControl : public engine::Component {
 public:
  void Reset();   // no objects, at the beginning
  void AddObject(engine::GameObject& object);
  void AddObjectFromTemplate(const engine::GameObject& made_from);
  void DeleteObject(engine::GameObject& object);
  void SetInitPosition(int row);   // this row stands at the top, as far as the content allows

  engine::GameObject* GetItemObject(int index) const;
  int mLength() const { return m_objectList.size(); }
  float ItemScale() const;         // from one row to the next
  engine::GridGroup* mLayout() const;
  bool mInitialized() const { return m_initialized; }

  engine::Ref<engine::GameObject> eContentPanel;       // with a GridGroup
  engine::Ref<engine::GameObject> eContentsTemplate;   // copied mContentsNum times at the start
  engine::Ref<engine::GameObject> eScrollBar;          // shown while there is more than fits
  int mContentsNum = 0;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OnFrame() override;
  void MakeFirstObjects();
  bool BeginsRow(int count) const;
  void SetContentHeight(float height);
  float ContentHeight() const;
  std::vector<engine::Ref<engine::GameObject>> m_objectList;
  bool m_initialized = false, m_update = false;
};

}  // namespace game
