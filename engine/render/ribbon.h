#pragma once
// Lines in the world that always show their broad side, and the trails of what moves.
//
//   <Object name="Ball"><Trail seconds="0.4" width="0.2" color="ffffffa0" end_color="ffffff00"/></Object>
#include "engine/render/look.h"

namespace engine {

class Ribbon : public WorldGraphic {
 public:
  float width = 0.05f, end_width = 0.05f;
  Color color, end_color;                // from the first point to the last
  std::shared_ptr<Texture> texture;      // along the line, from left to right; none: the colour alone
  void SetPoints(std::vector<Vec3> points);   // from its object
  void AddTo(Look& look) override;
  void Describe(Fields& fields) override;

 protected:
  void AddStrip(Look& look, const std::vector<Vec3>& points) const;   // in the world

 private:
  std::vector<Vec3> points_;
};

// Begins at its object and ends where that was `seconds` ago.
class Trail : public Ribbon {
 public:
  double seconds = 0.4;
  void Clear() { past_.clear(); }
  void AddTo(Look& look) override;
  void Describe(Fields& fields) override;

 private:
  void OnLateFrame() override;
  void OnDisable() override;
  struct Place {
    Vec3 at;
    double when;
  };
  std::vector<Place> past_;              // the newest last
};

}  // namespace engine
