#pragma once
// The assistant hands something over: her words, and a row of things that slide in, five at a time.
//
//   SecretaryWindow::Open(title, message, SecretaryWindow::ButtonType::OK, awards, {this, [this] { GoOn(); }});
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "game/data/award_item.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class Text; }

namespace game {

class SecretaryWindow : public Dialog {
 public:
  enum class ButtonType { SYSTEM_NOT_SET = -1, OK, TOUCH, KIND };   // TOUCH: a touch anywhere leads on, without a button
  using Awards = std::vector<AwardItem>;
  static SecretaryWindow& Open(const std::string& title, const std::string& message, ButtonType type,
                               const Awards& awards, Dialog::Callback callback);

  void SetTitle(const std::string& title);
  void SetMessage(const std::string& message);   // after the awards; SecretaryManager::CODE_NEW_PAGE parts its pages
  void SetAwardItemData(const Awards& awards);
  void StartAnimation();
  void SetCallback(engine::Callback<void()> callback) { m_callback = std::move(callback); }   // in place of the end
  void SetButtonType(ButtonType type) { m_buttonType = type; }
  // The next page; then the next things, which must have come before one can go on; then the end. A touch brings them at once.
  void OnButtonClick();

  engine::Ref<engine::Text> eTitleText, eSecretaryText, eSecretaryTextItem;   // the words without things, and beside them
  engine::Ref<engine::GameObject> eLayoutPanel, e_item, eButton, eDown, frame;   // e_item: what each thing is a copy of
  void Describe(engine::Fields& fields) override;

 private:
  enum class State { NONE, WAIT, ITEM_IN, BUTTON_WAIT, TOUCH_WAIT };
  static constexpr float ITEM_IN_WAIT = 1;   // seconds
  static constexpr size_t ITEM_DRAW_NUM = 5;

  void OnLateFrame() override;
  void LoadItems();
  void ShowItems();
  void Hurry();
  void WaitForPress();
  bool HaveItemsArrived() const;
  void ShowPage(size_t page);
  void FitFrame();

  State m_state = State::NONE;
  float m_waitTime = 0;
  ButtonType m_buttonType = ButtonType::SYSTEM_NOT_SET;
  Awards m_awardDataList;
  std::vector<engine::Ref<engine::GameObject>> m_leagueAnimeDataList;
  std::vector<std::string> m_messages;
  size_t m_page = 0, m_itemOffset = 0;
  engine::Callback<void()> m_callback;
};

}  // namespace game
