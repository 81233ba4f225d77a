#pragma once
// Skills in words, over any screen: those of a footballer, one, or all that there are.
//
//   SkillDialog::Open(*player);
//   SkillDialog::Open(skill_id).OnCloseEvent = {this, [this] { ... }};
//   SkillDialog::OpenList();
#include <optional>

#include "engine/core/callback.h"
#include "game/ui/profile/footballer_window.h"
#include "game/ui/profile/skill_views.h"

namespace game {

class Player;
class ScrollViewControl;
struct OwnedFootballerData;

class SkillDialog : public FootballerWindow {
 public:
  static SkillDialog& Open(const Player& player);
  static SkillDialog& Open(const OwnedFootballerData& footballer);
  static SkillDialog& Open(int skill_id);
  static SkillDialog& OpenList();               // one row at a time shows its text

  engine::Callback<void()> OnCloseEvent;
  void OnClickClose() override;
  void OnSkillList();                           // all of them, in place of this one until they are closed

  engine::Ref<engine::Text> m_CaptionText;
  engine::Ref<engine::GameObject> m_SkillListButtonObject, none;   // none: says that there is no skill
  engine::Ref<SkillElement> m_SkillDetailsTemplate, m_SkillListDetailsElementTemplate;
  engine::Ref<ScrollViewControl> m_ScrollRect;
  void Describe(engine::Fields& fields) override;

 private:
  static SkillDialog& Open(const char* caption, const std::vector<std::optional<SkillFacts>>& skills, bool folds = false);
  void Add(const SkillFacts& skill, bool folds);
  void OnSelectedSkill(SkillElement& pressed);
  engine::Ref<SkillElement> open_;
};

// The names of a footballer's skills, on his profile. One that he wasn't born with has another colour.
class SkillViewer : public engine::Component {
 public:
  std::vector<engine::Ref<SingleSkillView>> m_skills;
  engine::Color m_overwriteColor;
  void SetPlayerParams(const Player& player);
  static bool IsOverwritten(const Player& player, int place);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
