#pragma once
// Mrs Penhale at home. She leads new clubs through their first steps, one thing at a time, and later tells what has
// opened. Between that she has a word about whatever waits.
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/step.h"

namespace engine { class Text; }

namespace game {

class HomeGuide : public engine::Component {
 public:
  void SetUpStep();                 // the frame locks all but what the present step wants
  void FollowSteps();               // the same, where the club has come further since: the server may have ended its match
  void AnnounceUnlocked();          // one thing after the other, each once
  void TellWhatHasGrown();          // in matches that he has left before their end: again when the server tells of another
  void HaveAWord(std::string text_key);   // in the bubble beside her; empty: she is quiet. The present step comes first

  engine::Callback<void()> on_tutorial_end;         // the last step is saved
  engine::Ref<engine::GameObject> e_bubble;
  engine::Ref<engine::Text> e_name, e_words;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  engine::Step<> LeadToScout();
  engine::Step<> EndTutorial();
  engine::Step<> TellUnlocked(std::vector<std::string> names);
  std::string word_;                // the last one
  int left_match_ = -1;             // the last one's number, 0 without any; -1: he has just come
  int step_ = 0;                    // that is set up
};

}  // namespace game
