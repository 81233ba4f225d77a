#pragma once
// Fills a pooled grid from a list of one type, with cells that know how to show it.
//
//   class ClubRow : public engine::Component, public IRecyclableView<Club> { ... };
//   RecycleScrollViewController<ClubRow, Club> list(*scroll, *row_template);
//   list.Setup(clubs);
#include "game/ui/widgets/scroll/scroll_grid_view_control_reuse_object.h"

namespace game {

template <class Item> class IRecyclableView {
 public:
  virtual void Setup(const Item* item) = 0;   // none: show nothing
 protected:
  ~IRecyclableView() = default;
};

template <class View, class Item> class RecycleScrollViewController {
 public:
  RecycleScrollViewController(ScrollGridViewControlReuseObject& scroll, View& cell)
      : m_scroll(&scroll), template_(&cell) {}

  // The items, a range of them or of pointers to them, must outlive the list. Shared ones are kept alive by it.
  template <class Items> void Setup(const Items& items) {
    m_scroll->Reset();
    m_scroll->Init([](const auto& cell) {
      if (auto* view = cell.mViewObject->template Get<View>()) view->Setup(cell.mDataObject.template As<Item>());
    });
    for (auto& item : items) Add(Wrap(item));
  }

 private:
  static DataObject Wrap(const Item& item) { return &item; }
  static DataObject Wrap(const Item* item) { return item; }
  static DataObject Wrap(const std::shared_ptr<Item>& item) { return item; }
  static DataObject Wrap(const std::shared_ptr<const Item>& item) { return item; }
  void Add(const DataObject& item) {
    if (m_scroll->IsPanelLimitOver()) return m_scroll->AddDataObject(item);
    engine::GameObject& cell = template_->object().Clone(m_scroll->mRectTransform());
    cell.template Get<View>()->Setup(item.As<Item>());
    m_scroll->AddPanel(&cell, item);
    cell.SetActive(true);
  }
  engine::Ref<ScrollGridViewControlReuseObject> m_scroll;
  engine::Ref<View> template_;
};

}  // namespace game
