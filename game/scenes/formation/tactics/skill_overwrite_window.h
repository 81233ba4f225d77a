#pragma once
// Writes another skill over one of a footballer's four: what he can do now stands above, and below it all that the club's
// items could teach him in its place.
//
//   SkillOverwriteWindow::Open(player, place, {this, [this] { Refresh(); }});   // told once he has learnt it
#include <memory>
#include <optional>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/step.h"
#include "game/data/tables/skill_tables.h"
#include "game/ui/profile/footballer_window.h"
#include "game/ui/widgets/scroll/recycle_scroll_view_controller.h"

namespace engine { class Text; }

namespace game {

class Player;
class SkillElement;
class UiButton;

// One to choose from.
struct SkillViewModel {
  MasterRow<SkillData> Skill;
  bool IsChecked = false;
};
class SkillOverwriteItem : public engine::Component, public IRecyclableView<SkillViewModel> {
 public:
  void Setup(const SkillViewModel* choice) override;
  void OnClickSkill();
  engine::Ref<SkillElement> m_skillView;
  engine::Ref<engine::GameObject> m_checkBoxSwitcher;   // shown on the chosen one
  void Describe(engine::Fields& fields) override;

 private:
  int skill_id_ = 0;
};

class SkillOverwriteWindow : public FootballerWindow {
 public:
  using Changed = engine::Callback<void()>;
  static SkillOverwriteWindow& Open(std::shared_ptr<Player> player, int place, Changed changed);
  // Those that he may take there, and that the club has an item for.
  static std::vector<MasterRow<SkillData>> GetOverwritableSkills(const Player& player, int place);

  void Tick(int skill_id);   // or none, when it was that one
  void OnClickSubmit();

  engine::Ref<SkillElement> m_current;              // hidden when the place is empty
  engine::Ref<engine::Text> m_targetSkillMessage, m_costText;
  engine::Ref<engine::GameObject> m_none;           // shown when there is nothing to choose from
  engine::Ref<ScrollGridViewControlReuseObject> m_scroll;
  engine::Ref<SkillOverwriteItem> m_item;           // what each is a copy of
  engine::Ref<UiButton> m_submitButton;
  void Describe(engine::Fields& fields) override;

 private:
  void Show();
  void ShowCost();
  engine::Task<> Overwrite();
  std::shared_ptr<Player> m_player;
  int m_place = 0;
  std::vector<SkillViewModel> m_overrideItems;
  std::optional<int> m_checkedSkillId;
  Changed m_changed;
};

}  // namespace game
