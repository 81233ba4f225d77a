#include "game/render/hsv_color.h"

#include <cmath>
#include <limits>

namespace game {

void HSVColor::GetHSV(const engine::Color& color, float& h, float& s, float& v) {
  const float r = color.r, g = color.g, b = color.b;
  const float least = std::min({r, g, b});
  v = std::max({r, g, b});
  s = v - least;
  if (s == 0) h = std::numeric_limits<float>::quiet_NaN();
  else if (least == r) h = (b - g) / s * 60 + 180;
  else if (least == g) h = (r - b) / s * 60 + 300;
  else h = (g - r) / s * 60 + 60;
}
void HSVColor::SetH(float degrees) {
  m_H = std::fmod(degrees, 360.f);
  if (m_H < 0) m_H += 360;
}
engine::Color HSVColor::ToColor() const {
  if (std::isnan(m_H)) return {m_V, m_V, m_V, 1};
  const float least = m_V - m_S;
  auto between = [&](float degrees) { return least + m_S * degrees / 60; };
  if (m_H < 60) return {m_V, between(m_H), least, 1};
  if (m_H < 120) return {between(120 - m_H), m_V, least, 1};
  if (m_H < 180) return {least, m_V, between(m_H - 120), 1};
  if (m_H < 240) return {least, between(240 - m_H), m_V, 1};
  if (m_H < 300) return {between(m_H - 240), least, m_V, 1};
  return {m_V, least, between(360 - m_H), 1};
}

}  // namespace game
