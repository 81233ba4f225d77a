#pragma once
// The assistant whom the player has chosen, in one of three moods: calm, happy or worried.
#include <string>

#include "engine/core/object.h"

namespace engine { class Image; }

namespace game {

class AssistantPicture : public engine::Component {
 public:
  std::string mood = "calm";
  engine::Ref<engine::Image> body, first, second, face;   // `first` and `second` wear the club's colours
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override;
};

}  // namespace game
