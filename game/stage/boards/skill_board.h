#pragma once
// The scarf with a skill's name that slides in when somebody uses it: ours from the left, theirs from the right.
//
//   auto* board = engine::Create<ShowingParameterKai>("Match/SkillBoard", &canvas);
//   board->DrawBoard({.footballer = &player, .trigger = &trigger, .name = "Harbour Curler III", .is_ours = true});
#include <string>

#include "engine/core/component.h"
#include "engine/ui/image.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

class ShowingParameterKai : public engine::Component {
 public:
  struct Skill {
    engine::Ref<engine::GameObject> footballer, trigger;   // the board moves as the trigger does in the picture
    std::string name;
    int emblem = 0;                                        // of his club; 0: none
    bool is_ours = true;
    bool is_second = false, has_second = false;            // of two that show at once
    double duration = 1.5;                                 // seconds
  };
  void DrawBoard(const Skill& skill);
  bool IsOurs() const { return skill_.is_ours; }

  float speed = 12;                        // canvas units a second, sideways
  bool eIsNoExpandedTime = false;          // never gives way to one that shows the same
  float eLowerPositionOffset = -24;        // where another one is still in its place
  double eSkillBoardEnterAnimTime = 0.5, eSkillBoardExitAnimTime = 1.2, eSkillBoardExpandDuration = 1.2;
  engine::Ref<engine::Text> paramType;     // the skill's name
  engine::Ref<engine::Image> eEmblem;
  engine::Ref<engine::Animator> animator;
  void continueShowing();                  // a while longer, standing still
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void PlaceEmblem();
  ShowingParameterKai* FindNewestOther() const;
  bool GiveWay(ShowingParameterKai& before);
  void Slide();
  engine::Step<> Hold();
  Skill skill_;
  bool mIsLowerPos = false;
  double t = 0, mTimeScale = 1;
  int direction_ = 0;                      // 0: not known yet
  float seen_at_ = -1;
};

}  // namespace game
