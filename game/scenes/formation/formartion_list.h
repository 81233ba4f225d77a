#pragma once
// The window beside the pitch where a formation is chosen. Each choice is tried at once on the pitch; notes tell what it
// is good for, and stay away for whoever has switched them off.
//
//   list->on_choose = {this, [this](int index) { ChangeFormation(index, true); }};
//   list->Open(team);
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/object.h"
#include "engine/motion/tween.h"

namespace engine { class Text; }

namespace game {

class FormartionListItem;
class ScrollGridViewControl;
class SlideToggle;
class Team;

// A panel that slides out of sight.
class FormationToastUiPresenter : public engine::Component {
 public:
  void ShowUi(bool animated) { Slide({}, animated); }
  void HideUi(bool animated) { Slide({0, e_moveValue * e_direction, 0}, animated); }
  float e_moveValue = 0, e_direction = -1;   // how far, and upwards or downwards
  double e_moveTime = 0.4;                   // seconds
  void Describe(engine::Fields& fields) override;

 private:
  void Slide(const engine::Vec3& to, bool animated);
  engine::Tween slide_;
};

class FormartionList : public engine::Component {
 public:
  engine::Callback<void(int formation_index)> on_choose;
  engine::Callback<void()> on_close;
  void Open(const Team& team);
  bool IsOpen() const { return object().active_self(); }
  void QuitFormationList();
  void UpdateFormartionList(const Team& team);   // anew, as after a change of decks
  void ShowChoice(const Team& team);             // the formation that it has now

  void OnClickItem(int index);                   // what the items call
  void OnClickClose();
  void OnExplainToggle();

  engine::Ref<ScrollGridViewControl> eScrollViewControl;
  engine::Ref<FormartionListItem> item;          // what each is a copy of; hidden
  engine::Ref<engine::Text> eFormationText, eFormationExplainBtnText, e_formationLabel, e_context;
  engine::Ref<SlideToggle> eExplainToggle;
  engine::Ref<FormationToastUiPresenter> e_explainWindow;
  void Describe(engine::Fields& fields) override;

 private:
  void ShowNotes(bool on, bool animated);
  std::vector<engine::Ref<FormartionListItem>> items_;
  bool is_opening_ = false;
};

class FormartionListItem : public engine::Component {
 public:
  void Setup(const Team& team, int formation_index);
  void Choose(bool on) { chosen->SetActive(on); }
  int FormationIndex() const { return m_formationIndex; }
  void OnClick();

  engine::Ref<FormartionList> list;
  engine::Ref<engine::GameObject> picture, chosen, e_BoostIndicator;
  engine::Ref<engine::Text> m_text, e_BoostGainText;
  void Describe(engine::Fields& fields) override;

 private:
  int m_formationIndex = -1;
};

}  // namespace game
