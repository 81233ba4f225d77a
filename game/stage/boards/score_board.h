#pragma once
// The board after a goal: the new score rolls in on the side that has scored, and the scorer's name hangs below it.
//
//   auto* board = engine::Create<ScoreBoardManager>("Match/ScoreBoard", &canvas);
//   board->Show({.is_ours = true, .ours = 2, .theirs = 1, .scorer = "Okavale", .scorers_goals = 2, .minute = 67});
#include <string>

#include "engine/core/component.h"
#include "engine/motion/tween.h"

namespace engine {
class Animator;
class Text;
}  // namespace engine

namespace game {

class CutScene;
struct GameResult;

struct GoalFacts {
  bool is_ours = true;                  // who has scored
  int ours = 1, theirs = 0;             // with this goal
  std::string our_name, their_name, scorer;
  int scorer_id = 0;                    // his member id; 0: nobody knows
  int scorers_goals = 1;                // of his, in this match
  int minute = 0;
  static GoalFacts Of(const CutScene& scene, const GameResult& result);   // the goal that the scene celebrates
};

class ScoreBoardManager : public engine::Component {
 public:
  void Show(const GoalFacts& goal);
  engine::Ref<engine::Text> ePlayerTeamName, eOpposingTeamName;
  engine::Ref<engine::Text> ePlayerTeamScoreIn, eOpposingTeamScoreIn;     // the new one, and
  engine::Ref<engine::Text> ePlayerTeamScoreOut, eOpposingTeamScoreOut;   // the one that it pushes out; or the only one
  engine::Ref<engine::Text> eShootPlayerName, eShooterScore, eTime, eGoal;
  engine::Ref<engine::GameObject> scorer_panel;
  engine::Ref<engine::Animator> eAnimator;
  void Describe(engine::Fields& fields) override;
};

// A number changes: the difference flies onto it, or falls off it.
class ScoreChangeEffect : public engine::Component {
 public:
  struct EffectSetting {
    enum class Type { Add, Subtract } e_EffetType = Type::Add;
    engine::Color e_EffectFontColor{0, 0.392f, 1};
    double e_TextWaitTime = 0.3, e_TextAnimTime = 0.5;
    engine::Vec3 e_TextPos{30, 17, 0}, e_TextAnimScale{4, 4, 1};
    FIELDS(e_EffetType, e_EffectFontColor, e_TextWaitTime, e_TextAnimTime, e_TextPos, e_TextAnimScale)
  };
  engine::Ref<engine::Text> e_Target;
  std::string e_TextFormat;                          // a text's key, which takes the number
  std::vector<EffectSetting> e_EffectSettings;
  bool EffectStart(int point, int previous, int effect_id);   // false: there is nothing to show
  bool IsEffectEnd() const { return !playing_.running(); }
  void Describe(engine::Fields& fields) override;

 private:
  void OnDisable() override;
  engine::Step<> Add(EffectSetting setting, int point, int difference);
  engine::Step<> Subtract(EffectSetting setting, int point, int difference);
  engine::Text& Copy(const std::string& words);
  void ShowNumber(int point);
  void Flash();
  engine::Step<> playing_;
  std::vector<engine::Ref<engine::GameObject>> m_textObjectList;   // copies that fly
};

}  // namespace game
