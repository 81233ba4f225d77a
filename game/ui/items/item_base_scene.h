#pragma once
// The club's things in a row that scrolls sideways: to use, to sell, or to give away. It is the bag's own screen, and
// the base of the window that gives presents.
#include <vector>

#include "engine/core/step.h"
#include "game/models/item_stack.h"
#include "game/ui/dialogs/dialog.h"
#include "game/ui/items/item_lists.h"

namespace engine { class Text; }

namespace game {

class ButtonItem;
class ScrollGridViewControlReuseObject;
struct SellItem;

class ItemBaseScene : public Dialog {
 public:
  enum class State { None, Network, Ready };
  using DrawType = ItemList;
  void Init();                                       // fetches the bag and shows it
  virtual void OnButtonClick(const ItemStack& stack);   // a cell was tapped
  void OnButtonClickToggle(int draw_type);           // a tab has changed; the bag isn't fetched again
  void OnButtonClickClose();
  virtual void ShowTitle();                                  // of a screen: once it has been entered
  State mState() const { return state_; }
  bool IsFree() const { return state_ == State::Ready && !acting_.running(); }   // nothing is being done with any of it

  engine::Ref<engine::Text> eTitleText, eTextEmpty;  // without a title of its own, the frame's is used
  engine::Ref<engine::GameObject> ePageArrowL, ePageArrowR;
  engine::Ref<ScrollGridViewControlReuseObject> list;
  engine::Ref<ButtonItem> cell;                      // is copied
  std::vector<engine::Ref<engine::GameObject>> eToggle;   // the tabs
  bool mIsDialog = false;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnStart() override;
  void OnFrame() override;
  void OnLateFrame() override;
  virtual const char* Title() const;
  virtual const char* EmptyText() const;
  engine::Task<> Renew(bool keeps_place);            // from the server
  DrawType mDrawType = DrawType::Item;
  engine::Step<> acting_;

 private:
  void SetParam(bool keeps_place);
  void Fade() const;
  engine::Step<> Use(ItemStack stack);
  engine::Step<> Sell(ItemStack stack);
  engine::Step<> SayRetired();
  std::vector<ItemStack> mItems, shown_;
  State state_ = State::None;
};

}  // namespace game
