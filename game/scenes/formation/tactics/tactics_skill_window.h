#pragma once
// What both sides bring into a match besides their abilities: tactics on one tab, habits and friendships on the other.
//
//   if (!window_) window_ = TacticsSkillWindow::CreateWindow();
//   window_->Open(*teams.mNowShowing);      // whose tactics; habits are always those of both sides
#include <string>
#include <vector>

#include "engine/core/field_list.h"
#include "engine/core/object.h"

namespace engine { class Image; class ScrollView; class Text; class Toggle; }

namespace game {

class Team;

// A line: what it is, what it does, who brings it, and for how many others it stands.
class SkillInForceRow : public engine::Component {
 public:
  struct Facts {
    std::string name, effect, value, footballer;
    int overridden = 0;
  };
  void Show(const Facts& facts);
  engine::Ref<engine::Text> e_name, e_effect, e_value, e_footballer, e_overridden;
  void Describe(engine::Fields& fields) override;
};

// All that is of one kind, for one of the sides.
class SkillsInForcePanel : public engine::Component {
 public:
  void Show(const std::string& title, bool is_own_side, const std::vector<SkillInForceRow::Facts>& rows);
  engine::Ref<engine::Image> e_ground;
  engine::Ref<engine::GameObject> e_emblem;
  engine::Ref<engine::Text> e_TitleText;
  engine::Ref<SkillInForceRow> e_ElementBase;   // what each row is a copy of
  void Describe(engine::Fields& fields) override;
};

class TacticsSkillWindow : public engine::Component {
 public:
  static TacticsSkillWindow* CreateWindow(engine::GameObject* parent = nullptr);
  void Open(const Team& team);
  void OnClickOkButton();
  void OnClickReturnButton();   // and the back key
  void Close();

  struct Page {
    engine::Ref<engine::ScrollView> scroll;
    engine::Ref<SkillsInForcePanel> panel;      // what each is a copy of
    engine::Ref<engine::GameObject> not_found;  // shown when there is nothing
    FIELDS(scroll, panel, not_found)
  };
  std::vector<Page> pages;                      // tactics; habits
  engine::Ref<engine::Toggle> e_TacticsSkillTabToggle;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void ShowTactics(const Team& team);
  void ShowHabits();
  void Clear(Page& page);
  void Add(Page& page, const std::string& title, bool is_own_side, const std::vector<SkillInForceRow::Facts>& rows);
  std::vector<engine::Ref<engine::GameObject>> panels_;
};

}  // namespace game
