#pragma once
// All about one stack: what the thing is good for, and one thing to do with it. How many are sold or given, the player
// chooses here. Whoever asks does the rest:
//
//   auto chosen = co_await ItemDialog::Ask(ItemDialog::ButtonType::SellClose, stack);
//   if (chosen && chosen->result == ItemDialog::Result::Sell) Sell(stack, chosen->count);
//
// The shop offers things in it that the club doesn't have yet: AskForPurchase.
#include <array>
#include <optional>
#include <string>

#include "game/models/item_stack.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class InputField; class Text; }

namespace game {

class ButtonItem;
class UiButton;

class ItemDialog : public Dialog {
 public:
  enum class ButtonType { SystemNotSet = -1, UseClose, SellClose, BuyClose, PresentClose, Close = 6 };
  enum class Result { Use, Sell, Buy, Present, Close = 6 };
  static constexpr int INIT_INPUT_NUM = 1;

  static ItemDialog& CallItemUseSell(ButtonType type, const ItemStack& stack, Callback callback);
  struct Chosen {
    Result result = Result::Close;
    int count = INIT_INPUT_NUM;
    int64_t total = 0;   // what a sale brings
  };
  static engine::Task<std::optional<Chosen>> Ask(ButtonType type, ItemStack stack);   // none: it went by itself
  struct Purchase {
    std::string title, name, words, button;
    int payment = 0, price = 0;   // the item, or the kind of money, and how many of it each costs
    // Why it can't be had now, with a picture: what there is too little of, or else a sprite. Then the button lacks.
    std::string refusal;
    int missing = 0;
    std::string sign;
  };
  // The stack: what it is, and how many can be had at most.
  static engine::Task<std::optional<Chosen>> AskForPurchase(ItemStack stack, Purchase purchase);

  int GetInputValue() const { return mInputNumber; }
  int64_t GetTotalSell() const;

  void OnButtonClickUse() { End(Result::Use); }
  void OnButtonClickSell() { End(Result::Sell); }
  void OnButtonClickBuy() { End(Result::Buy); }
  void OnButtonClickPresent() { End(Result::Present); }
  void OnButtonClickClose() { End(Result::Close); }
  void OnButtonClickLeft() { Count(-1); }
  void OnButtonClickRight() { Count(1); }
  void InputEndEdit();

  engine::Ref<engine::Text> eTitleText, eMessageItemText;
  engine::Ref<ButtonItem> eButtonItem;
  std::vector<engine::Ref<engine::Text>> labels, numbers;   // of four lines; those without a label are hidden
  engine::Ref<engine::GameObject> eButtonUse, eButtonSell, eButtonPresent, eButtonBuy, count;   // count: field, minus and plus
  engine::Ref<engine::InputField> eInputField;              // all that follows may lack where nothing is counted
  engine::Ref<UiButton> eButtonLeft, eButtonRight;
  engine::Ref<engine::GameObject> refusal, missing, sign;   // in place of the count
  engine::Ref<engine::Text> refusal_text, buy_text;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnFrame() override;

 private:
  struct Line {
    std::string label;
    int64_t number = 0;
  };
  using Lines = std::array<Line, 4>;
  static ItemDialog& Open(ButtonType type, const ItemStack& stack, const Purchase& purchase, Callback callback);
  static engine::Task<std::optional<Chosen>> AskWith(ButtonType type, ItemStack stack, Purchase purchase);
  void SetParameterUserItem(ButtonType type, const ItemStack& stack);
  void ShowPurchase();
  void SetButtonTypeProcess();
  bool IsPossible() const;
  const char* Title() const;
  int Held() const;          // with the piece that is worn
  Lines Find() const;
  Lines FindSale() const;
  Lines FindPurchase() const;
  void Refresh();
  void Count(int by);
  void SetCount(int count);
  void End(Result result);

  ButtonType m_buttonType = ButtonType::SystemNotSet;
  ItemStack mItemStack;
  Purchase purchase_;
  int mInputNumber = INIT_INPUT_NUM;
  bool has_ended_ = false;
};

}  // namespace game
