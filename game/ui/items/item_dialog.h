#pragma once
// All about one stack: what the thing is good for, and one thing to do with it. How many are sold or given, the player
// chooses here. Whoever asks does the rest:
//
//   auto chosen = co_await ItemDialog::Ask(ItemDialog::ButtonType::SellClose, stack);
//   if (chosen && chosen->result == ItemDialog::Result::Sell) Sell(stack, chosen->count);
#include <array>
#include <optional>
#include <string>

#include "game/models/item_stack.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class Button; class InputField; class Text; }

namespace game {

class ButtonItem;

class ItemDialog : public Dialog {
 public:
  enum class ButtonType { SystemNotSet = -1, UseClose, SellClose, PresentClose = 3, Close = 6 };
  enum class Result { Use, Sell, Present = 3, Close = 6 };
  static constexpr int INIT_INPUT_NUM = 1;

  static ItemDialog& CallItemUseSell(ButtonType type, const ItemStack& stack, Callback callback);
  struct Chosen {
    Result result = Result::Close;
    int count = INIT_INPUT_NUM;
    int64_t total = 0;   // what a sale brings
  };
  static engine::Task<std::optional<Chosen>> Ask(ButtonType type, ItemStack stack);   // none: it went by itself

  int GetInputValue() const { return mInputNumber; }
  int64_t GetTotalSell() const;

  void OnButtonClickUse() { End(Result::Use); }
  void OnButtonClickSell() { End(Result::Sell); }
  void OnButtonClickPresent() { End(Result::Present); }
  void OnButtonClickClose() { End(Result::Close); }
  void OnButtonClickLeft() { Count(-1); }
  void OnButtonClickRight() { Count(1); }
  void InputEndEdit();

  engine::Ref<engine::Text> eTitleText, eMessageItemText;
  engine::Ref<ButtonItem> eButtonItem;
  std::vector<engine::Ref<engine::Text>> labels, numbers;   // of four lines; those without a label are hidden
  engine::Ref<engine::GameObject> eButtonUse, eButtonSell, eButtonPresent, count;   // count: field, minus and plus
  engine::Ref<engine::InputField> eInputField;              // the last three may lack where nothing is counted
  engine::Ref<engine::Button> eButtonLeft, eButtonRight;
  void Describe(engine::Fields& fields) override;

 protected:
  void OnFrame() override;

 private:
  struct Line {
    std::string label;
    int64_t number = 0;
  };
  using Lines = std::array<Line, 4>;
  void SetParameterUserItem(ButtonType type, const ItemStack& stack);
  void SetButtonTypeProcess();
  bool IsPossible() const;
  const char* Title() const;
  int Held() const;          // with the piece that is worn
  Lines Find() const;
  Lines FindSale() const;
  void Refresh();
  void Count(int by);
  void SetCount(int count);
  void End(Result result);

  ButtonType m_buttonType = ButtonType::SystemNotSet;
  ItemStack mItemStack;
  int mInputNumber = INIT_INPUT_NUM;
  bool has_ended_ = false;
};

}  // namespace game
