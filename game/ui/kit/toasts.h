#pragma once
// Short words at the upper edge that come, stay three seconds and go by themselves. Fingers pass through them.
//
//   Toasts::Say(TextDataManager::Change("MSG_SHOP_T_SOLD_OUT"));
#include <string>

#include "game/platform/singleton.h"

namespace engine { class Group; class Text; }

namespace game {

class Toasts : public engine::Component {
 public:
  static void Say(std::string text);   // takes the place of one that is still there

  engine::Ref<engine::Group> toast;
  engine::Ref<engine::Text> text;
  float around = 100, least_width = 300, most_width = 900;   // beside the words; of the whole toast
  void Describe(engine::Fields& fields) override;

 private:
  void Show(const std::string& words);
  engine::Step<> ComeAndGo();
};

}  // namespace game
