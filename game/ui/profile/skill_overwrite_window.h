#pragma once
// Another skill in one of a footballer's four places, for an item that teaches it and some goal tokens.
#include <memory>
#include <optional>

#include "game/data/tables/skill_tables.h"
#include "game/ui/profile/footballer_window.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Button; class Image; class Text; }

namespace game {

class Player;
class SingleSkillView;
class SkillElement;
struct OwnedFootballerData;

// One skill in words.
class SkillDiffElement : public engine::Component {
 public:
  engine::Ref<SkillElement> m_skillElement;
  engine::Ref<engine::Image> m_nameBackground;
  engine::Ref<engine::Text> m_category;
  engine::Color m_currentColor, m_overwriteColor;
  void Show(const SkillData* skill, bool is_new);
  void Describe(engine::Fields& fields) override;
};

// The present one and another.
class SkillDiffDialog : public FootballerWindow {
 public:
  engine::Ref<SkillDiffElement> current, overwriting;
  void Setup(const SkillData* before, const SkillData& after);
  void Describe(engine::Fields& fields) override;
};

struct SkillViewModel {
  MasterRow<SkillData> Skill;
  bool is_checked = false;
};

class SkillOverwriteItem : public engine::Component, public IRecyclableView<SkillViewModel> {
 public:
  engine::Ref<SingleSkillView> m_skillView;
  engine::Ref<engine::GameObject> m_checkBoxSwitcher;   // shown on who is ticked
  void Setup(const SkillViewModel* shown) override;
  void OnClickSkill();
  void OnClickDescription();
  void Describe(engine::Fields& fields) override;

 private:
  MasterRow<SkillData> skill_;
};

class SkillOverwriteWindow : public FootballerWindow {
 public:
  static SkillOverwriteWindow& Open(std::shared_ptr<Player> player, int place, std::function<void()> updated);
  // What he can take there: something new to him, or more of what he has in this place.
  static std::vector<MasterRow<SkillData>> GetOverwritableSkills(const OwnedFootballerData& footballer, int place);

  void Tick(int skill_id);                     // or none, when it was that one
  void Compare(const SkillData& skill);
  void OnClickSubmit() { Submit(); }

  engine::Ref<engine::Text> m_targetSkillMessage, m_costText;
  engine::Ref<engine::GameObject> none;
  engine::Ref<ScrollGridViewControlReuseObject> m_scroll;
  engine::Ref<SkillOverwriteItem> row;         // what each is a copy of
  engine::Ref<engine::Button> m_submitButton;
  void Describe(engine::Fields& fields) override;

 private:
  void OnUpdateCost();
  SkillViewModel* Ticked();
  engine::Step<> Submit();
  engine::Step<> PostOverride(int skill_id);

  std::shared_ptr<Player> m_player;
  int place_ = 0;
  MasterRow<SkillData> current_;               // none: the place is free
  std::vector<SkillViewModel> m_overrideItems;
  std::function<void()> updated_;
};

}  // namespace game
