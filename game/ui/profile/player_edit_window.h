#pragma once
// A footballer's name and the number on his shirt. Names that others couldn't bear are refused.
#include <bitset>
#include <memory>

#include "engine/core/callback.h"
#include "game/ui/profile/footballer_window.h"

namespace engine { class InputField; class Text; }

namespace game {

class Player;

class PlayerEditWindow : public FootballerWindow {
 public:
  // Tells of the footballer when something was saved, and of none when it has closed.
  using Callback = engine::Callback<void(Player* saved)>;
  static PlayerEditWindow& Open(std::shared_ptr<Player> player, Callback callback);

  void OnClickClose() override;
  void InputFieldFootballerNameOnEndEdit() { CheckName(); }   // shows the name as it will be saved, or says what is wrong
  void EndInputFieldUniformNumber();          // brings the number between the first and the last
  void OnClickResetFootballerName() { ResetName(); }
  void OnClickResetUniformNumber();
  void OnClickNumber(int number);
  void OnClickOk() { Save(); }

  static constexpr int kNumbers = 99;

  engine::Ref<engine::Text> eTextNameText, eCannotChangeText, eTextDefaultFootballerName;
  engine::Ref<engine::InputField> eInputFieldFootballerName, eInputFieldUniformNumber;
  engine::Ref<engine::GameObject> can_rename, number, numbers;   // number: what each in the grid is a copy of
  void Describe(engine::Fields& fields) override;

 private:
  void Show();
  void MakeNumbers();
  std::bitset<kNumbers + 1> TakenNumbers() const;   // by the others of the line-up that is being changed
  void SetNumber(const std::string& number);        // none: he wears a plain shirt
  bool MayRename() const;
  bool CheckName();
  engine::Step<> ResetName();
  engine::Step<> Save();
  std::shared_ptr<Player> m_player;
  Callback callback_;
};

}  // namespace game
