#pragma once
// Points, colours, turns and the matrix that places a thing in the world.
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

struct Vec2 {
  float x = 0, y = 0;
  bool operator==(const Vec2&) const = default;
  Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  Vec2 operator*(float f) const { return {x * f, y * f}; }
  Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
  Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  Vec2 xy() const { return {x, y}; }
  bool operator==(const Vec3&) const = default;
  Vec3 operator+(const Vec3& o) const { return {x + o.x, y + o.y, z + o.z}; }
  Vec3 operator-(const Vec3& o) const { return {x - o.x, y - o.y, z - o.z}; }
  Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
  Vec3 operator*(const Vec3& o) const { return {x * o.x, y * o.y, z * o.z}; }
  Vec3& operator+=(const Vec3& o) { return *this = *this + o; }
  float Length() const { return std::sqrt(x * x + y * y + z * z); }
  Vec3 Normalized() const { float l = Length(); return l > 0 ? *this * (1 / l) : Vec3(); }
};
float Dot(const Vec3& a, const Vec3& b);
Vec3 Cross(const Vec3& a, const Vec3& b);

// A turn. Angles are degrees, turned about z, then x, then y.
struct Quat {
  float x = 0, y = 0, z = 0, w = 1;
  bool operator==(const Quat&) const = default;
  static Quat FromAngles(const Vec3& degrees);
  static Quat About(const Vec3& axis, float degrees);
  static Quat Looking(const Vec3& forward, const Vec3& up = {0, 1, 0});
  static Quat Between(const Quat& a, const Quat& b, float share);   // the shorter way round
  Vec3 Angles() const;   // each from 0 to 360
  Quat Inverse() const { return {-x, -y, -z, w}; }
  Quat operator*(const Quat& o) const;
  Vec3 operator*(const Vec3& v) const;
};

// Channels from 0 to 1. In content files "rrggbb" or "rrggbbaa".
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Color&) const = default;
  Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  uint32_t Packed() const;   // four bytes, red lowest, multiplied by alpha: what drawings use
  static bool Parse(std::string_view hex, Color& into);   // a leading # is allowed
  std::string Hex() const;
};

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;   // x, y: the lower left corner
  bool operator==(const Rect&) const = default;
  bool Has(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  float right() const { return x + width; }
  float top() const { return y + height; }
  Vec2 center() const { return {x + width / 2, y + height / 2}; }
  std::string ToText() const;   // "x y width height"
  static bool FromText(std::string_view text, Rect& into);
};

// Column by column, as OpenGL wants it.
struct Matrix {
  float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
  static Matrix Placed(const Vec3& position, const Quat& rotation, const Vec3& scale);
  static Matrix Perspective(float vertical_degrees, float aspect, float near, float far);
  static Matrix Orthographic(float width, float height, float near, float far);
  Matrix operator*(const Matrix& o) const;
  Vec3 operator*(const Vec3& point) const;   // a point, divided by its fourth part
  Vec3 Direction(const Vec3& v) const;       // turned and scaled, not moved
  Matrix Inverse() const;
  Vec3 position() const { return {m[12], m[13], m[14]}; }
};

inline float Lerp(float a, float b, float share) { return a + (b - a) * share; }

}  // namespace engine
