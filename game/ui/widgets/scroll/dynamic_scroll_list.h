#pragma once
// A line of equally long items in a scroll view, with an end or going round for ever. A few objects are alive and are
// filled by a controller on the same object, the view's content.
//
//   <DynamicScrollList eScrollItemBase="Item" eMoveType="INFINITE"/> <TopBannerScrollController/>
//   list->Create({banners.begin(), banners.end()}, 0);   // pointers to them
#include <list>
#include <vector>

#include "engine/core/object.h"
#include "game/ui/widgets/data_object.h"

namespace engine { class ScrollView; }

namespace game {

class DynamicScrollItemController : public engine::Component {
 public:
  // False when it keeps the contents that it has, as when these are of the wrong kind.
  virtual bool GetItemContent(const std::vector<DataObject>& contents) = 0;
  virtual void OnUpdateItem(int index, engine::GameObject& item) = 0;   // fills the object
  virtual int GetStartItemNoForUncreatedList() { return 0; }            // where a list with its old contents stands
};

class DynamicScrollList : public engine::Component {
 public:
  enum class Direction { VERTICAL, HORIZONTAL };
  enum class MoveType { LIMITED, INFINITE, UNLIMITED };   // ends; goes round; goes on, with nothing beyond the items

  void Create(const std::vector<DataObject>& contents, int start);   // the item that stands at the view's edge
  void Slide(const engine::GameObject& pivot);                       // moves those after an item whose size has changed
  void Clear();

  using Items = std::list<engine::Ref<engine::GameObject>>;
  const Items& ScrollItemList() const { return m_scrollItemList; }   // in the order they are seen
  bool IsLockScroll() const { return m_isScrollLock; }
  void SetLockScroll(bool locked) { m_isScrollLock = locked; }       // items stay where they are

  engine::Ref<engine::GameObject> eScrollItemBase;   // copied for each item object
  Direction eDirection = Direction::VERTICAL;
  MoveType eMoveType = MoveType::LIMITED;
  int eDiffItemSizeRate = 2;                         // how many items may pass the edge before they are used again
  int eScrollItemCount = 6;                          // the most objects
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void OnLateFrame() override;
  bool Sideways() const { return eDirection == Direction::HORIZONTAL; }
  float Along(engine::Vec2 size) const { return Sideways() ? size.x : size.y; }
  float Position() const;
  void Build(int start);
  int PutContent(int start);   // and the view; the index of the first object
  void Put(engine::GameObject& item, int index);
  void Show(engine::GameObject& item, int index);
  void Scroll();
  void TurnOn(bool show);
  void TurnBack(bool show);

  Items m_scrollItemList;
  engine::Ref<engine::ScrollView> m_scrollRect;
  engine::Ref<DynamicScrollItemController> m_scrollItemController;
  int m_updateItemCount = 0, m_currUpdateItemNo = 0;   // of the items; of the first object
  float m_scrollItemSize = 0, m_diffPosition = 0;
  bool m_isScrollLock = false;
};

}  // namespace game
