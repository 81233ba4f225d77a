#pragma once
// Short words at the upper edge that come, stay three seconds and go by themselves. Fingers pass through them.
//
//   Toasts::Say(Say("MSG_CLUBINFO_T_ONE_VISIT"));
//   Toasts::Praise(Say("MSG_OTHERS_T_COPIED"));   // something has succeeded
#include <string>

#include "game/data/say.h"
#include "game/platform/singleton.h"

namespace engine { class Group; class Text; }

namespace game {

class Toasts : public engine::Component {
 public:
  static void Say(std::string text);      // with the yellow card. Takes the place of one that is still there
  static void Praise(std::string text);   // with a green tick
  static void Leave();                    // at once: something opens where it stands

  engine::Ref<engine::Group> toast;
  engine::Ref<engine::Text> text;
  engine::Ref<engine::GameObject> card, tick;
  float around = 100, least_width = 300, most_width = 900;   // beside the words; of the whole toast
  void Describe(engine::Fields& fields) override;

 private:
  static inline engine::Ref<Toasts> toasts_;
  static void Tell(const std::string& words, bool is_good);
  void Show(const std::string& words);
  engine::Step<> ComeAndGo();
};

}  // namespace game
