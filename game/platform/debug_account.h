#pragma once
// Tells developers which account the phone plays with. Only in development builds, with "debug_account": 1 among the
// preferences.
#include "engine/core/component.h"

namespace engine { class Text; }

namespace game {

class DebugAccountScene : public engine::Component {
 public:
  static void ShowIfWanted();
  engine::Ref<engine::Text> text;   // its own text is the form that is filled in
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
};

}  // namespace game
