#pragma once
// What the club has of a kind, in a grid of panels: the squad's tabs for kits, emblems and items. One of them is chosen;
// what that means, each manager says for itself.
//
// A grid fills itself when it is shown, and anew when the bag has changed.
#include <vector>

#include "game/data/tables/item_tables.h"
#include "game/models/item_stack.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Text; class Toggle; }

namespace game {

struct InventoryItem {
  ItemStack stack;
  MasterRow<ItemData> row;
  bool IsSelecting = false;   // chosen, or tried on
  bool IsSelected = false;    // worn by the club
};

class InventoryItemPanel : public engine::Component, public IRecyclableView<InventoryItem> {
 public:
  static constexpr int MaxViewCount = 999;
  void Setup(const InventoryItem* item) override;
  void OnClick_Panel();
  int ItemId() const { return item_; }
  engine::Ref<engine::GameObject> eTelop, keeper;   // marks: worn now; a keeper's
  bool has_count = false;
  void Describe(engine::Fields& fields) override;

 private:
  int item_ = 0;
};

class InventoryPanelManagerBase : public engine::Component {
 public:
  void MakeItemPanel(const std::vector<ItemStack>& stacks);   // in place of all that were there
  void Choose(int item_id);                                   // its panel was tapped

  engine::Ref<ScrollGridViewControlReuseObject> list;
  engine::Ref<InventoryItemPanel> cell;                       // is copied
  engine::Ref<engine::GameObject> none;                       // shown while there is nothing
  void Describe(engine::Fields& fields) override;

 protected:
  void OnEnable() override;
  virtual void Initialize() {}                                // before the first list
  virtual bool IsListed(const ItemData&) const { return true; }
  virtual void Tap(InventoryItem&) {}
  virtual void Mark(InventoryItem&) const {}                  // whether it is chosen, and worn
  virtual void Listed() {}
  void Refresh();                                             // the panels' marks
  void ListAgain();                                           // by IsListed, which has changed
  std::vector<InventoryItem> items_;

 private:
  void FitColumns();
  std::vector<ItemStack> stacks_;
  bool listens_ = false;
};

// Items to look at. Some lead to where they are used.
class ItemPanelManager : public InventoryPanelManagerBase {
 public:
  void OnClickUse();
  void OnClickBag();
  engine::Ref<engine::GameObject> m_contentRoot, m_itemPreviewPanel, m_useItemButton;
  engine::Ref<engine::Text> m_itemNameText, m_hasItemText, m_descriptionText;
  engine::Ref<engine::Toggle> footballers;   // the tab where they drink and learn
  void Describe(engine::Fields& fields) override;

 private:
  bool IsListed(const ItemData& item) const override;
  void Tap(InventoryItem& item) override;
  void Mark(InventoryItem& item) const override;
  void Listed() override;
  void UpdatePreview();
  int chosen_ = 0;
};

}  // namespace game
