#pragma once
// What stands around the pitch: on the left what is chosen for the side, on the right one of three panels with everybody
// and everything else. Of opponents there is less to see.
#include <functional>
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "game/scenes/formation/formation_menu.h"

namespace engine { class Text; }

namespace game {

class EnemyInfo;
class Team;
class UiButton;

// A button that says what is chosen, and what kind of choice that is.
class SideButton : public engine::Component {
 public:
  void Show(const std::string& choice) const;
  void Choose(bool on) const { chosen->SetActive(on); }   // its panel is the one that is shown
  void Refuse(const std::string& reason_key) const;       // can't be pressed; without one it can
  engine::Ref<engine::Text> value, what;
  engine::Ref<engine::GameObject> chosen, icon, lock;     // `lock`: in the icon's place while it can't be pressed
  engine::Ref<UiButton> button;
  void Describe(engine::Fields& fields) override;
};

class TacticalManager : public engine::Component {
 public:
  enum Button { Deck, FormationButton, Tactics, SetPieces, Captain, Oppose };
  enum Page { Everybody, Roles, Decks };

  void Init(FormationMenu::Type type, bool has_match);
  void SetTeam(const Team& team);
  void ShowPage(int page);                   // the one that is shown already gives way to everybody
  void ChangeEnemyWindow(bool on);           // looks at the opponents, or not
  void SetDisp(bool left, bool right);       // all of it but the pitch
  void ShowReserves(bool tall);              // in place of the bench, too
  static bool IsDeckLocked(FormationMenu::Type type);

  // What its buttons call.
  void OnClickPage(int page);
  void OnClickReserveBtn();

  std::vector<engine::Ref<SideButton>> buttons;            // by Button
  std::vector<engine::Ref<engine::GameObject>> pages;      // by Page
  engine::Ref<engine::GameObject> left, right, own_team, e_bench, e_reserves, e_reserveArrow, e_sort;
  engine::Ref<EnemyInfo> e_EnemyPanel;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowDeck();
  FormationMenu::Type m_editType = FormationMenu::Type::EDIT;
  int page_ = Everybody;
  bool has_match_ = false, has_reserves_ = true, is_enemy_ = false, is_tall_ = false;
};

}  // namespace game
