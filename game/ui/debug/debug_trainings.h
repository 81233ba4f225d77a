#pragma once
// Opens the training games that no screen leads to, as the training's screen would: with a footballer and a training chosen.
// Shown to developers with the mark "debug_trainings".
#include "engine/core/component.h"

namespace game {

enum class SceneName : int;

class DebugTrainingMenu : public engine::Component {
 public:
  void OpenJustMeet();
  void OpenHardChaser();
  void OpenChaseBench();   // its motions alone, over whatever is shown; or closes it
  void Describe(engine::Fields& fields) override;

 private:
  static void Open(SceneName scene, const char* game);
  engine::Ref<engine::GameObject> bench_;
};

}  // namespace game
