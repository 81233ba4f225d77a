#pragma once
// Leads a new club through its first match day: the assistant explains, and then there is one thing to press.
#include <string>
#include <vector>

#include "engine/core/field_list.h"
#include "engine/core/step.h"

namespace engine { class Button; }

namespace game {

struct MatchTutorialStep {
  std::vector<std::string> Messages;             // her words, a page each
  bool HeaderCost = false;                       // with a frame around the match points above
  engine::Ref<engine::Button> HandlingButton;    // to be pressed afterwards; none: the next step follows
  FIELDS(Messages, HeaderCost, HandlingButton)
};

class MatchTutorial : public engine::Component {
 public:
  void Initialize(bool is_result);               // nothing happens once the first match is over
  bool IsRunning() const { return run_.running(); }

  std::vector<MatchTutorialStep> m_MatchTutorialDatas, e_skipMatchTutorialData, m_ResultTutorialDatas;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> Lead(std::vector<MatchTutorialStep> steps);
  engine::Step<> run_;
};

}  // namespace game
