/*
 * Turns a textual name into a storage kind, a byte offset and a count of numbers, then reads and
 * writes the value there as doubles. Named and OfComponent do the lookup, and Become and
 * PickChannel fill in its result. MovedProperty ties that result to one object or component and
 * passes its memory to Load and Save. Names and texts that don't fit throw; once bound, a target
 * that has gone reads as zeros and ignores writes.
 */
#include "engine/motion/property.h"

#include <cstddef>
#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"

namespace engine {

static std::runtime_error Wrong(std::string_view name, const char* what) {
  return std::runtime_error("\"" + std::string(name) + "\" " + what);
}

// Names

struct PlaceName {
  std::string_view name;
  uint32_t offset;
  const Value& (*value)();
};
// Load and Save go by the raw offset and see floats there, so each Vec2 or Vec3 named here must
// match the member's real type. Rotation is left out: Named treats it apart, as a quaternion
// without channels.
static constexpr PlaceName kPlaces[] = {
    {"position", offsetof(Placement, position), &ValueOf<Vec3>},
    {"scale", offsetof(Placement, scale), &ValueOf<Vec3>},
    {"size", offsetof(Placement, size), &ValueOf<Vec2>},
    {"pivot", offsetof(Placement, pivot), &ValueOf<Vec2>},
    {"anchor_min", offsetof(Placement, anchor_min), &ValueOf<Vec2>},
    {"anchor_max", offsetof(Placement, anchor_max), &ValueOf<Vec2>},
};

static std::pair<std::string_view, std::string_view> Cut(std::string_view name) {
  // Without a dot, find gives npos and the whole name becomes the head. The second min then keeps
  // substr from throwing and leaves the rest empty. "Image.color.a" gives "Image" and "color.a".
  auto dot = std::min(name.find('.'), name.size());
  return {name.substr(0, dot), name.substr(std::min(dot + 1, name.size()))};
}

Property Property::Named(std::string_view name) {
  Property property;
  // A fresh Property already stands for the active state: Store::Active, one number and no type.
  if (name == "active") return property;
  if (name == "rotation") {
    property.offset_ = offsetof(Placement, rotation);
    property.store_ = Store::Rotation;
    property.count_ = 4;
    return property;
  }
  auto [head, rest] = Cut(name);
  for (auto& place : kPlaces) {
    if (place.name != head) continue;
    property.Become(place.value(), place.offset, name);
    // Only the whole scale gets the short forms in Read; "scale.x" is an ordinary single number.
    property.is_scale_ = head == "scale" && rest.empty();
    if (!rest.empty()) property.PickChannel(rest, name);
    return property;
  }
  const Type* type = Type::Find(head);
  if (!type) throw Wrong(name, rest.empty() ? "is nothing that can be moved" : "names an unknown component");
  return OfComponent(*type, rest);
}

Property Property::OfComponent(const Type& type, std::string_view name) {
  Property property;
  property.type_ = &type;
  const std::vector<Field>* fields = &type.fields();
  uint32_t offset = 0;
  // Goes down through nested records and adds up their offsets, so that the sum counts from the
  // component. What is left after a field that is no record must be a channel. A record at the end
  // of the name goes to Become, which refuses it.
  for (auto [head, rest] = Cut(name);; std::tie(head, rest) = Cut(rest)) {
    auto field = std::find_if(fields->begin(), fields->end(), [&](auto& f) { return f.name == head && f.value; });
    if (field == fields->end()) throw Wrong(name, "is no field of its component");
    offset += field->offset;
    if (field->value->kind == Kind::Record && !rest.empty()) {
      fields = &field->value->fields();
      continue;
    }
    property.Become(*field->value, offset, name);
    if (!rest.empty()) property.PickChannel(rest, name);
    return property;
  }
}
// Leaves count_ alone for single values, so it relies on the 1 that a new Property starts with.
void Property::Become(const Value& value, uint32_t offset, std::string_view name) {
  value_ = &value;
  offset_ = offset;
  store_ = Store::Floats;
  switch (value.kind) {
    case Kind::Bool:
    case Kind::Enum: store_ = Store::Choice; break;
    case Kind::Integer: store_ = Store::Integer; break;
    case Kind::Real: if (value.size == 8) store_ = Store::Double; break;
    case Kind::Vec2: count_ = 2; break;
    case Kind::Vec3: count_ = 3; break;
    case Kind::Color: count_ = 4; break;
    default: throw Wrong(name, "is not of a kind that can be moved");
  }
}
void Property::PickChannel(std::string_view channel, std::string_view name) {
  std::string_view channels = value_->kind == Kind::Color ? "rgba" : "xyz";
  size_t index = channel.size() == 1 ? channels.find(channel[0]) : channels.npos;
  // Also catches npos, which is larger than any count. For "color.a" the index is 3, so the offset
  // grows by 12 bytes; "size.z" gives 2, which a Vec2 with its two numbers refuses.
  if (count_ == 1 || index >= count_) throw Wrong(name, "has no such part");
  Become(ValueOf<float>(), offset_ + index * sizeof(float), name);
  // Become has kept the count of the whole vector; left so, Load and Save would run past this one
  // channel.
  count_ = 1;
}

// Values

static Numbers ReadReals(std::string_view text, size_t most, size_t& count) {
  Numbers numbers;
  std::vector<double> list;
  // Fewer numbers than `most` are fine: the others stay 0, and `count` tells the caller how many
  // were given.
  if (!ReadText(list, text) || list.empty() || list.size() > most) throw Wrong(text, "does not fit what it moves");
  std::copy(list.begin(), list.end(), numbers.begin());
  count = list.size();
  return numbers;
}
Numbers Property::Read(std::string_view text) const {
  size_t count = 0;
  if (store_ == Store::Rotation) {
    Numbers degrees = ReadReals(text, 3, count);
    // "90" becomes 0 0 90. These are still degrees, while Between, Load and Save take a rotation
    // as the four parts of a quaternion, so the caller has to convert them first.
    return count == 1 ? Numbers(Vec3(0, 0, degrees[0])) : degrees;
  }
  if (store_ == Store::Active) {
    bool on;
    if (!ReadText(on, text)) throw Wrong(text, "is neither true nor false");
    return on;
  }
  if (store_ == Store::Floats && value_->kind != Kind::Color) {
    Numbers numbers = ReadReals(text, count_, count);
    if (is_scale_ && count == 1) return Vec3(numbers[0], numbers[0], numbers[0]);
    // "2 3" becomes 2 3 1; the usual 0 would flatten the object along z.
    if (is_scale_ && count == 2) numbers[2] = 1;
    return numbers;
  }
  // Colours, integers, doubles and choices are read in their own form into a buffer, which Load
  // then turns into numbers as if it were the field itself. The buffer must hold the largest of
  // them, a Color, and be aligned for a double.
  alignas(8) char value[sizeof(Color)] = {};
  if (!ReadText(value, *value_, text)) throw Wrong(text, "does not fit what it moves");
  return Load(value);
}
Numbers Property::Between(const Numbers& a, const Numbers& b, float share) const {
  if (store_ == Store::Rotation) return Quat::Between(a.turn(), b.turn(), share);
  // A choice has nothing in between: it keeps `a` until the share reaches 1. Integers do get
  // fractions here, which Save rounds.
  if (!is_stepless()) return share < 1 ? a : b;
  Numbers between;
  for (int i = 0; i < count_; ++i) between[i] = a[i] + (b[i] - a[i]) * share;
  return between;
}

Numbers Property::Load(const void* from) const {
  Numbers numbers;
  switch (store_) {
    case Store::Floats:
    case Store::Rotation: for (int i = 0; i < count_; ++i) numbers[i] = static_cast<const float*>(from)[i]; break;
    case Store::Double: numbers[0] = *static_cast<const double*>(from); break;
    case Store::Integer:
    case Store::Choice: numbers[0] = GetInteger(from, *value_); break;
    case Store::Active: break;
  }
  return numbers;
}
// Tells whether the value differed, so that callers can spare the object a needless change.
template <class T> static bool Replace(void* at, T value) {
  T& old = *static_cast<T*>(at);
  if (old == value) return false;
  old = value;
  return true;
}
bool Property::Save(void* to, const Numbers& numbers) const {
  bool changed = false;
  switch (store_) {
    case Store::Floats:
    case Store::Rotation:
      // The number is narrowed to float before it is compared, or a double that a float can't hold
      // exactly would count as a change each time. With || in place of |= the channels after the
      // first changed one would not be written.
      for (int i = 0; i < count_; ++i) changed |= Replace<float>(static_cast<float*>(to) + i, numbers[i]);
      break;
    case Store::Double: changed = Replace<double>(to, numbers[0]); break;
    case Store::Integer:
    case Store::Choice: {
      // Rounds halves away from zero: halfway from 0 to 3 is 1.5 and is stored as 2.
      int64_t number = std::llround(numbers[0]);
      changed = GetInteger(to, *value_) != number && SetInteger(to, *value_, number);
      break;
    }
    case Store::Active: break;
  }
  return changed;
}

// Of one object

MovedProperty::MovedProperty(const Property& property, GameObject& object) : property_(property), object_(&object) {
  if (!property.type_) return;
  // The first component that fits is taken; further ones of the same type are left alone.
  for (auto& component : object.components())
    if (!component_ && component->type().Is(property.type_->name)) component_ = component.get();
  if (!component_) throw Wrong(object.name, ("has no " + std::string(property.type_->name)).c_str());
}
Numbers MovedProperty::Get() const {
  if (property_.type_) {
    Component* component = component_.Get();
    return component ? property_.Load(reinterpret_cast<char*>(component) + property_.offset_) : Numbers();
  }
  GameObject* object = object_.Get();
  if (!object) return {};
  if (property_.store_ == Property::Store::Active) return object->active_self();
  return property_.Load(reinterpret_cast<const char*>(&object->placement()) + property_.offset_);
}
void MovedProperty::Set(const Numbers& numbers) const {
  if (property_.type_) {
    Component* component = component_.Get();
    if (component && property_.Save(reinterpret_cast<char*>(component) + property_.offset_, numbers))
      component->object().MarkChanged();
    return;
  }
  GameObject* object = object_.Get();
  if (!object) return;
  // The active state travels as 0 or 1, so anything from one half up switches the object on.
  if (property_.store_ == Property::Store::Active) return object->SetActive(numbers[0] >= 0.5);
  // Works on a copy, since the object takes a new placement through Place, and hands it over only
  // when a number has changed.
  Placement placement = object->placement();
  if (property_.Save(reinterpret_cast<char*>(&placement) + property_.offset_, numbers)) object->Place(placement);
}

}  // namespace engine
