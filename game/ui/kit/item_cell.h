#pragma once
// A thing with its picture and number: a cell of a list (Kit/ItemCell), or a prize (Kit/Prize).
//
//   cell->Show(stack.item_id, stack.num);
#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class AssetLoadingIcon;

class ItemCell : public engine::Component {
 public:
  void Show(int item_id, int64_t count);   // a count below 0 is not shown
  void Select(bool on);                    // of a prize: it has been taken

  engine::Ref<engine::GameObject> picture, ring;   // all may lack but the picture
  engine::Ref<engine::Text> name_text, count;
  engine::Ref<AssetLoadingIcon> loading;   // in place of a picture that this phone lacks
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
