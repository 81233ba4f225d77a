#pragma once
// A grid with one object per item, for short lists.
//
//   grid->Reset();
//   for (auto& formation : formations) Show(grid->AddObjectFromTemplate(*item), formation);
#include <vector>

#include "engine/core/object.h"

namespace game {

class ScrollGridViewControl : public engine::Component {
 public:
  void Reset();
  engine::GameObject& AddObjectFromTemplate(const engine::GameObject& made_from);
  void SetInitPosition(int row);   // this row stands at the top, as far as the content allows

  engine::Ref<engine::GameObject> eContentPanel;   // of a ScrollView; with a GridGroup, and as high as that wants
  void Describe(engine::Fields& fields) override;

 private:
  std::vector<engine::Ref<engine::GameObject>> m_objectList;
};

}  // namespace game
