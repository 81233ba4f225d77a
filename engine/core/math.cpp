#include "engine/core/math.h"

#include <algorithm>
#include <cstdio>

namespace engine {

static constexpr float kDegree = 3.14159265358979f / 180;

float Dot(const Vec3& a, const Vec3& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
Vec3 Cross(const Vec3& a, const Vec3& b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

Quat Quat::About(const Vec3& axis, float degrees) {
  Vec3 n = axis.Normalized();
  float half = degrees * kDegree / 2, s = std::sin(half);
  return {n.x * s, n.y * s, n.z * s, std::cos(half)};
}
Quat Quat::FromAngles(const Vec3& d) {
  return About({0, 1, 0}, d.y) * About({1, 0, 0}, d.x) * About({0, 0, 1}, d.z);
}
Vec3 Quat::Angles() const {
  float sin_x = std::clamp(2 * (w * x - y * z), -1.f, 1.f);
  Vec3 r;
  r.x = std::asin(sin_x);
  if (std::abs(sin_x) > 0.99999f) {   // looking straight up or down: y and z turn about the same axis
    r.y = 2 * std::atan2(y, w);
  } else {
    r.y = std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y));
    r.z = std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z));
  }
  auto positive = [](float a) { a /= kDegree; return a < -0.0001f ? a + 360 : std::max(a, 0.f); };
  return {positive(r.x), positive(r.y), positive(r.z)};
}
Quat Quat::Looking(const Vec3& forward, const Vec3& up) {
  Vec3 f = forward.Normalized(), r = Cross(up, f).Normalized(), u = Cross(f, r);
  if (f == Vec3()) return {};
  if (r == Vec3()) return About({1, 0, 0}, f.y > 0 ? -90 : 90);
  float trace = r.x + u.y + f.z;
  if (trace > 0) {
    float s = std::sqrt(trace + 1) * 2;
    return {(u.z - f.y) / s, (f.x - r.z) / s, (r.y - u.x) / s, s / 4};
  }
  if (r.x > u.y && r.x > f.z) {
    float s = std::sqrt(1 + r.x - u.y - f.z) * 2;
    return {s / 4, (r.y + u.x) / s, (f.x + r.z) / s, (u.z - f.y) / s};
  }
  if (u.y > f.z) {
    float s = std::sqrt(1 + u.y - r.x - f.z) * 2;
    return {(r.y + u.x) / s, s / 4, (u.z + f.y) / s, (f.x - r.z) / s};
  }
  float s = std::sqrt(1 + f.z - r.x - u.y) * 2;
  return {(f.x + r.z) / s, (u.z + f.y) / s, s / 4, (r.y - u.x) / s};
}
Quat Quat::Between(const Quat& a, const Quat& b, float share) {
  float dot = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
  float sign = dot < 0 ? -1 : 1, from = 1 - share, to = share;
  dot = std::abs(dot);
  if (dot < 0.9995f) {
    float angle = std::acos(dot), s = std::sin(angle);
    from = std::sin(from * angle) / s;
    to = std::sin(to * angle) / s;
  }
  to *= sign;
  Quat q{a.x * from + b.x * to, a.y * from + b.y * to, a.z * from + b.z * to, a.w * from + b.w * to};
  float l = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
  return {q.x / l, q.y / l, q.z / l, q.w / l};
}
Quat Quat::operator*(const Quat& o) const {
  return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y - x * o.z + y * o.w + z * o.x,
          w * o.z + x * o.y - y * o.x + z * o.w, w * o.w - x * o.x - y * o.y - z * o.z};
}
Vec3 Quat::operator*(const Vec3& v) const {
  Vec3 q{x, y, z}, t = Cross(q, v) * 2;
  return v + t * w + Cross(q, t);
}

bool Color::Parse(std::string_view hex, Color& into) {
  if (!hex.empty() && hex[0] == '#') hex.remove_prefix(1);
  if (hex.size() != 6 && hex.size() != 8) return false;
  float channel[4] = {0, 0, 0, 1};
  for (size_t i = 0; i < hex.size(); i += 2) {
    int value = 0;
    for (char c : hex.substr(i, 2)) {
      int digit = c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10 : -1;
      if (digit < 0) return false;
      value = value * 16 + digit;
    }
    channel[i / 2] = value / 255.f;
  }
  into = {channel[0], channel[1], channel[2], channel[3]};
  return true;
}
uint32_t Color::Packed() const {
  const float cover = std::clamp(a, 0.f, 1.f);
  auto byte = [](float f) { return static_cast<uint32_t>(std::clamp(f, 0.f, 1.f) * 255 + 0.5f); };
  return byte(r * cover) | byte(g * cover) << 8 | byte(b * cover) << 16 | byte(cover) << 24;
}
std::string Color::Hex() const {
  auto byte = [](float f) { return static_cast<int>(std::lround(std::clamp(f, 0.f, 1.f) * 255)); };
  char text[9];
  std::snprintf(text, sizeof text, "%02x%02x%02x%02x", byte(r), byte(g), byte(b), byte(a));
  return text;
}

std::string Rect::ToText() const {
  char text[80];
  std::snprintf(text, sizeof text, "%g %g %g %g", x, y, width, height);
  return text;
}
bool Rect::FromText(std::string_view text, Rect& into) {
  Rect r;
  char rest;
  if (std::sscanf(std::string(text).c_str(), "%f %f %f %f %c", &r.x, &r.y, &r.width, &r.height, &rest) != 4) return false;
  into = r;
  return true;
}

// Flat things may be scaled without a depth: it counts as 1, else there would be no way back from the world.
Matrix Matrix::Placed(const Vec3& p, const Quat& q, const Vec3& s) {
  Vec3 x = q * Vec3(s.x, 0, 0), y = q * Vec3(0, s.y, 0), z = q * Vec3(0, 0, s.z == 0 ? 1 : s.z);
  return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, p.x, p.y, p.z, 1}};
}
// The camera looks along +z of its object; clip space looks along -z.
Matrix Matrix::Perspective(float degrees, float aspect, float near, float far) {
  float f = 1 / std::tan(degrees * kDegree / 2);
  return {{f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0}};
}
Matrix Matrix::Orthographic(float width, float height, float near, float far) {
  return {{2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1}};
}
Matrix Matrix::operator*(const Matrix& o) const {
  Matrix r;
  for (int column = 0; column < 4; ++column)
    for (int row = 0; row < 4; ++row) {
      float sum = 0;
      for (int k = 0; k < 4; ++k) sum += m[k * 4 + row] * o.m[column * 4 + k];
      r.m[column * 4 + row] = sum;
    }
  return r;
}
Vec3 Matrix::operator*(const Vec3& p) const {
  float w = m[3] * p.x + m[7] * p.y + m[11] * p.z + m[15];
  Vec3 r{m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
         m[2] * p.x + m[6] * p.y + m[10] * p.z + m[14]};
  return w == 1 || w == 0 ? r : r * (1 / w);
}
Vec3 Matrix::Direction(const Vec3& v) const {
  return {m[0] * v.x + m[4] * v.y + m[8] * v.z, m[1] * v.x + m[5] * v.y + m[9] * v.z, m[2] * v.x + m[6] * v.y + m[10] * v.z};
}
Matrix Matrix::Inverse() const {
  // Gauss and Jordan, with the largest pivot of each column; a flat matrix gives the identity.
  float a[4][8];
  for (int row = 0; row < 4; ++row)
    for (int column = 0; column < 4; ++column) {
      a[row][column] = m[column * 4 + row];
      a[row][column + 4] = row == column;
    }
  for (int i = 0; i < 4; ++i) {
    int pivot = i;
    for (int row = i + 1; row < 4; ++row) if (std::abs(a[row][i]) > std::abs(a[pivot][i])) pivot = row;
    if (std::abs(a[pivot][i]) < 1e-12f) return {};
    std::swap_ranges(a[i], a[i] + 8, a[pivot]);
    float scale = 1 / a[i][i];
    for (float& value : a[i]) value *= scale;
    for (int row = 0; row < 4; ++row) {
      float share = a[row][i];
      if (row == i || share == 0) continue;
      for (int column = 0; column < 8; ++column) a[row][column] -= a[i][column] * share;
    }
  }
  Matrix r;
  for (int row = 0; row < 4; ++row)
    for (int column = 0; column < 4; ++column) r.m[column * 4 + row] = a[row][column + 4];
  return r;
}

}  // namespace engine
