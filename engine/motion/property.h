#pragma once
// What clips and tweens can move: an object's place ("position", "scale.x", "rotation", "size", "anchor_min",
// "anchor_max", "pivot"), its "active" state, and the described fields of its components ("Image.color.a").
#include <array>
#include <string_view>

#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {

struct Value;

// Up to four numbers; a single one, a point and a colour turn into them.
struct Numbers : std::array<double, 4> {
  Numbers() : array{} {}
  Numbers(double number) : array{number} {}
  Numbers(Vec2 v) : array{v.x, v.y} {}
  Numbers(const Vec3& v) : array{v.x, v.y, v.z} {}
  Numbers(const Quat& q) : array{q.x, q.y, q.z, q.w} {}
  Numbers(const Color& c) : array{c.r, c.g, c.b, c.a} {}
  Quat turn() const { return {float((*this)[0]), float((*this)[1]), float((*this)[2]), float((*this)[3])}; }
};

class Property {
 public:
  // Both throw std::runtime_error that says what is wrong.
  static Property Named(std::string_view name);                          // as above
  static Property OfComponent(const Type& type, std::string_view field);   // "color.a"

  // A value as it stands in a clip: "12 0", "ff8000", "true", an enumerator. Throws std::runtime_error. What a point
  // leaves out is 0; "1.2" scales all three ways. A rotation is read and returned in degrees: "90" is about z.
  Numbers Read(std::string_view text) const;
  Numbers Between(const Numbers& a, const Numbers& b, float share) const;   // rotations as Quat, the shorter way
  bool is_rotation() const { return store_ == Store::Rotation; }
  bool is_scale() const { return is_scale_; }
  bool is_stepless() const { return store_ != Store::Choice && store_ != Store::Active; }   // not a bool or enumeration

 private:
  friend class MovedProperty;
  enum class Store : uint8_t { Floats, Double, Integer, Choice, Rotation, Active };
  void Become(const Value& value, uint32_t offset, std::string_view name);
  void PickChannel(std::string_view channel, std::string_view name);
  Numbers Load(const void* from) const;
  bool Save(void* to, const Numbers& numbers) const;   // whether that changed it

  const Type* type_ = nullptr;    // none: of the object itself
  const Value* value_ = nullptr;
  uint32_t offset_ = 0;           // in the component, or in the Placement
  Store store_ = Store::Active;
  uint8_t count_ = 1;             // of numbers
  bool is_scale_ = false;
};

// The property of one object, found once.
class MovedProperty {
 public:
  MovedProperty() = default;   // moves nothing
  MovedProperty(const Property& property, GameObject& object);   // throws when the object lacks the component
  MovedProperty(const Property& property, Component& component) : property_(property), component_(&component) {}
  Numbers Get() const;
  void Set(const Numbers& numbers) const;   // does nothing once the object or component is gone

 private:
  Property property_;
  Ref<GameObject> object_;
  Ref<Component> component_;
};

}  // namespace engine
