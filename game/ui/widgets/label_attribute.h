#pragma once
// Strings that belong to the members of an enumeration. They stand in a table beside it:
//
//   template <>
//   inline const LabelsOf<LabelAttribute, Side> kLabels<LabelAttribute, Side>{{Side::Left, "L"}, {Side::Right, "R"}};
//   LabelAttributeExtensions::GetLabel(Side::Left)   // "L"
//
// Another kind of string, as an address, is another attribute: struct UrlAttribute : LabelAttributeBase {};
#include <optional>
#include <stdexcept>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/fields.h"

namespace game {

template <class Attribute, class E> using LabelsOf = std::vector<std::pair<E, typename Attribute::Label>>;
template <class Attribute, class E> const LabelsOf<Attribute, E> kLabels;

template <class Attribute, class E> typename Attribute::Label FindLabel(E value) {
  for (auto& [member, label] : kLabels<Attribute, E>) if (member == value) return label;
  throw std::logic_error("no label for " + std::string(engine::TypeName<E>()) + " " +
                         std::to_string(static_cast<int>(value)));
}

struct LabelAttributeBase {
  using Label = std::string_view;
  // Throws for a member without one: each that is looked up must have its string.
  template <class Attribute, class E> static Label Get(E value) { return FindLabel<Attribute>(value); }
  template <class Attribute, class E> static std::optional<Label> Get(std::optional<E> value) {
    return value ? std::optional(FindLabel<Attribute>(*value)) : std::nullopt;
  }
};
struct LabelAttribute : LabelAttributeBase {};

struct LabelArrayAttributeBase {   // several strings for each member
  using Label = std::vector<std::string_view>;
  template <class Attribute, class E> static Label Get(E value) { return FindLabel<Attribute>(value); }
  template <class Attribute, class E> static std::optional<Label> Get(std::optional<E> value) {
    return value ? std::optional(FindLabel<Attribute>(*value)) : std::nullopt;
  }
};
struct LabelArrayAttribute : LabelArrayAttributeBase {};

struct LabelAttributeExtensions {
  template <class E> static auto GetLabel(E value) { return LabelAttributeBase::Get<LabelAttribute>(value); }
};

}  // namespace game
