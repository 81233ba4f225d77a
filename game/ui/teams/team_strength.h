#pragma once
// How strong the side on the formation screen is. It follows every change of that side: figures count to their new
// values, and beside them stands for a moment how much they have changed.
#include <string_view>

#include "engine/core/component.h"
#include "engine/motion/tween.h"
#include "game/models/team_define.h"

namespace engine { class Group; class Image; class Text; }

namespace game {

class Team;

// A figure, and its change, if it has a place for that.
class TeamStrengthNumView : public engine::Component {
 public:
  void Show(int value, std::string_view format);     // at once the first time, and after it was hidden
  void ShowText(const std::string& text);            // in place of a number
  void Forget();                                     // what it has shown: the next value is no change
  engine::Ref<engine::Text> number, change;
  engine::Ref<engine::Image> arrow;
  engine::Ref<engine::Group> changed;                // with both of them
  void Describe(engine::Fields& fields) override;

 private:
  void OnDisable() override { Forget(); }
  void TellChange(int by);
  int value_ = 0;                                    // 0: none yet
  engine::Tween counting_, telling_;
};

class TeamStrengthUiPresenter : public engine::Component {
 public:
  void SetParam(const Team& team);                   // opponents may keep theirs to themselves
  void Begin(const Team& team);                      // whatever was shown before had nothing to do with it
  engine::Ref<TeamStrengthNumView> e_total, e_base, e_bonus;
  engine::Ref<engine::Text> e_fieldBonusText;
  engine::Ref<engine::GameObject> e_fieldBonus;      // shown while the pitch helps
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  TeamDefine::TEAM whose_ = TeamDefine::PLAYER;
};

}  // namespace game
