#pragma once
// A list on the object of a ScrollView that places its items by itself, knows which one is in the middle while it
// glides, and can bring that one into place.
#include <vector>

#include "engine/core/object.h"

namespace engine { class ScrollView; }

namespace game {

class ScrollViewControl : public engine::Component {
 public:
  void AddObject(engine::GameObject& object);
  engine::GameObject& AddObjectFromTemplate(const engine::GameObject& made_from);
  void DeleteObject(engine::GameObject& object);   // those after it move up
  void ClearList();

  int Count() const { return objectList.size(); }
  engine::GameObject* GetItemObject(int index) const;
  int GetCenterItemNo() const { return centerItemNo; }
  engine::GameObject* GetCenterItemObject() const { return centerItemObj.Get(); }
  float GetTotalHeight() const;                    // how far it can scroll

  int ContentsNum = 10;                            // sample objects at the start
  int eContetsColum = 1;
  engine::Ref<engine::GameObject> Content, ContentsTemplate;
  bool AddHeaderFooter = false;                    // one item's height stays free before the first and after the last
  bool ObjectSizeScroll = false;                   // a glide ends with an item in place
  bool ScrollAreaAutoScale = false;                // the content is at least as high as the view
  float minVelocity = 0.02f, minVelocitySizeScroll = 10;   // units per second
  void Describe(engine::Fields& fields) override;

 private:
  static constexpr int autoAddNum = 20;            // frames that an item takes into place, and one more
  void OnCreate() override;
  void OnFrame() override;
  void Place(int index);
  void FitContent();
  void FindCenter(const engine::ScrollView& view);
  void StartSnap(const engine::ScrollView& view);
  void Snap(engine::ScrollView& view);
  float CenterOffset() const { return oneObjectHeight * (AddHeaderFooter ? centerItemNo : centerItemNo - 1); }

  std::vector<engine::Ref<engine::GameObject>> objectList;
  engine::Ref<engine::GameObject> centerItemObj;
  int centerItemNo = 0, autoAddCnt = 0;
  float oneObjectHeight = 0, autoAddScroll = 0;
  bool sizeScrollFlg = false;
};

// On an item: its buttons add another one, or take it away.
class ScrollObject : public engine::Component {
 public:
  engine::Ref<engine::GameObject> AddTemplate;
  void AddObject();
  void DeleteObject();
  void Describe(engine::Fields& fields) override;

 private:
  ScrollViewControl* Control() const;
};

}  // namespace game
