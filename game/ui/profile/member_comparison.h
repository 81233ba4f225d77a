#pragma once
// Two footballers side by side while one of them is dragged over the other: what the exchange would bring. Neither
// changes by it: both windows look at copies.
//
//   comparison->OpenBaseWindow(*dragged);          // a card begins to move
//   comparison->OpendNextWindow(*below, false);    // it has rested on another one
//   comparison->CloseNextWindow();                 // it has left that
//   comparison->CloseWindow();                     // it has landed
#include <memory>
#include <string>
#include <vector>

#include "game/ui/switcher/switcher.h"

namespace engine { class Text; }

namespace game {

class Player;

// One of them: name, rarity, position, strength and skills.
class ChangeMemberParam : public engine::Component {
 public:
  engine::Ref<engine::Text> mName, e_totalText;
  engine::Ref<engine::GameObject> e_rarityIcon, ePosition;
  std::vector<engine::Ref<engine::Text>> e_skillText;   // the last one for his habit
  void SetPlayerParams(const Player& player);
  int Total() const { return total_; }                  // with what his place adds
  void Describe(engine::Fields& fields) override;

 private:
  int total_ = 0;
};

// The one who would come in, with an arrow.
class ChangeTargetMemberParam : public ChangeMemberParam {
 public:
  static constexpr const char *UP_TAG = "Up", *DOWN_TAG = "Down", *EQUAL_TAG = "Equal";
  engine::Ref<SwitcherBehaviour> e_arrowSwitcher;
  void ChangeArrow(int difference);
  void Describe(engine::Fields& fields) override;
};

class MemberComparisonUiPresenter : public engine::Component {
 public:
  engine::Ref<ChangeMemberParam> eOldPlayerWindow;
  engine::Ref<ChangeTargetMemberParam> eNextPlayerWindow;
  void OpenBaseWindow(const Player& dragged);
  void OpendNextWindow(const Player& target, bool is_role_panel);   // keepers meet field players for roles alone
  void CloseNextWindow();
  void CloseWindow();
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override { CloseWindow(); }
  std::shared_ptr<Player> dragged_;                     // as he is where he stands
};

}  // namespace game
