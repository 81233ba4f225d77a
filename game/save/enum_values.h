#pragma once
// Fixed values that members of an enumeration carry, in a list beside it. Each kind of value is a type:
//
//   template <> struct Carried<StringValueAttribute, Cup> {
//     static inline const Listed<StringValueAttribute, Cup> list{{Cup::Village, {"village"}}, {Cup::Island, {"island"}}};
//   };
//   GetStringValue(Cup::Island);   // "island"
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace game {

template <class Attribute, class E> using Listed = std::map<E, Attribute>;
template <class Attribute, class E> struct Carried;

// What the member carries of this kind, or none.
template <class Attribute, class E> const Attribute* AttributeOf(E member) {
  if constexpr (requires { Carried<Attribute, E>::list; }) {
    auto& list = Carried<Attribute, E>::list;
    if (auto found = list.find(member); found != list.end()) return &found->second;
  }
  return nullptr;
}
// For values that must be there: a member without one is a mistake beside its enumeration.
template <class Attribute, class E> const Attribute& RequireAttribute(E member) {
  if (auto* attribute = AttributeOf<Attribute>(member)) return *attribute;
  throw std::out_of_range("nothing is listed for member " + std::to_string(static_cast<int>(member)));
}

struct LabelAttributeBase {
  std::string mLabel;
  template <class T, class E> static const std::string& Get(E member) { return RequireAttribute<T>(member).mLabel; }
  template <class T, class E> static std::optional<std::string> Find(E member) {
    auto* attribute = AttributeOf<T>(member);
    return attribute ? std::optional(attribute->mLabel) : std::nullopt;
  }
};
struct IntArrayAttributeBase {
  std::vector<int> mValues;
  template <class T, class E> static const std::vector<int>& Get(E member) {
    return RequireAttribute<T>(member).mValues;
  }
};

struct LabelArrayAttributeBase {
  std::vector<std::string> mValues;
  template <class T, class E> static const std::vector<std::string>& Get(E member) {
    return RequireAttribute<T>(member).mValues;
  }
};

struct IntArrayAttribute : IntArrayAttributeBase {};
struct LabelAttribute : LabelAttributeBase {};
struct LabelArrayAttribute : LabelArrayAttributeBase {};
struct StringValueAttribute : LabelAttributeBase {};
struct UuidAttribute : LabelAttributeBase {};
struct TestAnimNameAttribute : LabelAttributeBase {};

struct LabelAttributeExtensions {
  template <class E> static const std::string& GetLabel(E member) {
    return LabelAttributeBase::Get<LabelAttribute>(member);
  }
};
template <class E> std::optional<std::string> GetStringValue(E member) {
  return LabelAttributeBase::Find<StringValueAttribute>(member);
}
template <class E> std::optional<std::string> GetUuid(E member) { return LabelAttributeBase::Find<UuidAttribute>(member); }
template <class E> const std::string& GetTestAnimName(E member) {
  return LabelAttributeBase::Get<TestAnimNameAttribute>(member);
}

}  // namespace game
