#pragma once
// Where on the field a footballer feels at home: a number for each place, warmer as it suits him better.
#include <vector>

#include "engine/core/object.h"

namespace engine { class Image; }

namespace game {

class Player;

class HeatMapViewer : public engine::Component {
 public:
  static constexpr int BOADER_LINE = 10;   // points from one colour to the next
  // Cells with a ground, a text, and a ring around the place where he stands. In the order of CommonFootballerData.
  std::vector<engine::Ref<engine::GameObject>> ePosImg;
  engine::Ref<engine::GameObject> eKeeperImg;
  std::vector<engine::Ref<engine::Image>> eColorScale;   // the colours, the coldest first
  void SetPlayer(const Player& player);
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
