#pragma once
// A colour by hue, value and chroma, so that its brightness can change while its hue stays. Chroma is the largest channel
// less the smallest, not a share of it: the way back is exact.
//
//   HSVColor shade(shirt);
//   shade.SetV(shade.V() * 0.5f);
//   Paint(shade.Color());
#include "engine/core/math.h"

namespace game {

class HSVColor {
 public:
  explicit HSVColor(const engine::Color& color) { GetHSV(color, m_H, m_S, m_V); }   // its alpha is dropped

  float H() const { return m_H; }   // degrees; none (NaN) for greys
  float S() const { return m_S; }   // the chroma
  float V() const { return m_V; }   // the largest channel
  void SetH(float degrees);         // turned into 0 to 360
  void SetS(float chroma) { m_S = std::clamp(chroma, 0.f, 1.f); }
  void SetV(float value) { m_V = std::clamp(value, 0.f, 1.f); }

  engine::Color Color() const { return ToColor(); }
  engine::Color ToColor() const;    // channels may lie below 0 once value or chroma has changed
  static void GetHSV(const engine::Color& color, float& h, float& s, float& v);

 private:
  float m_H = 0, m_S = 0, m_V = 0;
};

}  // namespace game
