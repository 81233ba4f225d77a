#pragma once
// The lottery of an item scout: its prizes lie on a strip without an end, which rolls until the one that was won stands in
// the middle.
//
//   lottery->SetupAsync(schedule_id);
//   co_await lottery->RunAsync(won.target_value, won.target_count);
#include <vector>

#include "engine/core/component.h"
#include "engine/motion/ease.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

// One prize: a cell of the strip, or the one that was won.
class ItemLotteryPrizePresenter : public engine::Component {
 public:
  void Setup(int item_id, int count);
  engine::Step<> FlushAsync();                 // it has been won
  int ItemId = 0, ItemCount = 0;

  engine::Ref<engine::Text> m_itemName, m_itemCount;   // m_itemCount may lack: then the name has it
  engine::Ref<engine::GameObject> m_icon;
  engine::Ref<engine::Animator> m_flushAnimator;       // with a state "Flush"; may lack
  void Describe(engine::Fields& fields) override;
};

class ItemLotteryWindowPresenter : public engine::Component {
 public:
  void SetupAsync(int schedule_id);            // in a new order each time
  engine::Step<> RunAsync(int item_id, int count);
  void MakeRoom();                             // around the one in the middle, for a larger card
  float m_rollPosition() const { return position_; }   // how far the strip has moved: at 0 the first prize stands in the middle
  float mOffsetOf(int prize) const;            // where it has to be for that prize

  engine::Ref<ItemLotteryPrizePresenter> prize;   // to be copied; as wide as a place on the strip
  engine::Ref<engine::GameObject> m_contentRoot;
  float m_rollDuration = 3;                    // seconds of the long roll, and of the last few prizes
  int m_rollCount = 5;                         // how often the whole strip passes
  engine::Curve m_startCurve, m_reverbCurve;   // how it begins to roll, and how it comes to rest: from 0 to 1
  void Describe(engine::Fields& fields) override;

 private:
  int FindPrize(int item_id, int count) const;   // -1: it isn't on the strip
  void SetPositions(float position);
  engine::Step<> Roll(float to, engine::Curve curve, float seconds);
  float Width() const;
  std::vector<engine::Ref<ItemLotteryPrizePresenter>> m_items;
  float position_ = 0, room_ = 0;
};

}  // namespace game
