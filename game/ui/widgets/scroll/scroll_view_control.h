#pragma once
// A short list: on the object of a ScrollView, with one object for each entry. What places them is up to its content.
//
//   list->ClearList();
//   for (auto& club : clubs) list->AddObjectFromTemplate(*row).Show(club);
#include <vector>

#include "engine/core/object.h"

namespace game {

class ScrollViewControl : public engine::Component {
 public:
  void ClearList();   // back to the beginning
  engine::GameObject& AddObjectFromTemplate(const engine::GameObject& made_from);
  template <class Row> Row& AddObjectFromTemplate(const Row& row) { return *AddObjectFromTemplate(row.object()).template Get<Row>(); }
  void DeleteObject(engine::GameObject& object);

  int Count() const { return objectList.size(); }
  engine::GameObject* GetItemObject(int index) const;   // none beyond the ends
  int GetCenterItemNo() const;                          // of the one in the middle of the view; -1: the list is empty

  bool ObjectSizeScroll = false;                        // a glide ends with one in the middle
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  std::vector<engine::Ref<engine::GameObject>> objectList;
};

// On an entry: its buttons add another one, or take it away.
class ScrollObject : public engine::Component {
 public:
  engine::Ref<engine::GameObject> AddTemplate;
  void AddObject();
  void DeleteObject();
  void Describe(engine::Fields& fields) override;
};

// With a GridGroup.
class ScrollGridViewControl : public ScrollViewControl {
 public:
  void SetInitPosition(int row);   // this row stands at the top, as far as the content allows
  void Describe(engine::Fields& fields) override;
};

// At the ends of a list that scrolls sideways: each is there while there is more on its side.
void ShowArrows(const engine::GameObject& view, const engine::GameObject& content, engine::GameObject& left,
                engine::GameObject& right);

}  // namespace game
