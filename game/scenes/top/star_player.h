#pragma once
// One of the club's starters holds up its scarf, with the club's name on it. He comes with his face.
#include <string>
#include <vector>

#include "engine/core/object.h"
#include "engine/core/step.h"

namespace engine { class Image; class Text; }

namespace game {

class Portrait;
struct CommonFootballerData;

class StarPlayer : public engine::Component {
 public:
  void ShowName(const std::string& club_name);   // as much of it as a scarf has room for
  void ShowFace(const CommonFootballerData& footballer);

  engine::Ref<engine::Text> e_word;
  std::vector<engine::Ref<engine::Image>> e_layers;   // skin, both colours, art and stitches
  engine::Ref<Portrait> e_face;
  void Describe(engine::Fields& fields) override;

 private:
  engine::Step<> Come();
};

}  // namespace game
