#pragma once
// The assistant who is on duty, or a given one, in one of three moods: calm, happy or worried.
#include <string>

#include "engine/core/object.h"

namespace engine { class Image; }

namespace game {

class AssistantPicture : public engine::Component {
 public:
  std::string mood = "calm";
  engine::Ref<engine::Image> body, first, second, face;   // `first` and `second` wear the club's colours
  void Show(int item);                    // somebody else, from now on
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;               // the player may choose another one meanwhile
  void OnEnable() override { Show(); }
  void Show();
  int item_ = -1;                         // none: whoever is on duty
};

}  // namespace game
