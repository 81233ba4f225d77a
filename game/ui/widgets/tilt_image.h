#pragma once
// An image with slanted edges, for banners, tabs and panels.
#include <array>

#include "engine/render/painter.h"
#include "engine/ui/image.h"

namespace game {

class TiltImage : public engine::Image {
 public:
  // Which edge moves sideways. The last two move opposite corners.
  enum class ETiltType { Top, Bottom, Right, Left, TopAndBottom, RightAndLeft, MaxValue };
  ETiltType e_tiltType = ETiltType::Top;
  float e_tiltAngle = 0;          // degrees that the neighbouring edges lean
  bool e_isReverse = false;       // the other way round
  bool e_needCutUv = false;       // the picture stays in place and is cut; else it leans too
  bool e_needOneSideCut = false;  // of a single edge, only one corner moves

  // From the lower left, counterclockwise, with shares of the picture.
  using Corners = std::array<engine::Painter::Corner, 4>;
  Corners ModifyMesh(const engine::Rect& rect) const;
  void Draw(engine::Painter& painter, const engine::Rect& rect) override;
  void Describe(engine::Fields& fields) override;

 private:
  engine::SpriteByName picture_;
};

}  // namespace game
