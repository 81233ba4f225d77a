#pragma once
// A skill as one sees it: its picture and its name, and in lists what it does.
//
//   row->Show(*SkillFacts::OfSkill(id));
#include <optional>
#include <string>

#include "engine/core/callback.h"
#include "engine/core/object.h"

namespace engine { class Image; class Text; }

namespace game {

struct SkillData;

struct SkillFacts {
  int id = 0;                  // of its table: skills, habits and descriptions count for themselves
  std::string name, text;
  std::optional<int> icon;     // none: it has no picture
  std::string rate;            // how often it works, or how much a habit does; none without its level
  static std::optional<SkillFacts> OfSkill(int id);       // none: there is no such
  static std::optional<SkillFacts> OfHabit(int id);
  static std::optional<SkillFacts> OfDescription(int id);
  static std::optional<SkillFacts> OfBall(int item_id);   // what it teaches
};

// Picture and name; without a skill, neither.
class SingleSkillView : public engine::Component {
 public:
  engine::Ref<engine::Image> m_icon;
  engine::Ref<engine::Text> m_name;
  bool m_showActivationRate = false;   // the rate stands behind the name
  void Setup(const SkillData* skill);
  void Setup(const std::optional<SkillFacts>& skill);
  void Disable() { Setup(std::nullopt); }
  void SetNameColor(const engine::Color& color);
  void Describe(engine::Fields& fields) override;
};

// A row of a list. In a list of all skills its text unfolds when it is pressed.
class SkillElement : public engine::Component {
 public:
  engine::Ref<SingleSkillView> m_skillView;
  engine::Ref<engine::Text> m_SkillDetailsText;
  engine::Callback<void(SkillElement&)> OnClickEvent;
  void Show(const SkillFacts& skill);
  int SkillID() const { return id_; }
  void OnClick() { OnClickEvent(*this); }

  // Only where the text can fold.
  engine::Ref<engine::GameObject> m_SkillTextBase, arrow;
  bool IsOpen() const { return m_SkillTextBase && m_SkillTextBase->active_self(); }
  void OpenSkillDetails() { Fold(false); }
  void CloseSkillDetails() { Fold(true); }
  void SkillDetailsToggle() { Fold(IsOpen()); }
  void Describe(engine::Fields& fields) override;

 private:
  void Fold(bool away);
  int id_ = 0;
};

}  // namespace game
